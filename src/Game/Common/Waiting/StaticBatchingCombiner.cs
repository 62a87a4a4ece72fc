using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

/// <summary>Joins the meshes at and below its object, which never move, so that they take few draws.</summary>
public sealed class StaticBatchingCombiner : Component
{
    protected override void OnCreate() => StaticBatch.Combine(Owner);
}
