/*
 * Makes big wheels in two steps. Add puts just the deck into the baked scenery; AddWheels later
 * walks the level's plan and builds a foot with legs, a turning wheel and hanging cabins for each
 * wheel. Since the land may have moved the decks, SetOnTheLand then waits for the scenery and
 * snaps the feet to it once. The model of the wheel and the places of the cabins share OnRim, so
 * spokes and cabins meet.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Helpers;

namespace Dova.World;

/// <summary>Its deck is baked with the scenery; the rest is a thing of its own, whose wheel turns.</summary>
public static class FerrisWheel
{
    const float Radius = 36, Hub = 44, Deck = 1.5f;
    const float DegreesPerSecond = 7;
    const int Cabins = 20;

    static readonly Paint White = WorldColors.OffWhite.Coat(0.3f);

    public static void Add(Scenery world) => world.Surface.Loft(Footprint.Round(24, 20),
        Profile.Bevelled(0.8f, new(3, Ground.WaterLevel - 1), new(3, Deck), new(0, Deck)), Color.Rgb(0xE8CFC4), capped: true);

    /// <summary>Adds the wheels of a level whose scenery is there.</summary>
    public static void AddWheels(SceneObject root, LevelPlan plan, TrackLine track, Material material)
    {
        var wheels = new SceneObject("Big wheels", root);
        // Sights are matched by the name of this class, so renaming it also changes which template
        // name the plan must use.
        foreach (var sight in plan.Sights.Where(sight => sight.Template == nameof(FerrisWheel)))
            for (var i = 0; i < sight.Count; i++)
            {
                var position = sight.Position + i * sight.Step;
                // Z is the distance along the track and X the offset to its side. The height comes
                // from the sight and not from the road.
                var frame = track.FrameAt(position.Z);
                var foot = new SceneObject("Foot", wheels);
                foot.Transform.SetPose(frame.Point(position.X, 0) with { Y = position.Y + Deck }, Rotations.Euler(0, frame.Heading() + sight.Turn, 0));
                AddWheel(foot, material);
            }
        // Only the bake knows how high the land has lifted each deck. The simplest form has no triangles left to ask.
        if (wheels.Children.Count > 0)
            wheels.AddComponent<SetOnTheLand>();
    }

    static void AddWheel(SceneObject foot, Material material)
    {
        foot.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials) = (ModelLegs().ToMesh(), [material]));
        var spokes = ModelWheel().ToMesh();
        spokes.StaysWhole = true;
        // The foot stands on the deck, so the hub is 42.5 above it and the lowest point of the rim
        // 8 above the sight's own height.
        var wheel = Turning("Wheel", foot, Vector3.UnitY * (Hub - Deck), spokes, DegreesPerSecond);
        // Four meshes serve the twenty cabins in turn. Each ball lies 2.4 below its origin, so
        // that the cabin hangs from its place on the rim.
        Mesh[] cabins = [.. ((Color[])[WorldColors.Magenta, WorldColors.Yellow, WorldColors.Cyan, WorldColors.Orange]).Select(color => new Model()
            .Ball(-Vector3.UnitY * 2.4f, new(2.1f, 2, 2.1f), 7, color.Coat(0.5f, glow: 0.12f)).ToMesh())];
        // Turned back as fast as the wheel turns, they hang straight down.
        for (var i = 0; i < Cabins; i++)
            Turning("Cabin", wheel, OnRim((float)i / Cabins, Radius, 0), cabins[i % cabins.Length], -DegreesPerSecond);

        SceneObject Turning(string name, SceneObject parent, Vector3 place, Mesh mesh, float speed)
        {
            var part = new SceneObject(name, parent);
            part.Transform.LocalPosition = place;
            part.AddComponent<MeshRenderer>(r => (r.Mesh, r.Materials, r.Shadows) = (mesh, [material], ShadowCasting.Off));
            return part.AddComponent<Rotator>(rotator => (rotator.axis, rotator.speed) = (Vector3.UnitZ, speed)).Owner;
        }
    }

    static Model ModelLegs()
    {
        var legs = new Model();
        // Four legs, spread wide at the deck, meet in pairs at hub height, 4.8 in front of and
        // behind the wheel. The axle reaches 5.6 each way and so passes through both tops.
        foreach (var z in (float[])[-1, 1])
            foreach (var x in (float[])[-17, 17])
                legs.Tube([new(x, -0.5f, z * 9.6f), new(0, Hub - Deck, z * 4.8f)], 0.95f, 6, White);
        return legs;
    }

    static Model ModelWheel()
    {
        var wheel = new Model().Rod(new(0, 0, -5.6f), new(0, 0, 5.6f), 2.6f, 10, paint: WorldColors.Magenta.Coat(0.4f));
        foreach (var z in (float[])[-3f, 3f])
        {
            wheel.Tube(Ring(Radius, z), 0.55f, 4, White);
            wheel.Tube(Ring(Radius - 3, z), 0.3f, 3, WorldColors.Cyan.Lamp(0.5f));
        }
        for (var i = 0; i < Cabins; i++)
        {
            var rim = OnRim((float)i / Cabins, Radius, 0);
            wheel.Tube([Vector3.Zero, rim], 0.24f, 3, i % 5 == 0 ? WorldColors.Magenta.Lamp(0.5f) : White);
            // A crossbar that joins the two rims at z = -3 and 3 and carries the cabin's pivot in
            // its middle.
            wheel.Box(rim, new(0.5f, 0.5f, 6.4f), 0, White);
        }
        return wheel;
    }

    /// <summary>
    /// 41 points, the last a full turn after the first, which closes the ring. With two steps to a
    /// cabin, each cabin's place is one of its corners.
    /// </summary>
    static Vector3[] Ring(float radius, float z) => [.. Enumerable.Range(0, 2 * Cabins + 1).Select(i => OnRim(0.5f * i / Cabins, radius, z))];

    /// <summary>
    /// Turns count from the top: 0 gives (0, radius) and 0.25 gives (radius, 0).
    /// </summary>
    static Vector3 OnRim(float turns, float radius, float z) => new(MathF.Sin(turns * MathF.Tau) * radius, MathF.Cos(turns * MathF.Tau) * radius, z);

    /// <summary>Before the first picture, after which the scenery's triangles are on the graphics card alone.</summary>
    sealed class SetOnTheLand : Component
    {
        /// <summary>The land comes some frames after its level, just before this is called.</summary>
        protected override void OnUpdate()
        {
            // While an enabled SceneryCells sits above in the tree, the scenery is not ready to be
            // asked, so try again at the next update.
            if (Owner.GetComponentInParent<SceneryCells>() is { Enabled: true })
                return;
            // Switched off first, so the snapping runs once.
            Enabled = false;
            // The feet are the children that get snapped. The rays start a hub's height above
            // them, and the feet stay upright on sloping ground.
            var snapper = Owner.AddComponent<ChildrenGroundSnapper>(added =>
                (added.rayUpOffset, added.alignRotationToNormal, added.preferPhysics, added.includeInactiveMeshes) = (Hub, false, false, true));
            snapper.AlignChildrenToSurface();
        }
    }
}
