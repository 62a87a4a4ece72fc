namespace Dova.Engine.Cameras;

/// <summary>Shakes all cameras that feel impulses, those far away less.</summary>
public class ImpulseSource : Component
{
    static readonly List<Impulse> Live = new(16);

    /// <summary>Where a force of 1 throws the camera, in metres.</summary>
    public Vector3 Direction = new(0, -1, 0);

    /// <summary>Degrees of turning for a force of 1.</summary>
    public float Turn = 4;

    /// <summary>Seconds until the shaking has died down.</summary>
    public float Duration = 0.5f;

    /// <summary>Swings a second.</summary>
    public float Frequency = 9;

    /// <summary>Metres at which half of the force is left.</summary>
    public float Reach = 40;

    static ImpulseSource() => App.Resetting += Live.Clear;

    public void GenerateImpulse(float force)
    {
        Live.RemoveAll(static impulse => impulse.IsOver);
        if (force != 0 && Duration > 0)
            Live.Add(new Impulse(Transform.Position, Direction * force, Turn * force, Time.Now, Duration, Frequency, Reach));
    }

    /// <summary>How all shaking together moves and turns a camera at this place.</summary>
    internal static (Vector3 Move, Vector3 Turn) Feel(Vector3 place)
    {
        var (move, turn) = (Vector3.Zero, Vector3.Zero);
        foreach (var impulse in Live)
            if (!impulse.IsOver)
            {
                var (m, t) = impulse.Feel(place);
                move += m;
                turn += t;
            }
        return (move, turn);
    }

    readonly record struct Impulse(Vector3 Place, Vector3 Move, float Turn, double Start, float Duration, float Frequency, float Reach)
    {
        public bool IsOver => Time.Now >= Start + Duration;

        public (Vector3, Vector3) Feel(Vector3 at)
        {
            var age = (float)(Time.Now - Start);
            var rest = 1 - age / Duration;
            var force = rest * rest * Reach / (Reach + Vector3.Distance(at, Place));
            var swing = age * Frequency;
            // It begins with the throw itself and ends in trembling.
            var shake = new Vector3(SmoothNoise.Sample(swing, 1), SmoothNoise.Sample(swing, 2), SmoothNoise.Sample(swing, 3));
            return (Move * (force * MathF.Sin(swing * MathF.PI)), shake * (Turn * force));
        }
    }
}

/// <summary>Lets a virtual camera feel impulses.</summary>
public sealed class ImpulseListener : CameraExtension
{
    protected internal override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != CameraStage.Noise)
            return;
        var (move, turn) = ImpulseSource.Feel(state.CorrectedPosition);
        state.PositionCorrection += move;
        state.OrientationCorrection *= Rotations.Euler(turn);
    }
}
