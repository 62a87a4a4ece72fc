/*
 * Builds one cheering figure out of simple meshes, posed by a time t. The random choices are drawn
 * once, when the object is made, and kept in fields, so the callback in Add builds the same person
 * for whatever t it gets; t moves points but never changes which parts are added. Add sets up a
 * transform for the whole figure, then adds either a detailed body and head or a coarse doll, and
 * last both arms, which carry the gesture. Parts are placed in metres-like local units with the
 * feet at height 0.
 */
using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>Somebody who cheers, with his feet on the origin and his face towards +x.</summary>
public sealed class Spectator(RandomSource dice)
{
    /// <summary>Crowds stand under roofs and in each other's shade, where they would be one dark mass.</summary>
    const float Glow = 0.13f;

    /// <summary>
    /// Heights above the feet before scaling. The body, doll and arms share them, so a change here
    /// moves the joints of all together.
    /// </summary>
    const float Hips = 0.66f, Shoulders = 1.16f, HeadRadius = 0.215f;
    static readonly Vector3 Head = new(0, 1.44f, 0);

    static readonly Color[] Shirts = [WorldColors.Yellow, WorldColors.Orange, WorldColors.Cyan, WorldColors.Magenta, WorldColors.OffWhite,
        Color.Rgb(0x8C5BFF), Color.Rgb(0x4BD66B), Color.Rgb(0xF2452F)];
    static readonly Color[] Trousers = [Color.Rgb(0x2F55A8), Color.Rgb(0x2A2F52), Color.Rgb(0xD8C8A0), Color.Rgb(0x4A86C8)];
    static readonly Color[] Skins = [Color.Rgb(0xF2C09A), Color.Rgb(0xE0A678), Color.Rgb(0xC98A5E), Color.Rgb(0x8A5636)];
    /// <summary>
    /// The first colour is listed again at the end, so it is two of the five entries to pick from.
    /// </summary>
    static readonly Color[] Hairs = [Color.Rgb(0x2A1E22), Color.Rgb(0x5A3420), Color.Rgb(0xE8B848), Color.Rgb(0xB8481E), Color.Rgb(0x2A1E22)];

    enum Gesture { Wave, BothArms, Clap, Flag }

    enum Hairdo { Short, Long, Bun, Cap }

    /// <summary>
    /// Field initialisers run from top to bottom and all draw from the same dice: reordering or
    /// inserting one changes every later choice for a given seed.
    /// </summary>
    readonly Paint shirt = dice.Pick(Shirts).Lamp(Glow), trousers = dice.Pick(Trousers).Lamp(Glow), skin = dice.Pick(Skins).Lamp(Glow);
    readonly Paint hair = dice.Pick(Hairs).Lamp(Glow), favour = dice.Pick(Shirts).Lamp(Glow);
    /// <summary>
    /// The 4 here and below matches the four members of each enum, numbered 0 to 3, and has to
    /// change with them.
    /// </summary>
    readonly Gesture gesture = (Gesture)dice.Range(0, 4);
    readonly Hairdo hairdo = (Hairdo)dice.Range(0, 4);
    readonly float size = dice.Range(0.92f, 1.12f), turn = dice.Range(-0.4f, 0.4f), phase = dice.Range(0f, 1f), hand = dice.Chance(0.5)
        ? 1 : -1;

    /// <summary>Those whom no camera comes close to are dolls of a few large triangles, which coarse forms can keep.</summary>
    public void Add(Model crowd, Vector3 foot, bool isNear) => crowd.Moves(Motion.Cheer, phase, t =>
    {
        // Only those who throw up both arms really jump: 0.2 at t = 1, against a bob of 0.04 for
        // the others.
        var hop = t * (gesture == Gesture.BothArms ? 0.2f : 0.04f);
        // Applied from left to right: scaling and swaying come first, about the feet, so these
        // stay in place; the turn and the move to the foot follow. The hop is added after the
        // scale, so it is equally high for small and tall people. The sway runs from -0.035 to
        // 0.035 radians as t goes from 0 to 1.
        using var _ = crowd.At(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX((t - 0.5f) * 0.07f * hand)
            * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(foot + Vector3.UnitY * hop));
        if (isNear)
        {
            AddBody(crowd);
            AddHead(crowd);
        }
        else
            AddDoll(crowd);
        foreach (var side in (float[])[-1, 1])
            AddArm(crowd, side, t, isNear);
    });

    void AddDoll(Model mesh)
    {
        // One three-sided column stands for both legs, and the torso starts at the same height,
        // Hips, where the legs end.
        var four = Footprint.Round(4);
        mesh.Loft(Footprint.Round(3), Profile.Smooth(new(0.26f, 0), new(0.27f, Hips)), trousers)
            .Loft(four, Profile.Smooth(new(0.26f, Hips), new(0.28f, Shoulders), new(0, Shoulders + 0.12f)), shirt);
        using (mesh.At(Head))
            mesh.Loft(four, Profile.Smooth(new(0, -0.24f), new(0.26f, 0.02f), new(0, 0.2f)), skin);
        // Turning about z tips the hair backwards, away from the face at +x, before it is moved up
        // to the head.
        using (mesh.At(Matrix4x4.CreateRotationZ(0.5f) * Matrix4x4.CreateTranslation(Head)))
            mesh.Loft(four, Profile.Smooth(new(0.29f, 0.02f), new(0.2f, 0.2f), new(0, 0.27f)), hairdo == Hairdo.Cap ? favour : hair);
    }

    void AddBody(Model mesh)
    {
        // Squeezes the round torso from front to back, which leaves the shoulders wider than the
        // chest is deep.
        using (mesh.At(Matrix4x4.CreateScale(0.72f, 1, 1)))
            mesh.Loft(Footprint.Round(6), Profile.Smooth(new(0.22f, Hips), new(0.23f, Shoulders - 0.1f), new(0.17f, Shoulders + 0.04f),
                new(0.05f, Shoulders + 0.1f)), shirt);
        // The legs end 0.05 above the hips, inside the torso, so no gap shows at the joint.
        foreach (var side in (float[])[-1, 1])
            Limb(mesh, 0.11f, 4, trousers, new(0, 0, side * 0.14f), new(0, Hips + 0.05f, side * 0.1f));
    }

    void AddHead(Model mesh)
    {
        const int roundness = 8;
        mesh.Ball(Head, new(HeadRadius), roundness, skin);
        using (mesh.At(Matrix4x4.CreateRotationZ(0.55f) * Matrix4x4.CreateTranslation(Head)))
            mesh.Loft(Footprint.Round(roundness), Profile.Smooth(new(0.235f, 0), new(0.19f, 0.16f), new(0, 0.255f)),
                hairdo == Hairdo.Cap ? favour : hair);
        foreach (var side in (float[])[-1, 1])
            Patch(mesh, new(0.2f, 0.02f, side * 0.075f), new(0.028f, 0.045f), WorldColors.Navy, 6);
        // The teeth below are set at 0.204 against 0.19 for the mouth, in front of it, or the
        // mouth would cover them.
        Patch(mesh, new(0.19f, -0.09f, 0), new(0.06f, 0.04f), Color.Rgb(0x8A1E2E).Lamp(Glow), 6);
        Patch(mesh, new(0.204f, -0.068f, 0), new(0.05f, 0.014f), Color.White.Lamp(Glow), 4);
        if (hairdo == Hairdo.Long)
            mesh.Ball(Head + new Vector3(-0.11f, -0.1f, 0), new(0.17f, 0.27f, 0.24f), 6, hair);
        else if (hairdo == Hairdo.Bun)
            mesh.Ball(Head + new Vector3(-0.12f, 0.25f, 0), new(0.11f), 6, hair);
        else if (hairdo == Hairdo.Cap)
            mesh.Ball(Head + new Vector3(0.22f, 0.13f, 0), new(0.16f, 0.03f, 0.16f), 5, favour);
    }

    void AddArm(Model mesh, float side, float t, bool isNear)
    {
        var shoulder = new Vector3(0, Shoulders - 0.05f, side * 0.19f);
        // Offsets from the shoulder for the side +1; the line after the switch mirrors z for the
        // other. A clapping wrist is 0.19 + 0.08 = 0.27 from the middle at t = 0 and 0.04 at t =
        // 1, so the hands nearly meet. The third case serves both Wave and Flag for the active
        // hand, while the last lets the other arm hang.
        var (elbow, wrist) = gesture switch
        {
            Gesture.Clap => (new Vector3(0.14f, -0.16f, 0.12f), new Vector3(0.36f, 0.03f, 0.08f - 0.23f * t)),
            Gesture.BothArms => (new Vector3(0.04f, 0.04f + 0.2f * t, 0.24f - 0.09f * t), new Vector3(0.08f, 0.3f + 0.22f * t, 0.26f)),
            _ when side == hand => (new Vector3(0.04f, 0.17f, 0.2f), new Vector3(0.08f, 0.46f - 0.1f * t, 0.1f + 0.33f * t)),
            _ => (new Vector3(-0.03f, -0.2f, 0.17f), new Vector3(0.04f, -0.38f, 0.05f)),
        };
        (elbow, wrist) = (shoulder + elbow * new Vector3(1, 1, side), shoulder + wrist * new Vector3(1, 1, side));
        if (isNear)
        {
            // The sleeve reaches 80% of the way to the elbow and the thinner bare arm starts at
            // 50%, so they overlap and the arm comes out of the sleeve without a gap.
            Limb(mesh, 0.078f, 4, shirt, shoulder, Vector3.Lerp(shoulder, elbow, 0.8f));
            Limb(mesh, 0.055f, 3, skin, Vector3.Lerp(shoulder, elbow, 0.5f), elbow, wrist);
            mesh.Ball(wrist, new(0.085f), 4, skin);
        }
        else
            mesh.Quad(shoulder - Vector3.UnitY * 0.14f, shoulder + Vector3.UnitY * 0.06f, wrist + Vector3.UnitY * 0.12f, elbow, Vector3.UnitX, skin);
        if (gesture != Gesture.Flag || side != hand)
            return;

        // The pole continues the line of the forearm at twice its length, so it swings with the
        // arm.
        var top = wrist + (wrist - elbow) * 2;
        if (isNear)
            Limb(mesh, 0.016f, 3, WorldColors.OffWhite, wrist, top);
        // The cloth takes the upper 60% of the pole and flies towards the other side of the body;
        // its free edge moves from x = 0.1 to -0.1 as t goes from 0 to 1.
        var (low, fly) = (Vector3.Lerp(top, wrist, 0.6f), new Vector3(0.1f - 0.2f * t, -0.05f, -side * 0.5f));
        // The same four points are added once for each facing, front and back.
        foreach (var normal in (Vector3[])[Vector3.UnitX, -Vector3.UnitX])
            mesh.Quad(top, top + fly, low + fly, low, normal, favour);
    }

    static void Limb(Model mesh, float radius, int sides, Paint paint, params Vector3[] joints) =>
        mesh.Sweep(Frame.Along(joints, Vector3.UnitX), Profile.Circle(radius, sides), paint);

    /// <summary>An oval on the face. Each corner has a shade of its own, by which coarse forms know them apart: others would scowl.</summary>
    static void Patch(Model mesh, Vector3 place, Vector2 radii, Paint paint, int corners)
    {
        // The corners form a fan around the first one: 6 corners make 4 triangles, and fewer than
        // 3 would make none.
        var first = mesh.Vertices.Count;
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners);
            // The 0.012 lifts the oval off the head: an eye lies at x = 0.212, where the round
            // head reaches only about 0.2.
            mesh.AddVertex(Head + place + new Vector3(0.012f, cos * radii.Y, sin * radii.X), Vector3.UnitX, paint.Lighter(i * 0.008f));
            if (i > 1)
                mesh.Triangle(first, first + i - 1, first + i);
        }
    }
}
