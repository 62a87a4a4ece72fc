using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Rendering;

namespace Dova.Core.Cars;

/// <summary>Metres from the camera beyond which a rival isn't shown, isn't seated limb by limb, and has no effects.</summary>
public sealed class VehiclesCullingConfig : Asset
{
    public float FarClippingPlane = 250;
    public float IKCullingDistance = 40;
    public float VFXCullingDistance = 60;
}

public interface IVehicleCuller
{
    Bounds WorldBounds { get; }

    void UpdateCulling(bool cullCompletely, bool cullIK, bool cullVfx);
}

/// <summary>Tells the rigs of rivals how much of them anybody could see.</summary>
public sealed class VehiclesCullingSystem(VehiclesCullingConfig config, GameCamera gameCamera) : IPostLateTickable
{
    readonly List<IVehicleCuller> cullers = [];

    public void Register(IVehicleCuller? culler)
    {
        if (culler != null && !cullers.Contains(culler))
            cullers.Add(culler);
    }

    public void Unregister(IVehicleCuller culler) => cullers.Remove(culler);

    public void PostLateTick()
    {
        var camera = gameCamera.Camera;
        var sight = new Frustum(camera.View * camera.ProjectionUpTo(config.FarClippingPlane));
        var eye = camera.Transform.Position;
        foreach (var culler in cullers)
        {
            var bounds = culler.WorldBounds;
            var isSeen = sight.Intersects(bounds);
            var distance = isSeen ? Vector3.Distance(eye, bounds.Center) : float.PositiveInfinity;
            culler.UpdateCulling(!isSeen, distance > config.IKCullingDistance, distance > config.VFXCullingDistance);
        }
    }
}
