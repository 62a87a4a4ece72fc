namespace Weftline;

/// <summary>Ground as a square grid of heights. Its corner (0, 0) lies at its object.</summary>
public sealed class HeightMapTerrain : Component
{
    /// <summary>Metres along x, from its base to its full height, and along z.</summary>
    public Vector3 Size = Vector3.One;

    /// <summary>By row (along z) and column (along x); 0 is its base and 1 its full height.</summary>
    public float[,] Heights { get; set; } = new float[2, 2];

    /// <summary>How many rows it has, and as many columns.</summary>
    public int Resolution => Heights.GetLength(0);
}
