/*
 * Builds the powered skateboard twice, as a tree of moving nodes and as a painted mesh, which meet
 * by bone number. AddView hangs trucks, wheels, foot rests and a nozzle under a model; Create
 * sculpts the deck from distance fields, adds the metal parts and puts each group on a Bone. Both
 * work in the same metres, with the road at y = 0 and the front towards +z. VehicleMesh pairs
 * Create with Pivots, so Bone, Pivots and view.Bones must keep one order.
 */
using Dova.Art.Liveries;
using Dova.Engine;
using Dova.Engine.Modelling;
using static Dova.Art.Vehicles.VehicleView;

namespace Dova.Art.Vehicles;

/// <summary>A powered board with fat wheels and a strip of light around the deck.</summary>
static class Skateboard
{
    public const float HalfTrack = 0.125f, HalfBase = 0.33f;

    const float DeckHeight = 0.165f, HalfLength = 0.56f, HalfWidth = 0.14f, WheelRadius = 0.065f;

    enum Bone { Deck, FrontTruck, RearTruck, FrontWheels, RearWheels }

    static readonly Vector3 Front = new(0, WheelRadius, HalfBase), Rear = new(0, WheelRadius, -HalfBase);

    /// <summary>
    /// Stands below Front and Rear because static fields are filled from top to bottom; above them
    /// it would copy zero vectors.
    /// </summary>
    public static readonly Vector3[] Pivots = [Vector3.Zero, Front, Rear, Front, Rear];

    public static VehicleView AddView(SceneObject model) => model.AddComponent<VehicleView>(view =>
    {
        var deck = view.Body = Node(model.Transform, "Deck", Vector3.Zero);
        view.Undercarriage = Node(model.Transform, "Trucks", Vector3.Zero);
        // The trucks hang beside the deck, not under it, so that they can stay flat while it
        // leans. The front one also becomes the Handlebar, and its wheels are its children and
        // steer with it.
        var (front, rear) = (Node(view.Undercarriage, "Front truck", Front), Node(view.Undercarriage, "Rear truck", Rear));
        view.Wheels = [Node(front, "Front wheels", Front), Node(rear, "Rear wheels", Rear)];
        view.Bones = [deck, front, rear, .. view.Wheels];
        (view.Handlebar, view.Stance) = (front, new Stance(HalfBase, -HalfBase, WheelRadius, 0, HalfWidth));
        AddStance(view, DeckHeight + 0.012f);
        // Sits at the rear end of the pipe built in Motor and faces backwards.
        view.Nozzles = [Node(deck, "Nozzle", new(0, 0.13f, -0.46f), -Vector3.UnitZ)];
    });

    /// <summary>Sideways, with the left foot in front.</summary>
    public static void AddStance(VehicleView view, float deckTop)
    {
        view.Saddle = new Vector3(0, deckTop, 0);
        view.LeftFoot = Node(view.Body, "Left foot rest", new(0.04f, deckTop, 0.24f));
        view.RightFoot = Node(view.Body, "Right foot rest", new(0.05f, deckTop, -0.22f));
        var (left, right) = Pair(view.Body, "tip", new(0.11f, deckTop + 0.02f, -0.46f));
        view.Tips = [left, right];
    }

    public static Model Create()
    {
        var (low, high) = (new Vector3(0, 0.05f, -0.62f), new Vector3(0.2f, 0.35f, 0.62f));
        var deck = Sculpt.Symmetric(Deck(HalfWidth, 0.0125f), low, high, 0.0075f, 1100);
        // Positive above a surface 2 mm under the deck's middle. Kick belongs in it: a flat cut
        // would count the raised ends wholly as top.
        var (top, underside) = deck.Split(p => p.Y - DeckHeight - Kick(p.Z) + 0.002f);
        var strip = Sculpt.Symmetric(Deck(HalfWidth + 0.007f, 0.0062f), low, high, 0.0055f, 900);
        var body = Model.Of(
            top.Painted(p => Sheet.Graphic(p.Z / HalfLength, -p.X / HalfWidth), Finish.Satin),
            underside.Painted(Swatch.Primary, Finish.Lacquer),
            strip.Painted(Swatch.Accent, new Finish(0.4f, 0, 0, 0.5f)),
            Mount(Front), Mount(Rear), Motor());
        return Model.Of(body.OnBone((int)Bone.Deck),
            Hanger(Front).OnBone((int)Bone.FrontTruck), Hanger(Rear).OnBone((int)Bone.RearTruck),
            Wheels(Front).OnBone((int)Bone.FrontWheels), Wheels(Rear).OnBone((int)Bone.RearWheels)).WithOcclusion(0.3f);
    }

    /// <summary>
    /// Flat to 0.38 from the middle, then rising: 0.085 * 0.5^1.5 = 0.030 at z = 0.47, and 0.085 at
    /// the tip, 0.56. Without Max the base would be negative near the middle, and Pow would give
    /// NaN.
    /// </summary>
    static float Kick(float z) => 0.085f * MathF.Pow(MathF.Max(0, MathF.Abs(z) - 0.38f) / 0.18f, 1.5f);

    static Field Deck(float halfWidth, float halfThickness)
    {
        // Distance to a line along z that ends at 0.42, less the half width, which gives round
        // ends: 0.42 + 0.14 = 0.56.
        Field plan = p => new Vector2(p.X, MathF.Max(MathF.Abs(p.Z) - HalfLength + HalfWidth, 0)).Length() - halfWidth;
        // The square of x hollows the deck, lifting its edges by 0.014 at x = 0.14. The factor 0.9
        // tempers a height that overstates the distance on slopes, and makes the board slightly
        // thicker: 0.0125 / 0.9 = 0.0139 either way.
        return plan.Within(p => MathF.Abs(p.Y - DeckHeight - Kick(p.Z) - p.X * p.X * 0.7f) * 0.9f - halfThickness, 0.006f);
    }

    static Model Wheels(Vector3 axle)
    {
        var tyre = new Model().Lathe(22, 40, new(-0.036f, 0.018f), new(-0.036f, 0.054f), new(-0.024f, WheelRadius), new(0.024f, WheelRadius),
            new(0.036f, 0.054f), new(0.036f, 0.034f), new(0.026f, 0.030f), new(0.026f, 0)).Painted(Swatch.Rim, Finish.Satin);
        // Nothing else would show that they turn.
        var spoke = new Model().Box(new(0.028f, 0, 0), new(0.012f, 0.06f, 0.016f), 0.004f).Painted(Swatch.Secondary, Finish.Satin);
        // Shaped around the origin, then moved to one end of the axle and mirrored, so a single
        // bone turns both wheels.
        return Model.Of(tyre, spoke).Moved(axle with { X = HalfTrack }).WithMirror();
    }

    static Model Hanger(Vector3 axle) => Model.Of(
        new Model().Rod(axle with { X = -0.1f }, axle with { X = 0.1f }, 0.016f, 8),
        new Model().Rod(axle, axle with { Y = 0.135f }, 0.022f, 10)).Painted(Swatch.Steel, Finish.BrushedMetal);

    /// <summary>
    /// Goes on the deck's bone in Create, unlike the Hanger below it, so it leans with the board.
    /// </summary>
    static Model Mount(Vector3 axle) =>
        new Model().Box(axle with { Y = 0.128f }, new(0.075f, 0.055f, 0.09f), 0.014f).Painted(Swatch.DarkMetal, Finish.Satin);

    static Model Motor() => Model.Of(
        new Model().Box(new(0, 0.130f, 0), new(0.14f, 0.05f, 0.36f), 0.016f).Painted(Swatch.DarkPlastic, Finish.Satin),
        new Model().Rod(new(0, 0.135f, -0.37f), new(0, 0.13f, -0.46f), 0.026f, 12).Painted(Swatch.Gold, Finish.Metallic),
        new Model().Box(new(0, 0.228f, -0.553f), new(0.11f, 0.022f, 0.016f), 0.005f).Painted(Swatch.TailLamp, Finish.Lamp));
}
