using Dova.Engine.Rendering;

namespace Dova.Engine.Tests.Rendering;

public sealed class ParticleTests
{
    public ParticleTests() => App.Reset();

    [Fact]
    public void Particles_come_out_at_their_rate_and_finish_their_life_after_a_stop()
    {
        var smoke = new SceneObject("Smoke").AddComponent<ParticleSystem>(system => (system.RateOverTime, system.StartLifetime) = (100, new Vector2(0.5f)));
        var sparks = new SceneObject("Sparks", smoke.Owner).AddComponent<ParticleSystem>(system =>
            (system.RateOverTime, system.Bursts, system.Duration, system.StartLifetime) = (0, [new Burst(0, 15)], 0.6f, new Vector2(9)));
        smoke.Play();
        FrameLoop.RunFrames(60);
        Assert.InRange(smoke.ParticleCount, 47, 51);
        Assert.Equal(30, sparks.ParticleCount);

        smoke.Stop();
        Assert.True(smoke.IsPlaying);
        FrameLoop.RunFrames(31);
        Assert.False(smoke.IsPlaying);
        smoke.Play();
        smoke.Simulate(3);
        smoke.Stop(clears: true);
        Assert.Equal((0, 0), (smoke.ParticleCount, sparks.ParticleCount));
    }

    [Theory]
    [InlineData(false, 10)]
    [InlineData(true, 0)]
    public void Particles_stay_behind_unless_they_belong_to_the_object(bool isLocal, float expected)
    {
        var dust = new SceneObject("Dust").AddComponent<ParticleSystem>(system => (system.IsLocal, system.StartSpeed, system.StartLifetime) = (isLocal, default, new(9)));
        dust.Transform.Position = new Vector3(100, 0, 0);
        dust.Emit(5);
        dust.Transform.Position = new Vector3(110, 0, 0);
        dust.Simulate(0.01f);
        Assert.Equal(expected, dust.Transform.Position.X - dust.Bounds.Center.X, 0.2f);
    }

    [Fact]
    public void A_trail_follows_its_object_and_fades_behind_it()
    {
        var trail = new SceneObject("Trail").AddComponent<TrailRenderer>(ribbon => (ribbon.TrailTime, ribbon.PointDistance) = (0.5f, 0.5f));
        for (var i = 0; i < 120; i++)
        {
            trail.Transform.Position += new Vector3(0.1f, 0, 0);
            FrameLoop.RunFrames(1);
        }
        Assert.InRange(trail.Bounds.Size.X, 2.5f, 3.6f);
        trail.IsEmitting = false;
        FrameLoop.RunFrames(40);
        Assert.Equal(0, trail.PointCount);
    }
}
