using Dova.UI.Style;

namespace Dova.Store;

/// <summary>A made-up firm of the game's own streets. Its name, slogan and picture are found by its id.</summary>
sealed record Brand(string Id, Tone Fill)
{
    public static readonly Brand[] All = [new("juice", Tones.Orange), new("noodles", Tones.Pink), new("cones", Tones.Sky)];
}
