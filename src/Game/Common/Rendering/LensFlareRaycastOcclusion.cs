using Dova.Engine;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Helpers;

/// <summary>Fades the flare beside it while something solid stands between its light and the camera.</summary>
[Companion(typeof(LensFlare))]
public sealed class LensFlareRaycastOcclusion : Component
{
    /// <summary>The main camera when there is none.</summary>
    public CameraComponent? targetCamera;

    public LayerMask occluderLayers = LayerMask.All;
    public float maxDistance = 1000;

    /// <summary>Otherwise the ray is only cast while the light is out of the picture.</summary>
    public bool useOnlyRaycast;

    /// <summary>0 switches at once.</summary>
    public float intensityLerpSpeed;

    LensFlare lensFlare = null!;
    float baseIntensity, currentIntensity;

    protected override void OnCreate()
    {
        lensFlare = GetComponent<LensFlare>()!;
        baseIntensity = currentIntensity = lensFlare.intensity;
    }

    protected override void OnLateUpdate()
    {
        // Asked anew each time: a level's scenery is there before its camera.
        if ((targetCamera ?? CameraComponent.Main) is not { } camera)
            return;

        var eye = camera.Transform.Position;
        var isInPicture = camera.WorldToViewportPoint(Transform.Position) is { Z: > 0, X: >= 0 and <= 1, Y: >= 0 and <= 1 };
        var isHidden = (useOnlyRaycast || !isInPicture)
            && PhysicsWorld.Raycast(eye, Vectors.Normalize(Transform.Position - eye), maxDistance, occluderLayers, out _, QueryTriggers.Ignore);
        var share = intensityLerpSpeed > 0 ? 1 - MathF.Exp(-Time.UnscaledDeltaTime * intensityLerpSpeed) : 1;
        lensFlare.intensity = currentIntensity = Numbers.Lerp(currentIntensity, isHidden ? 0 : baseIntensity, share);
    }
}
