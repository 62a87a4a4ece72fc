using Dova.Engine.Injection;
using Dova.Engine.Input;

namespace Dova.Inputs;

/// <summary>What the player wants of his bike, from whatever device.</summary>
public sealed class CarInputsProvider : IAccelerationHoldInput, ITickable, IDisposable
{
    readonly InputAction? steering;
    readonly InputAction? acceleration;
    readonly InputAction? nitro;
    readonly InputAction? activateNitro;
    readonly HashSet<object> accelerationHolders = new(ReferenceEqualityComparer.Instance);
    bool isActive;

    public CarInputsProvider(InputActions inputActionsAsset)
    {
        steering = inputActionsAsset.Find("Steering");
        acceleration = inputActionsAsset.Find("Acceleration");
        nitro = inputActionsAsset.Find("Nitro");
        activateNitro = inputActionsAsset.Find("ActivateNitro");
        if (nitro != null)
            nitro.Performed += OnNitro;
        if (activateNitro != null)
            activateNitro.Performed += OnActivateNitro;
    }

    /// <summary>Whether nitro is wanted from now on.</summary>
    public event Action<bool>? NitroSwitched;
    public event Action? NitroActivated;

    public bool IsActive
    {
        get => isActive;
        set
        {
            if (isActive == value)
                return;
            isActive = value;
            Switch(steering);
            Switch(acceleration);
            Switch(nitro);
            Switch(activateNitro);
            if (value)
                return;
            AccelerationAxis = 0;
            SteeringAxis = Vector2.Zero;
        }
    }

    /// <summary>Off, only holders accelerate.</summary>
    public bool IsAccelerationActive { get; set; } = true;

    /// <summary>To the right and up.</summary>
    public Vector2 SteeringAxis { get; private set; }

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
        AccelerationAxis = accelerationHolders.Count > 0 ? 1
            : IsAccelerationActive && acceleration != null ? acceleration.Value
            : 0;
    }

    public void Dispose()
    {
        IsActive = false;
        accelerationHolders.Clear();
        if (nitro != null)
            nitro.Performed -= OnNitro;
        if (activateNitro != null)
            activateNitro.Performed -= OnActivateNitro;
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
        if (isActive)
            NitroSwitched?.Invoke(action.Value > 0);
    }

    void OnActivateNitro(InputAction action)
    {
        if (isActive)
            NitroActivated?.Invoke();
    }
}
