using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Baking;
using Dova.Music.Compositions;

namespace Dova.Audio;

/// <summary>Every recording of the game. They open in the background, effects first, then the music in the order in which it is heard.</summary>
public sealed class SoundLibrary : IRecipeBook
{
    static readonly Lazy<Task> Opening = new(() => Task.Run(OpenAllAsync));

    static readonly RecordingRecipe[] Noises = [.. Effects.All.Select(effect => new EffectRecipe(effect.Key, effect.Value))];

    static readonly RecordingRecipe[] Music =
    [
        new MusicRecipe("menu-music", () => MenuMusic.Compose().Record()),
        new MusicRecipe("race-music", () => RaceMusic.Compose().Record()),
        new MusicRecipe("finish-opening", FinishMusic.Opening),
        new MusicRecipe("finish-music", () => FinishMusic.Compose().Record()),
    ];

    static readonly Lazy<(Recording[] Effects, Recording[] Music)> Recordings = new(() =>
        (Array.ConvertAll(Noises, recipe => recipe.Register()), Array.ConvertAll(Music, recipe => recipe.Register())));

    /// <summary>The longest to make come first, so that no core waits for one of them at the end.</summary>
    public IEnumerable<BakeRecipe> Recipes => [.. Music, .. Noises];

    /// <summary>Done when all of it can be heard.</summary>
    public static Task OpenAsync() => Opening.Value;

    /// <summary>A game that nobody hears knows the names and spares itself the rest.</summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Start() => _ = Recordings.Value;

    static async Task OpenAllAsync()
    {
        var (effects, music) = Recordings.Value;
        await Task.WhenAll(effects.Select(effect => effect.OpenAsync()));
        foreach (var piece in music)
            await piece.OpenAsync();
    }
}
