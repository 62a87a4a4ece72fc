using Dova.Engine.Modelling;

namespace Dova.World;

/// <summary>The ways in which moving.vert carries scenery between two poses, at no cost to the game.</summary>
public enum Motion
{
    /// <summary>To and fro: about once a second, every four seconds, and once a minute.</summary>
    Cheer, Bob, Drift,

    /// <summary>One way, again and again.</summary>
    Pass,

    /// <summary>Out of the second pose, which is a point, into the first, and gone.</summary>
    Burst,

    Turn,
}

/// <summary>Adds things to the kinds of scenery that move. A phase is the share of the motion that is done at the start.</summary>
public static class Motions
{
    /// <summary>The pose is built for 0 and for 1, with the same corners in the same order.</summary>
    public static void Moves(this Model model, Motion motion, float phase, Action<float> pose)
    {
        var first = model.Vertices.Count;
        pose(0);
        var (count, indices) = (model.Vertices.Count - first, model.Indices.Count);
        pose(1);
        for (var i = first; i < first + count; i++)
        {
            var way = model.Span[i + count].Position - model.Span[i].Position;
            (model.Span[i].Uv, model.Span[i].Pattern) = (way.Flat(), new Vector2(way.Y, Code(motion, phase)));
        }
        model.Vertices.RemoveRange(first + count, count);
        model.Indices.RemoveRange(indices, model.Indices.Count - indices);
    }

    public static void Travels(this Model model, Model thing, Motion motion, float phase, Vector3 way) => model.Moves(motion, phase, t =>
    {
        using (model.At(way * t))
            model.Add(thing);
    });

    /// <summary>Heaves, and rolls about z by so many degrees.</summary>
    public static void Floats(this Model model, Model thing, float phase, float roll = 5) => model.Moves(Motion.Bob, phase, t =>
    {
        using (model.At(Matrix4x4.CreateRotationZ(float.DegreesToRadians(roll) * (t * 2 - 1))
            * Matrix4x4.CreateTranslation(0, t * 0.4f - 0.2f, 0)))
            model.Add(thing);
    });

    /// <summary>Turns about z, which must lie level.</summary>
    public static void Turns(this Model model, Model wheel, float phase)
    {
        var first = model.Vertices.Count;
        model.AddVertex(Vector3.Zero, Vector3.UnitZ);
        var axle = model.Vertices[first].Normal;
        model.Vertices.RemoveAt(first);
        model.Add(wheel);
        for (var i = 0; i < wheel.Vertices.Count; i++)
        {
            ref var vertex = ref model.Span[first + i];
            vertex.Uv = new Vector2(wheel.Vertices[i].Position.X, wheel.Vertices[i].Position.Y);
            vertex.Pattern = new Vector2(MathF.Atan2(axle.X, axle.Z), Code(Motion.Turn, phase));
        }
    }

    /// <summary>Files keep it with few digits, which must not round it up to the next motion.</summary>
    static float Code(Motion motion, float phase) => (int)motion + phase % 1 * 0.99f;
}
