/*
 * Sets the lens's vertical angle from the screen's shape, so that an area of given proportions
 * fits. It replaces the angle instead of adding to it, so whatever must widen the view has to come
 * later.
 */
using Dova.Engine;
using Dova.Engine.Cameras;

namespace Dova.Camera;

public enum CameraAspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

/// <summary>Keeps an area in view, whatever shape the screen has.</summary>
public sealed class VirtualCameraAspectRatioFitter : CameraExtension
{
    public CameraAspectMode aspectMode = CameraAspectMode.FitInParent;

    /// <summary>The area's width and height at a distance of 1.</summary>
    public Vector2 viewSizeAspect = Vector2.One;
    public CameraStage adjustStage = CameraStage.Finalize;

    protected override void OnStage(VirtualCamera camera, CameraStage stage, ref CameraState state, float deltaTime)
    {
        if (stage != adjustStage || aspectMode == CameraAspectMode.None)
            return;
        var byHeight = viewSizeAspect.Y / 2;
        // Half the height at which the width just fits, as width is height times aspect. An area
        // of 1 by 1 on a screen of aspect 0.5 needs 1, which gives 90 degrees.
        var byWidth = viewSizeAspect.X / (2 * Screen.AspectRatio);
        var halfHeight = aspectMode switch
        {
            CameraAspectMode.WidthControlsHeight => byWidth,
            CameraAspectMode.HeightControlsWidth => byHeight,
            CameraAspectMode.FitInParent => Math.Max(byHeight, byWidth),
            _ => Screen.AspectRatio > viewSizeAspect.X / viewSizeAspect.Y ? byHeight : byWidth,
        };
        state.Lens.FieldOfView = 2 * MathF.Atan(halfHeight) * Angles.ToDegrees;
    }
}
