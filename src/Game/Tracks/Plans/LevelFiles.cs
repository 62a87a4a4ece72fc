using Dova.Engine;
using Dova.Engine.Audio;
using Dova.World;

namespace Dova.Core.Levels;

/// <summary>A level is one folder of the content: its track, and the race that is held there.</summary>
public static class LevelFiles
{
    const string Folder = "levels";

    /// <summary>Of all levels there are folders for. An empty one is what is left of a level.</summary>
    public static IEnumerable<string> Names => Directory.EnumerateDirectories(Path.Combine(Assets.ContentPath, Folder))
        .Where(folder => Directory.EnumerateFiles(folder).Any()).Select(folder => Path.GetFileName(folder)).Order();

    public static string TrackOf(string name) => $"{Folder}/{name}/track";

    public static string RaceOf(string name) => $"{Folder}/{name}/race";

    /// <summary>Reads a level and refuses one that breaks a rule.</summary>
    public static LevelPlan Load(string name)
    {
        var plan = Assets.Require<LevelPlan>(TrackOf(name));
        plan.Name = name;
        LevelRules.Check(plan);
        LevelScenery.FindTheme(plan);
        Sights.Check(plan);
        return plan;
    }

    /// <summary>The song that a level names; null, too, when its file can't be read.</summary>
    public static SoundEvent? MusicOf(string name)
    {
        try
        {
            return Assets.Load<LevelPlan>(TrackOf(name))?.LevelMusic;
        }
        catch (ContentException)
        {
            return null;
        }
    }

    /// <summary>Reports a level that can't be read or breaks a rule, and gives null for it.</summary>
    public static LevelPlan? LoadSound(string name)
    {
        try
        {
            return Load(name);
        }
        catch (ContentException e)
        {
            Log.Error($"[LevelFiles] {TrackOf(name)}.json is refused. {e.Message}");
            return null;
        }
    }
}
