/*
 * Makes masks for the lower face or the whole of it, in the head's space. Cloth and fur are the
 * skull's field, inflated and trimmed; the display mask is a rounded box. OnHead mirrors right
 * halves and fixes them to the head. Strap holds three of the masks and is meant to vanish beneath
 * their edges.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Masks
{
    /// <summary>
    /// Used for both the casing and the screen laid on it, so the two stay in step. Its front face
    /// is at Z 0.183.
    /// </summary>
    static readonly Field Monitor = Fields.Box(new(0, 0.098f, 0.105f), new(0.262f, 0.205f, 0.156f), 0.045f);

    public static Model Bandana()
    {
        var tip = Fields.Limb(new(0, 0.050f, 0.080f), new(0, -0.045f, 0.120f), 0.066f, 0.010f);
        var knot = Fields.Join(0.01f, Fields.Ball(new(0, 0.055f, -0.128f), 0.020f),
            Fields.Limb(new(0.008f, 0.055f, -0.135f), new(0.050f, 0.010f, -0.185f), 0.010f, 0.018f));
        Field edge = p => p.Y - 0.082f - p.Z * 0.13f;
        // The lower edge is Y 0.035 at the back and falls in front of Z -0.03, to -0.078 at Z
        // 0.12, leaving room for the tip. The knot is added after the trimming, since it hangs
        // below that edge and would be cut off.
        var cloth = Head.Sculpted(Head.Skull.Inflated(0.014f).With(tip, 0.03f).Within(edge, 0.004f)
            .Within(p => 0.035f - p.Y - MathF.Max(0, p.Z + 0.03f) * 0.75f, 0.006f).With(knot, 0.006f), 0.0058f, 1300);
        // Measured from the top edge, so the stripe runs parallel to it.
        var (stripe, plain) = cloth.Stripe(p => edge(p), -0.022f, -0.014f);
        // Using the distance from the middle line bends this band into a V that follows the
        // hanging tip.
        var (border, middle) = plain.Stripe(p => p.Y - MathF.Abs(p.X) * 0.7f, -0.012f, -0.002f);
        return OnHead(middle.Dyed(Dye.Main, Finish.Cloth), Model.Of(stripe, border).Dyed(Dye.White, Finish.Cloth));
    }

    public static Model Respirator()
    {
        var cup = Fields.Ellipsoid(new(0, 0.048f, 0.102f), new(0.076f, 0.056f, 0.068f))
            .With(Fields.Ball(new(0, 0.088f, 0.136f), 0.026f), 0.03f);
        // Discs face along X. This turn points them about 43 degrees forward of sideways; the one
        // in ahead turns them straight to the front.
        var aside = Matrix4x4.CreateRotationY(-0.75f) * Matrix4x4.CreateTranslation(0.072f, 0.036f, 0.138f);
        var ahead = Matrix4x4.CreateRotationY(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.040f, 0.170f);
        // The front disc stays outside OnHead because it is already whole and lies on the middle
        // line, where mirroring would double it.
        return Model.Of(
            OnHead(Head.Sculpted(cup, 0.006f, 600).Dyed(Dye.Main, Finish.Rubber), Strap(),
                new Model().Disc(0.036f, 0.034f, 0.006f, 14).Placed(aside).Dyed(Dye.Trim, Finish.Plastic),
                new Model().Disc(0.024f, 0.044f, 0.004f, 12).Placed(aside).Dyed(Dye.Accent, Finish.Plastic)),
            new Model().Disc(0.018f, 0.014f, 0.004f, 12).Placed(ahead).Dyed(Dye.Dark, Finish.Plastic).FixedTo(Bone.Head));
    }

    public static Model TigerMuzzle()
    {
        var jaw = Head.Skull.Inflated(0.015f).With(Fields.Limb(new(0, 0.085f, 0.12f), new(0, 0.072f, 0.165f), 0.030f, 0.028f), 0.02f)
            .Within(p => p.Y - 0.086f - MathF.Max(0, p.Z - 0.11f) * 0.6f, 0.004f)
                .Within(Fields.HalfSpace(new(0, 0, 0.01f), -Vector3.UnitZ), 0.005f);
        var fur = Head.Sculpted(jaw, 0.0055f, 1000);
        var stripes = new Model();
        // Each pass cuts its stripe from what the last one left, so fur ends up without either
        // band and no surface is covered twice.
        foreach (var at in (float[])[0.035f, 0.068f])
        {
            (var stripe, fur) = fur.Stripe(p => p.Z + p.Y * 0.2f - 0.01f, at, at + 0.014f);
            stripes.Add(stripe);
        }
        var lip = new Model().Ball(new(0.029f, 0.052f, 0.168f), new(0.036f, 0.028f, 0.034f), 10)
            .Tube([new(0.036f, 0.036f, 0.180f), new(0.037f, 0.012f, 0.182f), new(0.034f, -0.010f, 0.176f)], t => 0.010f * (1.1f - t), 6);
        var whiskers = new Model();
        // The roots lie closer together than the tips, so the whiskers fan out: the lowest falls
        // from Y 0.050 to 0.040 and the highest rises from 0.061 to 0.076.
        foreach (var rise in (float[])[-0.014f, 0.004f, 0.022f])
            whiskers.Tube([new(0.055f, 0.054f + rise * 0.3f, 0.182f), new(0.135f, 0.054f + rise, 0.176f)], 0.0022f, 4);
        // Centred on the middle line, so half is removed before mirroring puts it back.
        var nose = new Model().Ball(new(0, 0.080f, 0.192f), new(0.021f, 0.014f, 0.014f), 8).Keep(p => p.X);
        return OnHead(fur.Dyed(Dye.Main, Finish.Satin), Model.Of(stripes, whiskers).Dyed(Dye.Trim, Finish.Satin),
            lip.Dyed(Dye.White, Finish.Satin),
            nose.Dyed(Dye.Accent, Finish.Lacquer), Strap());
    }

    public static Model WithDisplay()
    {
        var shell = Head.Sculpted(Monitor.Within(Fields.HalfSpace(new(0, 0, 0.062f), -Vector3.UnitZ), 0.006f), 0.006f, 700);
        // The splits work inwards from the front: glass beyond Z 0.171, then a lit ring 0.008
        // deep, then the casing back to 0.062.
        var (glass, rest) = shell.Split(p => p.Z - 0.171f);
        var (light, casing) = rest.Split(p => p.Z - 0.163f);
        return OnHead(glass.Dyed(Dye.Black, Finish.Lacquer), light.Dyed(Dye.Accent, Finish.Plastic), casing.Dyed(Dye.Main, Finish.Lacquer),
            Strap());
    }

    /// <summary>
    /// At X 0.10 the screen already passes onto the rounded edge, but the box there is still near Z
    /// 0.181, within the glass.
    /// </summary>
    public static Model Display() => DisplayMesh.On(Monitor, new(0, 0.100f), new(0.20f, 0.125f));

    /// <summary>
    /// A band 0.016 high, kept behind Z 0.09. A mask worn with it has to reach back past that depth
    /// at the sides, or the strap's ends will show.
    /// </summary>
    static Model Strap() =>
        Head.Sculpted(Head.Skull.Inflated(0.009f).Hollow(0.014f).Within(p => MathF.Abs(p.Y - 0.066f + p.Z * 0.06f) - 0.008f, 0.002f)
        .Within(Fields.HalfSpace(new(0, 0, 0.09f), Vector3.UnitZ), 0.002f), 0.005f, 300).Dyed(Dye.Dark, Finish.Cloth);
}
