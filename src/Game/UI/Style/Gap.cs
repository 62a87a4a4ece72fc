namespace Dova.UI.Style;

/// <summary>The room between the parts of a row or column.</summary>
public static class Gap
{
    /// <summary>Between an icon and its number.</summary>
    public const float Tight = 8;

    /// <summary>Between the lines of a card.</summary>
    public const float Small = 16;

    /// <summary>Between cards, and between buttons.</summary>
    public const float Normal = Metrics.Gutter;

    /// <summary>Between the regions of a screen.</summary>
    public const float Wide = 48;
}
