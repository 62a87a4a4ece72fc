/*
 * Checks the two movers by running frames for a given time and comparing position, facing and
 * raised events. Followers get a row of points made in their test, animators a route of two
 * splines from Animate. Both kinds of test note what was raised in one list of events. The app is
 * reset before and after each test, because objects and time live in static state.
 */
using Dova.Engine;
using Dova.Engine.Splines;
using Dova.SplineExtensions;
using Dova.Tracks;

namespace Dova.Game.Tests;

/// <summary>What moves by itself: followers along points, animators along splines. All ways run 100 m along z.</summary>
public sealed class RouteTests : IDisposable
{
    /// <summary>
    /// Order counts here: the follower test joins the entries and expects the end to be told before
    /// the object goes.
    /// </summary>
    readonly List<string> events = [];

    public RouteTests() => App.Reset();

    public void Dispose() => App.Reset();

    [Theory]
    [InlineData(MovementMode.Stop, 70, 1, 50, -1, "")]
    [InlineData(MovementMode.Stop, 50, 4, 100, 1, "end")]
    [InlineData(MovementMode.Loop, 50, 4, 30, 1, "")]
    [InlineData(MovementMode.PingPong, 50, 4, 70, -1, "")]
    [InlineData(MovementMode.DisableOnEnd, 70, 4, 0, -1, "end gone")]
    public void A_follower_heads_for_the_further_end(MovementMode mode, float start, float seconds, float z, float facing, string raised)
    {
        // Eleven points, 10 m apart, give the way from 0 to 100.
        var way = new SceneObject().AddComponent<TrackFollowerPointsCache>(cache =>
            cache.points = [.. Enumerable.Range(0, 11).Select(i => Vector3.UnitZ * (10 * i))]);
        var follower = new SceneObject("Car", way.Owner).AddComponent<TrackPointFollower>(added =>
            (added.movementMode, added.startOffset, added.speed, added.lateralOffset) = (mode, start, 20, 2));
        follower.OnReachedEnd += () => events.Add("end");
        follower.OnBeforeDespawn += () => events.Add("gone");

        // A sixteenth of a second is exact in binary, so the summed time has no rounding error.
        FrameLoop.RunFrames((int)(seconds * 16), 1 / 16.0);

        // At 20 m/s, 4 seconds are 80 m. From 50 both ends are equally far and it goes forward:
        // Loop starts again at 0 and comes to 30, PingPong turns and comes back to 70.
        Assert.Equal(z, follower.Transform.Position.Z, 0.01f);
        Assert.Equal(facing, follower.Transform.Forward.Z, 0.01f);
        // The offset is to the follower's own side, so it changes sign when he faces the other
        // way.
        Assert.Equal(2 * facing, follower.Transform.Position.X, 0.01f);
        Assert.Equal((raised, !raised.Contains("gone")), (string.Join(" ", events), follower.Owner.IsActive));
    }

    [Theory]
    [InlineData(LoopMode.Once, EasingMode.None, 2, 3, 100, 1)]
    [InlineData(LoopMode.Once, EasingMode.EaseOut, 2, 1, 75, 0)]
    [InlineData(LoopMode.Loop, EasingMode.EaseIn, 2, 3, 25, 1)]
    [InlineData(LoopMode.PingPong, EasingMode.EaseInOut, 2, 3.5f, 12.5f, 1)]
    [InlineData(LoopMode.LoopEaseInOnce, EasingMode.EaseIn, 2, 3.25f, 25, 2)]
    [InlineData(LoopMode.Once, EasingMode.None, 0, 1, 100, 1)]
    [InlineData(LoopMode.Loop, EasingMode.None, 0, 1, 100, 0)]
    public void An_animator_runs_by_its_modes(LoopMode loop, EasingMode easing, float duration, float seconds, float z, int runs)
    {
        var animator = Animate(added => (added.Loop, added.Easing, added.Duration) = (loop, easing, duration));
        animator.Completed += () => events.Add("run");
        FrameLoop.RunFrames((int)(seconds * 16), 1 / 16.0);
        // Easing is quadratic: half of an EaseIn gives 25 m, half of an EaseOut 75 m.
        // LoopEaseInOnce takes 2 seconds for the first run, then 1 for each at the speed it has
        // reached, so 3.25 seconds are two runs and 25 m.
        Assert.Equal(z, animator.Transform.Position.Z, 0.1f);
        Assert.Equal(runs, events.Count);
    }

    [Fact]
    public void Offsets_shorten_a_run_and_carry_it_over_the_end()
    {
        var animator = Animate(added => (added.Easing, added.StartOffset, added.EndOffset, added.Duration) = (EasingMode.EaseInOut, 0.3f, 0.2f, 10));
        animator.NormalizedTime = 1;
        // The end offset leaves 80 m for 10 seconds, and EaseInOut peaks at twice the mean speed
        // of 8.
        Assert.Equal(16, animator.MaxSpeed, 0.01f);
        // The end is at 0.3 + 0.8 = 1.1 of the route, which wraps to 0.1, or 10 m.
        Assert.Equal(10, animator.Transform.Position.Z, 0.1f);
    }

    [Fact]
    public void The_axes_of_the_object_never_share_a_line()
    {
        var animator = Animate(added => added.ObjectForwardAxis = AlignAxis.NegativeYAxis);
        // A forward axis on the line of the up axis is not kept when it is set up this way; set
        // later, as below, it stays and the up axis gives way.
        Assert.Equal(AlignAxis.ZAxis, animator.ObjectForwardAxis);
        animator.ObjectForwardAxis = AlignAxis.YAxis;
        animator.NormalizedTime = 0.5f;
        Assert.Equal(AlignAxis.ZAxis, animator.ObjectUpAxis);
        Assert.Equal(1, animator.Transform.Up.Z, 0.001f);
    }

    [Fact]
    public void A_mode_that_does_not_exist_is_told_and_stands_still()
    {
        Log.Written += entry => events.Add(entry.Text);
        var animator = Animate(added => (added.Loop, added.Easing) = ((LoopMode)9, (EasingMode)8));
        FrameLoop.RunFrames(4, 1 / 16.0);
        Assert.Equal(0, animator.Transform.Position.Z);
        // Distinct is used because the same message may be written in several frames; the easing
        // is reported before the loop mode.
        Assert.Equal(["8 animation easing mode is not supported!", "9 animation loop mode is not supported!"], events.Distinct());
    }

    static SplineRouteAnimator Animate(Action<SplineRouteAnimator> configure)
    {
        // The splines are 20 m and 80 m long, so positions come out right only if the route is
        // measured as a whole.
        var route = new SceneObject().AddComponent<SplineContainer>(added =>
            added.Splines = [new([Vector3.Zero, Vector3.UnitZ * 20]), new([Vector3.UnitZ * 20, Vector3.UnitZ * 50, Vector3.UnitZ * 100])]);
        return new SceneObject().AddComponent<SplineRouteAnimator>(added =>
        {
            added.Container = route;
            configure(added);
        });
    }
}
