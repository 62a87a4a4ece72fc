/*
 * Binds one file name and key to JsonSaveHandler, so that loading unscrambles with the key that
 * saving used.
 */
namespace Stowa;

/// <summary>One file on this machine.</summary>
public sealed class LocalSaveSource(string savePath, string? encryptionKey) : ISaveSource
{
    const string DefaultSavePath = "save";

    /// <summary>The file "save", not scrambled.</summary>
    public LocalSaveSource() : this(DefaultSavePath, null) { }

    /// <summary>
    /// Null for a missing or damaged file; one that can't be opened throws.
    /// </summary>
    public SaveObject? Load() => JsonSaveHandler.LoadFromFile<SaveObject>(savePath, encryptionKey);

    public bool Save(SaveObject save) => JsonSaveHandler.SaveToFile(save, savePath, encryptionKey);

    public void KeepCopy() => JsonSaveHandler.KeepCopy(savePath);
}
