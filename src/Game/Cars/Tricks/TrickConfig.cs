using Dova.Common;
using Dova.Engine;

namespace Dova.Core.Cars;

public enum TrickSpinAxis { None, YawLeft, YawRight, PitchUp, PitchDown, RollLeft, RollRight }

/// <summary>One trick: a pose of the rider, and a whole turn of the vehicle or none. Seconds, and metres a second.</summary>
[NeedsItsFile]
public sealed class TrickConfig : Asset
{
    /// <summary>Which pose the rig's animator plays.</summary>
    public int AnimatorId;

    /// <summary>A landing cuts it short.</summary>
    public bool InAir = true;

    /// <summary>For which the pose is held, and in which the turn is made.</summary>
    public float Duration;
    public float BlendInTime = 0.1f;
    public float BlendOutTime = 0.5f;
    public float InterruptTime = 0.25f;

    /// <summary>A slower car shows no pose; the faster it is, the faster the pose is played.</summary>
    public float MinCarSpeed;
    public float MaxCarSpeed = 10;
    public float MinAnimationSpeed = 1;
    public float MaxAnimationSpeed = 1;
    public RandomFloatValue AnimationSpeedVariation;

    /// <summary>By so much a second the animation slows down to its lowest speed.</summary>
    public float AnimationSpeedDrag;
    public TrickSpinAxis SpinAxis;
}
