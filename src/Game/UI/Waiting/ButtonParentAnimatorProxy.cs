/*
 * Turns pointer, selection and enable callbacks of a button into triggers of the nearest animator
 * at or above it. The callbacks go through Tell, which sends nothing while the button can't be
 * used.
 */
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

/// <summary>Tells the nearest animator what happens to the button beside it.</summary>
[Companion(typeof(Button))]
public sealed class ButtonParentAnimatorProxy : Component, IPointerHover, IPointerPress, ISelect
{
    public string normalTrigger = "Normal";
    public string highlightedTrigger = "Highlighted";
    public string pressedTrigger = "Pressed";
    public string selectedTrigger = "Selected";
    public string disabledTrigger = "Disabled";

    Button button = null!;
    Animator? animator;

    public void OnPointerEnter(PointerEvent e) => Tell(highlightedTrigger);

    public void OnPointerExit(PointerEvent e) => Tell(normalTrigger);

    public void OnPointerDown(PointerEvent e) => Tell(pressedTrigger);

    public void OnPointerUp(PointerEvent e) => Tell(highlightedTrigger);

    public void OnSelect() => Tell(selectedTrigger);

    public void OnDeselect() => Tell(normalTrigger);

    protected override void OnCreate()
    {
        button = GetComponent<Button>()!;
        animator = Owner.GetComponentInParent<Animator>();
        // Without an animator this is logged once, and each later trigger is skipped by the null
        // checks.
        if (animator == null)
            Log.Error("Parent Animator not found", this);
    }

    /// <summary>
    /// Goes round Tell, which would swallow the disabled trigger: this is the one place that sends
    /// it, so a button disabled later keeps its last state until it is enabled again.
    /// </summary>
    protected override void OnEnable() => animator?.SetTrigger(button.Interactable ? normalTrigger : disabledTrigger);

    void Tell(string trigger)
    {
        if (button.Interactable)
            animator?.SetTrigger(trigger);
    }
}
