using Dova.CarPhysics;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Rendering;

namespace Dova.CharacterMeta;

/// <summary>Tells the rider's own animator, which moves his hair, how the car is going, and lets the wind into his clothes.</summary>
public sealed class RiderAnimatorController : Component
{
    /// <summary>More would tear the cloth off its seams.</summary>
    const float MostWindX = 0.05f, MostWindY = 0.1f;

    static readonly int RiderLeanHash = Animator.Hash("RiderLean"), SpeedHash = Animator.Hash("Speed"), AirbornHash =
        Animator.Hash("Airborn");

    public Animator? riderAnimator;

    /// <summary>Anything with a number "RiderLean". This and the two controllers are looked for above the rider when not set.</summary>
    public Component? bikeLeanComponent;

    public CarController? carController;
    public CarTrackController? carTrackController;

    /// <summary>"Speed" is the share of the top speed, not metres a second as on a rig's animator.</summary>
    public bool normalizeSpeed = true;

    public float speedMultiplier = 1;
    public float nearGroundYThreshold = 1.5f;
    public List<Renderer?> clothRenderers = [];
    public string windXParam = "_Wind_Strength_X", windYParam = "_Wind_Strength_Y";
    public float windStrengthMultiplierX = 0.05f, windStrengthMultiplierY = 0.1f;
    public AnimationCurve windCurve = AnimationCurve.Linear(0, 0, 1, 1);

    Func<float>? getLeanValue;
    ShaderProperty windX, windY;

    protected override void OnCreate()
    {
        (windX, windY) = (windXParam, windYParam);
        carController ??= Owner.GetComponentInParent<CarController>(includeInactive: true);
        carTrackController ??= carController?.GetComponent<CarTrackController>();
        bikeLeanComponent ??= Owner.GetComponentInParent<Core.Cars.VehicleRig>(includeInactive: true);
        getLeanValue =
            bikeLeanComponent?.GetType().GetProperty("RiderLean", typeof(float))?.GetMethod?.CreateDelegate<Func<float>>(bikeLeanComponent);
        if (riderAnimator == null)
            Log.Warning("RiderAnimatorController: Animator is not assigned!", this);
        if (bikeLeanComponent == null)
            Log.Warning("RiderAnimatorController: BikeLeanComponent is not assigned!", this);
        else if (getLeanValue == null)
            Log.Warning($"RiderAnimatorController: Property RiderLean not found in {bikeLeanComponent.GetType().Name}", this);
    }

    protected override void OnUpdate()
    {
        riderAnimator?.SetFloat(RiderLeanHash, getLeanValue?.Invoke() ?? 0);
        var speed = 0f;
        if (carController is { } car)
        {
            speed = (normalizeSpeed ? Numbers.InverseLerp(0, car.MaxSpeed, car.Speed) : car.Speed) * speedMultiplier;
            riderAnimator?.SetFloat(SpeedHash, speed);
            if (carTrackController is { } track)
                riderAnimator?.SetInt(AirbornHash, car.IsGrounded ? 0 : track.IsFlying
                    && MathF.Abs(track.TrackPosition.Y) < nearGroundYThreshold ? 1 : 2);
        }
        var wind = Numbers.Clamp01(windCurve.Evaluate(speed));
        foreach (var cloth in clothRenderers)
        {
            cloth?.Properties.Set(windX, Math.Clamp(windStrengthMultiplierX * wind, 0, MostWindX));
            cloth?.Properties.Set(windY, Math.Clamp(windStrengthMultiplierY * wind, 0, MostWindY));
        }
    }
}
