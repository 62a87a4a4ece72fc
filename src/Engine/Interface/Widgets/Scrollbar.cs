namespace Dova.Engine.Interface;

/// <summary>Shows which part of something larger is in view, and moves it: 0 is the beginning, 1 the end.</summary>
public sealed class Scrollbar : SlidingControl
{
    [Authored] float size = 0.2f;
    [Authored] int numberOfSteps;

    float grip;

    /// <summary>The part in view, 0 to 1.</summary>
    public float Size { get => size; set => Change(ref size, Math.Clamp(value, 0, 1)); }

    /// <summary>Above 1, the value takes only so many places.</summary>
    public int NumberOfSteps { get => numberOfSteps; set => Change(ref numberOfSteps, value); }

    private protected override float KeyStep => numberOfSteps > 1 ? 1f / (numberOfSteps - 1) : KeyPart;

    float HandleStart => Value * (1 - size);

    public override void OnPointerDown(PointerEvent e)
    {
        // Held inside the handle it stays under the finger; a press beside it brings its middle there.
        var inHandle = PartAt(e.Position) - HandleStart;
        grip = inHandle >= 0 && inHandle <= size ? inHandle : size / 2;
        base.OnPointerDown(e);
    }

    private protected override float Nearest(float wanted) =>
        Math.Clamp(numberOfSteps > 1 ? MathF.Round(wanted * (numberOfSteps - 1)) / (numberOfSteps - 1) : wanted, 0, 1);

    private protected override void Follow(Vector2 point)
    {
        if (size < 1)
            Value = (PartAt(point) - grip) / (1 - size);
    }

    private protected override void Show() => Direction.Place(Handle, HandleStart, HandleStart + size);

    float PartAt(Vector2 point) => Direction.PartAt(Handle?.Parent ?? Rectangle, point);
}
