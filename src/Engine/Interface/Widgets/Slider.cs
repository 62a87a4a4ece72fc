namespace Dova.Engine.Interface;

/// <summary>A value between two ends, set by dragging a handle.</summary>
public sealed class Slider : Selectable, IPointerDrag, IMove
{
    // A key moves the handle by this part of the way.
    const float KeyStep = 0.1f;

    [Authored] float minValue;
    [Authored] float maxValue = 1;
    [Authored] float value;
    [Authored] bool wholeNumbers;
    [Authored] SlideDirection direction;

    /// <summary>Covers its parent up to the value; a filled image stays as it is and fills up.</summary>
    public RectTransform? Fill;

    /// <summary>Lies in its parent at the value.</summary>
    public RectTransform? Handle;

    public SceneEvent<float> OnValueChanged = new();

    public bool WaitsForDistance => false;

    public float MinValue
    {
        get => minValue;
        set
        {
            minValue = value;
            Value = this.value;
            Show();
        }
    }

    public float MaxValue
    {
        get => maxValue;
        set
        {
            maxValue = value;
            Value = this.value;
            Show();
        }
    }

    public float Value
    {
        get => value;
        set => Set(value, isSilent: false);
    }

    /// <summary>The value as a part of the way, 0 to 1.</summary>
    public float NormalizedValue
    {
        get => maxValue > minValue ? (value - minValue) / (maxValue - minValue) : 0;
        set => Value = minValue + (maxValue - minValue) * value;
    }

    public bool WholeNumbers
    {
        get => wholeNumbers;
        set
        {
            wholeNumbers = value;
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
        Value += step * (wholeNumbers ? 1 : (maxValue - minValue) * KeyStep);
        return true;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Show();
    }

    void Follow(PointerEvent e)
    {
        var track = (Handle ?? Fill)?.Parent ?? Rectangle;
        if (e.Button == PointerButton.Primary && IsInteractable)
            NormalizedValue = direction.PartAt(track, e.Position);
    }

    void Set(float newValue, bool isSilent)
    {
        newValue = Math.Clamp(wholeNumbers ? MathF.Round(newValue) : newValue, minValue, Math.Max(minValue, maxValue));
        if (value == newValue)
            return;
        value = newValue;
        Show();
        if (!isSilent)
            OnValueChanged.Invoke(value);
    }

    void Show()
    {
        if (Fill.OrNull()?.GetComponent<Image>() is { Type: ImageType.Filled } image)
            image.FillAmount = NormalizedValue;
        else
            direction.Place(Fill, 0, NormalizedValue);
        direction.Place(Handle, NormalizedValue, NormalizedValue);
    }
}
