namespace Dova.Engine.Cameras;

/// <summary>
/// A place to film from. It takes no picture itself: the <see cref="CameraBrain"/> moves the real camera to the virtual camera with the
/// highest priority. Its state is built anew each frame from its lens and its object's pose, by the steps and extensions beside it.
/// </summary>
public sealed class VirtualCamera : Component
{
    internal static readonly List<VirtualCamera> All = [];

    public int Priority = 10;
    public Lens Lens = new();
    public Transform? Follow;
    public Transform? LookAt;

    readonly CameraStep?[] steps = new CameraStep?[(int)CameraStage.Finalize + 1];
    readonly List<CameraExtension> extensions = [];
    bool isDamped;

    static VirtualCamera() => App.Resetting += All.Clear;

    /// <summary>As the last run left it.</summary>
    public CameraState State { get; private set; }

    /// <summary>Forgets where the camera was: its next run jumps to where it wants to be.</summary>
    public void ForgetPreviousState() => isDamped = false;

    public void AddExtension(CameraExtension extension)
    {
        if (!extensions.Contains(extension))
            extensions.Add(extension);
    }

    public void RemoveExtension(CameraExtension extension) => extensions.Remove(extension);

    /// <summary>Finds the state for this moment.</summary>
    internal void Run(Vector3 worldUp, float deltaTime)
    {
        var step = isDamped ? deltaTime : CameraStep.NoDamping;
        var state = new CameraState
        {
            Lens = Lens,
            RawPosition = Transform.Position,
            RawOrientation = Transform.Rotation,
            OrientationCorrection = Quaternion.Identity,
            ReferenceUp = worldUp,
            HasLookAt = LookAt != null,
            ReferenceLookAt = LookAt?.Position ?? default,
        };
        for (var stage = CameraStage.Body; stage <= CameraStage.Finalize; stage++)
        {
            if (steps[(int)stage] is { } part)
                part.Apply(this, ref state, step);
            for (var i = 0; i < extensions.Count; i++)
                extensions[i].OnStage(this, stage, ref state, step);
        }
        State = state;
        isDamped = true;
    }

    internal void Use(CameraStep step, bool isUsed)
    {
        ref var place = ref steps[(int)step.Stage];
        if (isUsed)
            place = step;
        else if (place == step)
            place = null;
    }

    protected internal override void OnEnable()
    {
        All.Add(this);
        isDamped = false;
    }

    protected internal override void OnDisable() => All.Remove(this);
}
