/*
 * Ties an effect to its recording's name; Make leaves the drawing to Effect.Record.
 */
using Dova.Engine.Audio;

namespace Dova.Audio.Recipes;

/// <summary>The file of one effect.</summary>
sealed record EffectRecipe(string Recording, Effect Effect) : RecordingRecipe(Recording, IsMusic: false)
{
    protected override RecordedPart[] Make() => Effect.Record();
}
