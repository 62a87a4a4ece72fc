namespace Stowa;

/// <summary>What the file holds: the record as JSON text, the version that wrote it, and when.</summary>
public sealed class SaveObject
{
    /// <summary>The record as JSON text.</summary>
    public string? Data;

    /// <summary>Decides which migrations it needs.</summary>
    public string? Version;

    /// <summary>For people who look into a save; nothing reads it.</summary>
    public string? Date;
}
