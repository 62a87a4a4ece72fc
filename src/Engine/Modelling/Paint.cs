namespace Dova.Engine.Modelling;

/// <summary>
/// The look of a surface: its colour, its finish, and a pair of numbers that the material's shader may draw a pattern from.
/// </summary>
public readonly record struct Paint(Color Color, Finish Finish, Vector2 Pattern = default)
{
    /// <summary>Matt white, for shapes that are given no paint.</summary>
    public static readonly Paint Plain = new(Color.White, Finish.Matte);

    /// <summary>A bare colour is matt.</summary>
    public static implicit operator Paint(Color color) => new(color, Finish.Matte);

    /// <summary>At 1 it is white.</summary>
    public Paint Lighter(float amount) => Towards(Color.White, amount);

    /// <summary>At 1 it is black.</summary>
    public Paint Darker(float amount) => Towards(Color.Black, amount);

    /// <summary>Changes the colour alone; at 1 it is the other one.</summary>
    public Paint Towards(Color color, float amount) => this with { Color = Color.Lerp(Color, color, amount) };
}
