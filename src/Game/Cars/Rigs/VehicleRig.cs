using Dova.Art.Riders;
using Dova.Camera;
using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Injection;
using Vell;

namespace Dova.Core.Cars;

/// <summary>
/// What is seen of a car: one kind of vehicle with its rider. How it moves is up to its features, which run in their order and
/// before anything that looks at it.
/// </summary>
[ExecutionOrder(-10)]
public class VehicleRig : Component, IViewModelInjector
{
    public CompositeCarCameraMode defaultCameraMode;

    /// <summary>Holds the rig's view model; the one on the rig's own object when nothing is set.</summary>
    public ViewModelComponent? targetComponent;
    public VehicleRigTricksController? tricksController;
    public IRigFeature[] features = [];

    RiderView? rider;

    /// <summary>A rider sits on it from now on, or none.</summary>
    public event Action<Transform>? CharacterBound;

    public RigState RigState { get; } = new();

    public VehicleRigTricksController? TricksController => tricksController;

    /// <summary>The rider's pelvis, or the rig itself while nobody rides it.</summary>
    public Transform CharacterTarget => rider?.Bones[(int)Bone.Pelvis] ?? Transform;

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
    public void Construct(CarNitroSystem nitroSystem, CarSpeedModifySystem speedBoost, VehicleRigViewModel vehicleRigViewModel)
    {
        ViewModel = vehicleRigViewModel;
        var car = Owner.GetComponentInParent<CarController>(includeInactive: true)!;
        tricksController?.Initialize(car);
        Initialize(new RigContext
        {
            Rig = this,
            ViewModel = vehicleRigViewModel,
            Car = car,
            Track = car.GetComponent<CarTrackController>()!,
            Animator = Owner.GetComponentInChildren<Animator>(includeInactive: true),
            Nitro = nitroSystem,
            SpeedBoost = speedBoost,
            State = RigState,
            DestroyCancellationToken = DestroyToken,
        });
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
        rider = character?.GetComponent<RiderView>();
        OnCharacterBound();
    }

    /// <summary>The car was wrecked.</summary>
    public virtual void OnDamage(DamageData damageData)
    {
        foreach (var feature in features)
            feature.OnDamage(damageData);
    }

    public virtual void OnRecover()
    {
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
    public virtual void ConfigureCamera(VehicleRigCameraConfigurator configurator) => configurator.CarCameraMode = defaultCameraMode;

    /// <summary>Everything about the car is known; the rig isn't active yet.</summary>
    protected virtual void Initialize(RigContext context)
    {
        foreach (var feature in features)
            feature.Initialize(context);
    }

    protected virtual void OnCharacterBound() => CharacterBound?.Invoke(CharacterTarget);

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
