using Dova.Engine;
using Dova.Engine.Tasks;

namespace Brimlo.Internal;

/// <summary>A file of the SDK in the folder of the saves.</summary>
sealed class FileSystemService(string fileName)
{
    public string FilePath { get; } = Path.Combine(App.PersistentDataPath, fileName);

    public bool Exists => File.Exists(FilePath);

    public static string[] Find(string pattern) =>
        Directory.Exists(App.PersistentDataPath) ? Directory.GetFiles(App.PersistentDataPath, pattern) : [];

    /// <summary>Writes in the background, the whole file or none. Gives the fault, if there was one.</summary>
    public async Task<Exception?> SaveFile(byte[] bytes)
    {
        var writing = Task.Run(() => SafeFile.Write(FilePath, bytes));
        await Wait.Until(() => writing.IsCompleted);
        var fault = writing.Exception?.InnerException;
        if (fault != null)
            ZBUtils.HandleError($"[FileSystemService][SaveFile] exception: {fault.Message}");
        return fault;
    }
}
