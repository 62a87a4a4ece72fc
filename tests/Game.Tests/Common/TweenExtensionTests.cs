/*
 * Checks tweens that follow a moving target and a scale tween with a delay. Frames of 0.1 seconds
 * are run by hand, so elapsed time is known at each check.
 */
using Dova.Common.TweenExtensions;
using Dova.Engine;
using Dova.TweenExtensions;

namespace Dova.Game.Tests;

public sealed class TweenExtensionTests
{
    public TweenExtensionTests() => App.Reset();

    [Fact]
    public void Things_arrive_at_a_target_that_moves_and_turns()
    {
        var (thing, target) = (new SceneObject("Coin").Transform, new SceneObject("Purse").Transform);
        thing.DOMoveInTargetLocalSpace(target, Vector3.UnitY, 0.5f);
        thing.DORotateQuaternionLocalSpace(target, Quaternion.Identity, 0.5f);
        for (var i = 0; i < 8; i++)
        {
            target.SetPose(new Vector3(i, 0, 0), Rotations.Euler(0, i * 10, 0));
            FrameLoop.RunFrames(1, 0.1);
            // Five frames make up the 0.5 seconds. The target turns about Y only, so the offset
            // still points straight up.
            if (i == 4)
                Assert.True(Vector3.Distance(target.Position + Vector3.UnitY, thing.Position) < 0.01f);
        }
    }

    [Fact]
    public void A_thing_that_pops_up_is_small_while_it_waits()
    {
        var thing = new SceneObject("Badge");
        thing.Transform.LocalScale = new Vector3(2);
        var tween = thing.AddComponent<UniformScaleTween>(tween => (tween.from, tween.to, tween.duration, tween.delay) = (0, 1, 0.2f, 0.2f));
        tween.Play();
        FrameLoop.RunFrames(1, 0.1);
        // The start value applies during the delay already, or the thing would show at full size
        // first.
        Assert.Equal(Vector3.Zero, thing.Transform.LocalScale);
        FrameLoop.RunFrames(4, 0.1);
        Assert.Equal(Vector3.One, thing.Transform.LocalScale);
        // Disabling brings back the scale from before the tween, not its end value.
        tween.Enabled = false;
        Assert.Equal(new Vector3(2), thing.Transform.LocalScale);
    }
}
