using Dova.Art;
using Dova.Art.Bikes;
using Dova.Art.Riders;
using Dova.CarPhysics;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>Shows a car as a bike with its rider: leaning, steering, sinking into its springs, crouching.</summary>
public sealed class BikePose : Component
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
    public CarController Car = null!;
    public BikeView Bike = null!;
    public RiderView Rider = null!;
    public CarHealth Health = null!;

    float flight, flightSpeed;
    float fall, fallSpeed, spin;
    int fallSide;
    float lean, leanSpeed;
    float steer, steerSpeed;
    float tuck, tuckSpeed;
    float squat, squatSpeed;
    float front = RestCompression, rear = RestCompression;

    /// <summary>Puts a member of the crew on a car.</summary>
    public static BikePose Seat(CarScope car, int member)
    {
        var controller = car.Resolve<CarController>();
        var racer = CrewArt.Create(member, controller.Root.Owner);
        car.Resolve<VehicleRigController>().Show(racer.AddComponent<VehicleRig>());
        return racer.AddComponent<BikePose>(pose =>
        {
            pose.Config = Assets.Load<BikePoseConfig>("configs/BikePoseConfig")!;
            pose.Car = controller;
            pose.Bike = racer.GetComponent<BikeView>()!;
            pose.Rider = racer.GetComponent<RiderView>()!;
            pose.Health = car.Resolve<CarHealth>();
        });
    }

    protected override void OnEnable()
    {
        Car.Landed += OnLanded;
        Health.Exploded += OnExploded;
        Health.Recovered += OnRecovered;
    }

    protected override void OnDisable()
    {
        Car.Landed -= OnLanded;
        Health.Exploded -= OnExploded;
        Health.Recovered -= OnRecovered;
    }

    protected override void OnUpdate()
    {
        var frame = Time.DeltaTime;
        if (frame <= 0)
            return;
        var speed = Car.ForwardSpeed;
        flight = Smooth.Damp(flight, Car.IsGrounded ? 0 : 1, ref flightSpeed, Car.IsGrounded ? Config.TouchDownTime : Config.TakeOffTime, frame);
        var steering = Car.SteeringInput;
        var wantedLean = Math.Clamp(Config.LeanGain * steering * Config.LeanBySpeed.Evaluate(speed), -1, 1) * Numbers.Lerp(1, Config.AirLean, flight)
            + BendLean(speed) * Config.BendLean * (1 - flight) / Config.MaxLean;
        lean = Smooth.Damp(lean, Math.Clamp(wantedLean, -1, 1), ref leanSpeed, Config.LeanDamping, frame);
        steer = Smooth.Damp(steer, Math.Clamp(Car.SteeringAngle, -Car.MaxSteerAngle, Car.MaxSteerAngle) * Config.SteeringGain,
            ref steerSpeed, Config.SteeringDamping, frame);
        squat = Smooth.Damp(squat, 0, ref squatSpeed, Config.LandingDamping, frame);
        tuck = Smooth.Damp(tuck, Car.IsGrounded ? Config.TuckBySpeed.Evaluate(speed) : Config.AirTuck, ref tuckSpeed, Config.TuckDamping, frame);

        if (fallSide != 0)
        {
            fall = Smooth.Damp(fall, 1, ref fallSpeed, Config.FallTime, frame);
            spin += Config.SpinBySpeed.Evaluate(Car.Speed) * frame;
        }

        Bike.Steer = steer;
        Bike.Speed = Car.Wheels[^1].TreadSpeed;
        Rider.Lean = lean * Config.MaxLean;
        Rider.Look = Math.Clamp(steering * Config.LookGain, -40, 40);
        Rider.Tuck = Numbers.Clamp01(tuck + squat);
        Rider.Rise = flight * Config.AirRise;
        StandOnWheels();
    }

    /// <summary>Degrees to the right, against the road, at which the bike would stand in balance in this bend.</summary>
    float BendLean(float speed)
    {
        var body = Car.Transform;
        var push = Vector3.Dot(Car.RigidBody.AngularVelocity, body.Up) * speed + Gravity * body.Right.Y;
        return MathF.Atan2(push, Gravity * Math.Max(body.Up.Y, 0.5f)) * Angles.ToDegrees;
    }

    void StandOnWheels()
    {
        var frontLift = Press(Car.Wheels[0], ref front, out Bike.FrontTravel);
        var rearLift = Press(Car.Wheels[^1], ref rear, out Bike.RearTravel);
        var wheelbase = Car.Wheels[0].Transform.LocalPosition.Z - Car.Wheels[^1].Transform.LocalPosition.Z;
        var pitch = MathF.Atan2(rearLift - frontLift, wheelbase) * Angles.ToDegrees;
        var height = Car.Wheels[0].Transform.LocalPosition.Y - Car.Wheels[0].Reach + RestCompression + (frontLift + rearLift) / 2;
        var turn = Rotations.Euler(pitch - flight * Config.AirPitch, lean * Numbers.Lerp(Config.MaxYaw, Config.AirYaw, flight), -lean * Config.MaxLean);
        if (fallSide != 0)
        {
            // Wrecked it slides on its side, turning about itself.
            turn = Quaternion.Slerp(turn, Rotations.Euler(0, 0, -fallSide * Config.FallAngle), fall);
            turn = Rotations.Euler(0, fallSide * spin, 0) * turn;
            height += fall * HalfWidth;
        }
        // In the air everything turns about the rear wheel, which comes down first.
        var pivot = RearContact * flight;
        Transform.SetLocalPose(new Vector3(0, height, 0) + pivot - Vector3.Transform(pivot, turn), turn);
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

    void OnExploded(DamageData damage)
    {
        fallSide = lean < 0 ? -1 : 1;
        fall = fallSpeed = spin = 0;
    }

    void OnRecovered() => fallSide = 0;

    void OnLanded(float speed) => squat = Math.Max(squat, Config.LandingTuck.Evaluate(speed));
}
