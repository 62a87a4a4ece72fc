/*
 * Checks how pooled objects are handed out, returned, preloaded, unloaded and dropped once
 * destroyed. The constructor builds two templates, a plain object and a short particle effect, and
 * each test draws instances from them through PoolingSystem. Pooling by template makes an instance
 * when none is waiting, while pooling by id gives null, so the id form serves to look into the
 * pool.
 */
using Dova.Engine;
using Dova.Engine.Rendering;
using EasyPooling;

namespace Dova.Game.Tests;

public sealed class PoolingTests
{
    readonly PoolableBehaviour template;
    readonly PoolableParticles puff;

    public PoolingTests()
    {
        App.Reset();
        template = Templates.Build(() =>
        {
            var spark = new SceneObject("Spark");
            spark.AddComponent<PoolableBehaviour>();
            return spark;
        }).GetComponent<PoolableBehaviour>()!;
        puff = Templates.Build(() =>
        {
            var puff = new SceneObject("Puff");
            // A single burst of three particles living 0.25 seconds, with no loop and no steady
            // emission, gives the effect a known, early end.
            puff.AddComponent<ParticleSystem>(system => (system.PlaysOnEnable, system.IsLooping, system.Bursts, system.RateOverTime, system.StartLifetime) =
                (true, false, [new Burst(0, 3)], 0, new(0.25f)));
            puff.AddComponent<PoolableParticles>();
            return puff;
        }).GetComponent<PoolableParticles>()!;
    }

    [Fact]
    public void What_was_put_away_last_is_used_first()
    {
        var (a, b) = (PoolingSystem.Pool(template)!, PoolingSystem.Pool(template)!);
        Assert.Equal(template.Id, a.PoolId);
        a.PushToPool();
        b.PushToPool();
        // The second push must change nothing. If b were stored twice, the pool would still hold
        // an instance after b and a were taken, and the lookup by id would not be null.
        b.PushToPool();
        Assert.False(b.Owner.ActiveSelf);
        Assert.Same(b, PoolingSystem.Pool(template));
        Assert.Same(a, PoolingSystem.Pool(template));
        Assert.Null(PoolingSystem.Pool<PoolableBehaviour>(template.Id));

        a.PushToPool();
        // No frame runs between the destruction and the next request, so the pool itself has to
        // pass over a dead instance.
        a.Owner.Destroy();
        Assert.NotSame(a, PoolingSystem.Pool(template));
        Assert.Null(PoolingSystem.Pool((PoolableBehaviour?)null));
    }

    [Fact]
    public void What_is_destroyed_while_it_waits_leaves_the_pool()
    {
        var (kept, lost) = (PoolingSystem.Pool(template)!, PoolingSystem.Pool(template)!);
        kept.PushToPool();
        lost.PushToPool();
        // The destroyed instance was put away last and would be next in line; the lookup by id
        // must yield the older one instead.
        lost.Owner.Destroy();
        FrameLoop.RunFrames(1);
        Assert.Same(kept, PoolingSystem.Pool<PoolableBehaviour>(template.Id));
    }

    [Fact]
    public void Instances_are_made_ahead_and_unloaded_while_idle()
    {
        var used = PoolingSystem.Pool(template)!;
        PoolingSystem.Preload(template, 3);
        // Nothing was returned yet, so an instance found by id can only come from the preload.
        var idle = PoolingSystem.Pool<PoolableBehaviour>(template.Id)!;
        idle.PushToPool();
        PoolingSystem.Unload(template);
        Assert.Equal((false, true), (idle.IsAlive(), used.IsAlive()));
        Assert.Null(PoolingSystem.Pool<PoolableBehaviour>(template.Id));
    }

    [Fact]
    public void An_effect_bursts_where_it_is_asked_for_be_it_new_or_used()
    {
        // The second round reuses the effect from the first. Its particles must be emitted after
        // the move, or their bounds would lie near the old place, over 200 units away.
        foreach (var place in (Vector3[])[new(100, 0, 0), new(0, 0, 200)])
        {
            var effect = PoolingSystem.Pool(puff, place, Quaternion.Identity)!;
            Assert.InRange(Vector3.Distance(place, effect.ParticleSystem.Bounds.Center), 0, 1);
            effect.PushToPool();
        }
    }

    [Fact]
    public void An_effect_comes_back_when_its_particles_have_gone_and_is_left_alone_when_used_again()
    {
        var effect = PoolingSystem.Pool(puff)!;
        FrameLoop.RunFrames(2, 0.1);
        Assert.True(effect.Owner.IsActive);
        effect.PushToPool();
        Assert.Same(effect, PoolingSystem.Pool(puff));
        // Since the first use 0.4 seconds have run, more than the lifetime, but only 0.2 since the
        // second. A return still pending from the first use would switch the effect off here.
        FrameLoop.RunFrames(2, 0.1);
        Assert.True(effect.Owner.IsActive);
        FrameLoop.RunFrames(10, 0.1);
        Assert.False(effect.Owner.IsActive);
        Assert.Same(effect, PoolingSystem.Pool(puff));
    }
}
