namespace Dova.Engine;

/// <summary>A component whose shape is a mesh.</summary>
public interface IMeshHolder
{
    Mesh? Mesh { get; set; }
}

/// <summary>Draws its mesh.</summary>
public interface IDrawnMesh : IMeshHolder
{
    /// <summary>One a part of the mesh; parts beyond the last use the last.</summary>
    IReadOnlyList<Asset?> SharedMaterials { get; }
}

/// <summary>Lets bodies collide with its mesh.</summary>
public interface ISolidMesh : IMeshHolder;
