/*
 * Checks how far the camera sees when culling, its switches and the scenes' override components
 * change, reading the far clip and the distance of layer 9 after a frame each time.
 */
using Dova.Culling;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class CameraCullingTests
{
    [Fact]
    public void The_camera_sees_as_far_as_the_last_scene_and_the_switches_say()
    {
        using var game = new TestGame();
        var (culling, camera) = (game.Resolve<CameraCullingSystem>(), game.Camera.Camera);
        culling.Config = new CameraCullingConfig { FarClipBias = 1.5f, UseCullingLayers = true, Layers = [new() { Layer = 9, Distance = 70 }] };
        Assert.Equal((5000, 70), Seen());

        // The later override wins: 800 times the bias of 1.5 gives 1200. Disabling the earlier one
        // must not disturb that, while the layer's 70 is not multiplied.
        var (first, second) = (Override(400), Override(800));
        first.Enabled = false;
        Assert.Equal((1200, 70), Seen());

        culling.EnableCullingLayers.Value = culling.EnableFarClippingPlane.Value = false;
        Assert.Equal((5000, 0), Seen());

        culling.EnableCullingLayers.Value = culling.EnableFarClippingPlane.Value = true;
        Assert.Equal((1200, 70), Seen());

        // With the system and the last override both off, neither the bias nor the layer distance
        // may linger on the camera.
        culling.Enabled = second.Enabled = false;
        Assert.Equal((4000, 0), Seen());

        // After a frame, in which the virtual cameras have their say.
        (float, float) Seen()
        {
            TestGame.Run(TestGame.Frame);
            return (camera.FarClip, camera.LayerCullDistances[9]);
        }

        static Component Override(float distance) =>
            new SceneObject().AddComponent<OverrideCameraFarClipDistanceBehaviour>(far => far.farClipDistance = distance);
    }
}
