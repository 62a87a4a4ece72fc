using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.Helpers;
using Dova.World;

namespace Dova.Core.Levels;

/// <summary>A bottle of nitro that hovers over its place until the player takes it.</summary>
static class NitroBottleTemplate
{
    const float Hover = 1, Tilt = 18, DegreesPerSecond = 160;

    /// <summary>Wider than it looks: nobody enjoys missing one by a hair.</summary>
    const float Reach = 1.1f;

    /// <summary>Above the road, where the rider has his hands; and how fast it flies there.</summary>
    const float HandHeight = 0.8f, Pull = 9;

    /// <summary>Of the bottle's belly.</summary>
    const float Radius = 0.29f;

    static readonly Vector3 Size = new(2 * Reach, 2.4f, 1);

    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register() => Templates.Register("Track/NitroBottle", Create);

    static SceneObject Create()
    {
        var bottle = new SceneObject("Nitro bottle") { Layer = GameLayers.Trigger }.OnTrack();
        bottle.AddComponent<RacetrackRelativeLocatorTarget>(target => target.LocatorFlags = LocatorTargetFlags.Collectible);
        bottle.AddBox(Size, isTrigger: true);
        var look = new SceneObject("Look", bottle);
        look.Transform.LocalPosition = Vector3.UnitY * Hover;
        var leaning = new SceneObject("Bottle", look).Show(Shape());
        leaning.Transform.LocalRotation = Rotations.Euler(0, 0, -Tilt);
        leaning.AddComponent<Rotator>(rotator => rotator.speed = DegreesPerSecond);
        var twirl = leaning.AddComponent<Twirl>();
        look.AddGlow(Vector3.Zero, 1.25f, WorldColors.Cyan, 0.24f);
        look.HideFromAfar(1.4f);

        var trigger = bottle.AddComponent<CollectibleTrigger>(added => added.cooldown = 4);
        trigger.OnPlayerTriggerEntered.Add(twirl, shown => shown.Vanish());
        trigger.OnCooldown.Add(AddMagnet(bottle, look), magnet => magnet.Reset());
        trigger.OnCooldown.Add(twirl, shown => shown.Return());
        bottle.AddComponent<CarNitroCharger>(charger => (charger.chargerType, charger.isPlayerOnly) = (ChargeHolderType.Collectible, false));
        return bottle;
    }

    /// <summary>It feels the player at the same moment as the bottle does.</summary>
    static MagnetFollow AddMagnet(SceneObject bottle, SceneObject look)
    {
        var magnet = new SceneObject("Magnet", bottle) { Layer = GameLayers.Trigger };
        magnet.Transform.LocalPosition = -Vector3.UnitY * HandHeight;
        magnet.AddBox(Size, isTrigger: true).Center += Vector3.UnitY * HandHeight;
        magnet.AddComponent<CarPhysicalTrigger>(trigger => trigger.checkPlayerCarOnly = true);
        return magnet.AddComponent<MagnetFollow>(pull => (pull.magnetTarget, pull.followSpeed) = (look.Transform, Pull));
    }

    /// <summary>Everybody looks out for it, so it keeps its form at any distance, and is made of few triangles instead.</summary>
    static Mesh Shape()
    {
        var (round, steel) = (Footprint.Round(12), Color.Rgb(0xD8DEF0).Coat(0.8f, glow: 0.15f));
        var bottle = new Model()
            .Loft(round, Profile.Smooth(new(0, -0.56f), new(0.22f, -0.55f), new(Radius, -0.45f), new(Radius, 0.18f), new(0.22f, 0.36f), new(0.09f, 0.46f)),
                Color.Rgb(0x1488F0).Coat(0.85f, glow: 0.18f))
            .Loft(Footprint.Round(8), Profile.Smooth(new(0.09f, 0.43f), new(0.09f, 0.6f)), steel)
            .Box(new(0.13f, 0.52f, 0), new(0.2f, 0.07f, 0.07f), 0, steel)
            .Cylinder(new(0, 0.58f, 0), 0.16f, 0.09f, 8, paint: WorldColors.Magenta.Lamp(0.3f));
        foreach (var y in (float[])[-0.43f, 0.13f])
            bottle.Loft(round, Profile.Smooth(new(Radius + 0.012f, y), new(Radius + 0.012f, y + 0.06f)), WorldColors.Cyan.Lamp(0.55f));
        for (var i = 0; i < 3; i++)
            AddBolt(bottle, turn: i * MathF.Tau / 3);
        var mesh = bottle.ToMesh();
        mesh.StaysWhole = true;
        return mesh;
    }

    /// <summary>Printed around the bottle.</summary>
    static void AddBolt(Model bottle, float turn)
    {
        var (outline, first) = (Outline.Bolt(0.44f), bottle.Vertices.Count);
        foreach (var point in outline)
        {
            var (sin, cos) = MathF.SinCos(turn + point.X / Radius);
            bottle.AddVertex(new Vector3(sin * (Radius + 0.03f), point.Y - 0.12f, -cos * (Radius + 0.03f)), new(sin, 0, -cos), WorldColors.Yellow.Lamp(0.45f));
        }
        foreach (var (a, b, c) in Outline.Triangulate(outline))
            bottle.Triangle(first + a, first + b, first + c);
    }
}

/// <summary>Bobs its object and lets it spin, while somebody sees it. All that its parent shows can shrink away.</summary>
sealed class Twirl : Component
{
    const float Bob = 0.1f, RadiansPerSecond = 2.8f, ShrinkSeconds = 0.25f;

    MeshRenderer renderer = null!;
    Rotator rotator = null!;
    bool isVanishing;
    float size = 1;

    public void Vanish() => isVanishing = true;

    public void Return()
    {
        isVanishing = false;
        Resize(1);
    }

    protected override void OnCreate() => (renderer, rotator) = (GetComponent<MeshRenderer>()!, GetComponent<Rotator>()!);

    protected override void OnUpdate()
    {
        if (isVanishing)
            Resize(size - Time.DeltaTime / ShrinkSeconds);
        rotator.Enabled = renderer.IsVisible;
        if (renderer.IsVisible)
            Transform.LocalPosition = Vector3.UnitY * (Bob * (float)Math.Sin(Time.Now * RadiansPerSecond + Transform.Parent!.Position.Z));
    }

    void Resize(float size)
    {
        this.size = size;
        Transform.Parent!.LocalScale = new Vector3(Math.Max(size, 0));
        Transform.Parent.Owner.SetActive(size > 0);
    }
}
