/*
 * Builds the hover board in two halves: AddView makes the nodes that move it and carry the rider,
 * and Create the mesh, all of it on bone 0, the deck. Both use DeckHeight and Jet, so the nozzles
 * stay at the modelled jets. The deck is sculpted from distance fields, negative inside, while
 * rings and thrusters are simple solids.
 */
using Dova.Art.Liveries;
using Dova.Engine;
using Dova.Engine.Modelling;
using static Dova.Art.Vehicles.VehicleView;

namespace Dova.Art.Vehicles;

/// <summary>A pointed board that floats on two rings of light, with a small jet at each side of its tail.</summary>
static class HoverBoard
{
    const float DeckHeight = 0.3f, Nose = 0.68f, Tail = -0.58f, HalfWidth = 0.19f;

    static readonly Vector3 Jet = new(0.155f, DeckHeight - 0.03f, -0.6f);

    public static VehicleView AddView(SceneObject model) => model.AddComponent<VehicleView>(view =>
    {
        // It rolls about its deck, not about the ground below.
        var cradle = Node(model.Transform, "Cradle", new(0, DeckHeight, 0));
        view.Body = Node(cradle, "Deck", Vector3.Zero);
        (view.Bones, view.Stance) = ([view.Body], new Stance(0.4f, -0.4f, 0, 0, HalfWidth));
        // The 0.024 is also the half thickness that Create gives the deck; change both together,
        // or the feet leave the board.
        Skateboard.AddStance(view, DeckHeight + 0.024f);
        var (left, right) = Pair(view.Body, "nozzle", Jet, -Vector3.UnitZ);
        view.Nozzles = [left, right];
    });

    public static Model Create()
    {
        // Only x from 0 upwards is sculpted, then mirrored. The box must hold the whole shape,
        // also at the nose, whose top comes to about 0.4.
        var (low, high) = (new Vector3(0, 0.2f, Tail - 0.05f), new Vector3(0.25f, 0.45f, Nose + 0.05f));
        // The glowing band sculpted below reaches 0.007 / 0.9 = 0.0078 above the middle, so a cut
        // at 0.008 lets the two paints meet at its edge.
        var (top, underside) = Sculpt.Symmetric(Deck(0, 0.024f), low, high, 0.0085f, 1200).Split(p => p.Y - Level(p.Z) - 0.008f);
        return Model.Of(
            top.Painted(p => Sheet.Graphic(p.Z / Nose, -p.X / HalfWidth), Finish.Lacquer),
            underside.Painted(Swatch.Secondary, Finish.Lacquer),
            Sculpt.Symmetric(Deck(0.008f, 0.007f), low, high, 0.006f, 900).Painted(Swatch.Accent, new Finish(0.4f, 0, 0, 0.6f)),
            Ring(0.28f), Ring(-0.26f), Thruster().WithMirror()).OnBone(0).WithOcclusion(0.3f);
    }

    /// <summary>
    /// Flat up to z = 0.34, then curving upwards: 0.058 higher at z = 0.68.
    /// </summary>
    static float Level(float z) => DeckHeight + 0.5f * MathF.Pow(MathF.Max(0, z - 0.34f), 2);

    static Field Deck(float wider, float halfThickness)
    {
        Field flat = Fields.Silhouette(Outline.Rounded(0.06f, 4, new(Nose + 0.03f, 0), new(0.34f, HalfWidth), new(-0.12f, 0.16f),
            new(Tail, HalfWidth), new(Tail + 0.1f, 0), new(Tail, -HalfWidth), new(-0.12f, -0.16f), new(0.34f, -HalfWidth)));
        // The silhouette reads its outline in z and y, so the board's x is passed as y.
        // Subtracting wider moves the edge outwards by that much.
        Field plan = p => flat(new Vector3(0, p.X, p.Z)) - wider;
        // Where the nose slopes, the difference in height overstates the true distance, by about
        // 1.07 times at the tip; the factor 0.9 makes up for it.
        return plan.Within(p => MathF.Abs(p.Y - Level(p.Z)) * 0.9f - halfThickness, Math.Min(halfThickness, 0.016f));
    }

    /// <summary>
    /// The lathe turns about x. The quarter turn brings that axis upright, with the lamp, at
    /// negative x, facing the ground.
    /// </summary>
    static Model Ring(float z) => Model.Of(
            new Model().Lathe(24, 40, new(-0.06f, 0.085f), new(-0.066f, 0.105f), new(-0.03f, 0.13f), new(0, 0.135f))
                .Painted(Swatch.DarkMetal, Finish.Satin),
            new Model().Disc(0.095f, 0.03f, 0.008f, 24).Moved(-0.058f, 0, 0).Painted(Swatch.Accent, Finish.Lamp))
        .Placed(Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, DeckHeight - 0.015f, z));

    static Model Thruster() => Model.Of(
        new Model().Rod(Jet, Jet + new Vector3(0, 0, 0.26f), 0.042f, 14, 0.4f).Painted(Swatch.Steel, Finish.Metallic),
        new Model().Rod(Jet - new Vector3(0, 0, 0.006f), Jet + new Vector3(0, 0, 0.02f), 0.028f, 12).Painted(Swatch.Accent, Finish.Lamp),
        new Model().Box(Vector3.Zero, new(0.012f, 0.13f, 0.12f), 0.005f)
            .Placed(Matrix4x4.CreateFromYawPitchRoll(0, -0.4f, -0.5f) * Matrix4x4.CreateTranslation(Jet + new Vector3(0.04f, 0.075f, 0.07f)))
            .Painted(Swatch.Primary, Finish.Lacquer));
}
