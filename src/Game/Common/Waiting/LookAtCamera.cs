using Dova.Engine;
using Dova.Engine.Rendering;

namespace Dova.Common;

/// <summary>Turns its object towards the main camera, or its back to it.</summary>
public sealed class LookAtCamera : Component
{
    public bool assignParentAsWorldUpOnStart;
    public bool reverseForwardAxis;

    /// <summary>Its up is kept up; without one the world's is.</summary>
    public Transform? worldUp;

    Transform cameraTransform = null!;

    public void SetWorldUp(Transform? worldUp) => this.worldUp = worldUp;

    protected override void OnCreate()
    {
        if (CameraComponent.Main is not { } camera)
        {
            Enabled = false;
            return;
        }
        cameraTransform = camera.Transform;
        if (assignParentAsWorldUpOnStart)
            worldUp = Transform.Parent;
    }

    protected override void OnLateUpdate()
    {
        var towards = cameraTransform.Position - Transform.Position;
        Transform.Rotation = Rotations.Look(reverseForwardAxis ? -towards : towards, worldUp?.Up ?? Vector3.UnitY);
    }
}
