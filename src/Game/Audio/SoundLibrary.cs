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

    /// <summary>The longest to make come first, so that no core waits for one of them at the end.</summary>
    public IEnumerable<BakeRecipe> Recipes => [.. Music, .. Effects.All.Keys.Select(name => new EffectRecipe(name))];

    static RecordingRecipe[] Music => [new MenuMusicRecipe(), new RaceMusicRecipe(), new FinishOpeningRecipe(), new FinishMusicRecipe()];

    /// <summary>Done when all of it can be heard.</summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static Task OpenAsync() => Opening.Value;

    static async Task OpenAllAsync()
    {
        var effects = Effects.All.Keys.Select(name => new EffectRecipe(name).Register()).ToArray();
        var music = Array.ConvertAll(Music, recipe => recipe.Register());
        await Task.WhenAll(effects.Select(effect => effect.OpenAsync()));
        foreach (var piece in music)
            await piece.OpenAsync();
    }
}
