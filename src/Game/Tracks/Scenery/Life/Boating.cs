/*
 * Strews floating things and small islands along both sides of the track. Build steps along the
 * road, draws a place to each side and drops those that are too shallow, too near the road or too
 * near a sight. Add then picks from the theme's list and builds at the origin of the frame that
 * Build has opened. A pick that needs more distance than the place has ends up as a buoy, and so
 * does a theme with an empty list.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

public enum Floater { Sailboat, Yacht, Tug, TallShip, Flamingo, Islet, SeaStack, StiltHut, LightReeds }

/// <summary>What lies in the water within sight of the road: buoys close by, and further out what the theme names.</summary>
public sealed class Boating(TrackLine track, Ground ground, Theme theme, Vector2[] sights)
{
    const float Spacing = 30, SightRoom = 60;

    public void Build(Scenery world)
    {
        // The seed is fixed, so a level gets the same water on each build. Draws are taken in
        // sequence: one more or one fewer here or in Add shifts what follows.
        var dice = new RandomSource(33);
        for (var distance = 20f; distance < track.Length; distance += Spacing)
            foreach (var side in (int[])[-1, 1])
            {
                // Six in ten lie 24 to 55 from the road, the others 55 to 150.
                var wanted = dice.Chance(0.6) ? dice.Range(24f, 55f) : dice.Range(55f, 150f);
                var place = track.FrameAt(distance).Point(side * wanted, 0).Flat();
                // Measured anew, because the road may bend back: a place 100 to the side of this
                // stretch can lie 10 from another.
                var away = track.DistanceTo(place);
                if (ground.Land(place) > -14 || away < 22 || ground.HillAt(place) > Ground.WaterLevel
                    || Array.Exists(sights, sight => Vector2.Distance(sight, place) < SightRoom))
                    continue;
                // Inside this scope the place is the origin, on the water and turned at random, so
                // the builders need no position.
                using (world.At(place.AtHeight(Ground.WaterLevel), dice.Range(0f, 360f)))
                    Add(world, away, dice);
            }
    }

    void Add(Scenery world, float away, RandomSource dice)
    {
        var color = dice.Pick(theme.Accents);
        // An empty list gives null, which only the last case accepts. That case also catches an
        // islet or a sea stack that fails its distance test.
        switch (theme.Afloat.Length > 0 ? dice.Pick(theme.Afloat) : (Floater?)null)
        {
            case Floater.Islet when away > 36:
                AddIslet(world, dice.Range(4f, 13f), dice);
                break;
            case Floater.SeaStack when away > 36:
                AddIslet(world, dice.Range(22f, 48f), dice);
                break;
            case Floater.StiltHut:
                BeachThings.StiltHut(world.Surface, color);
                break;
            case Floater.LightReeds:
                AddReeds(world.Surface, color, dice);
                break;
            case var floater:
                world.Moving.Floats(BoatOf(floater, away, color), dice.Range(0f, 1f));
                break;
        }
    }

    /// <summary>
    /// Larger boats need more room from the road. At 40 a tug is built but a tall ship becomes a
    /// buoy; at 50 both are built. Null also ends at the buoy.
    /// </summary>
    static Model BoatOf(Floater? floater, float away, Color color) => floater switch
    {
        Floater.Flamingo => Boats.Flamingo(),
        Floater.Sailboat when away > 28 => Boats.Sailboat(color),
        Floater.Yacht when away > 32 => Boats.Yacht(color),
        Floater.Tug when away > 30 => Boats.Tug(color),
        Floater.TallShip when away > 46 => Boats.TallShip(color),
        _ => Boats.Buoy(color),
    };

    void AddIslet(Scenery world, float height, RandomSource dice)
    {
        var width = 5 + height * 0.08f;
        Terrain.Rock(world.Surface, Vector3.Zero, new Vector3(13, 1.2f, 10), theme, dice);
        // Centre and size, 0.3 and 0.7 of the height, add up to the full height. The palms start
        // 1.5 below that, so their feet are sunk in the rock.
        Terrain.Rock(world.Surface, new(0, height * 0.3f, 0), new Vector3(width, height * 0.7f, width), theme, dice);
        foreach (var x in (float[])[-1.5f, 1.5f])
            Planting.Palm(world, new(x, height - 1.5f, 0), dice.Range(5f, 8f), dice.Range(0, 999), new(x * 1.5f, 0, 0));
    }

    static void AddReeds(Model mesh, Color color, RandomSource dice)
    {
        for (var i = 0; i < 5; i++)
        {
            var (foot, height) = (new Vector3(dice.Range(-3f, 3f), 0, dice.Range(-3f, 3f)), dice.Range(12f, 38f));
            // The top lies 1.8 times as far out as the foot, so the reeds spread: a foot at (2, 0,
            // -1) has its top at x 3.6 and z -1.8.
            var top = foot * 1.8f + Vector3.UnitY * height;
            mesh.LastingTube([foot, top], t => 0.4f - 0.3f * t, 3, color.Lamp(0.36f)).Ball(top, new(0.7f, 1.6f, 0.7f), 5, color.Lamp(0.8f));
        }
    }
}
