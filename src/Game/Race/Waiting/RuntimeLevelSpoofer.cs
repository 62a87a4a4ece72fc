using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>Lets a developer start the next run in a level of his choice, once.</summary>
public sealed class RuntimeLevelSpoofer(LevelsDataManager levels)
{
    const string LevelSaveKey = "EditorSpoofLevel";

    public static void SaveLevelSpoofScene(string spoofScene) => Preferences.SetString(LevelSaveKey, spoofScene);

    /// <summary>A level that isn't among the game's own gets plain settings.</summary>
    public void Spoof(ref LevelConfig levelToSpoof)
    {
        var id = Preferences.GetString(LevelSaveKey);
        if (id.Length == 0)
            return;
        levelToSpoof = levels.TryFindLevelConfigById(id, out var known) ? known : new LevelConfig { Id = id };
        Preferences.DeleteKey(LevelSaveKey);
    }
}
