using Dova.Art.Vehicles;
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Physics;

namespace Dova.Core.Cars;

/// <summary>
/// Shows a car as a bike, or as anything else that stands on the road: leaning, rearing up, sinking into its springs.
/// </summary>
public sealed class BikePose : RigFeatureBase
{
    /// <summary>A road that falls further below the model's rest is left behind.</summary>
    const float Reach = 0.07f;

    /// <summary>Ground that lies further below counts as none.</summary>
    const float Sight = 12;

    public BikePoseConfig config = null!;
    public VehicleView bike = null!;

    /// <summary>Carries the vehicle and its rider; nothing else moves it.</summary>
    public Transform posed = null!;

    float flightSpeed, soaringSpeed, leanSpeed;
    float airTime;
    float surge, surgeSpeed;
    float wheelie, wheelieSpeed;
    float fall, fallSpeed, spin;
    float landingForce, sinceLanding;
    int fallSide, whipSide;

    /// <summary>Degrees to the right.</summary>
    public float Lean { get; private set; }

    /// <summary>From 0 on the road to 1 in the air.</summary>
    public float Flight { get; private set; }

    /// <summary>From 0 to 1 when the bike is so high that its rider has time to show off.</summary>
    public float Soaring { get; private set; }

    /// <summary>False while nobody could see the bike; its ground isn't felt then.</summary>
    public bool IsShown => context.Rig.vehicleRigLOD is not { IsCulled: true };

    /// <summary>Metres from the lower tyre down to the road; infinite over a gap.</summary>
    public float Clearance { get; private set; }

    /// <summary>Where the road is below the middle of the bike, unless <see cref="Clearance"/> says there is none.</summary>
    public (Vector3 Point, Vector3 Normal) Ground { get; private set; }

    /// <summary>The swinging after a landing: 1 is pressed down by the hardest.</summary>
    public float Bounce => landingForce * config.Bounce.Evaluate(sinceLanding);

    public bool IsFallen => fallSide != 0;

    /// <summary>-1 (left) to 1.</summary>
    float LeanShare => Lean / config.MaxLean;

    public override void OnEnable()
    {
        ResetOnRespawn();
        carController.Landed += OnLanded;
    }

    public override void OnDisable() => carController.Landed -= OnLanded;

    public override void OnDamage(DamageData damageData) => fallSide = Lean < 0 ? -1 : 1;

    public override void OnRecover() => fall = fallSpeed = spin = fallSide = 0;

    public override void ResetOnRespawn() =>
        Lean = leanSpeed = Flight = flightSpeed = Soaring = soaringSpeed = airTime = surge = surgeSpeed = wheelie = wheelieSpeed =
            landingForce = 0;

    public override void LateUpdate()
    {
        if (Time.DeltaTime > 0)
            Advance(carController, Time.DeltaTime);
        if (IsShown)
            StandOnWheels();
        rigState.CurrentLean = LeanShare;
        animator?.SetFloat(RigParameters.Hang, LeanShare);
    }

    void Advance(CarController car, float frame)
    {
        sinceLanding += frame;
        Fly(car.IsGrounded, frame);

        var aside = trackController.TargetTrackPosition.X - trackController.TrackPosition.X;
        var steering = MathF.CopySign(config.LeanByWayAcross.Evaluate(MathF.Abs(aside)), aside);
        var lean = (steering + BendLean() * config.BendLean * (1 - Flight)) * config.LeanBySpeed.Evaluate(car.ForwardSpeed);
        Lean = Smooth.Damp(Lean, Math.Clamp(lean, -config.MaxLean, config.MaxLean), ref leanSpeed, config.LeanDamping, frame);

        surge = Smooth.Damp(surge, car.IsGrounded ? Math.Clamp(car.Acceleration.Z, -config.LargestSurge, config.LargestSurge) : 0,
            ref surgeSpeed, config.SurgeDamping, frame);
        var rearing = car.AccelerationInput > 0 ? config.WheelieBySurge.Evaluate(surge) * (1 - MathF.Abs(LeanShare)) : 0;
        wheelie = Smooth.Damp(wheelie, Math.Max(0, rearing), ref wheelieSpeed, config.WheelieDamping, frame);

        if (IsFallen)
        {
            fall = Smooth.Damp(fall, 1, ref fallSpeed, config.FallTime, frame);
            spin += config.SpinBySpeed.Evaluate(car.Speed) * frame;
        }
        (bike.Speed, bike.Lean) = (car.Wheels[^1].TreadSpeed, Lean);
    }

    void Fly(bool isGrounded, float frame)
    {
        // The nose swings toward the middle of the road.
        if (Soaring < 0.01f)
            whipSide = trackController.TrackPosition.X > 0 ? -1 : 1;
        airTime = isGrounded ? 0 : airTime + frame;
        Flight = Smooth.Damp(Flight, isGrounded ? 0 : 1, ref flightSpeed, isGrounded ? config.TouchDownTime : config.TakeOffTime, frame);
        var room = Clearance + Math.Min(0, Vector3.Dot(carController.RigidBody.Velocity, Ground.Normal)) * config.SoarForesight;
        var soaring = airTime > config.SoarAfter ? Numbers.InverseLerp(config.SoarClearance.X, config.SoarClearance.Y, room) : 0;
        Soaring = Smooth.Damp(Soaring, soaring, ref soaringSpeed, soaring > Soaring ? config.SoarUpTime : config.SoarDownTime, frame);
    }

    /// <summary>
    /// Degrees to the right, against the road, at which the bike would stand in balance. It is read from the road: the body turns as
    /// sharply in a change of lanes as in a bend.
    /// </summary>
    float BendLean()
    {
        var here = trackController.CurrentTrackPoint;
        var ahead = trackController.TargetTrackPosition.Z - here.Z;
        if (ahead <= 0)
            return 0;
        var right = Vector3.TransformNormal(Vector3.UnitX, here.WorldFromSegment);
        var curvature = Vector3.Dot(trackController.TrackForward, right) / ahead;
        var gravity = PhysicsWorld.Gravity.Length();
        var speed = carController.ForwardSpeed;
        return MathF.Atan2(curvature * speed * speed + gravity * right.Y, gravity) * Angles.ToDegrees;
    }

    void StandOnWheels()
    {
        var (wheel, stance) = (carController.Wheels[0], bike.Stance);
        var rest = -carController.RestHeight;
        var front = FeelRoad(wheel, stance.Front, out var frontHit) - rest;
        var rear = FeelRoad(carController.Wheels[^1], stance.Rear, out var rearHit) - rest;
        Clearance = Math.Max(0, -Math.Max(front, rear) - Reach);
        var (nearer, other) = front > rear ? (frontHit, rearHit) : (rearHit, frontHit);
        Ground = GroundThrough(nearer, float.IsFinite(front + rear) ? other : nearer);

        var dive = config.DiveBySurge.Evaluate(surge);
        var bounce = Bounce * stance.Travel;
        (var frontLift, bike.FrontTravel) = Press(front, bounce + dive);
        (var rearLift, bike.RearTravel) = Press(rear, bounce - dive / 2);
        var pitch = MathF.Atan2(rearLift - frontLift, stance.Front - stance.Rear) * Angles.ToDegrees;
        var whip = config.Whip * (Soaring * whipSide);
        var yaw = LeanShare * Numbers.Lerp(config.MaxYaw, config.AirYaw, Flight) + whip.X;
        var level = Rotations.Euler(pitch, yaw, -Lean - whip.Y);
        var turn = Rotations.Euler(pitch - Math.Max(wheelie, Flight * config.AirPitch), yaw, -Lean - whip.Y);

        // It rears up about the rear axle, so that this tyre stays on the road and comes down first.
        var axle = new Vector3(0, stance.WheelRadius + bike.RearTravel, stance.Rear);
        var middleLift = float.Lerp(rearLift, frontLift, stance.Rear / (stance.Rear - stance.Front));
        var place = Vector3.UnitY * (rest + middleLift) + Vector3.Transform(axle, level) - Vector3.Transform(axle, turn);
        if (IsFallen)
        {
            turn = Rotations.Euler(0, fallSide * spin, 0) * Quaternion.Slerp(turn, Rotations.Euler(0, 0, -fallSide * config.FallAngle), fall);
            place.Y += fall * stance.HalfWidth;
        }
        posed.SetLocalPose(place, turn);
    }

    /// <summary>
    /// In a hollow, such as a loop, the road rises from one wheel to the other: what lay flat below one of them would run into it.
    /// </summary>
    (Vector3 Point, Vector3 Normal) GroundThrough(RaycastHit nearer, RaycastHit other)
    {
        var (normal, way) = (nearer.Normal, other.Point - nearer.Point);
        if (Vector3.Dot(way, normal) > 0)
            normal = Vector3.Normalize(Vectors.ProjectOnPlane(normal, way));
        return (nearer.Point + Vectors.ProjectOnPlane(carController.Root.Position - nearer.Point, normal), normal);
    }

    /// <summary>
    /// The height of the road in the car's space. The wheels' own rays won't do: they are a step old, and the car is shown between steps.
    /// </summary>
    float FeelRoad(RaycastWheel wheel, float along, out RaycastHit hit)
    {
        var (root, top) = (carController.Root, wheel.Transform.LocalPosition.Y);
        if (PhysicsWorld.Raycast(root.TransformPoint(new Vector3(0, top, along)), -root.Up, Sight, wheel.mask, out hit))
            return top - hit.Distance;
        // Now and then a ray slips through between two triangles.
        hit = wheel.HitInfo;
        return wheel.IsGrounded ? top - hit.Distance : float.NegativeInfinity;
    }

    /// <summary>
    /// Gives by how much one end of the bike must rise for its tyre to stand on a road that lies so much higher than at rest.
    /// </summary>
    (float Lift, float Travel) Press(float road, float load)
    {
        road = Math.Max(road, -Reach);
        var travel = Math.Clamp(road + load, -bike.Stance.Droop, bike.Stance.Travel);
        var upright = MathF.Cos(Lean * Angles.ToRadians);
        return (road - travel * upright + bike.Stance.CrownRadius * (1 - upright), travel);
    }

    void OnLanded(float speed)
    {
        // A long jump ends on a slope and so, by its speed alone, as softly as a hop.
        var force = Math.Max(config.ForceByLandingSpeed.Evaluate(speed), config.ForceByAirTime.Evaluate(airTime));
        if (IsFallen || force <= MathF.Abs(Bounce))
            return;
        (landingForce, sinceLanding, airTime) = (force, 0, 0);
    }
}
