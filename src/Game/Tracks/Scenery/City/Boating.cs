using Dova.Engine;

namespace Dova.World;

/// <summary>What lies in the water within sight of the road: boats, buoys and, where it is warm, little islands.</summary>
public sealed class Boating(TrackLine track, Ground ground, Theme theme, Vector2[] sights)
{
    const float Spacing = 34, SightRoom = 45;

    public void Build(Scenery world)
    {
        var dice = new RandomSource(33);
        for (var distance = 20f; distance < track.Length; distance += Spacing)
            foreach (var side in (int[])[-1, 1])
            {
                var away = dice.Chance(0.5) ? dice.Range(26f, 55f) : dice.Range(55f, 150f);
                var place = track.FrameAt(distance).Point(side * away, 0).Flat();
                if (ground.Land(place) > -14 || track.DistanceTo(place) < 25
                    || Array.Exists(sights, sight => Vector2.Distance(sight, place) < SightRoom))
                    continue;
                using (world.At(place.AtHeight(Ground.WaterLevel), dice.Range(0f, 360f)))
                    Add(world, away, dice);
            }
    }

    void Add(Scenery world, float away, RandomSource dice)
    {
        var color = dice.Pick(theme.Accents);
        if (theme.Town == Town.Resort && away > 36 && dice.Chance(0.4))
            AddIslet(world, dice);
        else if (away < 34)
            BaySights.Buoy(world.Trim, color);
        else if (theme.Town == Town.Nightlife || dice.Chance(0.3))
            BaySights.Yacht(world.Surface, color);
        else
            BaySights.Sailboat(world, color);
    }

    static void AddIslet(Scenery world, RandomSource dice)
    {
        var height = dice.Range(4f, 13f);
        Terrain.Rock(world.Surface, Vector3.Zero, new Vector3(13, 1.2f, 10), dice);
        Terrain.Rock(world.Surface, new(0, height * 0.3f, 0), new Vector3(6, height * 0.7f, 5.5f), dice);
        foreach (var x in (float[])[-1.5f, 1.5f])
            Planting.Palm(world, new(x, height - 1, 0), dice.Range(5f, 8f), dice.Range(0, 999), new(x * 1.5f, 0, 0));
    }
}
