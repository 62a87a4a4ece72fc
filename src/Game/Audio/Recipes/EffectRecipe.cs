using Dova.Engine.Audio;

namespace Dova.Audio.Recipes;

/// <summary>The file of one effect.</summary>
sealed record EffectRecipe(string Recording) : RecordingRecipe(Recording, IsMusic: false)
{
    protected override RecordedPart[] Make() => Effects.All[Recording].Record();
}
