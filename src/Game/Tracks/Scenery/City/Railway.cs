using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>An elevated line that crosses the road and the bay.</summary>
public static class Railway
{
    const float Deck = 12.5f;

    /// <summary>Its piers keep off the road, also where a bend brings that back under the line.</summary>
    public static void Add(Scenery world, TrackLine track, float crossing)
    {
        var road = track.FrameAt(crossing);
        using var _ = world.At(road.Position with { Y = 0 }, road.Heading());
        const float reach = 420, roadside = 22;
        var (from, to) = (new Vector3(-reach, 0, 0), new Vector3(reach, 0, 0));
        AddTrains(world, from, to);
        var frames = Frame.Along([.. Enumerable.Range(0, 25).Select(i => Vector3.Lerp(from, to, i / 24f) with { Y = Deck })]);
        var concrete = WorldColors.PaleConcrete.Coat(0.2f);
        world.Surface.Sweep(frames, Profile.Bevelled(0.15f,
            new(-1.6f, -1.8f), new(1.6f, -1.8f), new(3.4f, -0.7f), new(3.4f, 0.6f), new(3, 0.6f), new(3, 0),
            new(-3, 0), new(-3, 0.6f), new(-3.4f, 0.6f), new(-3.4f, -0.7f), new(-1.6f, -1.8f)), concrete);
        foreach (var side in (float[])[-3.45f, 3.45f])
            world.Surface.Sweep(frames, Profile.Bevelled(0, new(side + 0.05f, -0.3f), new(side + 0.05f, 0.15f), new(side - 0.05f, 0.15f),
                new(side - 0.05f, -0.3f), new(side + 0.05f, -0.3f)), WorldColors.Orange);

        var length = frames[^1].Distance;
        for (var distance = 12f; distance < length; distance += 30f)
        {
            if (track.DistanceTo(road.Point(distance - reach, 0).Flat()) < roadside)
                continue;
            var place = Vector3.Lerp(from, to, distance / length);
            using (world.At(place with { Y = 0 }, HeadingOf(from, to)))
                AddPier(world.Surface, concrete);
        }
    }

    /// <summary>Three follow each other, so that riders seldom miss them all.</summary>
    static void AddTrains(Scenery world, Vector3 from, Vector3 to)
    {
        const float carLength = 19, cars = 5;
        var (train, direction) = (new Model(), Vector3.Normalize(to - from));
        for (var car = 0; car < cars; car++)
            using (train.At(Matrix4x4.CreateRotationY(float.DegreesToRadians(HeadingOf(from, to)))
                * Matrix4x4.CreateTranslation((from + direction * (car + 0.5f) * carLength) with { Y = Deck + 0.3f })))
                AddCar(train, WorldColors.Magenta);
        for (var i = 0; i < 3; i++)
            world.Roaming.Travels(train, Motion.Pass, i / 3f, to - from - direction * cars * carLength);
    }

    static void AddPier(Model mesh, Paint paint)
    {
        mesh.Box(new(0, 3.6f, 0), new(2.4f, 14, 2.2f), 0.35f, paint);
        mesh.Box(new(0, Deck - 2.3f, 0), new(5.2f, 1.4f, 2.6f), 0.4f, paint);
    }

    static void AddCar(Model mesh, Color color)
    {
        mesh.Box(new(0, 1.9f, 0), new(2.9f, 3.1f, 18.2f), 0.5f, WorldColors.OffWhite.Coat(0.5f));
        mesh.Box(new(0, 1, 0), new(3, 0.9f, 17.6f), 0.2f, color.Coat(0.5f));
        mesh.Box(new(0, 2.35f, 0), new(3.02f, 0.95f, 16.4f), 0, Color.Rgb(0xFFD08A).Coat(0.7f, glow: 0.32f));
        for (var i = -3; i <= 3; i++)
            mesh.Box(new(0, 2.35f, i * 2.4f), new(3.08f, 1, 0.5f), 0, WorldColors.OffWhite);
        mesh.Box(new(0, 3.6f, 0), new(1.8f, 0.4f, 9), 0, WorldColors.Concrete);
    }

    static float HeadingOf(Vector3 from, Vector3 to) => float.RadiansToDegrees(MathF.Atan2(to.X - from.X, to.Z - from.Z));
}
