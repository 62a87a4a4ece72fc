using Dova.Camera;
using Dova.CarPhysics;
using Dova.CharacterMeta;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Injection;
using Dova.Helpers;
using Dova.VFX;
using Vell;

namespace Dova.Core.Cars;

/// <summary>
/// What is seen of a car: one kind of vehicle with its rider. How it moves is up to its features, which run in their order and
/// before anything that looks at it.
/// </summary>
[ExecutionOrder(-10)]
public class VehicleRig : Component, IViewModelInjector
{
    public VehicleRigEffects? effects;
    public CharacterRigSocket? characterSocket;
    public VehicleRigLOD? vehicleRigLOD;
    public CastShadowQualitySwitcher? castShadowQualitySwitcher;
    public CompositeCarCameraMode defaultCameraMode;

    /// <summary>Holds the rig's view model; the one on the rig's own object when nothing is set.</summary>
    public ViewModelComponent? targetComponent;
    public VehicleRigTricksController? tricksController;
    public IRigFeature[] features = [];

    /// <summary>Without one the car drives as it does by itself.</summary>
    public VehicleRigConfig? Config;

    protected CarController carController = null!;
    protected CarTrackController trackController = null!;
    protected Animator? animator;
    protected RigContext context = null!;
    protected VehicleRigCameraConfigurator? cameraConfigurator;

    CarIdentityData carIdentity = null!;
    VehiclesCullingSystem? cullingSystem;
    RagdollController? ragdollController;
    FullBodyIK? characterBodyIK;

    /// <summary>A rider sits on it from now on, or none.</summary>
    public event Action<Transform>? CharacterBound;

    public RigState RigState { get; } = new();

    public VehicleRigTricksController? TricksController => tricksController;

    /// <summary>The rider's pelvis, or the rig itself while nobody rides it.</summary>
    public Transform CharacterTarget => characterBodyIK?.Pelvis ?? Transform;

    public Transform CharacterSocket => characterSocket?.Transform ?? Transform;

    public CharacterEffects? CharacterEffects { get; private set; }

    /// <summary>While he flies or lies about.</summary>
    public RagdollController? ThrownRider => ragdollController is { IsActive: true } ? ragdollController : null;

    /// <summary>-1 (left) to 1.</summary>
    public float RiderLean => RigState.CurrentLean;

    public virtual Type InjectionType => typeof(VehicleRigViewModel);

    public virtual ViewModelComponent? Target => targetComponent;

    public IViewModel? ViewModel
    {
        get => targetComponent?.ViewModel;
        set
        {
            targetComponent ??= GetComponent<ViewModelComponent>();
            targetComponent?.ViewModel = value;
        }
    }

    [Inject]
    public void Construct(CarIdentityData carIdentity, IResolver resolver, CarNitroSystem nitroSystem, CarSpeedModifySystem speedBoost,
        VehicleRigViewModel vehicleRigViewModel)
    {
        carController = Owner.GetComponentInParent<CarController>(includeInactive: true)!;
        trackController = carController.GetComponent<CarTrackController>()!;
        animator = Owner.GetComponentInChildren<Animator>(includeInactive: true);
        this.carIdentity = carIdentity;
        // A car that no camera films has none.
        resolver.TryResolve(typeof(VehiclesCullingSystem), out var culling);
        cullingSystem = culling as VehiclesCullingSystem;
        ViewModel = vehicleRigViewModel;
        tricksController?.Initialize(carController);
        context = new RigContext
        {
            Rig = this,
            ViewModel = vehicleRigViewModel,
            Car = carController,
            Track = trackController,
            Animator = animator,
            Nitro = nitroSystem,
            SpeedBoost = speedBoost,
            State = RigState,
            DestroyCancellationToken = DestroyToken,
        };
        if (effects != null)
        {
            resolver.Inject(effects);
            effects.Initialize(this);
        }
        Initialize();
    }

    /// <summary>The first feature of the type.</summary>
    public T? GetFeature<T>() where T : class, IRigFeature
    {
        foreach (var feature in features)
            if (feature is T found)
                return found;
        return null;
    }

    /// <summary>Seats another rider, or none.</summary>
    public void BindCharacter(SceneObject? character)
    {
        ragdollController = character?.GetComponent<RagdollController>();
        characterBodyIK = character?.GetComponent<FullBodyIK>();
        CharacterEffects = character?.GetComponent<CharacterEffects>();
        characterSocket?.BindCharacter(character);
        OnCharacterBound();
    }

    public void SetEffectsActive(bool active) => effects?.SetActive(active);

    /// <summary>The car was wrecked.</summary>
    public virtual void OnDamage(DamageData damageData)
    {
        var speed = (damageData.DamageSource is CarCollisionsProcessor rammed ? rammed.CarController : carController).ForwardSpeed;
        var car = carController.Transform;
        ragdollController?.ActivateRagdoll(car.Forward * speed, car.Right, car.Up, car.Forward);
        characterBodyIK?.Enabled = false;
        foreach (var feature in features)
            feature.OnDamage(damageData);
    }

    public virtual void OnRecover()
    {
        ragdollController?.RecoverRagdoll();
        characterBodyIK?.Enabled = true;
        foreach (var feature in features)
            feature.OnRecover();
    }

    public virtual void OnRespawn(CarIdentityData carIdentityData)
    {
        tricksController?.ForceTrickEnd(VehicleRigTricksController.AnyDispatch);
        foreach (var feature in features)
            feature.ResetOnRespawn();
    }

    /// <summary>A trick with a turn is dropped when the vehicle can't turn, or not just now.</summary>
    public void DoTrick(TrickConfig? trickConfig)
    {
        if (tricksController == null || trickConfig == null)
            return;
        if (trickConfig.SpinAxis == TrickSpinAxis.None || GetFeature<RigSpinTrickFeature>()?.DoSpin(trickConfig) == true)
            tricksController.PlayTrickAnimation(trickConfig);
    }

    /// <summary>Chooses from where the vehicle is filmed.</summary>
    public virtual void ConfigureCamera(VehicleRigCameraConfigurator configurator)
    {
        cameraConfigurator = configurator;
        configurator.CarCameraMode = defaultCameraMode;
    }

    /// <summary>From now on another camera films its tricks.</summary>
    protected void FilmTricksFrom(CompositeCarCameraMode mode)
    {
        if (tricksController == null || mode == defaultCameraMode)
            return;
        tricksController.TrickStarted += () => cameraConfigurator?.CarCameraMode = mode;
        tricksController.TrickFinished += () => cameraConfigurator?.CarCameraMode = defaultCameraMode;
    }

    /// <summary>Another vehicle is filmed from now on.</summary>
    internal void ReleaseCamera() => cameraConfigurator = null;

    /// <summary>Everything about the car is known; the rig isn't active yet.</summary>
    protected virtual void Initialize()
    {
        foreach (var feature in features)
            feature.Initialize(context);
    }

    protected virtual void OnCharacterBound()
    {
        ragdollController?.Initialize();
        vehicleRigLOD?.Initialize(cullingSystem, this, carIdentity.IsPlayer);
        castShadowQualitySwitcher?.UpdateCasters();
        animator?.Rebind();
        CharacterBound?.Invoke(CharacterTarget);
    }

    protected override void OnEnable()
    {
        foreach (var feature in features)
            feature.OnEnable();
    }

    protected override void OnDisable()
    {
        foreach (var feature in features)
            feature.OnDisable();
    }

    protected override void OnLateUpdate()
    {
        foreach (var feature in features)
            feature.LateUpdate();
    }
}
