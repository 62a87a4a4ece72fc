using Dova.Engine.Audio;

namespace Dova.Music.Compositions;

// A type for each piece: a change in one leaves the files of the others as they are.

sealed record MenuMusicRecipe() : RecordingRecipe("menu-music", IsMusic: true)
{
    protected override RecordedPart[] Make() => MenuMusic.Compose().Record();
}

sealed record RaceMusicRecipe() : RecordingRecipe("race-music", IsMusic: true)
{
    protected override RecordedPart[] Make() => RaceMusic.Compose().Record();
}

sealed record FinishOpeningRecipe() : RecordingRecipe("finish-opening", IsMusic: true)
{
    protected override RecordedPart[] Make() => FinishMusic.Opening();
}

sealed record FinishMusicRecipe() : RecordingRecipe("finish-music", IsMusic: true)
{
    protected override RecordedPart[] Make() => FinishMusic.Compose().Record();
}
