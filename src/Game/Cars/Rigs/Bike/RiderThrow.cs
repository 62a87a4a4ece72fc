using Dova.Art.Riders;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Tracks;

namespace Dova.Core.Cars;

/// <summary>
/// Sends the rider of a wrecked bike over the handlebar. He flies and slides along the track, so that no bend carries him into a wall.
/// </summary>
public sealed class RiderThrow(RiderView rider, TrackCache track, RiderThrowConfig config) : RigFeatureBase
{
    Vector3 start;

    /// <summary>From where the track puts him to where he really sat.</summary>
    Vector3 seatOffset;
    float ridingSpeed, reach;
    float time, fallTime;
    bool isThrown;

    public override void OnDamage(DamageData damageData)
    {
        start = trackController.TrackPosition;
        // Far from the road there is nothing to land on: he stays with his bike.
        isThrown = trackController.IsOverTrack && MathF.Abs(start.Y) < config.HighestStart;
        reach = config.ReachBySpeed.Evaluate(ridingSpeed);
        time = fallTime = 0;
        seatOffset = context.Rig.CharacterTarget.Position - track.CalcWorldPos(start with { Y = config.Height.Evaluate(0) }, out _, out _);
    }

    public override void OnRecover() => (isThrown, rider.Thrown) = (false, 0);

    public override void LateUpdate()
    {
        if (!isThrown)
        {
            // When the wreck is told, the obstacle has already stopped the car.
            ridingSpeed = carController.Speed;
            return;
        }
        time += Time.DeltaTime;
        var way = config.Way.Evaluate(time);
        var place = track.CalcWorldPos(new Vector3(start.X * (1 - config.Inward * way), config.Height.Evaluate(time), start.Z + reach * way),
            out var frame, out var segment);
        if (fallTime > 0 || segment.Curve.IsEmpty)
            fallTime += Time.DeltaTime;

        rider.Thrown = Numbers.Clamp01(time / config.LetGoTime);
        rider.Flail = config.Flail.Evaluate(time);
        rider.ThrownPosition = place + seatOffset * (1 - rider.Thrown) + PhysicsWorld.Gravity * (fallTime * fallTime / 2);
        rider.ThrownRotation = Rotations.Look(Vector3.TransformNormal(Vector3.UnitZ, frame), Vector3.TransformNormal(Vector3.UnitY, frame))
            * Rotations.Euler(config.Somersault.Evaluate(time), config.Spin.Evaluate(time), 0);
    }
}
