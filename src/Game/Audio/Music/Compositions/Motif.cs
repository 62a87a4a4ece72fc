namespace Dova.Music.Compositions;

/// <summary>The five notes that all the music shares: up a third, down a fourth, and home in thirds.</summary>
static class Motif
{
    public const string Call = "F#5:3 A5:3 E5:2 F#5:4 D5:2 B4:2";
    public const string Calm = "F#5:3 A5:5 E5:8";
}
