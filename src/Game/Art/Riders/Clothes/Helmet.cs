/*
 * Builds three helmets and the screen for one of them, all as right halves in the head's space.
 * FullFace and WithDisplay are shaped from the field Shell, and Display lays its screen on the
 * same field, so the screen follows any change to it. OpenFace has a dome of its own, with a peak
 * and a strap. Each helmet is sculpted from fields, then split by position into parts for the
 * dyes, and fixed to the head bone.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Helmet
{
    /// <summary>
    /// The slanted half-space trims the bottom to Y -0.004 at Z 0, rising by 0.16 for each unit
    /// forward.
    /// </summary>
    static readonly Field Shell = Fields.Join(0.075f,
            Fields.Ellipsoid(new(0, 0.158f, -0.012f), new(0.162f, 0.163f, 0.186f)),
            Fields.Ellipsoid(new(0, 0.072f, 0.060f), new(0.112f, 0.076f, 0.120f)),
            Fields.Ellipsoid(new(0, 0.070f, -0.030f), new(0.130f, 0.080f, 0.135f)))
        .Within(Fields.HalfSpace(new(0, -0.004f, 0), new Vector3(0, -1, 0.16f)), 0.018f);

    static readonly Field Port = Head.FrontShape(0.030f, new(-0.05f, 0.096f), new(0.070f, 0.102f), new(0.190f, 0.128f),
        new(0.178f, 0.182f), new(0.080f, 0.207f), new(-0.05f, 0.207f));
    /// <summary>
    /// An outline from FrontShape also runs through the back of the head, so openings are limited
    /// to the part ahead of Z 0.020.
    /// </summary>
    static readonly Field Front = Fields.HalfSpace(new(0, 0, 0.020f), -Vector3.UnitZ);

    public static Model FullFace()
    {
        var opening = Port.Within(Front, 0.02f);
        var closed = Shell.With(Spoiler(), 0.012f);
        // Shaded like the shell without its opening, so that highlights run on smoothly to the
        // edge of the cut.
        var shell = Head.Sculpted(closed.Without(opening.Inflated(0.002f), 0.004f), 0.0078f, 2000).ShadedLike(closed);
        // The stripe is taken off first, so it runs unbroken over both top and chin. Mirrored, it
        // is 0.068 wide.
        var (sides, stripe) = shell.Split(p => p.X - 0.034f);
        // The border is level at Y 0.088 in front of Z 0.05 and climbs behind it, to 0.138 at Z
        // -0.15.
        var (top, chin) = sides.Split(p => p.Y - 0.088f - MathF.Max(0, 0.05f - p.Z) * 0.25f);
        // Sunk 0.0045 below the shell and 0.010 wider than the opening. The hole is widened by
        // just 0.002, so the visor's edge stays hidden behind the shell.
        var visor = Head.Sculpted(Shell.Inflated(-0.0045f).Hollow(0.020f).Within(opening.Inflated(0.010f), 0.002f), 0.0065f, 600)
            .ShadedLike(Shell);
        // Covers the joint: it runs from 0.0015 inside the opening to 0.0055 outside, across the
        // hole's edge at 0.002, and stands 0.003 above the shell.
        var rim = Head.Sculpted(Shell.Inflated(0.0030f).Hollow(0.012f).Within(opening.Inflated(0.0055f), 0.002f)
            .Without(opening.Inflated(-0.0015f), 0.002f), 0.0042f, 900);
        var slot = Head.FrontShape(0.005f, new(-0.03f, 0.044f), new(0.030f, 0.046f), new(0.046f, 0.064f), new(-0.03f, 0.062f));
        var vent = Head.Sculpted(Shell.Inflated(0.002f).Hollow(0.008f).Within(slot, 0.002f).Within(Front, 0.002f), 0.004f, 120);
        var hinge = new Model().Disc(0.024f, 0.014f, 0.005f, 16).Moved(0.158f, 0.150f, 0.030f);
        // The visor's tint blends with height from Y 0.09 to 0.20. Halfway, at 0.145, it is
        // (0.725, 0.55, 0.95).
        return Model.Of(
            top.Dyed(Dye.Main, Finish.Lacquer),
            chin.Dyed(Dye.Trim, Finish.Lacquer),
            stripe.Dyed(Dye.White, Finish.Lacquer),
            visor.Dyed(Dye.Visor, new Finish(0.06f, 0.85f))
                .Tinted(p => Vector3.Lerp(new(0.9f, 0.35f, 0.9f), new(0.55f, 0.75f, 1.0f), Curve.SmoothStep(0.09f, 0.20f, p.Y))),
            rim.Dyed(Dye.Dark, Finish.Plastic),
            vent.Dyed(Dye.Black, Finish.Plastic),
            hinge.Dyed(Dye.Accent, Finish.Lacquer)).FixedTo(Bone.Head).BothSides();
    }

    /// <summary>All black glass in front, with shining ears and a shining crest.</summary>
    public static Model WithDisplay()
    {
        var shell = Head.Sculpted(Shell, 0.0078f, 1800);
        var face = Head.FrontShape(0.045f, new(-0.1f, 0.040f), new(0.085f, 0.046f), new(0.150f, 0.120f), new(0.125f, 0.245f),
            new(-0.1f, 0.255f))
            .Within(Front, 0.01f);
        // The glass is part of the closed shell, told apart by colour and not by a cut. The next
        // split takes the 0.007 round it as a rim.
        var (outside, glass) = shell.Split(p => face(p));
        var (casing, rim) = outside.Split(p => face(p) - 0.007f);
        var (sides, crest) = casing.Split(p => p.X - 0.012f);
        var aerial = new Model().Tube([new(0.170f, 0.150f, -0.020f), new(0.176f, 0.250f, -0.080f), new(0.170f, 0.330f, -0.150f)],
            t => 0.020f * (1.15f - t), 6);
        // The Accent disc is smaller but thicker than the Main one at the same place, so it shows
        // in the middle of it.
        return OnHead(
            glass.Dyed(Dye.Black, Finish.Lacquer),
            Model.Of(sides, aerial, new Model().Disc(0.056f, 0.034f, 0.010f, 18).Moved(0.158f, 0.135f, -0.015f))
                .Dyed(Dye.Main, Finish.Lacquer),
            Model.Of(rim, crest, new Model().Disc(0.034f, 0.044f, 0.004f, 16).Moved(0.158f, 0.135f, -0.015f))
                .Dyed(Dye.Accent, Finish.Lacquer));
    }

    /// <summary>
    /// Spans X -0.10 to 0.10 and Y 0.0875 to 0.2125, which must stay inside the glass outlined in
    /// WithDisplay. At Y 0.0875 that outline reaches X 0.121.
    /// </summary>
    public static Model Display() => DisplayMesh.On(Shell, new(0, 0.150f), new(0.20f, 0.125f));

    /// <summary>An open helmet with a peak and goggles pushed up, so the face stays in view.</summary>
    public static Model OpenFace()
    {
        // Reaches down to Y -0.10, below the dome's lower edge, so the opening is not closed under
        // the chin.
        var face = Head.FrontShape(0.050f, new(-0.08f, -0.10f), new(0.104f, -0.10f), new(0.122f, 0.090f), new(0.108f, 0.208f),
            new(-0.08f, 0.214f)).Within(Fields.HalfSpace(new(0, 0, 0.028f), -Vector3.UnitZ), 0.030f);
        var dome = Fields.Join(0.06f,
            Fields.Ellipsoid(new(0, 0.160f, -0.012f), new(0.157f, 0.160f, 0.176f)),
            Fields.Ellipsoid(new(0, 0.075f, -0.010f), new(0.142f, 0.080f, 0.135f)))
            .Within(Fields.HalfSpace(new(0, 0.020f, 0), new Vector3(0, -1, 0.1f)), 0.016f);
        var shell = Head.Sculpted(dome.Without(face, 0.012f), 0.0078f, 1900);
        // Takes X 0.043 to 0.077, clear of the middle, so mirroring gives two stripes.
        var (sides, stripe) = shell.Split(p => MathF.Abs(p.X - 0.060f) - 0.017f);
        var edge = Head.Sculpted(dome.Inflated(0.003f).Hollow(0.016f).Within(face.Inflated(0.010f), 0.004f)
            .Without(face.Inflated(-0.003f), 0.003f), 0.0055f, 500);

        Field peak = p =>
        {
            var reach = new Vector2(p.X / 0.120f, (p.Z - 0.08f) / 0.185f).Length();
            // The sheet rises forward and droops sharply to the sides. That steep bend inflates
            // the value beyond true distance, which the factor 0.85 below offsets.
            var sheet = MathF.Abs(p.Y - 0.258f - (p.Z - 0.12f) * 0.18f + p.X * p.X * 3.2f) - 0.0060f;
            return MathF.Max(sheet, (reach - 1) * 0.11f) * 0.85f;
        };
        var visor = Head.Sculpted(peak.Within(Fields.HalfSpace(new(0, 0, 0.085f), -Vector3.UnitZ), 0.004f), 0.0065f, 500);
        return Model.Of(
            sides.Dyed(Dye.Main, Finish.Lacquer),
            stripe.Dyed(Dye.White, Finish.Lacquer),
            edge.Dyed(Dye.Dark, Finish.Plastic),
            visor.Dyed(Dye.Trim, Finish.Satin),
            Goggles()).FixedTo(Bone.Head).BothSides();
    }

    static Model Goggles()
    {
        // Repeats the upper ellipsoid of the dome in OpenFace, so the two must change together or
        // the strap will sink in or float.
        var band = Fields.Ellipsoid(new(0, 0.160f, -0.012f), new(0.157f, 0.160f, 0.176f));
        // A strip 0.034 high that climbs towards the back, from Y 0.155 at Z 0.02 to 0.175 at Z
        // -0.18.
        Field strip = p => MathF.Abs(p.Y - 0.155f + (p.Z - 0.02f) * 0.10f) - 0.017f;
        var strap = Head.Sculpted(band.Inflated(0.0045f).Hollow(0.010f).Within(strip, 0.003f)
            .Within(Fields.HalfSpace(new(0, 0, 0.030f), Vector3.UnitZ), 0.003f), 0.006f, 500);
        return strap.Dyed(Dye.Accent, Finish.Cloth);
    }

    /// <summary>
    /// Outline points are Z and Y, and the shape runs across X. The last cut narrows it backwards,
    /// from a half width of 0.065 at Z -0.05 to 0.047 at Z -0.235.
    /// </summary>
    static Field Spoiler() => Fields.Silhouette(Outline.Rounded(0.014f, 3, new(-0.05f, 0.300f), new(-0.14f, 0.290f), new(-0.235f, 0.235f),
        new(-0.20f, 0.215f), new(-0.10f, 0.26f)))
        .Within(p => MathF.Abs(p.X) - 0.070f - p.Z * 0.10f, 0.012f);
}
