/*
 * Holds the outlines of road, pavement, bridge and tunnel as arrays that are built once and then
 * shared by whoever reads them. Their edges form a chain of constants going outward: the painted
 * line from 9.95 to 10.2, the road's edge at 10.5, the kerb to 11.3, the gutter to 12, then the
 * wall to OuterEdge. Neighbours share a constant where they meet, so moving one edge moves both of
 * them and leaves no gap.
 */
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The cross-section of the widest road, as points (right, up). Its left half is the mirror image.</summary>
static class RoadProfiles
{
    public const float HalfWidth = 10.5f;

    const float LineInside = HalfWidth - 0.55f, LineOutside = HalfWidth - 0.3f;
    const float KerbEdge = HalfWidth + 0.8f;
    const float WallEdge = HalfWidth + 1.5f;
    const float OuterEdge = HalfWidth + TrackLine.Border;

    /// <summary>
    /// Spans both sides by itself, as Underside and Girder do; the strips beside it describe the
    /// right side only.
    /// </summary>
    public static readonly ProfilePoint[] Asphalt = Profile.Floor(-LineInside, LineInside, 0, 8);
    public static readonly ProfilePoint[] EdgeLine = Profile.Floor(LineInside, LineOutside, 0);
    public static readonly ProfilePoint[] Verge = Profile.Floor(LineOutside, HalfWidth, 0);
    public static readonly ProfilePoint[] Kerb = Profile.Bevelled(0.03f, new(KerbEdge, 0.02f), new(KerbEdge - 0.1f, 0.11f),
        new(HalfWidth, 0.005f));
    public static readonly ProfilePoint[] Gutter = Profile.Floor(KerbEdge, WallEdge, 0.02f);
    /// <summary>
    /// Climbs from -1.3, where Underside and Girder also end, over the top at 0.5 and down to 0,
    /// which is just below the gutter's 0.02.
    /// </summary>
    public static readonly ProfilePoint[] Wall = Profile.Bevelled(0.07f, new(OuterEdge, -1.3f), new(OuterEdge, 0.5f), new(WallEdge, 0.5f),
        new(WallEdge, 0));
    public static readonly ProfilePoint[] LightStrip = Profile.Bevelled(0,
        new(WallEdge, 0.34f), new(WallEdge - 0.05f, 0.34f), new(WallEdge - 0.05f, 0.2f), new(WallEdge, 0.2f));
    public static readonly ProfilePoint[] Rail = Profile.Bevelled(0.06f,
        new(OuterEdge - 0.3f, 0.78f), new(OuterEdge - 0.3f, 1.22f), new(OuterEdge - 0.48f, 1.22f), new(OuterEdge - 0.48f, 0.78f));
    public static readonly ProfilePoint[] Underside = Profile.Bevelled(0, new(-OuterEdge, -1.3f), new(OuterEdge, -1.3f));

    /// <summary>The keel of a bridge.</summary>
    public static readonly ProfilePoint[] Girder = Profile.Bevelled(0.1f,
        new(-OuterEdge, -1.3f), new(-OuterEdge + 4, -2.9f), new(OuterEdge - 4, -2.9f), new(OuterEdge, -1.3f));

    /// <summary>The inside of a tunnel's right half, from the middle of the ceiling to its foot.</summary>
    public static readonly ProfilePoint[] TunnelInside = Profile.Smooth(
        new(0, 9.6f), new(3.4f, 9.45f), new(6.4f, 8.9f), new(8.8f, 7.9f), new(10.4f, 6.7f), new(11.5f, 5.2f), new(12.3f, 2.8f),
        new(12.4f, 0.4f));

    /// <summary>
    /// Runs from the foot up to the middle, the opposite order to TunnelInside.
    /// </summary>
    public static readonly ProfilePoint[] TunnelOutside = Profile.Bevelled(0.3f,
        new(OuterEdge + 1.4f, -0.5f), new(OuterEdge + 1.4f, 9), new(OuterEdge - 1.4f, 12), new(0, 12));
}
