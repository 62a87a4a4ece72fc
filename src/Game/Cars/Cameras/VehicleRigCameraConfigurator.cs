/*
 * Passes a camera mode on to the composite camera, finds follow cameras by mode and hands out the
 * game camera's brain, keeping no state itself.
 */
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>What a vehicle may do with the cameras.</summary>
public sealed class VehicleRigCameraConfigurator(CompositeCarCamera compositeCarCamera, GameCamera gameCamera)
{
    public CompositeCarCameraMode CarCameraMode { set => compositeCarCamera.CarCameraMode = value; }

    public CameraBrain Brain => gameCamera.Brain;

    public ICarFollowCamera? FindCamera(CompositeCarCameraMode mode) => compositeCarCamera.FindCamera(mode);
}
