using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Physics;

namespace Dova.Camera;

/// <summary>Keeps the camera above the ground.</summary>
public sealed class VirtualCameraRaycastCollider : CameraExtension
{
    /// <summary>What rays never meet.</summary>
    const int IgnoredLayer = 2;

    public float minHeight = 0.5f;
    public CameraStage adjustStage = CameraStage.Finalize;
    public LayerMask collisionLayers = ~LayerMask.OfLayer(IgnoredLayer);

    /// <summary>The ground is searched from so far above the camera.</summary>
    public float rayOffset = 2;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != adjustStage)
            return;
        var up = state.ReferenceUp;
        var place = state.CorrectedPosition;
        if (!PhysicsWorld.Raycast(place + up * rayOffset, -up, rayOffset + minHeight, collisionLayers, out var ground)
            || ground.Distance - rayOffset >= minHeight || !ground.Collider!.Owner.IsStatic)
            return;
        // Something else right below the camera: what was found is a roof over it.
        if (PhysicsWorld.Raycast(place, -up, rayOffset, collisionLayers, out var below) && below.Collider != ground.Collider)
            return;
        state.PositionCorrection += ground.Point + up * minHeight - place;
    }
}
