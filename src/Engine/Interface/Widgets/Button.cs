namespace Dova.Engine.Interface;

/// <summary>Does something when it is clicked.</summary>
public class Button : Selectable, IPointerClick, ISubmit
{
    /// <summary>It was clicked, or pressed by key or gamepad.</summary>
    public SceneEvent OnClick = new();

    /// <summary>Cancel presses it while the player can reach it.</summary>
    public bool IsWayOut;

    /// <summary>It only leads back to what the player knows, so that he may cancel it in passing.</summary>
    public bool LeadsBack;

    public virtual void OnPointerClick(PointerEvent e) => Click();

    public virtual void OnSubmit() => Click();

    /// <summary>Acts as if it had been clicked, when it is interactable.</summary>
    public void Click()
    {
        if (IsActiveAndEnabled && IsInteractable)
            OnClick.Invoke();
    }
}
