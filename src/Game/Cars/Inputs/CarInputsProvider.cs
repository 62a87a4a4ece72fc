/*
 * Turns named input actions into two polled axes and a few events. The constructor looks the
 * actions up and subscribes, IsActive enables or disables them, and Tick copies the axes once per
 * call while active. Acceleration can also be held by other code, which overrides the pedal. An
 * action that the asset lacks stays null and is passed over everywhere, so its input is simply
 * silent.
 */
using Dova.Engine.Injection;
using Dova.Engine.Input;

namespace Dova.Inputs;

/// <summary>What the player wants of his bike, from whatever device.</summary>
public sealed class CarInputsProvider : IAccelerationHoldInput, ITickable, IDisposable
{
    /// <summary>A stick is flicked when it comes further out than this, and may be again once it was back within the other.</summary>
    const float FlickReach = 0.65f, FlickRest = 0.3f;

    readonly InputAction? steering;
    readonly InputAction? climbingKeys;
    readonly InputAction? acceleration;
    readonly InputAction? nitro;
    readonly InputAction? activateNitro;
    readonly InputAction? earlyNitro;
    readonly InputAction? trickStick;

    /// <summary>By direction.</summary>
    readonly InputAction?[] trickButtons;
    /// <summary>
    /// Compared by reference, so two holders that are equal by value still count as two. One that
    /// holds twice is in here once and needs a single release.
    /// </summary>
    readonly HashSet<object> accelerationHolders = new(ReferenceEqualityComparer.Instance);
    bool isActive;
    bool isStickOut;

    public CarInputsProvider(InputActions inputActionsAsset)
    {
        steering = inputActionsAsset.Find("Steering");
        climbingKeys = inputActionsAsset.Find("ClimbingKeys");
        acceleration = inputActionsAsset.Find("Acceleration");
        nitro = inputActionsAsset.Find("Nitro");
        activateNitro = inputActionsAsset.Find("ActivateNitro");
        earlyNitro = inputActionsAsset.Find("EarlyNitro");
        trickStick = inputActionsAsset.Find("TrickStick");
        // The place in this array stands for the direction, and OnTrickButton casts it back. That
        // works only while the values of SwipeDirection count up from 0 without gaps.
        trickButtons = Array.ConvertAll(Enum.GetValues<SwipeDirection>(), direction => inputActionsAsset.Find($"Trick{direction}"));
        nitro?.Performed += OnNitro;
        activateNitro?.Performed += OnActivateNitro;
        earlyNitro?.Performed += OnEarlyNitro;
        trickStick?.Performed += OnTrickStick;
        foreach (var button in trickButtons)
            button?.Performed += OnTrickButton;
    }

    /// <summary>Whether nitro is wanted from now on.</summary>
    public event Action<bool>? NitroSwitched;
    public event Action? NitroActivated;

    /// <summary>Nitro is wanted now, even at a price.</summary>
    public event Action? EarlyNitroActivated;

    /// <summary>By key or stick; strokes of a finger are the business of <see cref="SwipeInputProvider"/>.</summary>
    public event Action<SwipeDirection>? TrickRequested;

    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            // Must be set before the calls below, because Switch reads it to decide between
            // enabling and disabling.
            isActive = value;
            Switch(steering);
            Switch(acceleration);
            Switch(nitro);
            Switch(activateNitro);
            Switch(earlyNitro);
            Switch(trickStick);
            foreach (var button in trickButtons)
                Switch(button);
            // A stick that is already out when input comes back on counts as a fresh flick at its
            // next event.
            isStickOut = false;
            if (value)
                return;
            // Tick stands still while inactive, so without this the last steering and throttle
            // would stay readable. Holders are kept: if one remains, the first Tick after
            // reactivation gives full acceleration again.
            AccelerationAxis = 0;
            SteeringAxis = Vector2.Zero;
        }
    }

    /// <summary>Off, only holders accelerate.</summary>
    public bool IsAccelerationActive { get; set; } = true;

    /// <summary>To the right and up.</summary>
    public Vector2 SteeringAxis { get; private set; }

    /// <summary>One of the keys is down with which a wing climbs and dives.</summary>
    public bool IsClimbingKeyHeld => climbingKeys is { IsPressed: true };

    public float AccelerationAxis { get; private set; }

    public void HoldAcceleration(object holder)
    {
        ArgumentNullException.ThrowIfNull(holder);
        accelerationHolders.Add(holder);
    }

    public void ReleaseAcceleration(object holder)
    {
        ArgumentNullException.ThrowIfNull(holder);
        accelerationHolders.Remove(holder);
    }

    public void Tick()
    {
        if (!isActive)
            return;
        SteeringAxis = steering?.Axes ?? Vector2.Zero;
        // Any holder gives 1, even with IsAccelerationActive off; otherwise the action's own value
        // counts, or 0 when it is barred or missing.
        AccelerationAxis = accelerationHolders.Count > 0 ? 1
            : IsAccelerationActive && acceleration != null ? acceleration.Value
            : 0;
    }

    public void Dispose()
    {
        // Disables the actions and clears the axes through the setter, which does nothing if input
        // was already off.
        IsActive = false;
        accelerationHolders.Clear();
        nitro?.Performed -= OnNitro;
        activateNitro?.Performed -= OnActivateNitro;
        earlyNitro?.Performed -= OnEarlyNitro;
        trickStick?.Performed -= OnTrickStick;
        foreach (var button in trickButtons)
            button?.Performed -= OnTrickButton;
    }

    void Switch(InputAction? action)
    {
        if (isActive)
            action?.Enable();
        else
            action?.Disable();
    }

    void OnNitro(InputAction action)
    {
        // A value above 0 means nitro is wanted, and 0 that it is let go, so listeners hear both
        // ends of a press.
        if (isActive)
            NitroSwitched?.Invoke(action.Value > 0);
    }

    void OnActivateNitro(InputAction action)
    {
        if (isActive)
            NitroActivated?.Invoke();
    }

    void OnEarlyNitro(InputAction action) => EarlyNitroActivated?.Invoke();

    void OnTrickButton(InputAction action) => TrickRequested?.Invoke((SwipeDirection)Array.IndexOf(trickButtons, action));

    void OnTrickStick(InputAction action)
    {
        var wasOut = isStickOut;
        // The limit depends on the last state, so a stick trembling near one threshold doesn't
        // fire repeatedly. Pushed to 0.7 it asks for a trick, at 0.4 it still counts as out, and
        // only after falling to 0.3 or less can 0.7 ask again.
        isStickOut = action.Axes.Length() > (wasOut ? FlickRest : FlickReach);
        if (isStickOut && !wasOut)
            TrickRequested?.Invoke(SwipeInputProvider.DirectionOf(action.Axes));
    }
}
