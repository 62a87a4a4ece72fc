using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Music.Compositions;

namespace Dova.Audio;

/// <summary>Every recording of the game. They open in the background, effects first, then the music as it is heard.</summary>
public static class SoundLibrary
{
    static readonly Lazy<Task> Opening = new(() => Task.Run(OpenAsync));

    /// <summary>Done when all of it can be heard.</summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static Task Open() => Opening.Value;

    static async Task OpenAsync()
    {
        var effects = Effects.All.Select(effect => Register(effect.Key, false, effect.Value.Record)).ToArray();
        Recording[] music =
        [
            Register("menu-music", true, MenuMusic.Compose().Record),
            Register("race-music", true, RaceMusic.Compose().Record),
            Register("finish-opening", true, FinishMusic.Opening),
            Register("finish-music", true, FinishMusic.Compose().Record),
        ];
        await Task.WhenAll(effects.Select(effect => effect.OpenAsync()));
        foreach (var piece in music)
            await piece.OpenAsync();
    }

    static Recording Register(string name, bool isMusic, Func<RecordedPart[]> record) => Recording.Register(name, isMusic, () =>
    {
        var file = Path.Combine("/tmp/dova-sound", name);
        Directory.CreateDirectory("/tmp/dova-sound");
        if (!File.Exists(file))
            using (var stream = File.Create(file))
                RecordingFile.Write(stream, record());
        return file;
    });
}
