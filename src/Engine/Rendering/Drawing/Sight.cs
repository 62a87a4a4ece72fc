namespace Dova.Engine.Rendering;

/// <summary>What is worth drawing in a pass: what a camera sees, or what throws a shadow into that.</summary>
readonly struct Sight
{
    /// <summary>So near to its edges the next finer shadow map gives way to this one, as shadows.glsl has it; and a little more.</summary>
    const float EdgeOfFiner = 0.15f;

    readonly Frustum view, map, finer;
    readonly Vector3 towardsLight;

    public Sight(in Frustum view) => this.view = view;

    /// <param name="finer">Of the next finer shadow map, which has all shadows that fall into it; empty for the finest.</param>
    public Sight(in Frustum view, in Frustum map, in Frustum finer, Vector3 towardsLight) =>
        (this.view, this.map, this.finer, this.towardsLight) = (view, map, finer, towardsLight);

    public bool Includes(in Bounds box) => towardsLight == Vector3.Zero
        ? view.Intersects(box)
        : map.IntersectsShadowOf(box) && !finer.HoldsBetweenSides(box, EdgeOfFiner) && view.IntersectsPathOf(box, -towardsLight);
}
