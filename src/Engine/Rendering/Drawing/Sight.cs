namespace Dova.Engine.Rendering;

/// <summary>What is worth drawing in a pass: what a camera sees, or what throws a shadow into that.</summary>
readonly struct Sight
{
    readonly Frustum view, map;
    readonly Vector3 towardsLight;

    public Sight(in Frustum view) => this.view = view;

    public Sight(in Frustum view, in Frustum map, Vector3 towardsLight) => (this.view, this.map, this.towardsLight) = (view, map, towardsLight);

    public bool Includes(in Bounds box) => towardsLight == Vector3.Zero
        ? view.Intersects(box)
        : map.IntersectsShadowOf(box) && view.IntersectsPathOf(box, -towardsLight);
}
