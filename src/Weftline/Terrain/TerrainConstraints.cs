namespace Weftline;

/// <summary>Holds the ground up to, or down to, the masks among its active descendants.</summary>
public sealed class TerrainConstraints : Component
{
    public bool RaiseTerrain;
    public bool LowerTerrain = true;
}

/// <summary>An area that the ground is fitted to.</summary>
public interface ITerrainMask
{
    /// <summary>The object in whose space the points lie.</summary>
    SceneObject Owner { get; }

    /// <summary>Points that cover the area, so many metres apart.</summary>
    IEnumerable<Vector3> GetPoints(float granularity);
}

/// <summary>A rectangle that begins at its object and runs along z.</summary>
public sealed class TerrainMaskRect : Component, ITerrainMask
{
    public float Length = 10;
    public float Width = 5;

    public IEnumerable<Vector3> GetPoints(float granularity)
    {
        if (!(granularity > 0))
            yield break;
        for (var row = 0; row * granularity <= Length; row++)
            for (var column = 0; column * granularity <= Width; column++)
                yield return new Vector3(column * granularity - Width / 2, 0, row * granularity);
    }
}
