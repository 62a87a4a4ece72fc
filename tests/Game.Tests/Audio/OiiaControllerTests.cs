/*
 * Turns a toy frame by frame and checks when the controller sets the animator's Dance flag and how
 * often it raises its start and end events.
 */
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Oiia;

namespace Dova.Game.Tests;

public sealed class OiiaControllerTests
{
    [Fact]
    public void Spun_fast_the_toy_dances_after_its_delay_and_for_a_while_longer()
    {
        App.Reset();
        var toy = new SceneObject("Toy");
        var animator = toy.AddComponent<Animator>(added =>
            added.Controller = new AnimatorController { Parameters = [new("Dance", ParameterKind.Bool)] });
        var controller = toy.AddComponent<OiiaController>(added =>
            (added.animator, added.sound, added.danceDeactivationDelay) = (animator, SilentRecording.Event(), 2));
        var told = "";
        controller.OnDanceStart.Raised += () => told += "start ";
        controller.OnDanceEnd.Raised += () => told += "end ";

        // The four stretches follow on from one another, so their order matters: 0.9 s of spinning
        // is too short, 1.4 s in all is enough, the dance outlasts two seconds at rest, and it has
        // ended a second later.
        Assert.False(DancesAfter(0.9f, degreesASecond: 600));
        Assert.True(DancesAfter(0.5f, degreesASecond: 600));
        Assert.True(DancesAfter(2, degreesASecond: 0));
        Assert.False(DancesAfter(1, degreesASecond: 0));
        Assert.Equal("start end ", told);

        bool DancesAfter(float seconds, float degreesASecond)
        {
            // Half a second is 30 frames, and 600 degrees a second turn the toy by 10 degrees in
            // each.
            for (var frame = 0; frame < seconds * 60; frame++)
            {
                toy.Transform.Rotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degreesASecond / 60));
                FrameLoop.RunFrames(1);
            }
            return animator.GetBool(Animator.Hash("Dance"));
        }
    }
}
