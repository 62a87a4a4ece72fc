/*
 * Steps particle systems and trails through frames of 0.1 s and checks counts, bounds and states
 * against values that follow from rates and lifetimes. The constructor resets the engine for each
 * test, as the frame loop is shared.
 */
using Dova.Engine.Rendering;

namespace Dova.Engine.Tests.Rendering;

public sealed class ParticleTests
{
    const double Frame = 0.1;

    public ParticleTests() => App.Reset();

    [Fact]
    public void Particles_are_spread_over_the_way_of_the_frame()
    {
        var system = Add<ParticleSystem>(system => (system.RateOverTime, system.StartSpeed, system.StartSize, system.PlaysOnEnable) =
            (100, default, new(0.001f), true));
        // A first frame gives the system a place to come from; its particles are then cleared so
        // that only those of the next frame count.
        FrameLoop.RunFrames(1, Frame);
        system.Clear();
        system.Transform.Position = new Vector3(4, 0, 0);
        FrameLoop.RunFrames(1, Frame);
        // 100 a second over 0.1 s gives 10 particles. Spread over 4 units they lie 0.4 apart and
        // span about 3.6.
        Assert.Equal(10, system.ParticleCount);
        Assert.InRange(system.Bounds.Size.X, 3.5f, 4.1f);

        system.Clear();
        // A jump of 500 counts as no way travelled, so the particles appear in one spot.
        system.Transform.Position = new Vector3(500, 0, 0);
        FrameLoop.RunFrames(1, Frame);
        Assert.InRange(system.Bounds.Size.X, 0, 0.1f);
    }

    [Fact]
    public void A_burst_ends_with_its_last_particle_and_can_begin_again()
    {
        var ends = 0;
        var parent = Add<ParticleSystem>(system => system.RateOverTime = 0);
        var system = Add<ParticleSystem>(system => (system.RateOverTime, system.Bursts, system.IsLooping, system.Duration, system.StartLifetime) =
            (0, [new(0, 5), new(0.15f, 2)], false, 0.3f, new(0.5f)));
        system.Owner.SetParent(parent.Owner);
        system.Stopped += () => ends++;
        for (var i = 1; i <= 2; i++)
        {
            // The child is started through its parent. At 0.4 s both bursts, 5 + 2, are alive and
            // the emission of 0.3 s is over; by 0.8 s the last particles, born around 0.15 s with
            // 0.5 s to live, are gone.
            parent.Play();
            Assert.Equal(5, system.ParticleCount);
            FrameLoop.RunFrames(4, Frame);
            Assert.Equal((7, true, false), (system.ParticleCount, system.IsPlaying, system.IsEmitting));
            FrameLoop.RunFrames(4, Frame);
            Assert.Equal((false, i), (system.IsPlaying, ends));
        }
    }

    [Fact]
    public void A_trail_ends_behind_its_object_and_forgets_where_it_was_put_away()
    {
        // At one unit per 0.1 s frame, 0.35 s of trail are three to four units.
        var trail = Add<TrailRenderer>(trail => (trail.TrailTime, trail.Width) = (0.35f, 0));
        for (var i = 0; i < 10; i++)
            Move(1);
        Assert.InRange(trail.Bounds.Size.X, 2.9f, 4.1f);

        Move(100);
        Assert.Equal(0, trail.Bounds.Size.X);
        Move(1);
        trail.Owner.SetActive(false);
        // The way covered while switched off must not be bridged, so only the single unit after it
        // may show.
        Move(3);
        trail.Owner.SetActive(true);
        Move(1);
        Assert.InRange(trail.Bounds.Size.X, 0, 1.1f);

        trail.IsEmitting = false;
        FrameLoop.RunFrames(5, Frame);
        Assert.Equal(0, trail.PointCount);

        void Move(float metres)
        {
            trail.Transform.Position += new Vector3(metres, 0, 0);
            FrameLoop.RunFrames(1, Frame);
        }
    }

    static T Add<T>(Action<T> configure) where T : Component, new() => new SceneObject(typeof(T).Name).AddComponent(configure);
}
