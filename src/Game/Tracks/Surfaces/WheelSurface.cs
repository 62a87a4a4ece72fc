using Dova.Engine;

namespace Dova.CarPhysics;

/// <summary>Says what a piece of ground is made of.</summary>
public sealed class WheelSurface : Component
{
    public WheelSurfaceMaterial? SurfaceMaterial;
}
