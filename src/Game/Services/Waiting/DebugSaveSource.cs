using Dova.Engine;
using Stowa;

namespace Dova.Persistence;

/// <summary>A developer's save: plain text to read and edit, beside a scrambled twin.</summary>
public sealed class DebugSaveSource(string savePath, string encryptionKey) : ISaveSource
{
    const string EncryptedSuffix = "_encrypted";

    public SaveObject? Load()
    {
        var save = JsonSaveHandler.LoadFromFile<SaveObject>(savePath, null);
        Log.Info($"Load save: {save?.Data}");
        return save;
    }

    public bool Save(SaveObject save)
    {
        var isSaved = JsonSaveHandler.SaveToFile(save, savePath, null);
        isSaved &= JsonSaveHandler.SaveToFile(save, savePath + EncryptedSuffix, encryptionKey);
        Log.Info($"Save: {save.Data}");
        return isSaved;
    }
}
