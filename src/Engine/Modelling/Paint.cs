namespace Dova.Engine.Modelling;

/// <summary>
/// The look of a surface: its colour, its finish, and a pair of numbers that the material's shader may draw a pattern from.
/// </summary>
public readonly record struct Paint(Color Color, Finish Finish, Vector2 Pattern = default)
{
    public static readonly Paint Plain = new(Color.White, Finish.Matte);

    public static implicit operator Paint(Color color) => new(color, Finish.Matte);

    public Paint Lighter(float amount) => Towards(Color.White, amount);

    public Paint Darker(float amount) => Towards(Color.Black, amount);

    public Paint Towards(Color color, float amount) => this with { Color = Color.Lerp(Color, color, amount) };
}
