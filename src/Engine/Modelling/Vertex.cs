namespace Dova.Engine.Modelling;

/// <summary>A corner of a model with all that a surface can carry.</summary>
public struct Vertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;
    public Vector2 Pattern;
    public Vector3 Color;

    /// <summary>How much of the sky the surroundings leave open.</summary>
    public float Openness;
    public Finish Finish;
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

public delegate void VertexEdit(ref Vertex vertex);
