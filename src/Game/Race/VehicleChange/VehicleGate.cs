using Dova.Core.Cars;
using Dova.Core.Gameplay.Obstacles;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Modelling;
using Dova.Engine.Rendering;
using Dova.World;
using Weftline;

namespace Dova.Core.Levels;

/// <summary>An arch with a rim of light, under the sign of the vehicle that all who pass it get.</summary>
static class VehicleGate
{
    /// <summary>Wings come in up to 10 m over the road.</summary>
    const float Height = 7, FlyingHeight = 13;
    const float SignRadius = 2;
    const int Steps = 24;

    /// <summary>Places the gates of a level, the nearest first: who is carried past several must end with the vehicle of the last.</summary>
    public static void PlaceAll(LevelPlan plan, SceneObject track)
    {
        foreach (var gate in plan.Gates.OrderBy(gate => gate.At))
        {
            var owner = new SceneObject($"Gate to {gate.Vehicle}", track);
            owner.AddComponent<RacetrackRelative>(relative => relative.position = new Vector3(0, 0, gate.At));
            owner.AddComponent<RacetrackTrigger>(trigger => trigger.checkPlayerCarOnly = false);
            owner.AddComponent<RiderVehicleChangeTrigger>(trigger => trigger.vehicleType = gate.Vehicle);
            if (WorldRenderer.Current == null)
                continue;
            var width = plan.Walk().First(piece => gate.At < piece.To).Stretch.Width;
            Show(owner, gate.Vehicle, new Vector2(width / 2 + 1.4f, plan.IsFlown(gate.At - 1) ? FlyingHeight : Height));
        }
    }

    static void Show(SceneObject gate, VehicleType vehicle, Vector2 opening)
    {
        var (color, glyph) = vehicle switch
        {
            VehicleType.Wing => (WorldColors.Cyan, "wings"),
            VehicleType.Skateboard => (WorldColors.Magenta, "skateboard"),
            VehicleType.Scooter => (Color.Rgb(0x7CFF5A), "scooter"),
            _ => (WorldColors.Orange, "bike"),
        };
        var sign = new Vector3(0, opening.Y + SignRadius - 0.2f, -0.5f);
        // Coarse forms would tear the sign's edge, which everybody looks at.
        AddMesh(gate, () => Frame(opening, sign, color), SceneryKind.Surface).Mesh!.StaysWhole = true;
        AddMesh(gate, () => Veil(opening, color), SceneryKind.Glow).Shadows = ShadowCasting.Off;
        gate.HideFromAfar(sign.Y + SignRadius);

        new SceneObject("Sign", gate).AddComponent<SpriteRenderer>(renderer =>
                (renderer.Size, renderer.Sprite) = (new Vector2(SignRadius * 1.5f), Sprite.Load($"ui/icons/glyph-{glyph}")))
            .Transform.LocalPosition = sign - Vector3.UnitZ * 0.3f;
    }

    static Model Frame(Vector2 opening, Vector3 sign, Color color)
    {
        var solid = new Model().Tube(Arch(opening + new Vector2(0.5f), 0), 0.5f, 8, WorldColors.Navy.Coat(0.4f));
        foreach (var z in (float[])[-0.4f, 0.4f])
            solid.Tube(Arch(opening, z), 0.17f, 6, color.Lamp(0.7f));
        foreach (var side in (float[])[-1, 1])
            solid.Box(new(side * (opening.X + 0.5f), 0, 0), new(1.5f, 2, 1.8f), 0.2f, WorldColors.OffWhite.Coat(0.5f));
        using (solid.At(sign))
            solid.Plate(Outline.Polygon(SignRadius, Steps), 0.5f, 0, WorldColors.Navy.Coat(0.5f))
                .Plate(Outline.Polygon(SignRadius + 0.25f, Steps), 0.3f, 0, color.Lamp(0.7f));
        return solid;
    }

    /// <summary>A rim of light along the arch. Inside it the road ahead is seen as it is.</summary>
    static Model Veil(Vector2 opening, Color color)
    {
        var (veil, paint) = (new Model(), color.Coat(glow: 0.3f));
        foreach (var (scale, up) in ((float, float)[])[(1, 0), (0.78f, 1)])
            foreach (var point in Arch(opening * scale, 0))
                veil.AddVertex(point, -Vector3.UnitZ, paint, new Vector2(0, up));
        veil.ConnectRows(0, Steps + 1, Steps + 1);
        return veil;
    }

    /// <summary>Squarer than half an ellipse, so that the outer lanes have room too.</summary>
    static Vector3[] Arch(Vector2 size, float z) => [.. Enumerable.Range(0, Steps + 1).Select(step =>
    {
        var (sin, cos) = MathF.SinCos(MathF.PI * step / Steps);
        return new Vector3(MathF.CopySign(MathF.Pow(MathF.Abs(cos), 0.7f), cos) * size.X, MathF.Pow(MathF.Abs(sin), 0.7f) * size.Y, z);
    })];

    static MeshRenderer AddMesh(SceneObject gate, Func<Model> model, SceneryKind kind) => new SceneObject(kind.Shader, gate)
        .AddComponent<MeshRenderer>(renderer =>
            (renderer.Mesh, renderer.Materials) = (Mesh.Soon(gate.Name, () => model().ToMesh()), [new Material(kind.Shader)]));
}
