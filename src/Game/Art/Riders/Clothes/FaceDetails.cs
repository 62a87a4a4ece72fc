/*
 * Makes beards, moustaches and glasses in the head's space, as right halves that OnHead completes.
 * The beard is a shell over the skull, while lenses and frames are cut by Sheet from the curved
 * surface Wrap. Shades and StarGlasses differ just in the outline they hand to Glasses.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class FaceDetails
{
    /// <summary>Lenses lie in it, clear of brows and nose.</summary>
    static readonly Field Wrap = Fields.Ellipsoid(new(0, 0.12f, 0), new(0.158f, 0.34f, 0.160f));

    public static Model Beard()
    {
        // The region's top edge is at Y 0.066 near the middle and the lips' at 0.056, which leaves
        // a thin strip of hair above the mouth.
        var region = Head.FrontShape(0.015f, new(-0.03f, 0.066f), new(0.036f, 0.070f), new(0.070f, 0.060f), new(0.118f, 0.115f),
            new(0.15f, 0.10f), new(0.13f, -0.02f), new(0.05f, -0.05f), new(-0.03f, -0.05f));
        var lips = Head.FrontShape(0.010f, new(-0.03f, 0.056f), new(0.030f, 0.056f), new(0.050f, 0.060f), new(0.044f, 0.036f),
            new(0.020f, 0.018f), new(-0.03f, 0.016f));
        var shape = Head.Skull.Inflated(0.011f).Hollow(0.018f).Within(region, 0.010f)
            .Within(Fields.HalfSpace(new(0, 0, -0.005f), -Vector3.UnitZ), 0.006f).Without(lips, 0.008f);
        return OnHead(Head.Sculpted(shape, 0.006f, 900).Dyed(Dye.Hair, Finish.Hair));
    }

    /// <summary>
    /// Starts at X 0.002, so the two mirrored halves all but meet under the nose. The radius swells
    /// from 0.008 to 0.015 a quarter of the way along and thins to 0.003.
    /// </summary>
    public static Model Moustache() => OnHead(new Model()
        .Tube(Curve.Through(4, new Vector3(0.002f, 0.068f, 0.132f), new(0.030f, 0.062f, 0.132f), new(0.062f, 0.058f, 0.124f),
            new(0.088f, 0.072f, 0.116f), new(0.086f, 0.094f, 0.118f)), t => Curve.Sample(t, (0, 0.008f), (0.25f, 0.015f), (1, 0.003f)), 8)
        .Dyed(Dye.Hair, Finish.Hair));

    public static Model Shades() =>
        Glasses(Outline.Rounded(0.018f, 4, new(0.010f, 0.152f), new(0.112f, 0.156f), new(0.100f, 0.086f), new(0.026f, 0.090f)));

    /// <summary>
    /// The star is drawn round the origin, then moved in front of the right eye.
    /// </summary>
    public static Model StarGlasses() => Glasses([.. Outline.Star(0.064f, 0.038f).Select(corner => corner + new Vector2(0.062f, 0.122f))]);

    static Model Glasses(Vector2[] outline)
    {
        var lens = Head.FrontShape(outline);
        var bridge = Head.FrontShape(0.002f, new(-0.03f, 0.130f), new(0.03f, 0.130f), new(0.03f, 0.142f), new(-0.03f, 0.142f));
        // Removing the lens outline shrunk by 0.007 leaves a rim of that width. The lens below
        // shrinks by 0.004, so it reaches 0.003 under the rim and no gap shows.
        var frame = Sheet(lens.With(bridge, 0.004f).Without(lens.Inflated(-0.007f), 0.001f), 0.004f, 900);
        var temple = new Model()
            .Tube(Curve.Through(3, new Vector3(0.106f, 0.138f, 0.116f), new(0.132f, 0.142f, 0.060f), new(0.136f, 0.146f, -0.015f)),
            0.0048f, 5);
        return OnHead(Model.Of(frame, temple).Dyed(Dye.Main, Finish.Lacquer),
            Sheet(lens.Inflated(-0.004f), 0, 300).ShadedLike(Wrap).Dyed(Dye.Accent, new Finish(0.06f, 0.6f)));
    }

    /// <summary>
    /// The wall thickens by the same amount as the surface is raised, so the back stays 0.007
    /// inside Wrap. The frame, raised 0.004, thus stands proud of a lens raised 0.
    /// </summary>
    static Model Sheet(Field shape, float raised, int triangles) => Sculpt.Half(
        Wrap.Inflated(raised).Hollow(0.007f + raised).Within(shape, 0.0015f).Within(Head.InFront, 0.001f),
        new(0, 0.04f, 0.06f), new(0.14f, 0.2f, 0.18f), 0.0026f, triangles);
}
