using Dova.Engine;

namespace Dova.Tools.MorphMapBaker;

/// <summary>What a tool needs to bind one mesh to the surface of another. The game doesn't read it.</summary>
public sealed class MorphBarycentricBakerSettings : Asset
{
    public Mesh? baseMesh;

    /// <summary>Metres, 0.001 to 0.2.</summary>
    public float maxSearchDistance = 0.05f;
}
