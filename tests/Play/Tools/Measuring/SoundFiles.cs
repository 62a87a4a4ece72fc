using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;

namespace Dova.Play;

/// <summary>The sounds of the game as they are set up in its content.</summary>
static class SoundFiles
{
    /// <param name="folder">Below "audio".</param>
    public static SoundEvent[] Load(string folder) =>
        [.. Directory.GetFiles(Path.Combine(Assets.ContentPath, "audio", folder), "*.json").Order()
            .Select(file => Assets.Load<SoundEvent>($"audio/{folder}/{Path.GetFileNameWithoutExtension(file)}")!)];

    /// <summary>It tells of something that happens, while others go on and on.</summary>
    public static bool IsEvent(SoundEvent sound) => Effects.All.TryGetValue(sound.Recording, out var effect) && !effect.Loops;
}
