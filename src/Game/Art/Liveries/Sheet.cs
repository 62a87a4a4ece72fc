using Dova.Engine.Modelling;

namespace Dova.Art.Liveries;

public enum Swatch
{
    Primary, Secondary, Accent, Rim, DarkPlastic, Rubber, Steel, DarkMetal,
    Gold, Seat, HeadLamp, TailLamp, SmokedGlass, Display, White, Black,
}

/// <summary>A part of the sheet, measured from its upper left corner.</summary>
public readonly record struct SheetArea(float Left, float Top, float Width, float Height)
{
    const float Margin = 0.004f;

    /// <summary>The texture coordinates of a place in it.</summary>
    public Vector2 At(float across, float down) => new(
        Left + Margin + (Width - 2 * Margin) * Math.Clamp(across, 0, 1),
        1 - Top - Margin - (Height - 2 * Margin) * Math.Clamp(down, 0, 1));
}

/// <summary>One square texture carries all colours and graphics of a machine.</summary>
public static class Sheet
{
    const float Cell = 1 / 16f;

    public static readonly SheetArea LeftSide = new(0, 0, 1, 0.3125f);
    public static readonly SheetArea RightSide = new(0, 0.3125f, 1, 0.3125f);
    public static readonly SheetArea Swatches = new(0, 0.625f, 0.5f, 0.25f);
    public static readonly SheetArea Tread = new(0, 0.875f, 0.25f, 0.125f);
    public static readonly SheetArea NumberPlate = new(0.25f, 0.875f, 0.125f, 0.125f);

    public const float SideRear = -0.95f;
    public const float SideFront = 0.75f;
    public const float SideBottom = 0.55f;
    public const float SideTop = 1.08f;

    /// <summary>The square in which a flat colour is painted.</summary>
    public static SheetArea Square(Swatch swatch) =>
        new(Swatches.Left + (int)swatch % 8 * Cell, Swatches.Top + (int)swatch / 8 * Cell, Cell, Cell);

    public static Model Painted(this Model model, Swatch swatch, Finish finish) => model.Painted(Square(swatch).At(0.5f, 0.5f), finish);

    /// <summary>The graphics of a bike's side for any other flat thing, over which both measures run from -1 to 1.</summary>
    public static Vector2 Graphic(float forward, float up, float side = 1) =>
        BikeSide(new Vector3(side, float.Lerp(SideBottom, SideTop, (up + 1) / 2), float.Lerp(SideRear, SideFront, (forward + 1) / 2)));

    public static Vector2 BikeSide(Vector3 p)
    {
        var forward = (p.Z - SideRear) / (SideFront - SideRear);
        var down = (SideTop - p.Y) / (SideTop - SideBottom);
        return p.X < 0 ? LeftSide.At(1 - forward, down) : RightSide.At(forward, down);
    }
}
