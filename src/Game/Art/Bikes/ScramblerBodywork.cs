/*
 * Makes the bodywork of a dirt bike with the field tools from Bodywork. Create returns the parts
 * that belong to the body, and Steered returns separately those grouped around the steering: beak,
 * front board with lamps, and hand guards. Sculpted panels must fit between Low and High, except
 * the scoops, which Shell sculpts within the bounds of Bodywork. Numbers are printed with
 * coordinates chosen for each face, so that they read correctly from outside.
 */
using Dova.Art.Liveries;
using Dova.Engine.Modelling;
using static Dova.Art.Bikes.Bodywork;

namespace Dova.Art.Bikes;

/// <summary>A bike for the dirt: a beak high over the wheel, a long flat seat, number boards and a spare can on the tail.</summary>
static class ScramblerBodywork
{
    static readonly Vector3 Low = new(0, 0.5f, -1.08f), High = new(0.3f, 1.15f, 1.0f);

    public static Model Create() => Model.Of(Tank(), Scoops(), Seat(), Tail(), Board().WithBoth(), Can(), SkidPlate());

    public static Model Steered()
    {
        // A lower slope of 0 keeps the beak's sides upright below y = 0.79, while above it they
        // close in by 0.9 per metre.
        var beak = Panel(
            Outline.Rounded(0.012f, 3, new(0.94f, 0.775f), new(0.72f, 0.85f), new(0.50f, 0.835f), new(0.36f, 0.70f), new(0.50f, 0.79f),
                new(0.72f, 0.805f)),
            z => Curve.Sample(z, (0.36f, 0.07f), (0.6f, 0.105f), (0.95f, 0.055f)), z => 0.79f, 0.9f, 0, 0.008f);
        // The tilt leans the board back about 25 degrees, close to the rake of the fork. Board and
        // lamps are modelled around the origin and share this matrix.
        var tilt = Matrix4x4.CreateRotationX(-0.43f) * Matrix4x4.CreateTranslation(0, 0.985f, 0.42f);
        // The board is printed before it is placed, so the print's position is in the board's own
        // coordinates; x is negated for a viewer in front.
        var board = new Model()
            .Plate(Outline.Rounded(0.035f, 3, new(-0.095f, -0.14f), new(0.095f, -0.14f), new(0.135f, 0.13f), new(-0.135f, 0.13f)),
                0.024f, 0.008f).Painted(Swatch.Secondary, Finish.Lacquer)
            .Printed(p => new(-p.X, p.Y, p.Z), Sheet.NumberPlate, new(0, 0.045f), new(0.15f, 0.12f));
        var lamps = new Model().Ball(new(0.048f, -0.075f, 0.014f), new(0.04f, 0.04f, 0.022f), 10).Painted(Swatch.HeadLamp, Finish.Lamp);
        // The guard is centred 95 mm ahead of the grip, beyond the lever, which reaches about 70
        // mm.
        var handGuard = new Model().Ball(BikeLayout.Grip + new Vector3(0, 0.005f, 0.095f), new(0.1f, 0.05f, 0.018f), 10)
            .Painted(Swatch.Primary, Finish.Lacquer);
        return Model.Of(Sculpt.Symmetric(beak, Low, High, 0.006f, 420).Painted(Swatch.Primary, Finish.Lacquer),
            Model.Of(board, lamps.WithMirror()).Placed(tilt), handGuard.WithMirror());
    }

    /// <summary>
    /// Shell cuts away the inner part of this panel to clear the radiator and mirrors the rest, so
    /// the shape may run through the middle here.
    /// </summary>
    static Model Scoops() => Shell(Panel(
        Outline.Rounded(0.02f, 3, new(0.47f, 0.93f), new(0.20f, 0.93f), new(-0.06f, 0.84f), new(0.08f, 0.72f), new(0.12f, 0.63f),
            new(0.41f, 0.63f)),
        z => Curve.Sample(z, (-0.06f, 0.125f), (0.2f, 0.185f), (0.48f, 0.215f)), _ => 0.86f, 0.3f, 0.15f, 0.01f));

    static Model Seat()
    {
        // The front of the outline climbs to y = 1.03 at z = 0.06, which carries the seat up
        // against the back of the tank.
        var shape = Panel(
            Outline.Rounded(0.03f, 4, new(0.06f, 1.03f), new(-0.14f, 0.915f), new(-0.40f, 0.9f), new(-0.70f, 0.945f), new(-0.70f, 0.89f),
                new(-0.36f, 0.82f), new(-0.08f, 0.84f)),
            z => Curve.Sample(z, (-0.7f, 0.085f), (-0.3f, 0.11f), (0.06f, 0.06f)), _ => 0.87f, 0.3f, 0.1f, 0.025f);
        return Sculpt.Symmetric(shape, Low, High, 0.0085f, 480).Painted(Swatch.Secondary, Finish.Plastic);
    }

    static Model Tail()
    {
        // Since z is negative here, the shoulder rises towards the back: 0.744 at z = -0.1 and
        // 0.96 at z = -1.
        var shape = Panel(
            Outline.Rounded(0.012f, 3, new(-0.10f, 0.85f), new(-0.66f, 0.905f), new(-1.03f, 1.03f), new(-1.02f, 0.995f), new(-0.62f, 0.83f),
                new(-0.36f, 0.76f), new(-0.12f, 0.74f)),
            z => Curve.Sample(z, (-1.04f, 0.075f), (-0.7f, 0.12f), (-0.1f, 0.105f)), z => 0.72f - z * 0.24f, 0.5f, 0.2f, 0.01f);
        return Model.Of(Sculpt.Symmetric(shape, Low, High, 0.007f, 520).Painted(Swatch.Primary, Finish.Lacquer),
            new Model().Ball(new(0, 0.9f, -0.88f), new(0.05f, 0.04f, 0.04f), 10).Painted(Swatch.TailLamp, Finish.Lamp));
    }

    /// <summary>
    /// Scaling turns the disc into an oval with half axes of about 0.089 in height and 0.152 in
    /// length. It has to come before the move, or it would scale the offset too. WithBoth repeats
    /// the 0.168 and the centre, so change them together.
    /// </summary>
    static Model Board() => new Model().Disc(0.105f, 0.016f, 0.006f, 20).Placed(Matrix4x4.CreateScale(1, 0.85f, 1.45f))
        .Moved(0.168f, 0.80f, -0.52f).Painted(Swatch.White, Finish.Lacquer);

    /// <summary>Each side is printed by itself, or one number would be mirrored.</summary>
    static Model WithBoth(this Model right) => Model.Of(
        right.Mirrored().Printed(p => new(-p.Z, p.Y, -p.X - 0.168f), Sheet.NumberPlate, new(0.52f, 0.80f), new(0.15f, 0.125f)),
        right.Printed(p => new(p.Z, p.Y, p.X - 0.168f), Sheet.NumberPlate, new(-0.52f, 0.80f), new(0.15f, 0.125f)));

    /// <summary>
    /// The straps are 4 mm larger in radius than the can, and their lowest point, y = 0.934, meets
    /// the top of the tail at about 0.935. Only the strap is mirrored, as the can is already
    /// centred.
    /// </summary>
    static Model Can() => Model.Of(
        new Model().Disc(0.062f, 0.30f, 0.02f, 14).Painted(Swatch.Accent, Finish.Satin),
        new Model().Disc(0.066f, 0.026f, 0.004f, 14).Moved(0.075f, 0, 0).Painted(Swatch.DarkPlastic, Finish.Cloth).WithMirror())
            .Moved(0, 1.0f, -0.75f);

    /// <summary>
    /// The path lies at x = 0, so the scale widens the tube to a half width of 0.108 without moving
    /// it. At its lowest the plate's upper side is at y = 0.285, 2 cm below the crankcase.
    /// </summary>
    static Model SkidPlate() =>
        new Model().Tube(Curve.Through(3, new Vector3(0, 0.45f, 0.35f), new(0, 0.28f, 0.29f), new(0, 0.255f, 0.1f), new(0, 0.27f, -0.14f)),
            _ => 0.03f, 8).Placed(Matrix4x4.CreateScale(3.6f, 1, 1)).Painted(Swatch.Steel, Finish.BrushedMetal);
}
