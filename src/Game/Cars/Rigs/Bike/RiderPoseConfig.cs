using Dova.Engine;

namespace Dova.Core.Cars;

/// <summary>How a rider moves on his bike. Metres, degrees and seconds; a tuck runs from 0 (upright) to 1 (flat on the tank).</summary>
[NeedsItsFile]
public sealed class RiderPoseConfig : Asset
{
    public AnimationCurve TuckBySpeed = new();
    public float TuckDamping;

    /// <summary>In the air he stands on the pegs.</summary>
    public float AirTuck;
    public float AirRise;

    /// <summary>A landing presses him onto the tank and then throws him out of the saddle.</summary>
    public float BounceTuck;
    public float BounceRise;

    /// <summary>He looks into the bend.</summary>
    public float LookByLean;
    public float LargestLook;
    public float LookDamping;

    /// <summary>Slower than this he looks about.</summary>
    public float WaitingSpeed;
    public float GlancesPerSecond;

    public float CheerTime;
    public float CheerRise;
}
