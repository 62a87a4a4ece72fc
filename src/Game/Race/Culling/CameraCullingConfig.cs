using Dova.Common;
using Dova.Engine;

namespace Dova.Culling;

public sealed class CameraCullingConfig : Asset
{
    /// <summary>Multiplies the distance at which everything ends.</summary>
    public float FarClipBias = 1;

    public bool UseCullingLayers;

    /// <summary>Measures the distances of layers all around the camera, not along its view.</summary>
    public bool UseSphericalCulling = true;

    public LayerCullingData[] Layers = [];
}

/// <summary>The things of a layer are drawn up to so many metres away.</summary>
public sealed class LayerCullingData
{
    [Layer] public int Layer;
    public float Distance;
}
