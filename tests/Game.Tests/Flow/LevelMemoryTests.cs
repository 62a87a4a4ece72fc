/*
 * Checks that a level can be collected after the next one has loaded, whatever the effect pool,
 * the race screen or the results held of it. Each test gets only a WeakReference to the track from
 * its helper, moves on, collects and expects the target to be dead. The helpers must not be
 * inlined, as a strong reference left in the test's own frame could keep the track alive.
 */
using System.Runtime.CompilerServices;
using Dova.Engine;
using Dova.UI;
using Dova.VFX;
using EasyPooling;

namespace Dova.Game.Tests;

public sealed class LevelMemoryTests
{
    [Fact]
    public void An_effect_that_waits_in_the_pool_does_not_keep_its_level_in_memory()
    {
        using var game = new TestGame();
        var left = ParkAnEffectOnTheTrack();

        game.Load("Beach");
        GC.Collect();

        Assert.False(left.IsAlive);
    }

    [Fact]
    public void The_screen_of_the_last_race_does_not_keep_its_level_in_memory()
    {
        using var game = new TestGame();
        var left = StartTheRace(game);

        game.Load("Beach");
        GC.Collect();

        Assert.False(left.IsAlive);
    }

    [Fact]
    public void The_results_of_the_last_race_do_not_keep_its_level_in_memory()
    {
        using var game = new TestGame();
        var left = FinishTheRace(game);

        game.GoToNextGrid();
        GC.Collect();

        Assert.False(left.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference FinishTheRace(TestGame game)
    {
        var track = new WeakReference(Scenes.FindComponent<Weftline.Racetrack>());
        game.FinishAs(1);
        return track;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference StartTheRace(TestGame game)
    {
        TestGame.Steer(0, 1);
        game.WaitFor<RaceScreen>();
        return new WeakReference(Scenes.FindComponent<Weftline.Racetrack>());
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference ParkAnEffectOnTheTrack()
    {
        var track = Scenes.FindComponent<Weftline.Racetrack>()!;
        // The pushed effect is given the track's transform, which is the link that could hold the
        // level.
        PoolingSystem.Push(PoolingSystem.Pool<PoolableParticles>(PooledEffects.Explosion)!, track.Transform);
        return new WeakReference(track);
    }
}
