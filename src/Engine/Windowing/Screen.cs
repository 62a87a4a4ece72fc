namespace Dova.Engine.Windowing;

/// <summary>What the game draws on. The open window keeps it up to date; without one it has the size that was set last.</summary>
public static class Screen
{
    const float PointsPerInch = 96;

    static Screen() => App.Resetting += () => (Size, PixelDensity) = (new Vector2(1280, 720), 1);

    /// <summary>In pixels.</summary>
    public static Vector2 Size { get; set; } = new(1280, 720);

    /// <summary>Pixels to a point of the system.</summary>
    public static float PixelDensity { get; set; } = 1;

    public static float Dpi => PointsPerInch * PixelDensity;
}
