using Dova.Common.Blend.BlendOps;

namespace Dova.Common.Blend;

/// <summary>A value between two others, computed anew whenever one of them or the weight changes.</summary>
public abstract class Blendable<TSelf>
{
    readonly IBlendOp<TSelf> blendOp;
    TSelf start;
    TSelf end;
    float t;
    TSelf cachedValue;

    protected Blendable(TSelf start, TSelf end, float t, IBlendOp<TSelf> blendOp)
    {
        this.blendOp = blendOp;
        this.start = start;
        this.end = end;
        this.t = Math.Clamp(t, 0, 1);
        cachedValue = blendOp.BlendOp(start, end, this.t);
    }

    public TSelf Start
    {
        get => start;
        set => UpdateParams(value, end, t);
    }

    public TSelf End
    {
        get => end;
        set => UpdateParams(start, value, t);
    }

    /// <summary>The weight of the end, 0 to 1.</summary>
    public float T
    {
        get => t;
        set => UpdateParams(start, end, value);
    }

    public TSelf Value => cachedValue;

    /// <summary>Changes everything at the cost of one blend.</summary>
    public void UpdateParams(TSelf start, TSelf end, float t)
    {
        this.start = start;
        this.end = end;
        this.t = Math.Clamp(t, 0, 1);
        UpdateValue();
    }

    void UpdateValue() => cachedValue = blendOp.BlendOp(start, end, t);
}
