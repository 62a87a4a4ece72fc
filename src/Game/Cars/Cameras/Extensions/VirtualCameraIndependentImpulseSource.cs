using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Shakes the cameras with a force of its own, as soon as it appears or when it is told to.</summary>
public sealed class VirtualCameraIndependentImpulseSource : ImpulseSource
{
    public float impulseForce;
    public bool playOnEnable = true;

    public void Play() => GenerateImpulse(impulseForce);

    protected override void OnEnable()
    {
        if (playOnEnable)
            Play();
    }
}
