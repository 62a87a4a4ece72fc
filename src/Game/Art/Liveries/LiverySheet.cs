using Dova.Engine.Baking;
using Dova.Engine.Rendering;

namespace Dova.Art.Liveries;

/// <summary>What all vehicles of a team are painted from.</summary>
public sealed record LiverySheet(Team Team) : TextureRecipe($"vehicles/liveries/{Team.Name}".ToLowerInvariant(), Pixels)
{
    const int Pixels = 1024;

    protected override PixelTexture Make()
    {
        using var painted = new SheetPainter(Team, Size).Paint();
        return PixelTexture.FromBitmap(painted);
    }
}
