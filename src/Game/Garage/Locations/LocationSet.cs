using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Cameras;
using Dova.Engine.Rendering;

namespace Dova.Subscenes;

/// <summary>What every location needs to be filmed while the game's own camera rests.</summary>
public static class LocationSet
{
    /// <summary>The location's eye and ear. It looks through the location's virtual camera of the highest priority.</summary>
    public static CameraComponent Camera(SceneObject parent, float blendSeconds = 0)
    {
        var owner = new SceneObject("Camera", parent);
        owner.AddComponent<CameraBrain>(brain => brain.Blends = [new CameraBlend { Seconds = blendSeconds }]);
        owner.AddComponent<AudioListener>();
        var camera = owner.GetComponent<CameraComponent>()!;
        (camera.NearClip, camera.FarClip) = (0.1f, 500);
        return camera;
    }
}
