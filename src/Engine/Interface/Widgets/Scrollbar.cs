namespace Dova.Engine.Interface;

/// <summary>Shows which part of something larger is in view, and moves it.</summary>
public sealed class Scrollbar : Selectable, IPointerDrag, IMove
{
    const float KeyStep = 0.1f;

    [Authored] float value;
    [Authored] float size = 0.2f;
    [Authored] int numberOfSteps;
    [Authored] SlideDirection direction;

    float grip;

    /// <summary>Covers its parent where the part in view lies.</summary>
    public RectTransform? Handle;

    public SceneEvent<float> OnValueChanged = new();

    public bool WaitsForDistance => false;

    /// <summary>0 at the beginning, 1 at the end.</summary>
    public float Value
    {
        get => value;
        set => Set(value, isSilent: false);
    }

    /// <summary>The part in view, 0 to 1.</summary>
    public float Size
    {
        get => size;
        set
        {
            size = Math.Clamp(value, 0, 1);
            Show();
        }
    }

    /// <summary>Above 1, the value takes only so many places.</summary>
    public int NumberOfSteps
    {
        get => numberOfSteps;
        set
        {
            numberOfSteps = value;
            Value = this.value;
        }
    }

    public SlideDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            Show();
        }
    }

    public void SetWithoutNotify(float newValue) => Set(newValue, isSilent: true);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsInteractable || Handle?.Parent is not { } track)
            return;
        // Held inside the handle it stays under the finger; a press beside it brings its middle there.
        var at = direction.PartAt(track, e.Position);
        var start = value * (1 - size);
        grip = at >= start && at <= start + size ? at - start : size / 2;
        Follow(e);
    }

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => Follow(e);

    public void OnEndDrag(PointerEvent e) { }

    public bool OnMove(MoveDirection move)
    {
        var step = direction.StepOf(move);
        if (step == 0)
            return false;
        Value += step * (numberOfSteps > 1 ? 1f / (numberOfSteps - 1) : KeyStep);
        return true;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    void Follow(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary && IsInteractable && size < 1 && Handle?.Parent is { } track)
            Value = (direction.PartAt(track, e.Position) - grip) / (1 - size);
    }

    void Set(float newValue, bool isSilent)
    {
        newValue = Math.Clamp(newValue, 0, 1);
        if (numberOfSteps > 1)
            newValue = MathF.Round(newValue * (numberOfSteps - 1)) / (numberOfSteps - 1);
        if (value == newValue)
            return;
        value = newValue;
        Show();
        if (!isSilent)
            OnValueChanged.Invoke(value);
    }

    void Show()
    {
        var start = value * (1 - size);
        direction.Place(Handle, start, start + size);
    }
}
