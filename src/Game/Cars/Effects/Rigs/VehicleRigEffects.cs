using Dova.Camera;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;
using EasyPooling;

namespace Dova.VFX;

/// <summary>
/// The fire and the sounds of one vehicle. They run while their object is switched on. That stands above what burns, so they come
/// alive a moment before it and light it in their first frame.
/// </summary>
public abstract class VehicleRigEffects : Component
{
    public float botSoundsIntensity = 0.6f;
    public NitroEffects nitroEffects = new();

    /// <summary>For a nitro that was fired before it was full; the other set serves when this one is empty.</summary>
    public NitroEffects earlyNitroEffects = new();
    public HapticPreset nitroVibration;

    /// <summary>Burn while a pad speeds the car up.</summary>
    public ParticleSystem[] boosterFlames = [];

    /// <summary>Shown with them, below a vehicle that has a road below it.</summary>
    public SceneObject? boosterStreaks;

    public PoolTemplateSpawner explosionSpawner = null!;
    public SoundEvent explosionSound = null!;

    /// <summary>An acceleration over one step, its radius, and how much it lifts.</summary>
    public Vector3 explosionForceRadiusUpward;
    public VirtualCameraIndependentImpulseSource explosionCameraImpulse = null!;
    public HapticPreset explosionVibration;
    public SceneObject[] playerOnlyEffects = [];

    [Inject] protected readonly CarController carController = null!;
    [Inject] protected readonly CarIdentityData carIdentity = null!;
    [Inject] protected readonly CarNitroSystem nitro = null!;
    [Inject] protected readonly CarHealth carHealth = null!;
    [Inject] readonly CarSpeedModifySystem booster = null!;

    protected readonly IntensityParameter soundsIntensity = new();

    bool hasCaughtUp;

    public virtual void Initialize(VehicleRig vehicleRig)
    {
        soundsIntensity.Value = carIdentity.IsPlayer ? 1 : botSoundsIntensity;
        nitroEffects.SetSoundsIntensity(soundsIntensity);
        earlyNitroEffects.SetSoundsIntensity(soundsIntensity);
        foreach (var effect in playerOnlyEffects)
            effect.SetActive(carIdentity.IsPlayer);
    }

    public void SetActive(bool activate) => Owner.SetActive(activate);

    public void PlayExplosion()
    {
        explosionSpawner.Spawn();
        explosionSound.Play(Owner, soundsIntensity);
        // From the body and not from what is seen of it, whose swaying mustn't decide where a wreck flies.
        var center = carController.Transform.TransformPoint(explosionSpawner.Transform.LocalPosition);
        var force = explosionForceRadiusUpward;
        carController.RigidBody.AddExplosion(force.X * TunedStep.Seconds, center, force.Y, force.Z);
        if (!carIdentity.IsPlayer)
            return;
        explosionCameraImpulse.Play();
        Haptics.Play(explosionVibration);
    }

    protected override void OnEnable()
    {
        hasCaughtUp = false;
        nitro.IsBoosting.Changed += HandleNitroActivation;
        carHealth.Exploded += HandleCarExplosion;
    }

    protected override void OnDisable()
    {
        nitroEffects.SetActive(Owner, active: false, useFade: true);
        earlyNitroEffects.SetActive(Owner, active: false, useFade: true);
        nitro.IsBoosting.Changed -= HandleNitroActivation;
        carHealth.Exploded -= HandleCarExplosion;
    }

    protected override void OnLateUpdate()
    {
        if (!hasCaughtUp)
            ShowNitro(nitro.IsBoosting.Value, useFade: false);
        nitroEffects.Advance(Time.DeltaTime);
        earlyNitroEffects.Advance(Time.DeltaTime);
        var isBoosted = booster.IsBoosting.Value && !nitro.IsBoosting.Value && !carHealth.IsExploded;
        boosterFlames.Run(isBoosted);
        boosterStreaks?.SetActive(isBoosted);
    }

    void ShowNitro(bool isBoosting, bool useFade)
    {
        hasCaughtUp = true;
        var isEarly = nitro.IsEarlyNitroActivated && !earlyNitroEffects.IsEmpty;
        (isEarly ? nitroEffects : earlyNitroEffects).SetActive(Owner, active: false, useFade);
        (isEarly ? earlyNitroEffects : nitroEffects).SetActive(Owner, isBoosting, useFade);
    }

    void HandleNitroActivation(bool isBoosting)
    {
        ShowNitro(isBoosting, useFade: true);
        if (isBoosting && carIdentity.IsPlayer)
            Haptics.Play(nitroVibration);
    }

    void HandleCarExplosion(DamageData damage)
    {
        if (damage.DamageSource is not IDeathZone)
            PlayExplosion();
    }
}
