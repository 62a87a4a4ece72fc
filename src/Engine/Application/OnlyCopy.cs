using System.Diagnostics;

namespace Dova.Engine;

/// <summary>Keeps a second copy of the program out of the folder for saves, where each would write over the other's progress.</summary>
public sealed class OnlyCopy : IDisposable
{
    const int MillisecondsBetweenLooks = 50;

    /// <summary>One whose window has just closed still saves.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    readonly string path = Path.Combine(App.PersistentDataPath, "running.lock");
    FileStream? claim;

    /// <summary>The system ends the claim with the program, however that ends.</summary>
    public OnlyCopy()
    {
        for (var clock = Stopwatch.StartNew(); !TryClaim(); Thread.Sleep(MillisecondsBetweenLooks))
            if (clock.Elapsed > Patience)
            {
                IsSecond = true;
                return;
            }
    }

    /// <summary>True when another copy is running; this one must end.</summary>
    public bool IsSecond { get; }

    /// <summary>Returns when the other copy has ended.</summary>
    public void AwaitOther()
    {
        while (!TryClaim())
            Thread.Sleep(MillisecondsBetweenLooks);
    }

    public void Dispose() => claim?.Dispose();

    bool TryClaim()
    {
        try
        {
            Directory.CreateDirectory(App.PersistentDataPath);
            claim = new FileStream(path, File.Exists(path) ? FileMode.Open : FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where not even this file can be made, nothing can be saved, and so nothing written over.
            return e is not IOException || !File.Exists(path);
        }
    }
}
