/*
 * Checks that LevelLoader brings in one level at a time and recovers from one that fails. The
 * constructor registers tiny scenes, notes their coming and going in events, and builds a scope in
 * which the loader shares its locker with the tests. The tests move time on by running frames, so
 * they can look at the states in between.
 */
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;

namespace Dova.Game.Tests;

public sealed class LevelLoaderTests : IDisposable
{
    readonly LevelLoadingLocker locker = new();
    readonly LevelLoader loader;
    readonly List<string> events = [];

    public LevelLoaderTests()
    {
        App.Reset();
        Scenes.Register("Boot", () => { });
        Scenes.Register("Broken", () => throw new InvalidDataException("broken"));
        foreach (var name in (string[])["A", "B"])
            Scenes.Register(name, () => new SceneObject(name).AddComponent<TestLevel>());
        Scenes.Load("Boot");
        // Subscribed after Boot has loaded, so its arrival isn't in the list.
        Scenes.Loaded += (scene, _) => events.Add($"{scene.Name} in");
        Scenes.Unloaded += scene => events.Add($"{scene.Name} out");
        loader = new Scope("game", builder =>
        {
            builder.AddInstance(locker);
            builder.AddInstance<ILevelsConfigProvider>(new LevelsConfig());
            builder.Add<LevelLoader>();
        }).Resolve<LevelLoader>();
    }

    public void Dispose() => App.Reset();

    [Fact]
    public void A_second_level_waits_until_the_first_is_there()
    {
        var first = loader.LoadLevelAsync(new LevelConfig { Id = "A" });
        var second = loader.LoadLevelAsync(new LevelConfig { Id = "B" });
        FrameLoop.RunFrames(10);
        Assert.Equal(["A in"], events);
        Assert.Equal("A", Scenes.FindComponent<TestLevel>()!.Resolve<LevelConfig>().Id);
        // The first level is in but the second still waits, so the lock mustn't open in between.
        Assert.False(locker.WaitUnlockAsync().IsCompleted);

        FrameLoop.RunFrames(60);

        Assert.True(first.IsCompletedSuccessfully && second.IsCompletedSuccessfully && locker.WaitUnlockAsync().IsCompletedSuccessfully);
        Assert.Equal(["A in", "A out", "B in"], events);
        Assert.Equal("B", Scenes.Active.Name);
    }

    [Fact]
    public void After_a_level_that_fails_the_next_one_loads()
    {
        var broken = loader.LoadLevelAsync(new LevelConfig { Id = "Broken" });
        // Taken while the level is loading; its failure has to cancel this wait, not complete it.
        var waiting = locker.WaitUnlockAsync();
        FrameLoop.RunFrames(5);
        Assert.True(broken.IsFaulted && waiting.IsCanceled);

        var sound = loader.LoadLevelAsync(new LevelConfig { Id = "A" });
        FrameLoop.RunFrames(60);
        Assert.True(sound.IsCompletedSuccessfully && locker.WaitUnlockAsync().IsCompletedSuccessfully);
    }

    sealed class TestLevel : ScopeComponent
    {
        /// <summary>
        /// Adds nothing, so the LevelConfig that the test resolves here must come from the loader.
        /// </summary>
        protected override void Configure(ScopeBuilder builder) { }
    }
}
