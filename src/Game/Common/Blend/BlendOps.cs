namespace Dova.Common.Blend.BlendOps;

/// <summary>How two values of a type are mixed.</summary>
public interface IBlendOp<TSelf>
{
    TSelf BlendOp(TSelf a, TSelf b, float t);
}

/// <summary>Switches at the threshold. A high one keeps "on" for nearly the whole blend, in both directions.</summary>
public sealed class LerpOpBool(float threshold) : IBlendOp<bool>
{
    public bool BlendOp(bool a, bool b, float t) => t > (a ? threshold : 1 - threshold) ? b : a;
}

/// <summary>Goes on beyond both ends.</summary>
public sealed class LerpOpFloat : IBlendOp<float>
{
    public float BlendOp(float a, float b, float t) => (b - a) * t + a;
}

public sealed class LerpOpVector3 : IBlendOp<Vector3>
{
    public Vector3 BlendOp(Vector3 a, Vector3 b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);
}
