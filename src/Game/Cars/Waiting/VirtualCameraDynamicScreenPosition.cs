using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

/// <summary>Places the target in the picture as suits the shape of the screen.</summary>
public sealed class VirtualCameraDynamicScreenPosition : CameraExtension
{
    public float referenceAspectRatioA = 1;
    public float referenceAspectRatioB = 1;
    public Vector2 screenPositionA = new(0.5f);
    public Vector2 screenPositionB = new(0.5f);

    protected override void OnCreate()
    {
        // Upright and lying screens of one shape are alike.
        var aspect = Math.Max(Screen.Width, Screen.Height) / (float)Math.Min(Screen.Width, Screen.Height);
        if (GetComponent<Composer>() is { } composer)
            composer.ScreenPosition = Vector2.Lerp(screenPositionA, screenPositionB,
                Numbers.InverseLerp(referenceAspectRatioA, referenceAspectRatioB, aspect));
    }

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime) { }
}
