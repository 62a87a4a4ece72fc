using Dova.Engine;

namespace Dova.Play;

/// <summary>Where a scenario's game keeps its saves and preferences: never among the player's, and gone afterwards.</summary>
sealed class ScratchFolder : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("dova-play-");

    public ScratchFolder() => App.PersistentDataPath = Path.Combine(folder.FullName, "data");

    /// <summary>The next game is a first one.</summary>
    public static void Clear()
    {
        if (Directory.Exists(App.PersistentDataPath))
            Directory.Delete(App.PersistentDataPath, recursive: true);
    }

    public void Dispose() => folder.Delete(recursive: true);
}
