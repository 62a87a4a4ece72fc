namespace Dova.Engine.Interface;

/// <summary>A value between two ends, set by dragging a handle.</summary>
public sealed class Slider : SlidingControl
{
    [Authored] float minValue;
    [Authored] float maxValue = 1;
    [Authored] bool wholeNumbers;

    /// <summary>Covers its parent up to the value; a filled image stays as it is and fills up.</summary>
    public RectTransform? Fill;

    /// <summary>The value at the beginning of the way.</summary>
    public float MinValue { get => minValue; set => Change(ref minValue, value); }

    /// <summary>The value at its end.</summary>
    public float MaxValue { get => maxValue; set => Change(ref maxValue, value); }

    /// <summary>The handle jumps from one whole number to the next.</summary>
    public bool WholeNumbers { get => wholeNumbers; set => Change(ref wholeNumbers, value); }

    /// <summary>The value as a part of the way, 0 to 1.</summary>
    public float NormalizedValue
    {
        get => maxValue > minValue ? (Value - minValue) / (maxValue - minValue) : 0;
        set => Value = minValue + (maxValue - minValue) * value;
    }

    private protected override float KeyStep => wholeNumbers ? 1 : (maxValue - minValue) * KeyPart;

    private protected override float Nearest(float wanted) =>
        Math.Clamp(wholeNumbers ? MathF.Round(wanted) : wanted, minValue, Math.Max(minValue, maxValue));

    private protected override void Follow(Vector2 point) => NormalizedValue = Direction.PartAt((Handle ?? Fill)?.Parent ?? Rectangle, point);

    private protected override void Show()
    {
        if (Fill.OrNull()?.GetComponent<Image>() is { Type: ImageType.Filled } image)
            image.FillAmount = NormalizedValue;
        else
            Direction.Place(Fill, 0, NormalizedValue);
        Direction.Place(Handle, NormalizedValue, NormalizedValue);
    }
}
