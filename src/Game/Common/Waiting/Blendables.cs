/*
 * Fixes the generic Blendable to bool, float and Vector3, handing both ends, t and the blend
 * operation unchanged to the base.
 */
using Dova.Common.Blend.BlendOps;

namespace Dova.Common.Blend;

public sealed class BlendableBool(bool start, bool end, float t, IBlendOp<bool> blendOp) : Blendable<bool>(start, end, t, blendOp);

public sealed class BlendableFloat(float start, float end, float t, IBlendOp<float> blendOp) : Blendable<float>(start, end, t, blendOp);

public sealed class BlendableVector3(Vector3 start, Vector3 end, float t, IBlendOp<Vector3> blendOp)
    : Blendable<Vector3>(start, end, t, blendOp);
