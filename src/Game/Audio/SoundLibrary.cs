using Dova.Audio.Recipes;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Baking;
using Dova.Music.Compositions;

namespace Dova.Audio;

/// <summary>
/// Every recording of the game. Effects open in the background, and then the music that every level plays; the song of a level
/// opens with it.
/// </summary>
public sealed class SoundLibrary : IRecipeBook
{
    static readonly Lazy<Task> Opening = new(() => Task.Run(OpenAllAsync));

    static readonly RecordingRecipe[] Noises = [.. Effects.All.Select(effect => new EffectRecipe(effect.Key, effect.Value))];

    static readonly (string Recording, string[] Songs)[] AroundRaces =
        [("menu-music", ["menu"]), ("finish-opening", ["victory", "defeat"]), ("finish-music", ["finish"])];

    static readonly SongRecipe[] Everywhere =
        Array.ConvertAll(AroundRaces, music => SongRecipe.For(music.Recording, canWait: false, music.Songs));

    static readonly SongRecipe[] OfLevels = Array.ConvertAll([.. LevelSongs], song => SongRecipe.For($"{song}-music", canWait: true, song));

    static readonly Lazy<(Recording[] Effects, Recording[] Music)> Recordings = new(() =>
    {
        foreach (var song in OfLevels)
            song.Register();
        return (Array.ConvertAll(Noises, recipe => recipe.Register()), Array.ConvertAll(Everywhere, recipe => recipe.Register()));
    });

    /// <summary>The songs to which races are ridden.</summary>
    public static IEnumerable<string> LevelSongs => SongRecipe.Names.Except(AroundRaces.SelectMany(music => music.Songs));

    /// <summary>The longest to make come first, so that no core waits for one of them at the end.</summary>
    public IEnumerable<BakeRecipe> Recipes => [.. Everywhere, .. OfLevels, .. Noises];

    /// <summary>What makes the song of a level; null when its recording isn't that of a song.</summary>
    public static SongRecipe? SongOf(SoundEvent music) => Array.Find(OfLevels, song => song.Recording == music.Recording);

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
