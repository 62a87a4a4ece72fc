using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A stepped tower for the second and third row.</summary>
public static class Tower
{
    const float FloorHeight = 3.4f;

    public static void Add(Scenery world, Theme theme, float width, float height, int seed)
    {
        var dice = new RandomSource(seed);
        var wall = theme.Towers[seed % theme.Towers.Length].Coat(0.25f, seed: seed % 251);
        var trim = theme.Town == Town.Nightlife ? dice.Pick(theme.Accents).Lamp(0.5f) : wall.Lighter(0.45f);
        var style = dice.Pick<FacadeStyle>([FacadeStyle.Curtain, FacadeStyle.Ribbon, FacadeStyle.Tall, FacadeStyle.Curtain]);
        var steps = dice.Range(1, 4);
        var bottom = 0f;

        for (var step = 0; step < steps; step++)
        {
            var top = height * (step + 1f) / steps;
            var size = width * (1f - 0.2f * step);
            var footprint = Footprint.Rectangle(size, size * 0.9f, 0.4f);
            var floors = Math.Max(1, (int)((top - bottom) / FloorHeight));
            world.Walls(footprint, bottom, top, floors, wall, style, panelWidth: 30, floorsPerRow: 8);
            world.Surface.Loft(footprint, Profile.Bevelled(0, new(0.3f, top), new(0.3f, top + 1.1f)), trim);
            world.Surface.Cap(footprint, new(0.3f, top + 0.3f), wall.Darker(0.3f));
            bottom = top + 0.3f;
        }
        AddCrown(world, width * (1 - 0.2f * (steps - 1)), bottom, theme.LampGlow, dice);
    }

    static void AddCrown(Scenery world, float width, float foot, float crownGlow, RandomSource dice)
    {
        var glow = dice.Pick<Color>([WorldColors.Cyan, WorldColors.Magenta, WorldColors.Yellow]).Lamp(0.5f * crownGlow);
        world.Surface.Box(new(0, foot + 2, 0), new(width * 0.55f, 4, width * 0.5f), 0, Color.Rgb(0xB8C4E8));
        world.Surface.Box(new(0, foot + 3.2f, 0), new(width * 0.55f + 0.5f, 0.45f, width * 0.5f + 0.5f), 0, glow);
        if (dice.Chance(0.5f))
            world.Surface.Box(new(0, foot + 9, 0), new(0.5f, 11, 0.5f), 0, WorldColors.OffWhite);
    }
}
