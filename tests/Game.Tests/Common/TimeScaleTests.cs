/*
 * Checks a time scale controller that also scales the engine's step limits, and a tweener that
 * pulses the scale. The constructor starts an empty scene and registers the controller with the
 * service locator, because the tests never hand it to the tweener.
 */
using Dova.Common.TimeScale;
using Dova.Engine;

namespace Dova.Game.Tests;

public sealed class TimeScaleTests
{
    readonly TimeScaleController controller;

    public TimeScaleTests()
    {
        App.Reset();
        Scenes.Register("Empty", () => { });
        App.Start("Empty");
        controller = new TimeScaleController();
        TimeScaleServiceLocator.InitInstance(controller);
    }

    [Fact]
    public void Steps_keep_their_proportion_and_come_back_exactly()
    {
        var particles = Time.MaximumParticleDeltaTime;
        controller.TimeScale = 0.3f;
        // Scaling starts from the original steps: 0.02 * 0.5 = 0.01. Building on the previous 0.3
        // would give 0.003.
        controller.TimeScale = 0.5f;
        Assert.Equal((0.01f, 0.05f, particles / 2), (Time.FixedDeltaTime, Time.MaximumDeltaTime, Time.MaximumParticleDeltaTime));

        // Negative values become 0. The original steps must be remembered, since they can't be
        // worked back from zero.
        controller.TimeScale = -1;
        Assert.Equal((0, 0, 0, 0), (controller.TimeScale, Time.FixedDeltaTime, Time.MaximumDeltaTime, Time.MaximumParticleDeltaTime));
        FrameLoop.RunFrames(3);

        controller.TimeScale = 1;
        Assert.Equal((0.02f, 0.1f, particles), (Time.FixedDeltaTime, Time.MaximumDeltaTime, Time.MaximumParticleDeltaTime));
    }

    [Fact]
    public void A_pulse_fades_in_holds_and_fades_out_in_real_time()
    {
        var tweener = new SceneObject().AddComponent<TimeScaleTweener>(t => (t.duration, t.fadeOutDuration) = (1, 0));
        tweener.Play();
        var scales = new List<float>();
        for (var i = 0; i < 18; i++)
        {
            FrameLoop.RunFrames(1, 0.1);
            scales.Add(MathF.Round(controller.TimeScale, 2));
        }

        // Five frames lead from 1 to 0.2, each lowering the scale by 0.16.
        Assert.Equal([0.84f, 0.68f, 0.52f, 0.36f, 0.2f], scales.SkipWhile(scale => scale == 1).Take(5));
        // One second of hold is about ten frames; counted in slowed time it would take fifty.
        Assert.InRange(scales.Count(scale => scale == 0.2f), 10, 12);
        Assert.Equal(1, scales[^1]);
    }

    [Fact]
    public void A_pulse_ends_with_its_object_and_leaves_the_scale()
    {
        var tweener = new SceneObject().AddComponent<TimeScaleTweener>();
        tweener.Play();
        FrameLoop.RunFrames(10, 0.1);
        tweener.Owner.Destroy();
        FrameLoop.RunFrames(80, 0.1);

        Assert.Equal(0.2f, controller.TimeScale, 4);
    }
}
