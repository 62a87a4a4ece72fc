using Dova.Engine;
using Dova.Engine.Modelling;

namespace Dova.Art.Rooms;

/// <summary>A room in the making: what stands in it, what glows, and the lamps whose light is baked into it.</summary>
public sealed class Room(Color ambient)
{
    /// <summary>The shader gets light as a share of this.</summary>
    const float BrightestLamp = 4;

    /// <summary>Metres between the lamps that stand for a neon tube.</summary>
    const float LampSpacing = 0.25f;

    /// <summary>Light too weak to be worth a ray.</summary>
    const float Faint = 0.004f;

    const float OcclusionReach = 0.9f;

    readonly List<Lamp> lamps = [];

    public Model Solid { get; } = new();

    /// <summary>Throws no shade and takes no light.</summary>
    public Model Glowing { get; } = new();

    /// <summary>A glowing tube that lights what is near it.</summary>
    /// <param name="strength">For each metre of it.</param>
    public void Neon(Color color, float strength, float radius, params Vector3[] path)
    {
        Glowing.Tube(path, radius, 6, RoomPaints.Neon(color));
        Shine(color, strength, path);
    }

    /// <summary>
    /// For paint and floor to mirror. It faces away from the camera, because an upright window shows the ceiling too, behind all that is written.
    /// </summary>
    public void CeilingLamp(Color color, float strength, float width, Vector3 left, Vector3 right)
    {
        Glowing.Panel(left, right - left, new Vector3(0, -0.8f, -0.6f) * width, RoomPaints.Neon(color));
        Shine(color, strength, left, right);
    }

    /// <summary>A cone of light with soft shadows; the lamp itself isn't seen.</summary>
    public void Spot(Vector3 place, Vector3 target, Color color, float strength, float halfAngle, float radius = 0.2f)
    {
        const int samples = 8;
        var direction = Vector3.Normalize(target - place);
        var (side, other) = Occlusion.Axes(direction);
        foreach (var point in Occlusion.Hemisphere(samples))
            lamps.Add(new Lamp(place + (side * point.X + other * point.Y) * radius, Light(color) * strength / samples, direction,
                MathF.Cos(float.DegreesToRadians(halfAngle))));
    }

    /// <summary>The room itself, lit.</summary>
    public Mesh Bake() => Lit(Model.Of(Solid.Copy().WithOcclusion(OcclusionReach), Glowing), new TriangleTree(Solid));

    /// <summary>A part that will move, lit as if nothing stood in the way of the lamps.</summary>
    public Mesh Bake(Model part) => Lit(part.WithOcclusion(0.1f), null);

    static Vector3 Light(Color color) => new(color.R * color.R, color.G * color.G, color.B * color.B);

    Mesh Lit(Model model, TriangleTree? obstacles)
    {
        var light = new Vector3[model.Vertices.Count];
        Parallel.For(0, light.Length, i => light[i] = LightAt(model.Vertices[i], obstacles) / BrightestLamp);
        var left = EvenLight.Thin(model, light);
        var mesh = model.ToMesh();
        mesh.Light = Array.ConvertAll(left, i => new Color(light[i].X, light[i].Y, light[i].Z));
        mesh.Changed();
        return mesh;
    }

    void Shine(Color color, float strength, params Vector3[] path)
    {
        var frames = Frame.Along(path);
        var length = frames[^1].Distance;
        var count = (int)MathF.Ceiling(length / LampSpacing);
        for (var i = 0; i < count; i++)
        {
            var at = (i + 0.5f) * length / count;
            var next = Array.FindIndex(frames, frame => frame.Distance >= at);
            var share = Numbers.InverseLerp(frames[next - 1].Distance, frames[next].Distance, at);
            lamps.Add(new Lamp(Vector3.Lerp(path[next - 1], path[next], share), Light(color) * strength * length / count, default, -1));
        }
    }

    Vector3 LightAt(Vertex vertex, TriangleTree? obstacles)
    {
        if (vertex.Finish.Glow > 0)
            return default;
        var sum = new Vector3(ambient.R, ambient.G, ambient.B) * vertex.Openness * vertex.Openness * (0.85f + 0.15f * vertex.Normal.Y);
        var origin = vertex.Position + vertex.Normal * 0.01f;
        foreach (var lamp in lamps)
        {
            var away = Vector3.Distance(lamp.Place, origin);
            var towards = (lamp.Place - origin) / away;
            var inCone = lamp.Cone < 0 ? 1 : Curve.SmoothStep(lamp.Cone, (1 + lamp.Cone) / 2, -Vector3.Dot(towards, lamp.Direction));
            // Wrapped a little: a tube that lies on a wall lights that wall too.
            var facing = MathF.Max(0, Vector3.Dot(vertex.Normal, towards) * 0.85f + 0.15f);
            var light = lamp.Light * (inCone * facing / (0.25f + away * away));
            if (light.Length() < Faint || obstacles == null || obstacles.Distance(origin, towards, away) >= away - 0.05f)
                sum += light;
        }
        return sum;
    }

    /// <param name="Cone">The cosine of its half angle; negative for light all round.</param>
    readonly record struct Lamp(Vector3 Place, Vector3 Light, Vector3 Direction, float Cone);
}
