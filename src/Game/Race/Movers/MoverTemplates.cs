using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.World;

namespace Dova.Core.Levels;

/// <summary>Things that are moved along routes. Each has its origin at the middle of its underside.</summary>
static class MoverTemplates
{
    /// <summary>Stands over the road wherever something hangs.</summary>
    public const string Portal = "Track/Portal";

    public static readonly Vector3 Hook = new(0, 14, 0);

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        Templates.Register(Portal, CreatePortal);
        Templates.Register("Mover/Container", CreateContainer);
        Templates.Register("Mover/Boat", CreateBoat);
        Templates.Register("Mover/Drone", CreateDrone);
    }

    static SceneObject CreatePortal()
    {
        const float Reach = 12.6f;
        var (yellow, top) = (WorldColors.Yellow.Coat(0.4f, glow: 0.1f), Hook.Y + 1.4f);
        var half = new Model().Box(new(Reach, -0.4f, 0), new(1.6f, 3, 7), 0.25f, WorldColors.Navy.Coat(0.4f))
            .Tube([new(Reach, top - 4.5f, 0), new(Reach - 4, top - 0.4f, 0)], 0.28f, 4, yellow)
            .Box(new(Reach, top - 4.5f, 0), new(0.6f, 0.6f, 2), 0.1f, yellow)
            .Ball(new(Reach, top + 1.1f, 0), new(0.35f), 8, WorldColors.Orange.Lamp(0.7f));
        foreach (var z in (float[])[-1, 1])
            half.Tube([new(Reach, 1, z * 2.8f), new(Reach, top, z * 0.3f)], 0.45f, 4, yellow);
        for (var i = 0; i < 6; i++)
            half.Box(new((i + 0.5f) * (Reach + 1) / 6, top, 0), new((Reach + 1) / 6, 1.5f, 1.3f), 0.06f, i % 2 == 0 ? yellow : WorldColors.Navy.Coat(0.4f));
        return new SceneObject("Portal").Show(half.WithMirror().Box(Hook + Vector3.UnitY * 0.3f, new(2.2f, 1, 1.8f), 0.2f, WorldColors.Orange.Coat(0.5f)));
    }

    static SceneObject CreateContainer()
    {
        const float Sling = 4.2f;
        var size = new Vector3(5, 2.5f, 2.4f);
        var paint = WorldColors.Containers[0].Coat(0.35f, glow: 0.15f);
        var half = new Model();
        for (var x = 0.22f; x < size.X / 2 - 0.3f; x += 0.44f)
            half.Box(new(x, size.Y / 2, 0), new(0.22f, size.Y - 0.3f, size.Z), 0.04f, paint.Lighter(0.1f));
        foreach (var z in (float[])[0.08f - size.Z / 2, size.Z / 2 - 0.08f])
        {
            var x = size.X / 2 - 0.08f;
            half.Box(new(x, size.Y / 2, z), new(0.22f, size.Y, 0.22f), 0.03f, paint.Darker(0.35f))
                .Box(new(x / 2, size.Y - 0.09f, z), new(x, 0.18f, 0.2f), 0, paint.Darker(0.35f))
                .Tube([new(x, size.Y, z), new(0, Sling, 0)], 0.04f, 4, WorldColors.Navy)
                .Ball(new(x, size.Y + 0.12f, z), new(0.15f), 6, WorldColors.Yellow.Lamp(0.7f));
            for (var i = 0; i < 5; i++)
                half.Box(new((i + 0.5f) * x / 5, 0.17f, z), new(x / 5, 0.34f, 0.21f), 0, i % 2 == 0 ? WorldColors.Yellow.Lamp(0.3f) : WorldColors.Navy);
        }
        var container = Unbreakable("Container", size, half.WithMirror().Box(Vector3.UnitY * (size.Y / 2), size - new Vector3(0.1f, 0.05f, 0.16f), 0, paint)
            .Box(new(0, Sling, 0), new(0.5f, 0.7f, 0.4f), 0.12f, WorldColors.Yellow.Coat(0.5f)));
        var cable = new SceneObject("Cable", container).Show(new Model().Cylinder(Vector3.Zero, 0.07f, 1, 5, paint: WorldColors.Navy)).Transform;
        cable.LocalPosition = Vector3.UnitY * Sling;
        container.AddComponent<Tether>(tether => tether.cable = cable);
        return container;
    }

    static SceneObject CreateBoat()
    {
        var (white, red) = (WorldColors.OffWhite.Coat(0.7f), Color.Rgb(0xF2452F).Coat(0.7f, glow: 0.1f));
        var deck = Footprint.Rounded([new(-1, -3), new(1, -3), new(1.1f, 0.4f), new(0.7f, 2.3f), new(0, 3.9f), new(-0.7f, 2.3f), new(-1.1f, 0.4f)], 0.2f, 2);
        var boat = new Model().Loft(deck, Profile.Smooth(new(-0.18f, -0.4f), new(0, 0.45f)), red)
            .Loft(deck, Profile.Bevelled(0.04f, new(0, 0.45f), new(0.14f, 1), new(-0.1f, 1.04f)), white)
            .Cap(deck, new(-0.1f, 1.02f), Color.Rgb(0xE8B06A).Coat(0.4f))
            .Box(new(0, 1.3f, 0.1f), new(1.8f, 0.6f, 2.6f), 0.2f, white, 2)
            .Box(new(0, 1.85f, -0.1f), new(1.6f, 0.6f, 1.9f), 0.15f, Color.Rgb(0x1B2F66).Coat(0.9f))
            .Box(new(0, 2.2f, -0.35f), new(1.85f, 0.14f, 2.6f), 0.06f, red)
            .Box(new(0, 1, -3.35f), new(0.6f, 0.9f, 0.6f), 0.18f, WorldColors.Navy.Coat(0.7f), 2)
            .Box(new(0, 1.25f, -2.4f), new(1.8f, 0.45f, 0.6f), 0.12f, WorldColors.Cyan)
            .Tube([new(0, 2.2f, -1.2f), new(0, 3.6f, -1.4f)], 0.04f, 4, white)
            .Box(new(0, 3.3f, -1.8f), new(0.03f, 0.5f, 0.8f), 0, WorldColors.Yellow.Lamp(0.2f))
            .Placed(Matrix4x4.CreateRotationX(-0.06f));
        for (var i = 0; i < 7; i++)
            foreach (var side in (float[])[-1, 1])
                boat.Ball(new(side * (0.8f + i * 0.33f), 0, 2 - i * 1.5f), new(0.55f, 0.38f - i * 0.045f, 1.3f), 6, WorldColors.OffWhite.Lamp(0.15f));

        // Larger than life, or the road's railing would hide it.
        const float Scale = 1.7f;
        return Unbreakable("Boat", new Vector3(2.4f, 2.3f, 7) * Scale, boat.Placed(Matrix4x4.CreateScale(Scale)));
    }

    static SceneObject CreateDrone()
    {
        const float Arm = 0.95f, Rotor = 0.55f, Level = 0.7f;
        var shell = WorldColors.OffWhite.Coat(0.7f, glow: 0.14f);
        List<Model> pieces =
        [
            new Model().Ball(new(0, 0.55f, 0), new(0.7f, 0.48f, 0.8f), 14, shell)
                .Add(Lens(0.32f, -0.72f, WorldColors.Navy.Coat(0.9f)), Lens(0.17f, -0.78f, Color.Rgb(0xFF2020).Lamp(0.8f)))
                .Rod(new(0, 1, 0.2f), new(0, 1.4f, 0.3f), 0.03f, 4, paint: WorldColors.Steel)
                .Ball(new(0, 1.42f, 0.3f), new(0.09f), 6, WorldColors.Yellow.Lamp(0.7f)),
        ];
        foreach (var hub in (Vector3[])[new(-Arm, Level, -Arm), new(Arm, Level, -Arm), new(-Arm, Level + 0.3f, Arm), new(Arm, Level + 0.3f, Arm)])
        {
            var arm = new Model().Rod(new(0, 0.5f, 0), hub - Vector3.UnitY * 0.12f, 0.08f, 6, paint: WorldColors.Steel);
            using (arm.At(Matrix4x4.CreateRotationX(-0.3f) * Matrix4x4.CreateTranslation(hub)))
                arm.Loft(Footprint.Round(14, Rotor), Profile.Circle(0.08f, 6), WorldColors.Magenta.Lamp(0.6f))
                    .Ball(Vector3.Zero, new(0.13f, 0.18f, 0.13f), 6, shell).Ball(Vector3.Zero, new(Rotor, 0.015f, Rotor), 10, WorldColors.Steel.Lamp(0.2f));
            pieces.Add(arm);
        }
        var drone = TrackProps.Breakable("Drone", new(2.6f, 1.2f, 2.6f), "hit-metal", pieces);
        drone.GetComponent<BakedFracturedObject>()!.destructibleRoot.AddGlow(new(0, 0.55f, 0), 2.6f, WorldColors.Magenta, 0.22f);
        return drone;

        // Round at any distance: where two balls meet, their edges are torn.
        static Model Lens(float radius, float z, Paint paint) =>
            new Model().Disc(radius, 0.22f, 0.02f, 20).Painted(paint).Placed(Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.54f, z));
    }

    static SceneObject Unbreakable(string name, Vector3 size, Model model)
    {
        var owner = TrackProps.Obstacle(name).Show(model);
        owner.AddBox(size);
        owner.AddComponent<IndestructibleDeathObstacle>();
        return owner;
    }
}
