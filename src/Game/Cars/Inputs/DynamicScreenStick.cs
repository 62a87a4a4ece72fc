using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;

namespace Dova.Inputs;

/// <summary>
/// A stick for the thumb, or for the mouse with its button held, that appears where the screen is touched. Positions are in the space
/// of the stick's parent.
/// </summary>
public sealed class DynamicScreenStick : OnScreenControl
{
    /// <summary>A finger that moved less than the root of this in a frame holds still.</summary>
    const float ApplyElasticityDragThresh = 0.01f;

    /// <summary>What the stick's knob and its centre do as the finger moves.</summary>
    public enum Mode : byte
    {
        /// <summary>The centre stays; the value may go beyond 1.</summary>
        Locked = 0,

        /// <summary>A finger that goes too far pulls the centre along; the knob moves in its place.</summary>
        UnlockedFixed = 1,

        /// <summary>The same, with knob and centre shown under the finger.</summary>
        UnlockedDynamic = 2,

        /// <summary>The centre stays where the finger went down, and the value at most 1.</summary>
        UnlockedDynamicStartPos = 3,

        /// <summary>The value is the finger's movement in this frame.</summary>
        Drag = 4,
    }

    /// <summary>Distance from the centre that gives a value of 1, in units of the canvas.</summary>
    public float DragDeltaRadius = 50;

    /// <summary>The most that each axis is taken for; 0 or less for all of it.</summary>
    public float MaxRawDragDelta = float.PositiveInfinity;
    public bool ShowVisuals;
    public TouchScreenControlMediator? touchMediator;
    public Vector2 onScreenOffset;
    public Mode mode = Mode.Locked;
    public RectTransform? background;

    /// <summary>Where a touch may begin.</summary>
    public RectTransform workArea = null!;
    public Graphic[] visuals = [];
    public RectTransform? dragVisuals;
    public bool isDragVisualsLockedHorizontally;

    /// <summary>Seconds in which the value goes back to 0 under a finger that holds still; 0 or less to keep it.</summary>
    public float elasticity = 1;

    /// <summary>Seconds of holding still before it does.</summary>
    public float elasticityDelay = 0.1f;
    public bool hideInactive;

    /// <summary>Also takes touches that begin on something of the interface.</summary>
    public bool IgnoreUI;

    RectTransform rectTransform = null!;
    RectTransform parentTransform = null!;
    Vector2 startPos;
    Vector2 pointerDownPos;
    Vector2 position;
    Vector2 lastPoint;
    Vector2 screenDelta;
    Vector2 pointerBeginDragPos;
    Vector2 elasticityDampVelocity;
    float elasticityTimer;
    bool updateValues;
    bool applyElasticity;
    bool isTouchProcessing;
    bool isWaitingForPointerRelease;
    bool? isVisualsActive;

    /// <summary>Switched on, it first waits until no finger is left from before.</summary>
    public void SetActive(bool active)
    {
        if (Enabled == active)
        {
            if (active)
                return;
            isWaitingForPointerRelease = false;
            if (isTouchProcessing)
                PointerUp();
            return;
        }
        Enabled = active;
        isWaitingForPointerRelease = active && TouchScreen.IsPressed;
        if (isTouchProcessing)
            PointerUp();
        else
            RefreshVisuals();
    }

    protected override void OnStart()
    {
        rectTransform = GetComponent<RectTransform>()!;
        parentTransform = Owner.Parent!.GetComponentInParent<RectTransform>(includeInactive: true)!;
        AnchorInMiddle(rectTransform, rectTransform.Transform.Position);
        startPos = rectTransform.AnchoredPosition;
        if (background != null)
            AnchorInMiddle(background, rectTransform.Transform.Position);
        RefreshVisuals(isForced: true);
    }

    protected override void OnUpdate()
    {
        ReadTouch();
        if (updateValues)
            Follow();
    }

    static void AnchorInMiddle(RectTransform target, Vector3 worldPosition)
    {
        target.AnchorMin = target.AnchorMax = new Vector2(0.5f);
        target.Transform.Position = worldPosition;
    }

    void ReadTouch()
    {
        if (isWaitingForPointerRelease)
        {
            isWaitingForPointerRelease = TouchScreen.IsPressed;
            return;
        }
        var touch = TouchScreen.Primary;
        switch (touch.Phase)
        {
            case TouchPhase.Began when !IsIgnored(touch):
                PointerDown(touch.Position);
                break;
            case TouchPhase.Moved or TouchPhase.Stationary:
                Drag(touch);
                break;
            case TouchPhase.Ended or TouchPhase.Canceled:
                PointerUp();
                break;
        }
    }

    bool IsIgnored(in Touch touch) => !IgnoreUI && EventSystem.IsOverInterface(touch.Position);

    void PointerDown(Vector2 screenPoint)
    {
        if (!workArea.ContainsScreenPoint(screenPoint))
            return;
        updateValues = true;
        if (isTouchProcessing)
            return;
        isTouchProcessing = true;
        pointerDownPos = position = lastPoint = pointerBeginDragPos = parentTransform.ScreenToLocal(screenPoint);
        screenDelta = Vector2.Zero;
        RefreshVisuals();
    }

    void Drag(in Touch touch)
    {
        if (!isTouchProcessing)
        {
            if (!IsIgnored(touch))
                PointerDown(touch.Position);
            return;
        }
        var point = parentTransform.ScreenToLocal(touch.Position);
        screenDelta = point - lastPoint;
        lastPoint = point;
        applyElasticity = screenDelta.LengthSquared() < ApplyElasticityDragThresh;
        if (!applyElasticity)
            elasticityTimer = elasticityDelay;
        RefreshVisuals();
    }

    void PointerUp()
    {
        updateValues = false;
        isTouchProcessing = false;
        Place(rectTransform, startPos);
        Place(background, startPos);
        touchMediator?.SendTouchValueToControl(false);
        SendValueToControl(Vector2.Zero);
        RefreshVisuals();
    }

    void Follow()
    {
        var next = position + screenDelta;
        var finger = lastPoint - pointerDownPos;
        // A locked stick that has sunk back waits for a finger on the other side of the centre.
        if (mode != Mode.Locked || finger.LengthSquared() <= (next - pointerDownPos).LengthSquared()
            || Vector2.Dot(finger, next - pointerDownPos) > 0)
        {
            position = next;
            screenDelta = Vector2.Zero;
        }
        var offset = position - pointerDownPos;
        if (MaxRawDragDelta > 0)
            offset = Vector2.Clamp(offset, new Vector2(-MaxRawDragDelta), new Vector2(MaxRawDragDelta));
        offset = PlaceStick(offset);
        touchMediator?.SendTouchValueToControl(isTouchProcessing);
        SendValueToControl(offset / DragDeltaRadius);

        if (elasticity > 0 && applyElasticity && elasticityTimer <= 0)
            position = Smooth.Damp(position, pointerDownPos, ref elasticityDampVelocity, elasticity, Time.DeltaTime);
        elasticityTimer -= Time.DeltaTime;
        applyElasticity = true;
    }

    /// <summary>Moves what is seen, and the centre if the mode lets it; gives the offset that counts.</summary>
    Vector2 PlaceStick(Vector2 offset)
    {
        var length = offset.Length();
        var isTooFar = length > DragDeltaRadius;
        var limited = isTooFar ? offset * (DragDeltaRadius / length) : offset;
        switch (mode)
        {
            case Mode.Locked:
                Place(rectTransform, startPos + onScreenOffset + offset);
                return offset;
            case Mode.UnlockedFixed:
                PullCentre();
                Place(rectTransform, startPos + onScreenOffset + limited);
                return limited;
            case Mode.UnlockedDynamic:
                PullCentre();
                Place(rectTransform, onScreenOffset + position);
                Place(background, onScreenOffset + pointerDownPos);
                return limited;
            case Mode.UnlockedDynamicStartPos:
                Place(rectTransform, onScreenOffset + pointerDownPos + limited);
                Place(background, onScreenOffset + pointerDownPos);
                return limited;
            case Mode.Drag:
                Place(rectTransform, onScreenOffset + position);
                pointerDownPos = position;
                Place(background, pointerBeginDragPos);
                Place(dragVisuals, isDragVisualsLockedHorizontally ? position with { Y = pointerBeginDragPos.Y } : position);
                return offset;
            default:
                return offset;
        }

        void PullCentre()
        {
            if (isTooFar)
                pointerDownPos = position - limited;
        }
    }

    static void Place(RectTransform? target, Vector2 at)
    {
        if (target != null)
            target.AnchoredPosition = at;
    }

    void RefreshVisuals(bool isForced = false)
    {
        var isShown = Enabled && ShowVisuals && (isTouchProcessing || !hideInactive);
        if (isShown == isVisualsActive && !isForced)
            return;
        isVisualsActive = isShown;
        dragVisuals?.Owner.SetActive(isShown);
        foreach (var visual in visuals)
            visual.Enabled = isShown;
    }
}
