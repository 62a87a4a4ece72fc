using Dova.Art;
using Dova.Art.Bikes;
using Dova.Art.Riders;
using Dova.CarPhysics;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>Shows a car as a bike with its rider: leaning, steering, sinking into its springs, crouching.</summary>
public sealed class BikePose : RigFeatureBase
{
    /// <summary>How deep the springs are pressed by the bike's own weight; there the model stands at rest.</summary>
    const float RestCompression = 0.04f;

    /// <summary>The model's springs give way by so much; the rest lifts the whole bike, or its wheels would sink into the road.</summary>
    const float LongestTravel = 0.12f;

    const float Gravity = 9.81f;

    /// <summary>How high the middle of a fallen bike lies.</summary>
    const float HalfWidth = 0.16f;

    static readonly Vector3 RearContact = BikeLayout.RearAxle with { Y = 0 };

    public BikePoseConfig Config = null!;
    public BikeView Bike = null!;
    public RiderView Rider = null!;

    float flight, flightSpeed;
    float fall, fallSpeed, spin;
    int fallSide;
    float lean, leanSpeed;
    float steer, steerSpeed;
    float tuck, tuckSpeed;
    float squat, squatSpeed;
    float front = RestCompression, rear = RestCompression;

    /// <summary>Puts a member of the crew on a car.</summary>
    public static void Seat(CarScope car, int member)
    {
        var racer = CrewArt.Create(member, car.Resolve<CarController>().Root.Owner);
        // Features get to know the car before they are switched on.
        racer.SetActive(false);
        var rig = racer.AddComponent<VehicleRig>(r => r.features =
        [
            new BikePose
            {
                Config = Assets.Load<BikePoseConfig>("configs/BikePoseConfig")!,
                Bike = racer.GetComponent<BikeView>()!,
                Rider = racer.GetComponent<RiderView>()!,
            },
        ]);
        car.Scope.CreateChild("Rig", builder => builder.AddInstance(new VehicleRigViewModel())).Inject(rig);
        racer.SetActive(true);
        car.Resolve<VehicleRigController>().Show(rig);
    }

    public override void OnEnable() => carController.Landed += OnLanded;

    public override void OnDisable() => carController.Landed -= OnLanded;

    public override void OnDamage(DamageData damageData)
    {
        fallSide = lean < 0 ? -1 : 1;
        fall = fallSpeed = spin = 0;
    }

    public override void OnRecover() => fallSide = 0;

    public override void LateUpdate()
    {
        var frame = Time.DeltaTime;
        if (frame <= 0)
            return;
        var car = carController;
        var speed = car.ForwardSpeed;
        flight = car.IsGrounded
            ? Smooth.Damp(flight, 0, ref flightSpeed, Config.TouchDownTime, frame)
            : Smooth.Damp(flight, 1, ref flightSpeed, Config.TakeOffTime, frame);
        var steering = car.SteeringInput;
        var wantedLean = Math.Clamp(Config.LeanGain * steering * Config.LeanBySpeed.Evaluate(speed), -1, 1) * Numbers.Lerp(1, Config.AirLean, flight)
            + BendLean(speed) * Config.BendLean * (1 - flight) / Config.MaxLean;
        lean = Smooth.Damp(lean, Math.Clamp(wantedLean, -1, 1), ref leanSpeed, Config.LeanDamping, frame);
        rigState.CurrentLean = lean;
        steer = Smooth.Damp(steer, Math.Clamp(car.SteeringAngle, -car.MaxSteerAngle, car.MaxSteerAngle) * Config.SteeringGain,
            ref steerSpeed, Config.SteeringDamping, frame);
        squat = Smooth.Damp(squat, 0, ref squatSpeed, Config.LandingDamping, frame);
        tuck = Smooth.Damp(tuck, car.IsGrounded ? Config.TuckBySpeed.Evaluate(speed) : Config.AirTuck, ref tuckSpeed, Config.TuckDamping, frame);

        if (fallSide != 0)
        {
            fall = Smooth.Damp(fall, 1, ref fallSpeed, Config.FallTime, frame);
            spin += Config.SpinBySpeed.Evaluate(car.Speed) * frame;
        }

        Bike.Steer = steer;
        Bike.Speed = car.Wheels[^1].TreadSpeed;
        Rider.Lean = lean * Config.MaxLean;
        Rider.Look = Math.Clamp(steering * Config.LookGain, -40, 40);
        Rider.Tuck = Numbers.Clamp01(tuck + squat);
        Rider.Rise = flight * Config.AirRise;
        StandOnWheels();
    }

    /// <summary>Degrees to the right, against the road, at which the bike would stand in balance in this bend.</summary>
    float BendLean(float speed)
    {
        var body = carController.Transform;
        var push = Vector3.Dot(carController.RigidBody.AngularVelocity, body.Up) * speed + Gravity * body.Right.Y;
        return MathF.Atan2(push, Gravity * Math.Max(body.Up.Y, 0.5f)) * Angles.ToDegrees;
    }

    void StandOnWheels()
    {
        var (frontWheel, rearWheel) = (carController.Wheels[0], carController.Wheels[^1]);
        var frontLift = Press(frontWheel, ref front, out Bike.FrontTravel);
        var rearLift = Press(rearWheel, ref rear, out Bike.RearTravel);
        var wheelbase = frontWheel.Transform.LocalPosition.Z - rearWheel.Transform.LocalPosition.Z;
        var pitch = MathF.Atan2(rearLift - frontLift, wheelbase) * Angles.ToDegrees;
        var height = frontWheel.Transform.LocalPosition.Y - frontWheel.Reach + RestCompression + (frontLift + rearLift) / 2;
        var yaw = lean * Numbers.Lerp(Config.MaxYaw, Config.AirYaw, flight);
        var turn = Rotations.Euler(pitch - flight * Config.AirPitch, yaw, -lean * Config.MaxLean);
        if (fallSide != 0)
        {
            // Wrecked it slides on its side, turning about itself.
            turn = Quaternion.Slerp(turn, Rotations.Euler(0, 0, -fallSide * Config.FallAngle), fall);
            turn = Rotations.Euler(0, fallSide * spin, 0) * turn;
            height += fall * HalfWidth;
        }
        // In the air everything turns about the rear wheel, which comes down first.
        var pivot = RearContact * flight;
        context.Rig.Transform.SetLocalPose(new Vector3(0, height, 0) + pivot - Vector3.Transform(pivot, turn), turn);
    }

    /// <summary>Gives by how much the bike must rise because the spring is at its end.</summary>
    static float Press(RaycastWheel wheel, ref float compression, out float travel)
    {
        // In the air the wheel comes down as fast as its spring lets it.
        compression = wheel.IsGrounded
            ? wheel.SpringCompression
            : Numbers.Lerp(compression, 0, Time.DeltaTime / wheel.suspensionVisualRelaxDamping);
        var pressed = compression - RestCompression;
        travel = Math.Min(pressed, LongestTravel);
        return pressed - travel;
    }

    void OnLanded(float speed) => squat = Math.Max(squat, Config.LandingTuck.Evaluate(speed));
}
