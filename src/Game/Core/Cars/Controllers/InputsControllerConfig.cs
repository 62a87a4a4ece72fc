using Dova.Engine;
using Dova.Inputs;

namespace Dova.Core.Cars;

/// <summary>What the game makes of the player's fingers. Seconds where nothing else is said.</summary>
public sealed class InputsControllerConfig : Asset
{
    /// <summary>Nobody has to accelerate.</summary>
    public bool UseAutoAcceleration;

    /// <summary>After letting go the bike goes on accelerating, the longer the longer it was held: whole after this time...</summary>
    public float AccelerationAccumulationTime = 3;

    /// <summary>...and then for so long.</summary>
    public float AccelerationMaxHoldTime = 2;

    /// <summary>For how long a wish for a trick is remembered.</summary>
    public float InputBufferDuration = 0.8f;

    /// <summary>Inches.</summary>
    public float MinSwipeDistance = 0.5f;
    public float SwipeRecognitionTime = 0.3f;

    /// <summary>Until a held key steers fully, and until one that was let go steers no more.</summary>
    public float KeyPressTime = 0.15f;
    public float KeyReleaseTime = 0.05f;

    /// <summary>How far from where it went down a finger steers fully, in inches.</summary>
    public float StickRadius = 0.6f;
    public DynamicScreenStick.Mode StickMode = DynamicScreenStick.Mode.UnlockedFixed;

    /// <summary>Until a finger that holds still steers no more; 0 for never.</summary>
    public float StickReturnTime;
}
