namespace Dova.Engine.Modelling;

/// <summary>A corner of a model with all that a surface can carry.</summary>
public struct Vertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;

    /// <summary>Two numbers that the material's shader may draw a pattern from.</summary>
    public Vector2 Pattern;

    /// <summary>Red, green and blue.</summary>
    public Vector3 Color;

    /// <summary>How much of the sky the surroundings leave open.</summary>
    public float Openness;
    public Finish Finish;

    /// <summary>The bones that move it; bone 0 alone at first.</summary>
    public BoneWeight Skin;

    public Vertex(Vector3 position, Vector3 normal, Paint paint, Vector2 uv = default)
    {
        Position = position;
        Normal = normal;
        Uv = uv;
        Pattern = paint.Pattern;
        Color = new Vector3(paint.Color.R, paint.Color.G, paint.Color.B);
        Openness = 1;
        Finish = paint.Finish;
        Skin = BoneWeights.Rigid(0);
    }

    /// <summary>Finish and pattern are those of the first.</summary>
    public static Vertex Between(in Vertex a, in Vertex b, float amount) => a with
    {
        Position = Vector3.Lerp(a.Position, b.Position, amount),
        Normal = Vector3.Normalize(Vector3.Lerp(a.Normal, b.Normal, amount)),
        Uv = Vector2.Lerp(a.Uv, b.Uv, amount),
        Color = Vector3.Lerp(a.Color, b.Color, amount),
        Openness = float.Lerp(a.Openness, b.Openness, amount),
        Skin = BoneWeights.Blend(a.Skin, b.Skin, amount)
    };
}

/// <summary>Changes a vertex in place.</summary>
public delegate void VertexEdit(ref Vertex vertex);
