/*
 * Tests two camera extensions, one that fits the field of view to an area and one that lifts the
 * camera off the ground, on a bare virtual camera without a race. The constructor builds the brain
 * and the camera; each test adds one extension, runs frames and reads the result from the brain.
 */
using Dova.Camera;
using Dova.Engine;
using Dova.Engine.Cameras;
using Dova.Engine.Physics;
using Dova.Engine.Rendering;

namespace Dova.Game.Tests;

public sealed class ExtensionTests : IDisposable
{
    readonly CameraBrain brain;
    readonly SceneObject owner;

    public ExtensionTests()
    {
        App.Reset();
        Screen.Set(1600, 800);
        brain = new SceneObject("Game camera").AddComponent<CameraBrain>();
        owner = new SceneObject("Camera");
        owner.AddComponent<VirtualCamera>();
    }

    public void Dispose() => App.Reset();

    /// <summary>The screen is twice as wide as high.</summary>
    [Theory]
    [InlineData(CameraAspectMode.None, 9, 9, 60)]
    [InlineData(CameraAspectMode.WidthControlsHeight, 4, 9, 90)]
    [InlineData(CameraAspectMode.HeightControlsWidth, 9, 2, 90)]
    [InlineData(CameraAspectMode.FitInParent, 1, 2, 90)]
    [InlineData(CameraAspectMode.FitInParent, 4, 1, 90)]
    [InlineData(CameraAspectMode.EnvelopeParent, 1, 2, 90)]
    [InlineData(CameraAspectMode.EnvelopeParent, 4, 2, 90)]
    public void An_area_stays_in_view(CameraAspectMode mode, float width, float height, float view)
    {
        // On this screen a width of 4 needs a height of 2. FitInParent takes the larger need: 4 by
        // 1 and 1 by 2 both come to height 2, hence 90 degrees in both rows. None leaves the view
        // at 60.
        owner.AddComponent<VirtualCameraAspectRatioFitter>(fitter => (fitter.aspectMode, fitter.viewSizeAspect) = (mode, new Vector2(width, height)));
        FrameLoop.RunFrames(1);

        Assert.Equal(view, brain.GetComponent<CameraComponent>()!.FieldOfView, 0.01f);
    }

    [Theory]
    [InlineData(0.3f, true, null, 0.2f)]
    [InlineData(0.6f, true, null, 0)]
    [InlineData(0.3f, false, null, 0)]
    [InlineData(-1, true, null, 1.5f)] // sunk into the ground
    [InlineData(-1, true, 1f, 0)] // below a roof
    public void The_camera_keeps_above_static_ground(float height, bool isStatic, float? floorBelow, float lift)
    {
        // The camera starts at height 0 and keeps 0.5 above the ground: ground at -0.3 lifts it by
        // 0.2, ground at 1 by 1.5. With a floor at -1 as well, the upper slab counts as a roof and
        // nothing moves.
        AddGround(-height, isStatic);
        if (floorBelow is { } below)
            AddGround(-below, isStatic: true);
        owner.AddComponent<VirtualCameraRaycastCollider>();
        FrameLoop.RunFrames(2);

        Assert.Equal(lift, brain.Transform.Position.Y, 0.01f);
    }

    static void AddGround(float top, bool isStatic)
    {
        var ground = new SceneObject("Ground") { IsStatic = isStatic };
        // The box is 0.1 thick, so its centre lies half of that below the top.
        ground.Transform.Position = new Vector3(0, top - 0.05f, 0);
        ground.AddComponent<BoxCollider>(box => box.Size = new Vector3(10, 0.1f, 10));
    }
}
