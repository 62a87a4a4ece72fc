/*
 * Sculpts a cap and a beanie as right halves in the head's space, both from ellipsoids set round
 * Crown. Fields also choose the colours: a finished mesh is split by where its points lie against
 * the dome or the middle line. OnHead completes and attaches the parts.
 */
using Dova.Engine.Modelling;
using static Dova.Art.Riders.Figure;

namespace Dova.Art.Riders;

public static class Hats
{
    static readonly Vector3 Crown = new(0, 0.163f, -0.010f);

    public static Model BackwardCap()
    {
        // The lower edge slopes, from Y 0.192 at Z 0.08 down to about 0.137 at Z -0.14, where the
        // brim joins it.
        var dome = Fields.Ellipsoid(Crown + new Vector3(0, 0.004f, -0.004f), new(0.143f, 0.147f, 0.154f))
            .Within(Fields.HalfSpace(new(0, 0.192f, 0.08f), new Vector3(0, -1, 0.25f)), 0.010f);
        Field brim = p =>
        {
            // A thin sheet that droops to the sides and back. Its curve makes the value grow
            // faster than true distance, by about 1.13 at X 0.11, and the factor 0.9 below brings
            // that back near 1.
            var bend = p.Y - 0.142f + p.X * p.X * 2.2f + (p.Z + 0.14f) * -0.22f;
            var plan = new Vector2(p.X / 0.112f, (p.Z + 0.135f) / 0.125f).Length();
            return MathF.Max(MathF.Abs(bend) - 0.0055f, (plan - 1) * 0.10f) * 0.9f;
        };
        // The gap above the strap belongs at the front, because the cap is worn backwards.
        var strap = Head.FrontShape(0.012f, new(-0.02f, 0.203f), new(0.034f, 0.203f), new(0.030f, 0.232f), new(-0.02f, 0.240f))
            .Within(Fields.HalfSpace(Vector3.Zero, -Vector3.UnitZ), 0.001f);
        var cap = Head.Sculpted(dome.Without(strap, 0.006f)
            .With(brim.Within(Fields.HalfSpace(new(0, 0, -0.08f), Vector3.UnitZ), 0.004f), 0.010f), 0.0075f, 1300);
        // Whatever lies more than 0.004 outside the dome is brim.
        var (top, visor) = cap.Split(p => 0.004f - dome(p));
        var (panels, stripe) = top.Split(p => p.X - 0.030f);
        var button = new Model().Box(new(0, 0.316f, -0.014f), new(0.022f, 0.012f, 0.022f), 0.005f).Dyed(Dye.Accent, Finish.Cloth);
        return OnHead(panels.Dyed(Dye.Main, Finish.Cloth), stripe.Dyed(Dye.White, Finish.Cloth),
            visor.Dyed(Dye.Trim, Finish.Cloth), button);
    }

    public static Model Beanie()
    {
        var dome = Fields.Ellipsoid(Crown + new Vector3(0, 0.012f, -0.010f), new(0.143f, 0.158f, 0.156f));
        // Makes 26 ribs round the head. They fade between Y 0.26 and 0.32, before they would crowd
        // together at the crown.
        Field ribbed = p => dome(p) - 0.0028f * MathF.Cos(MathF.Atan2(p.X, p.Z + 0.01f) * 26) * Curve.SmoothStep(0.32f, 0.26f, p.Y);
        Field edge = p => 0.178f + (p.Z - 0.05f) * 0.42f - p.Y;
        var knit = Head.Sculpted(ribbed.Within(edge, 0.010f), 0.0075f, 1700);
        // Keeps the 0.048 of height above the sloping edge, and stands 0.013 out from the dome to
        // read as a fold.
        var roll = Head.Sculpted(dome.Inflated(0.013f).Within(edge, 0.010f).Within(p => -edge(p) - 0.048f, 0.012f), 0.0080f, 900);
        var tag = new Model().Box(Vector3.Zero, new(0.045f, 0.026f, 0.006f), 0.002f)
            .Placed(Matrix4x4.CreateRotationX(-0.15f) * Matrix4x4.CreateTranslation(0, 0.222f, 0.151f))
            .Dyed(Dye.Accent, Finish.Cloth);
        return OnHead(knit.Dyed(Dye.Main, Finish.Cloth), roll.Dyed(Dye.Trim, Finish.Cloth), tag.Keep(p => p.X));
    }
}
