using Dova.Engine.Interface;

namespace Dova.UI.Style;

/// <summary>Distances, at 1920x1080.</summary>
public static class Metrics
{
    public const float Gutter = 24;

    /// <summary>Between the content and the edges of the safe area.</summary>
    public static readonly Edges ScreenMargin = new(64, 40);

    /// <summary>How far a slanted edge moves to the right for each unit of height: the slant of the letters, 12 degrees.</summary>
    public const float Slant = 0.2126f;

    /// <summary>For everything higher than about 180.</summary>
    public const float TallSlant = 0.06f;

    public const float SmallRadius = 8;
    public const float Radius = 14;
    public const float LargeRadius = 22;

    /// <summary>The line around the control that keys and gamepad act on, and the dark one around that.</summary>
    public const float FocusWidth = 6, FocusEdge = 4;

    /// <summary>The edge below a button's face.</summary>
    public const float ButtonLip = 9;
}
