namespace Dova.Engine.Rendering;

/// <summary>So many triangles in so many calls to the driver.</summary>
public readonly record struct DrawCount(int Triangles, int Draws)
{
    public static DrawCount operator +(DrawCount a, DrawCount b) => new(a.Triangles + b.Triangles, a.Draws + b.Draws);

    public override string ToString() => $"{Triangles} in {Draws}";
}

/// <summary>The cost of a frame's picture.</summary>
/// <param name="View">What the cameras see.</param>
/// <param name="Shadows">What the sun sees.</param>
/// <param name="Passes">The sky and the effects, each of which covers a whole picture.</param>
/// <param name="OwnMilliseconds">Choosing and sorting what is drawn.</param>
/// <param name="DriverMilliseconds">Handing it to the driver.</param>
public readonly record struct PictureCost(DrawCount View, DrawCount Shadows, int Passes, double OwnMilliseconds, double DriverMilliseconds)
{
    /// <summary>All of them, those of shadows too: budgets mean this number.</summary>
    public int Triangles => View.Triangles + Shadows.Triangles;

    /// <summary>All of them, those of shadows and effects too.</summary>
    public int Draws => View.Draws + Shadows.Draws + Passes;

    public override string ToString() => $"{Triangles} triangles in {Draws} draws (view {View}, shadows {Shadows}, {Passes} passes)";
}
