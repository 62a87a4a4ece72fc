using Vell;

namespace Dova.Culling;

/// <summary>Whether the things of some layers vanish in the distance. So far it only keeps the choice: no layer has a distance yet.</summary>
public sealed class CameraCullingSystem
{
    public ObservableVariable<bool> EnableCullingLayers { get; } = new(true);
}
