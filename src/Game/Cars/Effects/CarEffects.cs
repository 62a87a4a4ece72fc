/*
 * Turns events of the car into particles, sounds, camera shakes and vibration. OnEnable subscribes
 * to collisions, landings, charges and boosts, and OnDisable takes it all back. Handlers play
 * one-off effects, while scrapes and drifts last over frames and are kept going or ended by timers
 * in OnLateUpdate. Rivals share the code, but their sounds are scaled by botSoundsIntensity, and
 * shakes and vibration are left to the player. A hit's feel depends on isNextCollisionHit, set
 * when the player wrecks a rival and used up by the next collision that sounds.
 */
using Dova.CarPhysics;
using Dova.Common.Physics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Cameras;
using Dova.Engine.Injection;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.VFX;

/// <summary>Lets what happens to a car be seen, heard and, if it is the player's, felt: knocks, scrapes, landings, boosts, charges.</summary>
public sealed class CarEffects : Component
{
    /// <summary>A touch from further below than this is the ground.</summary>
    const float CollisionDotThresh = 0.15f;
    const float CollisionSoundCooldown = 0.2f, HapticCooldown = 0.3f, HapticDriftDuration = 0.2f;

    public float botSoundsIntensity;

    /// <summary>By the speed of a landing.</summary>
    public AnimationCurve groundShakeSpeedForce = new(), groundShakeSpeedDuration = new();
    public ImpulseSource groundShakeImpulse = null!;
    public float groundSparksSpeedThresh;
    public ParticleSystem groundSparks = null!;
    public HapticPreset groundVibration;

    /// <summary>A scrape begins with a touch that is at least so fast and no further from below, and lasts for so many seconds.</summary>
    public float frictionSparksSpeedThresh, frictionSparksNormalThresh, frictionSparksDuration;
    public ParticleSystem frictionSparks = null!;
    public SoundEvent scrapeSound = null!;

    /// <summary>Takes the speed of the hit as its intensity.</summary>
    public SoundEvent collisionSound = null!;
    public HapticPreset collisionVibration, hitBotVibration, nitroCrushObstacle;

    public BoosterEffects boosterEffects = new();
    public ImpulseSource boosterImpulse = null!;
    public HapticPreset boosterVibration;

    /// <summary>By how far the car drifts, 0 to 1.</summary>
    public AnimationCurve driftVibrationCurve = new(), driftFreqVibrationCurve = new();
    public float driftVibrationMultiplier;

    public ParticleSystem addChargeEffect = null!, trickChargeEffect = null!;
    public SoundEvent addChargeSound = null!, trickChargeSound = null!;
    public PickUpRow addChargeRow = new();
    public bool IsPlayerOnlyTrickEffects;

    [Inject] readonly CarIdentityData carIdentityData = null!;
    [Inject] readonly CarController carController = null!;
    [Inject] readonly CollisionsHandler collisionsHandler = null!;
    [Inject] readonly CarHealth health = null!;
    [Inject] readonly CarNitroSystem nitro = null!;
    [Inject] readonly CarSpeedModifySystem booster = null!;
    [Inject] readonly VehicleRigController vehicleRigController = null!;
    [Inject] readonly CarCollisionsProcessor carCollisionsProcessor = null!;

    /// <summary>None for a car that can't do tricks.</summary>
    [Inject] readonly IReadOnlyList<IDispatchTricksController> tricks = null!;

    readonly IntensityParameter soundsIntensity = new(), collisionIntensity = new(0);
    /// <summary>
    /// hapticTimer starts full, so a landing in the first 0.3 seconds gives no rumble.
    /// </summary>
    float frictionSparksTimer, hapticTimer = HapticCooldown, hapticDriftTimer;
    /// <summary>
    /// Far enough back that the first hit passes the cooldown.
    /// </summary>
    double lastCollisionSoundTime = double.NegativeInfinity;
    bool isFrictionEffectActive, isDrifting, isNextCollisionHit, isHapticsEnabled;

    /// <summary>The car's own up in the last frame: an impact has thrown up the nose before it is told.</summary>
    Vector3 arrivingUp;

    public float DriftVibrationMultiplier { get => driftVibrationMultiplier; set => driftVibrationMultiplier = value; }

    bool IsPlayer => carIdentityData.IsPlayer;

    /// <summary>After the finish the player's hands have a rest, from all but drifting.</summary>
    public void DisableHaptics() => isHapticsEnabled = false;

    protected override void OnEnable()
    {
        soundsIntensity.Value = IsPlayer ? 1 : botSoundsIntensity;
        // Enabling the component again undoes DisableHaptics.
        isHapticsEnabled = true;
        arrivingUp = Transform.Up;
        collisionsHandler.CollisionEntered += HandleCollisionEnter;
        collisionsHandler.CollisionStayed += PlayCollisionFrictionSparks;
        carController.Landed += HandleCarGround;
        health.Recovered += EndScrape;
        nitro.ChargeAdded += HandleChargeAdded;
        booster.IsBoosting.Changed += HandleBoosterActivation;
        if (!IsPlayer)
            return;
        nitro.NitroObstacleHit += HandleNitroObstacleHit;
        carCollisionsProcessor.PlayerOtherCarCollided += HandlePlayerOtherCarCollided;
        foreach (var dispatcher in tricks)
            dispatcher.TrickStarted += HandleTrickStarted;
    }

    protected override void OnDisable()
    {
        collisionsHandler.CollisionEntered -= HandleCollisionEnter;
        collisionsHandler.CollisionStayed -= PlayCollisionFrictionSparks;
        carController.Landed -= HandleCarGround;
        health.Recovered -= EndScrape;
        nitro.ChargeAdded -= HandleChargeAdded;
        booster.IsBoosting.Changed -= HandleBoosterActivation;
        // Rivals did not subscribe to these; removing a handler that isn't there does nothing, so
        // no check for the player is needed.
        nitro.NitroObstacleHit -= HandleNitroObstacleHit;
        carCollisionsProcessor.PlayerOtherCarCollided -= HandlePlayerOtherCarCollided;
        foreach (var dispatcher in tricks)
            dispatcher.TrickStarted -= HandleTrickStarted;
        EndScrape();
    }

    protected override void OnLateUpdate()
    {
        // The timer runs only during a scrape, and each new touch refills it, so the scrape ends
        // frictionSparksDuration after the last one.
        if (isFrictionEffectActive && (frictionSparksTimer -= Time.DeltaTime) <= 0)
            EndScrape();
        if (IsPlayer)
            FeelDrift();
        hapticTimer -= Time.DeltaTime;
        arrivingUp = Transform.Up;
    }

    void Vibrate(HapticPreset preset)
    {
        if (IsPlayer && isHapticsEnabled)
            Haptics.Play(preset);
    }

    void HandleCollisionEnter(in Contact contact)
    {
        // Scrapes come first, for the checks below would drop them during the sound's cooldown.
        PlayCollisionFrictionSparks(contact);
        // With the car upright a wall's normal gives 0 and a flat road's 1; past 0.15, a tilt of
        // some 9 degrees, the touch counts as ground. An empty contact has to be caught before its
        // first point is read.
        if (contact.PointCount == 0 || Vector3.Dot(contact[0].Normal, arrivingUp) > CollisionDotThresh
            || Time.Now - lastCollisionSoundTime < CollisionSoundCooldown)
            return;
        lastCollisionSoundTime = Time.Now;
        // Only the speed into the surface counts: a graze at 20 with 3 of it along the normal
        // gives 3, times 1 for the player.
        collisionIntensity.Value = Vectors.Project(contact.RelativeVelocity, contact[0].Normal).Length() * soundsIntensity.Value;
        collisionSound.PlayAt(Owner, contact[0].Position, collisionIntensity);
        Vibrate(isNextCollisionHit ? hitBotVibration : collisionVibration);
        // Hits that returned above leave the flag as it was, so it waits for the next one that
        // sounds.
        isNextCollisionHit = false;
    }

    void PlayCollisionFrictionSparks(in Contact contact)
    {
        // The speed matters only for the start. A running scrape is kept up by slower touches too,
        // as long as one point has a normal low enough.
        if (!isFrictionEffectActive && contact.RelativeVelocity.Length() < frictionSparksSpeedThresh)
            return;
        // One fitting point is enough, and the first one found places the sparks.
        for (var i = 0; i < contact.PointCount; i++)
            if (Vector3.Dot(contact[i].Normal, Transform.Up) <= frictionSparksNormalThresh)
            {
                Scrape(contact[i].Position);
                return;
            }
    }

    void Scrape(Vector3 point)
    {
        (frictionSparks.Transform.Position, frictionSparksTimer) = (point, frictionSparksDuration);
        // A running scrape only has its place and timer renewed; sparks and sound are started
        // once.
        if (isFrictionEffectActive)
            return;
        isFrictionEffectActive = true;
        frictionSparks.Play();
        if (IsPlayer)
            scrapeSound.Play(frictionSparks.Owner, soundsIntensity);
    }

    void EndScrape()
    {
        isFrictionEffectActive = false;
        frictionSparks.Stop();
        scrapeSound.Stop(frictionSparks.Owner);
    }

    void HandleCarGround(float landingSpeed)
    {
        // Who is set back onto the road drops without sliding.
        if (landingSpeed >= groundSparksSpeedThresh && carController.ForwardSpeed >= groundSparksSpeedThresh)
            groundSparks.Play();
        if (!IsPlayer)
            return;
        // Set before the impulse goes out, so that it takes this landing's duration.
        groundShakeImpulse.Duration = groundShakeSpeedDuration.Evaluate(landingSpeed);
        groundShakeImpulse.GenerateImpulse(groundShakeSpeedForce.Evaluate(landingSpeed));
        // The cooldown holds back only the vibration; the shake has already gone out.
        if (hapticTimer >= 0)
            return;
        hapticTimer = HapticCooldown;
        Vibrate(groundVibration);
    }

    void HandleBoosterActivation(bool isBoosting)
    {
        // Shake and vibration mark the start and are the player's; the rest is switched on and off
        // for rivals as well.
        if (isBoosting && IsPlayer)
        {
            boosterImpulse.GenerateImpulse(1);
            Vibrate(boosterVibration);
        }
        boosterEffects.SetActive(Owner, soundsIntensity, isBoosting);
    }

    void HandleChargeAdded(ChargeHolderType kind, float amount)
    {
        // Only these two kinds are shown, and the amount plays no part.
        if (kind == ChargeHolderType.Collectible)
        {
            addChargeEffect.Play();
            addChargeSound.Play(Owner, soundsIntensity, addChargeRow.Next());
        }
        else if (kind == ChargeHolderType.Trick && (IsPlayer || !IsPlayerOnlyTrickEffects))
        {
            trickChargeEffect.Play();
            trickChargeSound.Play(Owner, soundsIntensity);
        }
    }

    void HandleNitroObstacleHit() => Vibrate(nitroCrushObstacle);

    void HandlePlayerOtherCarCollided() => isNextCollisionHit = true;

    /// <summary>
    /// With no rig active, or one without character effects, nothing plays.
    /// </summary>
    void HandleTrickStarted(CarIdentityData identity, TrickData trick) =>
        vehicleRigController.ActiveVehicleRig?.CharacterEffects?.PlayTrickStarted();

    void FeelDrift()
    {
        var wasDrifting = isDrifting;
        isDrifting = carController.IsDrifting;
        if (isDrifting)
        {
            // Drifts to either side count alike: with a threshold of 0.2, a value of -0.6 gives
            // (0.6 - 0.2) / (1 - 0.2) = 0.5.
            var amount = Numbers.InverseLerp(carController.DriftStateThresh, 1, MathF.Abs(carController.DriftValue));
            // The constant vibration is asked for 0.2 seconds at a time and renewed once the timer
            // has gone below 0; a new drift starts it at once, whatever the timer says.
            if (!wasDrifting || hapticDriftTimer < 0)
            {
                // Whole and dull, for the level multiplies the one and adds to the other.
                Haptics.PlayConstant(amplitude: 1, frequency: 0, hapticDriftTimer = HapticDriftDuration);
            }
            // Set in each drifting frame, so the strength follows the drift between renewals.
            Haptics.SetLevel(driftVibrationCurve.Evaluate(amount) * driftVibrationMultiplier, driftFreqVibrationCurve.Evaluate(amount));
        }
        else if (wasDrifting)
        {
            Haptics.Stop();
        }
        hapticDriftTimer -= Time.DeltaTime;
    }
}
