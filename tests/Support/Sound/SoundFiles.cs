using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Testing;

/// <summary>The sounds of the game as they are set up in its content.</summary>
static class SoundFiles
{
    /// <summary>Events of the road that have no notes.</summary>
    static readonly string[] Noises =
        ["push", "jump", "trick-started", "soft-landing", "hard-landing", "hit-metal", "hit-soft", "explosion", "nitro-ignite", "overtake"];

    /// <param name="folder">Below "audio".</param>
    public static SoundEvent[] Load(string folder) =>
        [.. Directory.GetFiles(Path.Combine(Assets.ContentPath, "audio", folder), "*.json").Order()
            .Select(file => Assets.Load<SoundEvent>($"audio/{folder}/{Path.GetFileNameWithoutExtension(file)}")!)];

    /// <summary>It tells of something that happens, while others go on and on.</summary>
    public static bool IsEvent(SoundEvent sound) => Effects.All.TryGetValue(sound.Recording, out var effect) && !effect.Loops;

    /// <summary>It is heard with the songs of levels, and has notes that must fit them.</summary>
    public static bool IsCue(SoundEvent sound) => IsEvent(sound) && sound.Mixer.Name == "sounds" && !Noises.Contains(sound.Recording);
}
