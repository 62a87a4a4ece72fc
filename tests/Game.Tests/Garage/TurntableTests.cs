/*
 * Tests components that turn things, on a bare scene without a game. The constructor sets a manual
 * clock, a square window, a touch area and a table; each test then adds the component it is about.
 * Drag plays a mouse across the area while FrameLoop.RunFrames moves the time on, and Heading
 * reads how far the table has turned. Since the frame length is given by the test, the same drag
 * can be played at different rates.
 */
using Dova.Common;
using Dova.Common.Components;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Tweening;

namespace Dova.Game.Tests;

public sealed class TurntableTests : IDisposable
{
    readonly SceneObject area;
    readonly Transform table;

    public TurntableTests()
    {
        // Comes first, so that the objects made below live under the manual clock.
        App.Reset(new ManualClock());
        Screen.Set(1000, 1000);
        area = Templates.Instantiate(Templates.Build(() => Elements.Root("Screen")[Elements.Group().With<TouchArea>()])).Children[0];
        table = new SceneObject("Table").Transform;
    }

    /// <summary>
    /// Brings the angle into the range from -180 up to but not including 180, so that small turns
    /// to either side lie around 0: 310 becomes 850, then 130, then -50.
    /// </summary>
    float Heading => (table.EulerAngles.Y + 540) % 360 - 180;

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(30, 1000)]
    [InlineData(144, 1000)]
    [InlineData(60, 500)]
    public void A_drag_turns_by_the_same_angle_at_any_frame_rate_and_window_size_then_coasts_and_returns(int rate, int firstSize)
    {
        // The component is added at the first size and used at 1000, so the case of 500 fails if
        // the scale is fixed when the component is made.
        Screen.Set(firstSize, firstSize);
        area.AddComponent<RotatorDragInputProvider>(drag => (drag.inertiaDamping, drag.resetCooldown) = (0.2f, 1)).SetRotator(table);
        Screen.Set(1000, 1000);

        Drag(pixels: 300, rate);
        Assert.InRange(Heading, -50.5f, -47);
        Devices.Release(MouseButton.Left);
        // As many frames as the rate make one second in every case. The table coasts on by some
        // degrees; four more seconds outlast the cooldown of 1 and bring it back to about 0.
        FrameLoop.RunFrames(rate, 1f / rate);
        Assert.InRange(Heading, -64, -55);
        FrameLoop.RunFrames(rate * 4, 1f / rate);
        Assert.InRange(Heading, -0.5f, 0.5f);
    }

    [Fact]
    public void A_spun_thing_swells_while_it_is_held_and_stays_where_it_comes_to_rest()
    {
        var swell = table.Owner.AddComponent<TweenAnimation>(tween => tween.End = new Vector3(2));
        area.AddComponent<UIYRotationWithTweenComponent>(spin =>
            (spin.targetTransform, spin.tweenAnimation, spin.rotationSpeed) = (table, swell, 10));

        Drag(pixels: 300, 60);
        Assert.Equal(2, table.LocalScale.X);
        Devices.Release(MouseButton.Left);
        // Five seconds, ample time to come to rest. Unlike the drag provider above, this component
        // must leave the table where it stopped.
        FrameLoop.RunFrames(300, 1 / 60f);

        Assert.Equal(1, table.LocalScale.X);
        Assert.InRange(Heading, -62, -56);
    }

    [Theory]
    [InlineData(false, 90)]
    [InlineData(true, -90)]
    public void A_sign_faces_the_camera_or_turns_its_back(bool isReversed, float heading)
    {
        // The camera stands at X = 1 and the table stays where it was made, so facing the camera
        // is a quarter turn, and the reversed sign points the opposite way.
        new SceneObject("Camera").AddComponent<CameraComponent>().Transform.Position = Vector3.UnitX;
        table.Owner.AddComponent<LookAtCamera>(look => look.reverseForwardAxis = isReversed);

        FrameLoop.RunFrames(1, 0.02f);

        Assert.Equal(heading, Heading, 0.01f);
    }

    /// <summary>At an even pace for a second; the button stays down.</summary>
    static void Drag(float pixels, int rate)
    {
        FrameLoop.RunFrames(2, 1f / rate);
        Devices.MoveMouse(new Vector2(100, 500));
        Devices.Press(MouseButton.Left);
        // Runs rate + 1 frames: the first holds the mouse at the start, and the others move it by
        // pixels / rate each. 300 pixels at a rate of 30 are 10 a frame, from 100 to 400.
        for (var frame = 0; frame <= rate; frame++)
        {
            Devices.MoveMouse(new Vector2(100 + pixels * frame / rate, 500));
            FrameLoop.RunFrames(1, 1f / rate);
        }
    }
}
