using Dova.Engine;

namespace Panto;

/// <summary>Whether what lies on and below its object may be used now.</summary>
public sealed class InteractionBlockingTracker : Component
{
    bool isInteractable = true;

    /// <summary>Hears the new state.</summary>
    public delegate void StateChangeEventHandler(bool isInteractable);

    /// <summary>Raised only by a real change.</summary>
    public event StateChangeEventHandler? IsInteractableChanged;

    /// <summary>True at first.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value)
                return;
            isInteractable = value;
            IsInteractableChanged?.Invoke(value);
        }
    }
}
