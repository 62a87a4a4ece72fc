namespace Dova.Engine.Cameras;

/// <summary>Does the work of one stage for the virtual camera on the same object.</summary>
[Companion(typeof(VirtualCamera))]
public abstract class CameraStep : Component
{
    /// <summary>The time step of a run that has no past: everything stands at once where it wants to be.</summary>
    public const float NoDamping = -1;

    public abstract CameraStage Stage { get; }

    /// <param name="deltaTime">Seconds since the last run, or <see cref="NoDamping"/>.</param>
    protected internal abstract void Apply(VirtualCamera camera, ref CameraState state, float deltaTime);

    protected internal override void OnEnable() => GetComponent<VirtualCamera>()!.Use(this, true);

    protected internal override void OnDisable() => GetComponent<VirtualCamera>()!.Use(this, false);

    /// <summary>The share of a gap that is still open after the step when 99% of it close within the damping time.</summary>
    internal static float Remaining(float damping, float deltaTime) =>
        damping <= 0 || deltaTime < 0 ? 0 : MathF.Exp(-ClosingRate / damping * deltaTime);

    internal const float ClosingRate = 4.6f;
}

/// <summary>Adjusts the state of the virtual camera on the same object after each stage.</summary>
[Companion(typeof(VirtualCamera))]
public abstract class CameraExtension : Component
{
    /// <param name="deltaTime">Seconds since the last run, or <see cref="CameraStep.NoDamping"/>.</param>
    protected internal abstract void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime);

    protected internal override void OnEnable() => GetComponent<VirtualCamera>()!.AddExtension(this);

    protected internal override void OnDisable() => GetComponent<VirtualCamera>()!.RemoveExtension(this);
}
