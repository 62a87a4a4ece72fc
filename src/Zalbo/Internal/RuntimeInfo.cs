namespace Brimlo.Internal;

/// <summary>The device and the installation, as the native side describes them. What it doesn't know is empty.</summary>
public sealed class RuntimeInfo
{
    public string version = "";

    /// <summary>The device's id for advertisers; a desktop has none.</summary>
    public string idfa = "";

    /// <summary>The device's id for this publisher; a desktop has none.</summary>
    public string idfv = "";
    public string deviceOs = "";
    public string deviceModel = "";
    public string language = "";
}
