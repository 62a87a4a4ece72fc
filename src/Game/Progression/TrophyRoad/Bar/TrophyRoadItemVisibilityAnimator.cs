/*
 * Shows and hides an item's animatedRoot at the word of the TrophyRoadItemsVisibilityChecker above
 * it, with which the item registers while enabled. Only the root is switched, so an item whose
 * root is a child stays registered and can be shown again. Show, presses and releases all scale
 * the root through ScaleTo, which keeps one tween at a time. The clickable kind adds pointer,
 * submit and move input, and its binder passes OnClick on to a bound command.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Tweening;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>An item of the road that pops in when it is scrolled into view.</summary>
public class TrophyRoadItemVisibilityAnimator : Component
{
    public SceneEvent OnShow = new();
    public RectTransform animatedRoot = null!;
    public float showTweenDuration = 0.3f;

    Tween? tween;

    public RectTransform VisibilityRect => Transform.Rectangle!;

    protected TrophyRoadItemsVisibilityChecker? Checker { get; private set; }

    public void Show()
    {
        SetActive(true);
        animatedRoot.Transform.LocalScale = Vector3.Zero;
        ScaleTo(1, showTweenDuration);
        OnShow.Invoke();
    }

    public void SetActive(bool isActive) => animatedRoot.Owner.SetActive(isActive);

    protected void ScaleTo(float scale, float seconds)
    {
        // A running tween would go on writing the same scale, for instance when a press comes
        // during the pop-in.
        tween?.Kill();
        tween = animatedRoot.Transform.TweenLocalScale(new Vector3(scale), seconds).SetEase(Ease.OutQuad).SetUnscaled();
    }

    protected override void OnEnable()
    {
        Checker = Owner.GetComponentInParent<TrophyRoadItemsVisibilityChecker>();
        Checker?.RegisterElement(this);
    }

    protected override void OnDisable()
    {
        Checker?.UnregisterElement(this);
        tween?.Kill();
        // A killed tween leaves the scale wherever it was, so it is set back to full size.
        animatedRoot.Transform.LocalScale = Vector3.One;
    }
}

/// <summary>One that gives way under a press. Up and down take the keys from one to the next, along the whole road.</summary>
public sealed class TrophyRoadClickableItemVisibilityAnimator
    : TrophyRoadItemVisibilityAnimator, IPointerPress, IPointerClick, ISubmit, IMove
{
    /// <summary>So much of the road is seen above and below the item that the keys are on.</summary>
    const float Outlook = 320;

    public SceneEvent OnClick = new();
    public float clickTweenScale = 0.9f;
    public float clickTweenDuration = 0.1f;

    bool isPointerDown;

    public void OnPointerDown(PointerEvent e)
    {
        isPointerDown = true;
        ScaleTo(clickTweenScale, clickTweenDuration);
    }

    public void OnPointerUp(PointerEvent e)
    {
        // OnDisable clears the flag, so a release that arrives after it starts no tween.
        if (isPointerDown)
            ScaleTo(1, clickTweenDuration);
        isPointerDown = false;
    }

    public void OnPointerClick(PointerEvent e) => OnSubmit();

    public bool OnMove(MoveDirection direction)
    {
        // Up is one place further along the road, down one back. False means that the move was not
        // handled: it was sideways, there is no checker, or the road ends here.
        if (direction is MoveDirection.Left or MoveDirection.Right || Checker?.After(this, direction == MoveDirection.Up ? 1 : -1) is not { } next)
            return false;
        EventSystem.Selected = next.Owner;
        Owner.GetComponentInParent<ScrollRect>()?.Show(next.VisibilityRect, Outlook);
        return true;
    }

    public void OnSubmit()
    {
        // Only a Selectable that is not interactable blocks the click; an item without one is
        // clicked as well.
        if (GetComponent<Selectable>() is not { IsInteractable: false })
            OnClick.Invoke();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        isPointerDown = false;
    }
}

[Companion(typeof(TrophyRoadClickableItemVisibilityAnimator))]
public sealed class TrophyRoadClickableItemVisibilityAnimatorBinder : ComponentBinder
{
    public BindingInfo onClick = BindingInfo.Command();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterCommand(onClick).AddExecuteTrigger(GetComponent<TrophyRoadClickableItemVisibilityAnimator>()!.OnClick);
    }
}
