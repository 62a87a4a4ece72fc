using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>What beats the time along both rails: lamps, and little flags between them.</summary>
sealed class RoadLining(LevelPlan plan, Theme theme, TrackLine track, Claims claims)
{
    const float FlagSpacing = 8;
    const int FlagsALamp = 4;

    /// <summary>Lamps stand on the pavement, or on the wall of a bridge.</summary>
    const float LampBesideRoad = 0.9f;

    public void Build(Scenery world)
    {
        foreach (var (stretch, from, to, road) in plan.Walk())
        {
            if (stretch.IsGap || road is RoadKind.Tunnel or RoadKind.Loop)
                continue;
            for (var i = (int)MathF.Ceiling(from / FlagSpacing); i * FlagSpacing < to; i++)
                foreach (var side in (int[])[-1, 1])
                    if (i % FlagsALamp == 2)
                        AddLamp(world, i * FlagSpacing, side, isOnWall: road == RoadKind.Bridge);
                    else if (claims.IsFree(i * FlagSpacing, side, Stature.Slim))
                        AddFlag(world, i * FlagSpacing, side, theme.Accents[i % theme.Accents.Length]);
        }
    }

    void AddLamp(Scenery world, float distance, int side, bool isOnWall)
    {
        var frame = track.FrameAt(distance, side * (track.EdgeAt(distance) + (isOnWall ? -0.1f : LampBesideRoad)), isOnWall ? 0.4f : -0.4f);
        var head = frame.Point(-side * StreetLamp.Head.X, StreetLamp.Head.Y);
        // Where its pole would hide a sign the road still needs its light.
        world.Lamps.Add(head, StreetLamp.LightOf(theme, side), theme.LampLight * StreetLamp.Strength);
        if (!claims.IsFree(distance, side, Stature.Slim))
            return;
        // It leans with the road: upright, its arm would hang low over a banked bend.
        using (world.At(Matrix4x4.CreateRotationY(side < 0 ? 0 : MathF.PI) * frame.Matrix))
            StreetLamp.Add(world, theme, side);
    }

    void AddFlag(Scenery world, float distance, int side, Color color)
    {
        var frame = track.FrameAt(distance, side * (track.EdgeAt(distance) - 0.3f));
        if (theme.Town == Town.Nightlife)
        {
            world.Detail.Tube([frame.Point(0, 1.2f), frame.Point(0, 2.3f)], 0.06f, 3, color.Lamp(0.6f));
            return;
        }
        if (theme.Roadway == Roadway.Planks)
        {
            // Upright, and measured from the top: from its foot, it would come up inside the rail of a leaning bend.
            const float length = 6.9f;
            var top = frame.Point(side * 0.8f, 1.9f);
            world.Trim.Cylinder(top - Vector3.UnitY * length, 0.38f, length, 6, 0, WorldColors.Wood)
                .Cylinder(top, 0.42f, 0.3f, 6, 0, WorldColors.OffWhite);
        }
        world.Flutter.LastingStrip(frame.Point(-0.03f, 1.2f), frame.Point(0.03f, 1.2f), frame.Point(0.03f, 2.7f),
            frame.Point(-0.03f, 2.7f), -frame.Forward, WorldColors.OffWhite.Cloth());
        world.Flutter.Flag(frame.Point(0, 2.1f), frame.Point(0, 2.7f), frame.Right * side * 1.1f, color, taper: 0.1f);
    }
}
