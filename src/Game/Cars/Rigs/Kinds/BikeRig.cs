/*
 * Moves a bike and feeds its rider's animator in each late update: it steers, leans and shakes the
 * bike, advances the landing layer, decides on pedalling and then hands the results to the
 * animator. ConfigureCamera chooses between first and third person, which changes the animator
 * controller, the steering limit, the shaking and one animator layer. Landings arrive by an event
 * between OnEnable and OnDisable, and may leave a request to pedal for the next update.
 */
using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Cameras;

namespace Dova.Core.Cars;

/// <summary>
/// A bike: it steers, weaves with the road and tells its rider when to work ("pedal") for more speed, which he does by tucking in.
/// </summary>
public sealed class BikeRig : VehicleRig
{
    const int FirstPersonLayer = 4;

    /// <summary>The handlebar, which turns about its own y.</summary>
    public Transform steeringRoot = null!;
    public float steeringDamping;
    public float steeringAngleMultiplier;

    /// <summary>By forward speed.</summary>
    public AnimationCurve pedalingSpeedMultiplier = new();

    /// <summary>Ranges of seconds.</summary>
    public Vector2 maxIdlePedalsTime, minPushPedalsTime;

    /// <summary>He pedals when he is so much slower than he could be, or up a slope of so many degrees.</summary>
    public float forcePedalingSpeedDiff, forcePedalingSlopeAngle;
    /// <summary>
    /// Below this slope he counts as idling, which also overrules climbing.
    /// </summary>
    public float forceIdlingSlopeAngle;
    public float forcePedalingOnLandingProbability;
    public float pedalingFadeOutSpeed;

    public AnimationCurve bikeSpeedLeanMultiplier = new();
    public float bikeLeanGain, maxBikeLeanAngle, maxBikeYawAngle, maxBikeLateralShift, bikeLeanDamping;

    public NoiseProfile noiseProfile = null!;

    /// <summary>The forward speeds between which the road's shaking comes in.</summary>
    public Vector2 noiseSpeedRange;
    public float noiseFrequency, positionNoiseMagnitude, rotationNoiseMagnitude;

    public AnimationCurve landingAnimationCurve = new();
    public Vector2 landingAnimationSpeedMultiplierMinMax;
    public float maxLandingSpeed;

    /// <summary>For a camera behind the rider, and for one in his place.</summary>
    public AnimatorController? bikeTPV, bikeFPV;
    public float maxSteeringAngleFPV = 20;
    public CompositeCarCameraMode trickCameraMode;

    /// <summary>
    /// Null unless the default camera mode is a first person one, so it doubles as the flag for
    /// that view.
    /// </summary>
    VirtualCamera? firstPersonCamera;
    LandingLayer landing = null!;
    Vector3 rest;
    float maxSteeringAngle, steeringVelocity;
    float lean, leanVelocity;
    /// <summary>
    /// Seconds left, counted down in Pedal and read by the animator. They may fall below zero,
    /// which is the sign to draw a new time.
    /// </summary>
    float pushTimer, idleTimer;
    /// <summary>
    /// Set by a landing and used up by the next Pedal.
    /// </summary>
    bool speedsUpOnLanding;

    public float PedalingSpeedMultiplier { get; private set; }

    public bool IsPedaling { get; private set; }

    /// <summary>
    /// IsPedaling follows these two calls, not the wish to pedal that Pedal returns.
    /// </summary>
    public void StartPedalingAnimationEvent() => IsPedaling = true;

    public void StopPedalingAnimationEvent() => IsPedaling = false;

    public override void ConfigureCamera(VehicleRigCameraConfigurator configurator)
    {
        base.ConfigureCamera(configurator);
        // The cast gives null for another kind of camera, and the bike is then set up for third
        // person.
        firstPersonCamera = (configurator.FindCamera(defaultCameraMode) as FirstPersonVirtualCamera)?.VirtualCamera;
        animator?.Controller = firstPersonCamera != null ? bikeFPV : bikeTPV;
        maxSteeringAngle = firstPersonCamera != null ? maxSteeringAngleFPV : carController.MaxSteerAngle;
    }

    public override void OnRespawn(CarIdentityData carIdentityData)
    {
        base.OnRespawn(carIdentityData);
        // While he lay about, the flight went on for the animator: he would come back beating his legs.
        animator?.Play("Ride");
    }

    protected override void Initialize()
    {
        base.Initialize();
        maxSteeringAngle = carController.MaxSteerAngle;
        landing = new LandingLayer(animator, landingAnimationCurve);
        FilmTricksFrom(trickCameraMode);
    }

    protected override void OnStart()
    {
        // Weave builds the pose from this position each time, so its offsets don't add up over the
        // frames.
        rest = Transform.LocalPosition;
        animator?.SetFloat(RigParameters.RandomOffset, RigContext.Dice.Range(0f, 1f));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        lean = leanVelocity = steeringVelocity = 0;
        carController.Landed += OnLanded;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        carController.Landed -= OnLanded;
        landing.Stop();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var frame = Time.DeltaTime;
        // Needs at least one wheel.
        RigMotion.Steer(steeringRoot, carController.Wheels[0].SteeringAngle * steeringAngleMultiplier, maxSteeringAngle,
            ref steeringVelocity, steeringDamping);
        Weave(frame);
        landing.Advance(frame);
        // Pedal must run before Animate reads the timers and the multiplier that it updates.
        Animate(Pedal(frame));
    }

    void Weave(float frame)
    {
        var car = carController;
        // In the air the target is 0, so the bike rights itself at the pace of the damping.
        var target = car.IsGrounded
            ? Math.Clamp(bikeLeanGain * car.SteeringInput * bikeSpeedLeanMultiplier.Evaluate(car.ForwardSpeed), -1, 1) : 0;
        lean = Smooth.Damp(lean, target, ref leanVelocity, bikeLeanDamping, frame);
        var weight = firstPersonCamera != null ? 0 : Numbers.InverseLerp(noiseSpeedRange.X, noiseSpeedRange.Y, car.ForwardSpeed);
        // In the air or in a drift the noise is sampled at the fixed time 0, so it holds one value
        // instead of running on.
        var (side, yaw) = RigMotion.Shake(noiseProfile, car.IsGrounded && !car.IsDrifting ? Time.Now * noiseFrequency : 0);
        // Shift and roll go against the sign of the lean and yaw goes with it: a lean of 0.5 with
        // a maximum of 30 degrees rolls by -15.
        Transform.SetLocalPose(
            rest + Vector3.UnitX * (side * weight * positionNoiseMagnitude - lean * maxBikeLateralShift),
            Rotations.Euler(0, yaw * weight * rotationNoiseMagnitude + lean * maxBikeYawAngle, -lean * maxBikeLeanAngle));
    }

    /// <summary>
    /// Returns whether he wants to pedal, and also moves the timers and the multiplier on, so it
    /// must be called once a frame.
    /// </summary>
    bool Pedal(float frame)
    {
        var car = carController;
        // In the air the last value fades towards 0: with a fade speed of 5, a frame of 0.02
        // seconds takes off a tenth of what is left.
        PedalingSpeedMultiplier = car.IsGrounded
            ? pedalingSpeedMultiplier.Evaluate(car.ForwardSpeed)
            : Numbers.Lerp(PedalingSpeedMultiplier, 0, frame * pedalingFadeOutSpeed);
        var isIdling = car.SlopeAngle < forceIdlingSlopeAngle;
        var isSlow = car.InstantMaxSpeed - car.ForwardSpeed > forcePedalingSpeedDiff;
        var isClimbing = car.SlopeAngle > forcePedalingSlopeAngle && !isIdling;
        // A boost or a lucky landing is enough by itself; being slow or climbing counts only while
        // accelerating.
        var pedals = context.IsBoosting || speedsUpOnLanding || (context.IsAccelerating && (isSlow || isClimbing));
        // Ends the idle time early. Zero is not below zero, so unless he is idling no new time is
        // drawn yet: the animator first sees a negative timer, and the next call draws.
        if (speedsUpOnLanding)
            idleTimer = 0;
        speedsUpOnLanding = false;

        if (isIdling || idleTimer < 0)
            idleTimer = RigContext.Dice.Range(maxIdlePedalsTime.X, maxIdlePedalsTime.Y);
        // On an idling slope the push time is held at zero, less this frame, so the first
        // accelerating frame after it draws a new one.
        if (isIdling)
            pushTimer = 0;
        else if (context.IsAccelerating && pushTimer < 0)
            pushTimer = RigContext.Dice.Range(minPushPedalsTime.X, minPushPedalsTime.Y);
        pushTimer -= frame;
        idleTimer -= frame;
        return pedals;
    }

    void Animate(bool pedals)
    {
        if (animator == null)
            return;
        var car = carController;
        // The wish to pedal may hold in the air, but it reaches the animator only on the ground.
        animator.SetBool(RigParameters.PushPedals, car.IsGrounded && pedals);
        animator.SetFloat(RigParameters.Drift, car.DriftValue);
        animator.SetFloat(RigParameters.Lean, lean);
        animator.SetFloat(RigParameters.PedalingSpeedMultiplier, PedalingSpeedMultiplier);
        animator.SetFloat(RigParameters.MaxIdlePedalsTimer, idleTimer);
        animator.SetFloat(RigParameters.MinPushPedalsTimer, pushTimer);
        animator.SetFloat(RigParameters.SlopeAngle, car.SlopeAngle);
        animator.SetBool(RigParameters.Stop, car.Speed < RigParameters.StopSpeed);
        animator.SetBool(RigParameters.IsGrounded, car.IsGrounded);
        animator.SetFloat(RigParameters.ForwardSpeed, car.ForwardSpeed);
        animator.SetBool(RigParameters.IsBoosting, context.IsBoosting);
        // The first person layer shows only once that camera is active and the blend to it is
        // over.
        if (firstPersonCamera != null && cameraConfigurator?.Brain is { } brain)
            animator.SetLayerWeight(FirstPersonLayer, brain.ActiveVirtualCamera == firstPersonCamera && !brain.IsBlending ? 1 : 0);
    }

    void OnLanded(float speed)
    {
        // Keeps an earlier yes if he lands twice before the next Pedal.
        speedsUpOnLanding |= RigContext.Dice.Chance(forcePedalingOnLandingProbability);
        landing.Land(speed / maxLandingSpeed, landingAnimationSpeedMultiplierMinMax);
    }
}
