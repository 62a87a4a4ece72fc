using Dova.Engine;
using Newtonsoft.Json;

namespace Stowa;

/// <summary>Objects as JSON files in the folder for saves, scrambled when a key is given. Faults are logged.</summary>
public static class JsonSaveHandler
{
    const string SavePathFormat = "{0}/{1}.jsav";
    const string TempSavePathFormat = "{0}/{1}.jsav.tmp";

    static JsonSaveHandler() => App.Resetting += () => Troubled = null;

    /// <summary>Raised each time that something goes wrong with a file, on the thread that works with it.</summary>
    public static event Action<SaveTrouble>? Troubled;

    /// <summary>The stored object, or null. A damaged file is set aside, so that no later save destroys it.</summary>
    /// <exception cref="SaveUnavailableException">It is there, and can't be opened.</exception>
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
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new SaveUnavailableException(path, e);
        }
        catch (Exception e)
        {
            Log.Exception(e);
            SafeFile.SetAside(path);
            Troubled?.Invoke(SaveTrouble.SetAside);
        }
        return null;
    }

    /// <summary>Writes beside the old file and puts the new one in its place in one move: a crash leaves one of them whole. False when it failed.</summary>
    public static bool SaveToFile<T>(T data, string fileName, string? encryptionKey)
    {
        try
        {
            var text = SaveJson.Write(data);
            if (!string.IsNullOrEmpty(encryptionKey))
                text = XorEncryption.EncryptDecrypt(text, encryptionKey);
            SafeFile.Write(PathOf(SavePathFormat, fileName), text, PathOf(TempSavePathFormat, fileName));
            return true;
        }
        catch (Exception e)
        {
            Log.Exception(e);
            Troubled?.Invoke(SaveTrouble.NotWritten);
            return false;
        }
    }

    /// <summary>Copies the file under a free name beside it.</summary>
    public static void KeepCopy(string fileName)
    {
        SafeFile.SetAside(PathOf(SavePathFormat, fileName), keepOriginal: true);
        Troubled?.Invoke(SaveTrouble.CopyKept);
    }

    static string PathOf(string format, string fileName) => string.Format(format, App.PersistentDataPath, fileName);
}
