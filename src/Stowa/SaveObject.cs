namespace Stowa;

/// <summary>What the file holds: the record as JSON text, the version that wrote it, and when.</summary>
public sealed class SaveObject
{
    public string? Data;
    public string? Version;

    /// <summary>For people who look into a save; nothing reads it.</summary>
    public string? Date;
}
