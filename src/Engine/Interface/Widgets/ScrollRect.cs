namespace Dova.Engine.Interface;

/// <summary>
/// A window onto something larger, moved by dragging, by the wheel and by scrollbars. After a fling it rolls on; pulled beyond its
/// end it springs back.
/// </summary>
[Companion(typeof(RectTransform))]
public sealed class ScrollRect : Component, IPointerDrag, IPointerScroll
{
    // What is left of the speed after a second, and how long the way back from beyond the end takes.
    const float SpeedKept = 0.135f;
    const float SpringSeconds = 0.1f;
    const float WheelUnits = 120;
    const float WheelSeconds = 0.05f;
    const float SlowestSpeed = 8;

    // Rolling faster, nobody can aim at a row: a touch only stops the list.
    const float AimingSpeed = 150;

    Vector2 place;
    Vector2 written = new(float.NaN);
    (Vector2 Place, Vector2 Content, Vector2 View) reported;
    Vector2 velocity;
    Vector2 wheelWay;
    Vector2 pointerStart;
    Vector2 placeStart;
    Vector2 lastPlace;
    bool isDragging;

    /// <summary>What is moved.</summary>
    public RectTransform? Content;

    /// <summary>The window; this element, when none is named.</summary>
    public RectTransform? Viewport;

    /// <summary>The ways in which it can be moved.</summary>
    public bool Horizontal = true;
    public bool Vertical = true;

    /// <summary>Bars that follow it and move it.</summary>
    public Scrollbar? HorizontalScrollbar;
    public Scrollbar? VerticalScrollbar;

    /// <summary>Raised in a frame in which the content has moved, with the new <see cref="NormalizedPosition"/>.</summary>
    public SceneEvent<Vector2> OnValueChanged = new();

    /// <summary>Units a second.</summary>
    public Vector2 Velocity
    {
        get => velocity;
        set => velocity = value;
    }

    /// <summary>Which part is in view: 0 is the left or the bottom end, 1 the right or the top.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (view, content) = (View, ContentRect);
            var hidden = content.Size - view.Size;
            return new Vector2(Part(hidden.X, view.X - content.X), Part(hidden.Y, view.Y - content.Y));

            static float Part(float hidden, float before) => hidden <= 0.01f ? before > 0 ? 1 : 0 : before / hidden;
        }
        set
        {
            if (Content == null)
                return;
            var (view, content) = (View, ContentRect);
            var hidden = Vector2.Max(Vector2.Zero, content.Size - view.Size);
            Content.AnchoredPosition += view.Min - value * hidden - content.Min;
        }
    }

    /// <summary>0 at the bottom end, 1 at the top.</summary>
    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    /// <summary>0 at the left end, 1 at the right.</summary>
    public float HorizontalPosition
    {
        get => NormalizedPosition.X;
        set => NormalizedPosition = NormalizedPosition with { X = value };
    }

    /// <summary>Tab has been through it: the next time it begins with the first control, not with the first in view.</summary>
    internal bool HasBeenRead { get; set; }

    internal RectTransform Window => Viewport ?? Transform.Rectangle!;

    Rect View => Window.Rect;

    /// <summary>The content in the window's space.</summary>
    Rect ContentRect
    {
        get
        {
            if (Content == null)
                return default;
            var rect = Content.Rect;
            var scale = Content.Transform.LocalScale;
            var at = Content.Transform.LocalPosition;
            return new Rect(at.X + rect.X * scale.X, at.Y + rect.Y * scale.Y, rect.Width * scale.X, rect.Height * scale.Y);
        }
    }

    /// <summary>Ends its rolling.</summary>
    public void StopMovement() => velocity = wheelWay = Vector2.Zero;

    /// <summary>Moves the content just so far that an element in it can be seen.</summary>
    public void Show(RectTransform element, float margin = 24) => Show(element, new Vector2(margin));

    /// <inheritdoc cref="Show(RectTransform, float)"/>
    public void Show(RectTransform element, Vector2 margin)
    {
        if (Content == null || !element.Owner.IsBelow(Content.Owner))
            return;
        StopMovement();
        var view = View;
        var world = element.WorldRect;
        var (min, max) = (Window.ScreenToLocal(world.Min) - margin, Window.ScreenToLocal(world.Max) + margin);
        // Of what doesn't fit, the right end and the lower end are shown.
        var across = max.X > view.XMax ? view.XMax - max.X : Math.Max(view.X - min.X, 0);
        var upwards = min.Y < view.Y ? view.Y - min.Y : Math.Min(view.YMax - max.Y, 0);
        MoveTo(Content.AnchoredPosition + Allowed(new Vector2(across, upwards)));
        Content.AnchoredPosition += Beyond(Vector2.Zero);
    }

    /// <summary>Keeps in view what the keys are on, as after a change of the window's shape.</summary>
    public void ShowSelection()
    {
        if (EventSystem.IsNavigating && EventSystem.Selected?.Transform.Rectangle is { } selected)
            Show(selected);
    }

    public bool Takes(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y) ? Horizontal : Vertical;

    public bool Catch()
    {
        var wasFast = velocity.Length() > AimingSpeed;
        StopMovement();
        return wasFast;
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (Content == null || e.Button != PointerButton.Primary)
            return;
        isDragging = true;
        pointerStart = Window.ScreenToLocal(e.Position);
        placeStart = lastPlace = place = Content.AnchoredPosition;
        velocity = Vector2.Zero;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!isDragging || Content == null)
            return;
        var wanted = placeStart + Allowed(Window.ScreenToLocal(e.Position) - pointerStart);
        var back = Beyond(wanted - Content.AnchoredPosition);
        wanted += back;
        wanted -= new Vector2(Stretch(back.X, View.Width), Stretch(back.Y, View.Height));
        MoveTo(wanted);

        // The farther it is pulled, the less it gives way.
        static float Stretch(float beyond, float length) =>
            length <= 0 ? 0 : (1 - 1 / (Math.Abs(beyond) * 0.55f / length + 1)) * length * Math.Sign(beyond);
    }

    public void OnEndDrag(PointerEvent e) => isDragging = false;

    public void OnScroll(PointerEvent e)
    {
        if (Content == null)
            return;
        // A wheel has one direction; it turns a list that lies on its side too.
        var notches = Vertical ? new Vector2(-e.Scroll.X, -e.Scroll.Y) : new Vector2(e.Scroll.Y - e.Scroll.X, 0);
        velocity = Vector2.Zero;
        wheelWay += Allowed(notches * WheelUnits);
        wheelWay += Beyond(wheelWay);
    }

    protected internal override void OnEnable()
    {
        if (HorizontalScrollbar != null)
            HorizontalScrollbar.OnValueChanged.Raised += ScrollHorizontally;
        if (VerticalScrollbar != null)
            VerticalScrollbar.OnValueChanged.Raised += ScrollVertically;
    }

    protected internal override void OnDisable()
    {
        if (HorizontalScrollbar != null)
            HorizontalScrollbar.OnValueChanged.Raised -= ScrollHorizontally;
        if (VerticalScrollbar != null)
            VerticalScrollbar.OnValueChanged.Raised -= ScrollVertically;
        isDragging = HasBeenRead = false;
        StopMovement();
    }

    protected internal override void OnLateUpdate()
    {
        if (!Content.IsAlive())
            return;
        var seconds = Time.UnscaledDeltaTime;
        // Somebody else may have moved the content.
        if (Content.AnchoredPosition != written)
            place = Content.AnchoredPosition;
        if (seconds > 0)
        {
            if (isDragging)
                velocity = Vector2.Lerp(velocity, (place - lastPlace) / seconds, Math.Min(1, seconds * 12));
            else if (wheelWay != Vector2.Zero)
                FollowWheel(seconds);
            else
                Roll(seconds);
        }
        if (reported != default && reported.View != Window.Size)
            ShowSelection();
        lastPlace = place;
        Report();
    }

    void FollowWheel(float seconds)
    {
        var step = wheelWay.LengthSquared() < 1 ? wheelWay : wheelWay * (1 - MathF.Exp(-seconds / WheelSeconds));
        wheelWay -= step;
        MoveTo(place + step);
    }

    void Roll(float seconds)
    {
        var back = Beyond(place - Content!.AnchoredPosition);
        if (back == Vector2.Zero && velocity == Vector2.Zero)
            return;
        var next = place;
        for (var axis = 0; axis < 2; axis++)
        {
            if (back[axis] != 0)
            {
                var speed = velocity[axis];
                next[axis] = Smooth.Damp(place[axis], place[axis] + back[axis], ref speed, SpringSeconds, seconds);
                velocity[axis] = Math.Abs(back[axis]) < 0.5f ? 0 : speed;
                if (velocity[axis] == 0)
                    next[axis] = place[axis] + back[axis];
            }
            else if (Math.Abs(velocity[axis]) >= SlowestSpeed)
            {
                velocity[axis] *= MathF.Pow(SpeedKept, seconds);
                next[axis] += velocity[axis] * seconds;
            }
            else
            {
                velocity[axis] = 0;
            }
        }
        MoveTo(next);
    }

    /// <summary>Content stands on whole pixels, so that nothing in it trembles while it rolls.</summary>
    void MoveTo(Vector2 position)
    {
        place = position;
        var pixels = Window.Transform.WorldScale.X;
        written = pixels > 0 ? new Vector2(MathF.Round(position.X * pixels), MathF.Round(position.Y * pixels)) / pixels : position;
        Content!.AnchoredPosition = written;
        written = Content.AnchoredPosition;
    }

    void Report()
    {
        var now = (Content!.AnchoredPosition, Content.Size, Window.Size);
        if (now == reported)
            return;
        var hasMoved = reported != default && now.AnchoredPosition != reported.Place;
        reported = now;
        var position = NormalizedPosition;
        ShowOn(HorizontalScrollbar, position.X, View.Width / Math.Max(1, ContentRect.Width));
        ShowOn(VerticalScrollbar, position.Y, View.Height / Math.Max(1, ContentRect.Height));
        if (hasMoved)
            OnValueChanged.Invoke(position);

        static void ShowOn(Scrollbar? bar, float value, float size)
        {
            if (!bar.IsAlive())
                return;
            bar.Size = Math.Min(1, size);
            bar.SetWithoutNotify(value);
        }
    }

    /// <summary>How far the content, moved by a distance, must go back so that the window shows nothing but content.</summary>
    Vector2 Beyond(Vector2 moved)
    {
        var (view, content) = (View, ContentRect);
        return Allowed(new Vector2(
            Back(content.X + moved.X, content.XMax + moved.X, view.X, view.XMax, isFromEnd: false),
            Back(content.Y + moved.Y, content.YMax + moved.Y, view.Y, view.YMax, isFromEnd: true)));

        // Content that is smaller than the window stays at its beginning: left, and top.
        static float Back(float min, float max, float from, float to, bool isFromEnd)
        {
            if (max - min <= to - from)
                return Near(isFromEnd ? to - max : from - min);
            return Near(min > from ? from - min : max < to ? to - max : 0);
        }

        static float Near(float distance) => Math.Abs(distance) < 0.01f ? 0 : distance;
    }

    Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    void ScrollHorizontally(float value) => HorizontalPosition = value;

    void ScrollVertically(float value) => VerticalPosition = value;
}
