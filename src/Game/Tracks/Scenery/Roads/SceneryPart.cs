using Dova.Engine;

namespace Dova.World;

/// <summary>A drawn part of a road template, before everything is merged.</summary>
sealed class SceneryPart : Component, IDrawnMesh
{
    public Mesh? Shape;
    public SceneryKind Kind = SceneryKind.Surface;

    Mesh? IMeshHolder.Mesh
    {
        get => Shape;
        set => Shape = value;
    }

    IReadOnlyList<Asset?> IDrawnMesh.SharedMaterials => [Kind];
}
