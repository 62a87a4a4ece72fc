using Dova.Art.Riders;
using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>What the rider does on his bike: he crouches with the speed, floats off the saddle in a jump and cheers at the finish.</summary>
public sealed class RiderPose(RiderView rider, BikePose bike, RiderPoseConfig config) : RigFeatureBase
{
    float tuck, tuckSpeed;
    float lookSpeed, cheerSpeed;

    public bool IsCheering { get; private set; }

    /// <summary>From now on.</summary>
    public void Cheer() => IsCheering = true;

    public override void LateUpdate()
    {
        var frame = Time.DeltaTime;
        if (frame <= 0)
            return;
        var car = carController;
        rider.Float = bike.Soaring;
        rider.Cheer = Smooth.Damp(rider.Cheer, IsCheering && !bike.IsFallen ? 1 : 0, ref cheerSpeed, config.CheerTime, frame);

        var wanted = IsCheering ? 0 : car.IsGrounded ? config.TuckBySpeed.Evaluate(car.ForwardSpeed) : config.AirTuck;
        tuck = Smooth.Damp(tuck, wanted, ref tuckSpeed, config.TuckDamping, frame);
        rider.Tuck = Numbers.Clamp01(tuck + bike.Bounce * config.BounceTuck);
        rider.Rise = bike.Flight * config.AirRise + Math.Max(0, -bike.Bounce) * config.BounceRise + rider.Cheer * config.CheerRise;
        rider.Lean = bike.Lean;

        // Waiting for the start he eyes his rivals.
        var look = car.Speed < config.WaitingSpeed
            ? SmoothNoise.Sample(Time.Now * config.GlancesPerSecond, rider.Habit) * config.LargestLook * 2
            : bike.Lean * config.LookByLean;
        rider.Look = Smooth.Damp(rider.Look, Math.Clamp(look, -config.LargestLook, config.LargestLook), ref lookSpeed, config.LookDamping, frame);
    }
}
