using Dova.Engine;

namespace Panto;

/// <summary>Whether what lies on and below its object may be used now.</summary>
public sealed class InteractionBlockingTracker : Component
{
    bool isInteractable = true;

    public delegate void StateChangeEventHandler(bool isInteractable);

    public event StateChangeEventHandler? IsInteractableChanged;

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
