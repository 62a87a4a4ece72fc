using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Tracks;

namespace Dova.Core.Levels;

public static class CarPlacing
{
    /// <summary>Carries a car to a place in track space, from where it rides on along the track.</summary>
    /// <param name="rayOffset">From so high above the place the road is looked for, on these layers.</param>
    public static void SetDown(this CarRaceData car, TrackCache track, Vector3 place, float speed, float rayOffset = 0, LayerMask road = default)
    {
        var position = track.CalcWorldPos(place, out var frame, out _);
        var up = Vector3.TransformNormal(Vector3.UnitY, frame);
        var forward = Vector3.TransformNormal(Vector3.UnitZ, frame);
        if (rayOffset > 0)
        {
            // The track's own place lies so close to the road that the ray may end just above it.
            if (PhysicsWorld.Raycast(position + up * rayOffset, -up, rayOffset, road, out var ground, QueryTriggers.Ignore))
                position = ground.Point;
            position += up * car.CarController.RestHeight;
        }

        // A drift turns the body as it ends, so it ends first.
        car.CarController.ResetDriftState();
        car.Car.OverrideTrackPosition(place);
        car.Car.ResetPosition(position, Rotations.Look(forward, up), forward * speed);
        car.IgnoreNextMoveDelta = true;
    }
}
