namespace Dova.Engine.Cameras;

/// <summary>The unrest of a hand-held camera.</summary>
public sealed class CameraNoise : CameraStep
{
    /// <summary>Sums of slow and quick movement; more of them look less like a wave.</summary>
    public NoiseWave[] Position = [];
    public NoiseWave[] Rotation = [];

    public float AmplitudeGain = 1;
    public float FrequencyGain = 1;

    double time;

    public override CameraStage Stage => CameraStage.Noise;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        // The time advances by the gain of the moment: a change of it quickens the movement and never makes it jump.
        time += Math.Max(0, deltaTime) * FrequencyGain;
        if (AmplitudeGain == 0)
            return;
        var (move, turn) = NoiseProfile.Sample(Position, Rotation, time, AmplitudeGain);
        state.PositionCorrection += Vector3.Transform(move, state.RawOrientation);
        state.OrientationCorrection *= turn;
    }
}

/// <summary>Movement along or about each axis, in metres or degrees.</summary>
public struct NoiseWave
{
    /// <summary>Changes a second.</summary>
    public float Frequency;
    public Vector3 Amplitude;
}
