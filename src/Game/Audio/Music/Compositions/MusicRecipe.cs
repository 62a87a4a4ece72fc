using Dova.Engine.Audio;

namespace Dova.Music.Compositions;

/// <summary>The file of one piece of music.</summary>
sealed record MusicRecipe(string Recording, Func<RecordedPart[]> Perform) : RecordingRecipe(Recording, IsMusic: true)
{
    protected override Delegate Maker => Perform;

    protected override RecordedPart[] Make() => Perform();
}
