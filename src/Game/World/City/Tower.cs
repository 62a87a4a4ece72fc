/*
 * Stacks narrowing blocks of wall and roof at the origin and sets a lit crown on the last. Add
 * draws the style and the number of steps from one seeded source and hands that source on to
 * AddCrown, so an extra draw shifts those after it. The given height ends at the last roof; the
 * crown and its mast rise above it.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>A stepped tower for the second and third row.</summary>
public static class Tower
{
    const float FloorHeight = 3.4f;

    public static void Add(Scenery world, Color color, float crownGlow, float width, float height, int seed)
    {
        var dice = new RandomSource(seed);
        var wall = color.Coat(0.25f, seed: seed % 251);
        var trim = wall.Lighter(0.45f);
        var style = dice.Pick<FacadeStyle>([FacadeStyle.Curtain, FacadeStyle.Ribbon, FacadeStyle.Tall, FacadeStyle.Curtain]);
        var steps = dice.Range(1, 4);
        var bottom = 0f;

        for (var step = 0; step < steps; step++)
        {
            // With height 60 and 3 steps the tops are 20, 40 and 60, and the widths 1, 0.8 and 0.6
            // of the full one.
            var top = height * (step + 1f) / steps;
            var size = width * (1f - 0.2f * step);
            var footprint = Footprint.Rectangle(size, size * 0.9f, 1.2f);
            // A first step of 20 gives 20 / 3.4 = 5.88, cut to 5 floors; a step lower than one
            // floor still gets 1.
            var floors = Math.Max(1, (int)((top - bottom) / FloorHeight));
            world.Walls(footprint, bottom, top, floors, wall, style, panelWidth: 14, floorsPerRow: 4);
            world.Surface.Roof(footprint, top, 0.5f, trim, wall.Darker(0.3f), bevelled: false);
            bottom = top + 0.3f;
        }
        AddCrown(world, width * (1 - 0.2f * (steps - 1)), bottom, crownGlow, dice);
    }

    static void AddCrown(Scenery world, float width, float foot, float crownGlow, RandomSource dice)
    {
        var core = Footprint.Rectangle(width * 0.55f, width * 0.5f, 1f);
        var glow = dice.Pick<Color>([Palette.Cyan, Palette.Magenta, Palette.Yellow]).Lamp(0.5f * crownGlow);
        world.Surface.Loft(core, Profile.Bevelled(0, new(0, foot), new(0, foot + 4), new(-0.9f, foot + 4)), Color.Rgb(0xB8C4E8),
            capped: true);
        world.Surface.Ledge(core, foot + 3, 0.25f, 0.45f, glow, bevelled: false);
        // The mast spans foot + 3.5 to foot + 14.5, so its lower end is hidden in the core, which
        // stops at foot + 4.
        if (dice.Chance(0.5f))
            world.Surface.Box(new(0, foot + 9, 0), new(0.5f, 11, 0.5f), 0, Palette.OffWhite);
    }
}
