using Dova.Core.Cars;
using Dova.Engine;

namespace Dova.Core.Levels;

/// <summary>The room that riders take as one sees them: leaning into a bend and turned by a drift, which their physical bodies aren't.</summary>
public static class RiderShape
{
    /// <summary>From wheel to wheel, and from the saddle to the head, with half of what each is wide. The road is at 0.</summary>
    static readonly (Vector3 From, Vector3 To, float Reach)[] Parts =
        [(new(0, 0.35f, -0.7f), new(0, 0.35f, 0.7f), 0.16f), (new(0, 0.8f, -0.35f), new(0, 1.35f, 0.1f), 0.2f)];

    /// <summary>Metres of air between two riders; below 0 they are inside each other.</summary>
    public static float RoomBetween(CarRaceData one, CarRaceData other)
    {
        var (pose, otherPose) = (PoseOf(one), PoseOf(other));
        var room = float.PositiveInfinity;
        foreach (var part in Parts)
            foreach (var otherPart in Parts)
                room = Math.Min(room, Distance(Vector3.Transform(part.From, pose), Vector3.Transform(part.To, pose),
                    Vector3.Transform(otherPart.From, otherPose), Vector3.Transform(otherPart.To, otherPose)) - part.Reach - otherPart.Reach);
        return room;
    }

    static Matrix4x4 PoseOf(CarRaceData rider)
    {
        var car = rider.CarController;
        var lean = rider.Rigs.ActiveVehicleRig?.GetFeature<BikePose>()?.Lean ?? 0;
        return Matrix4x4.CreateRotationZ(-lean * Angles.ToRadians) * Matrix4x4.CreateTranslation(0, -car.RestHeight, 0)
            * Matrix4x4.CreateFromQuaternion(car.Root.Rotation) * Matrix4x4.CreateTranslation(car.Root.Position);
    }

    /// <summary>Between two straight lines.</summary>
    static float Distance(Vector3 from, Vector3 to, Vector3 otherFrom, Vector3 otherTo)
    {
        var (way, otherWay, between) = (to - from, otherTo - otherFrom, from - otherFrom);
        var (length, shared, otherLength) = (way.LengthSquared(), Vector3.Dot(way, otherWay), otherWay.LengthSquared());
        var (ahead, otherAhead) = (Vector3.Dot(way, between), Vector3.Dot(otherWay, between));
        var across = length * otherLength - shared * shared;
        var along = across > 1e-6f ? Math.Clamp((shared * otherAhead - otherLength * ahead) / across, 0, 1) : 0;
        var otherAlong = Math.Clamp((shared * along + otherAhead) / otherLength, 0, 1);
        along = Math.Clamp((shared * otherAlong - ahead) / length, 0, 1);
        return (between + way * along - otherWay * otherAlong).Length();
    }
}
