using Dova.Engine;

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

    /// <summary>The drag, in units of the canvas, that takes the bike as far across the road as a second of full steering.</summary>
    public float DragLength = 700;

    /// <summary>By which the steering trails the finger, and for how long at most it goes on after a flick.</summary>
    public float DragLag = 0.04f;
    public float DragBacklog = 0.4f;
}
