namespace Dova.Engine;

/// <summary>Keeps a second copy of the program out of the folder for saves, where each would write over the other's progress.</summary>
public sealed class OnlyCopy : IDisposable
{
    readonly FileStream? claim;

    /// <summary>The system ends the claim with the program, however that ends.</summary>
    public OnlyCopy()
    {
        var path = Path.Combine(App.PersistentDataPath, "running.lock");
        try
        {
            Directory.CreateDirectory(App.PersistentDataPath);
            claim = new FileStream(path, File.Exists(path) ? FileMode.Open : FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where not even this file can be made, nothing can be saved, and so nothing written over.
            IsSecond = e is IOException && File.Exists(path);
        }
    }

    /// <summary>True when another copy is running; this one must end.</summary>
    public bool IsSecond { get; }

    public void Dispose() => claim?.Dispose();
}
