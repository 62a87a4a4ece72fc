using Dova.Engine.Rendering;

namespace Dova.Engine.Cameras;

/// <summary>When cameras move: with the physics steps, or once a frame when everything else has moved.</summary>
public enum CameraUpdate { Late, Step }

/// <summary>
/// Moves the camera on its object to the virtual camera with the highest priority, and blends when that becomes another one. A blend
/// that is interrupted goes on from where it is.
/// </summary>
[Companion(typeof(CameraComponent))]
public sealed class CameraBrain : Component
{
    static readonly CameraBlend Cut = new();

    public CameraUpdate UpdateMethod;

    /// <summary>The first that fits two cameras counts; without one the picture cuts.</summary>
    public CameraBlend[] Blends = [];

    /// <summary>Its up is up for all cameras. Without one the world's is.</summary>
    [NotAuthored] public Transform? WorldUpOverride;

    /// <summary>From the first to the last each covers the ones before it more and more; the last is live.</summary>
    readonly List<Layer> layers = [];

    /// <summary>The one the picture shows or is on the way to.</summary>
    public VirtualCamera? ActiveVirtualCamera => layers.Count > 0 ? layers[^1].Camera : null;

    public bool IsBlending => layers.Count > 1;

    public CameraState State { get; private set; }

    /// <summary>Looks at once through the camera that counts now; for changes after the cameras' turn in the frame.</summary>
    public void UpdateNow() => Run(0);

    /// <summary>Lets go of cameras that are gone. While this is off no other covers them, and each would keep its whole level in memory.</summary>
    public void ForgetGone() => layers.RemoveAll(layer => !layer.Camera.IsAlive());

    protected internal override void OnEnable()
    {
        FrameLoop.Add(FramePhase.Cameras, RunLate);
        FrameLoop.Add(FramePhase.Contacts, RunStep, order: int.MaxValue);
    }

    protected internal override void OnDisable()
    {
        FrameLoop.Remove(FramePhase.Cameras, RunLate);
        FrameLoop.Remove(FramePhase.Contacts, RunStep);
    }

    void RunLate()
    {
        if (UpdateMethod == CameraUpdate.Late)
            Run(Time.DeltaTime);
    }

    void RunStep()
    {
        if (UpdateMethod == CameraUpdate.Step)
            Run(Time.FixedDeltaTime);
    }

    void Run(float deltaTime)
    {
        if (Choose() is { } best && best != ActiveVirtualCamera)
        {
            // One that nobody looked through has stayed behind.
            if (!IsShownBelow(best, layers.Count))
                best.ForgetPreviousState();
            layers.Add(new Layer(best, layers.Count > 0 ? FindBlend(ActiveVirtualCamera!, best) : Cut));
        }
        if (layers.Count == 0)
            return;

        var up = WorldUpOverride is { } above && above.Owner.IsAlive() ? above.Up : Vector3.UnitY;
        var (state, covered) = (default(CameraState), 0);
        for (var i = 0; i < layers.Count; i++)
        {
            var layer = layers[i];
            layer.Time += deltaTime;
            if (layer.Camera.IsActiveAndEnabled)
            {
                // A camera that is shown twice, because the picture returns to it, moves once.
                if (!IsShownBelow(layer.Camera, i))
                    layer.Camera.Run(up, deltaTime);
                layer.State = layer.Camera.State;
            }
            var weight = i == 0 ? 1 : layer.Blend.Weight(layer.Time);
            if (weight >= 1)
                covered = i;
            state = weight >= 1 ? layer.State : CameraState.Blend(state, layer.State, weight);
            layers[i] = layer;
        }
        layers.RemoveRange(0, covered);
        Show(state);
    }

    bool IsShownBelow(VirtualCamera camera, int layer)
    {
        for (var i = 0; i < layer; i++)
            if (layers[i].Camera == camera)
                return true;
        return false;
    }

    void Show(in CameraState state)
    {
        State = state;
        GetComponent<CameraComponent>()?.FieldOfView = state.Lens.FieldOfView;
        if (state.Lens.FarClip > 0)
            GetComponent<CameraComponent>()?.FarClip = state.Lens.FarClip;
        Transform.SetPose(state.CorrectedPosition, state.FinalOrientation);
    }

    /// <summary>The highest priority; among equals the live camera stays, else the newest comes.</summary>
    VirtualCamera? Choose()
    {
        var live = ActiveVirtualCamera is { IsActiveAndEnabled: true } camera ? camera : null;
        var best = live;
        foreach (var other in VirtualCamera.All)
            if (best == null || other.Priority > best.Priority || other.Priority == best.Priority && best != live)
                best = other;
        return best;
    }

    CameraBlend FindBlend(VirtualCamera from, VirtualCamera to)
    {
        foreach (var blend in Blends)
            if (blend.Fits(from.Owner.Name, to.Owner.Name))
                return blend;
        return Cut;
    }

    struct Layer(VirtualCamera camera, CameraBlend blend)
    {
        public readonly VirtualCamera Camera = camera;
        public readonly CameraBlend Blend = blend;
        public float Time;

        /// <summary>The last state of a camera that is gone stays in the picture until it is covered.</summary>
        public CameraState State;
    }
}
