using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;
using EasyPooling;

namespace Dova.VFX;

/// <summary>What a wheel leaves behind: smoke and a squeal when it slips, marks on the ground, and what that ground throws up.</summary>
public sealed class WheelEffects : Component
{
    const float SkidEpsilon = 0.001f;

    /// <summary>The speed from which on the ground under the player's wheel is heard in full.</summary>
    const float LoudestRoll = 20;

    /// <summary>Without one it watches the car's wheel of the index: a vehicle is built apart from its car.</summary>
    public RaycastWheel? wheel;
    public int wheelIndex;

    public bool addTyreMarks;
    public float tyreMarksWidth = 0.1f;

    /// <summary>The speeds to the side of the faintest and the strongest skid.</summary>
    public float skidMinSideSpeed, skidMaxSideSpeed;

    /// <summary>Seconds in which a skid and a slip die away.</summary>
    public float skidDamp, slipDamp;

    /// <summary>A tyre that is so much faster than the ground slips fully.</summary>
    public float slipMaxSpeed;

    /// <summary>After so long in the air the landing leaves a mark: at least as strong as the "max", and stronger by the second.</summary>
    public float airSlipMinTime = 1, maxAirSlip, airSlipIncreaseSpeed;

    public ParticleSystem slipSmoke = null!;

    /// <summary>Rivals throw nothing up.</summary>
    public bool disableParticlesEffectIfOptimized;
    public bool playSounds;

    /// <summary>On ground that has no sound of its own.</summary>
    public SoundEvent? tireSlipSound;

    readonly IntensityParameter rollIntensity = new(0, isLive: true);
    CarController carController = null!;
    WheelSurfaceMaterial? surface;
    PoolableParticles? trailParticles;
    SoundEvent? slipSound;
    float slipSmokeMaxAlpha;
    float skid, skidVelocity, slip, slipVelocity, airSlip, airSlipVelocity;
    float inAirTime;
    int lastSkid = SkidMarks.NewStrip;
    bool isPlayer;

    bool IsHeard => isPlayer && playSounds;

    /// <summary>The wheel found the ground a step ago.</summary>
    Vector3 Contact => wheel!.HitInfo.Point + wheel.WorldVelocity * Time.FixedDeltaTime;

    protected override void OnStart()
    {
        slipSmokeMaxAlpha = slipSmoke.StartColor.A;
        carController = Owner.GetComponentInParent<CarController>()!;
        isPlayer = Owner.GetComponentInParent<CarIdentityComponent>()!.Data.IsPlayer;
        wheel ??= carController.Wheels[wheelIndex];
    }

    protected override void OnUpdate()
    {
        if (wheel!.SurfaceMaterial != surface)
            ChangeSurface(wheel.SurfaceMaterial);
        if (wheel.IsGrounded)
            Roll(wheel, Time.DeltaTime);
        else
            Fly(Time.DeltaTime);
    }

    protected override void OnDisable()
    {
        ChangeSurface(null);
        Fly(0);
        slip = airSlip = inAirTime = 0;
    }

    void Roll(RaycastWheel rolling, float frame)
    {
        inAirTime = 0;
        airSlip = Smooth.Damp(airSlip, 0, ref airSlipVelocity, slipDamp, frame);
        slip = Smooth.Damp(slip, Numbers.InverseLerp(0, slipMaxSpeed, rolling.SlipSpeed), ref slipVelocity, slipDamp, frame);
        var side = Numbers.InverseLerp(skidMinSideSpeed, skidMaxSideSpeed, MathF.Abs(rolling.LocalVisualVelocity.X));
        skid = Smooth.Damp(Math.Max(skid, side), side, ref skidVelocity, skidDamp, frame);

        var isDrifting = carController.IsDrifting && !rolling.IsSteeringWheel;
        var isSlipping = slip > SkidEpsilon || isDrifting;
        slipSmoke.Run(isSlipping && (surface?.IsTireSmokeActive ?? true));
        slipSmoke.StartColor = slipSmoke.StartColor.WithAlpha(Math.Max(slip, MathF.Abs(carController.DriftValue)) * slipSmokeMaxAlpha);
        // Ground that doesn't smoke doesn't squeal either, but it may sound in its own way.
        if (isDrifting && IsHeard)
            SoundSlip(surface?.SlipSound ?? (slipSmoke.IsEmitting ? tireSlipSound : null));
        else if (!isSlipping)
            SoundSlip(null);

        var normal = rolling.HitInfo.Normal;
        rollIntensity.Value = Numbers.Clamp01(carController.Speed / LoudestRoll);
        trailParticles?.Transform.SetPose(Contact, Rotations.Look(rolling.Transform.Forward, normal));
        if (addTyreMarks && SkidMarks.Current is { } marks)
            lastSkid = marks.Add(Contact, normal, surface?.SkidMarkColor ?? Color.Black, tyreMarksWidth,
                (surface?.BaseSkidMarkIntensity ?? 0) + Math.Max(skid, Math.Max(slip, airSlip)),
                (rolling.WorldVelocity * Time.FixedDeltaTime).LengthSquared(), lastSkid);
    }

    void Fly(float frame)
    {
        inAirTime += frame;
        (skid, lastSkid) = (0, SkidMarks.NewStrip);
        slipSmoke.Run(false);
        SoundSlip(null);
        if (inAirTime > airSlipMinTime)
            airSlip = Math.Max(airSlip + frame * airSlipIncreaseSpeed, maxAirSlip);
    }

    void SoundSlip(SoundEvent? sound)
    {
        if (sound == slipSound)
            return;
        slipSound?.Stop(Owner);
        slipSound = sound;
        sound?.Play(Owner);
    }

    void ChangeSurface(WheelSurfaceMaterial? material)
    {
        if (trailParticles.IsAlive())
        {
            trailParticles.ParticleSystem.Emits = false;
            trailParticles.PushToPoolWhenNoParticlesAlive();
        }
        surface?.RollSound?.Stop(Owner);
        (surface, trailParticles) = (material, null);
        if (material == null)
            return;
        if (IsHeard)
            material.RollSound?.Play(Owner, rollIntensity);
        if (!isPlayer && disableParticlesEffectIfOptimized)
            return;
        trailParticles = PoolingSystem.Pool(material.TrailParticles?.GetComponent<PoolableParticles>(), Contact, Quaternion.Identity);
        trailParticles?.ParticleSystem.Emits = true;
    }
}
