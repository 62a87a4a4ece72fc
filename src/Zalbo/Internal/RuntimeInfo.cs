namespace Brimlo.Internal;

/// <summary>The device and the installation, as the native side describes them. What it doesn't know is empty.</summary>
public sealed class RuntimeInfo
{
    public string version = "";
    public string idfa = "";
    public string idfv = "";
    public string deviceOs = "";
    public string deviceModel = "";
    public string language = "";
}
