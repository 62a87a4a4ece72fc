using Dova.Engine;
using Newtonsoft.Json;

namespace Stowa;

/// <summary>Objects as JSON files in the folder for saves, scrambled when a key is given. Faults are logged, never thrown.</summary>
public static class JsonSaveHandler
{
    const string SavePathFormat = "{0}/{1}.jsav";
    const string TempSavePathFormat = "{0}/{1}.jsav.tmp";

    /// <summary>The stored object, or null. A file that can't be read is set aside, so that no later save destroys it.</summary>
    public static T? LoadFromFile<T>(string fileName, string? encryptionKey) where T : class
    {
        var path = PathOf(SavePathFormat, fileName);
        try
        {
            var text = File.ReadAllText(path);
            if (!string.IsNullOrEmpty(encryptionKey))
                text = XorEncryption.EncryptDecrypt(text, encryptionKey);
            return SaveJson.Read<T>(text) ?? throw new JsonException("The file is empty.");
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            Log.Info(e.Message);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            SafeFile.SetAside(path);
        }
        return null;
    }

    /// <summary>Writes beside the old file and puts the new one in its place in one move: a crash leaves one of them whole.</summary>
    public static void SaveToFile<T>(T data, string fileName, string? encryptionKey)
    {
        try
        {
            var text = SaveJson.Write(data);
            if (!string.IsNullOrEmpty(encryptionKey))
                text = XorEncryption.EncryptDecrypt(text, encryptionKey);
            SafeFile.Write(PathOf(SavePathFormat, fileName), text, PathOf(TempSavePathFormat, fileName));
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
    }

    /// <summary>Copies the file under a free name beside it.</summary>
    public static void KeepCopy(string fileName) => SafeFile.SetAside(PathOf(SavePathFormat, fileName), keepOriginal: true);

    static string PathOf(string format, string fileName) => string.Format(format, App.PersistentDataPath, fileName);
}
