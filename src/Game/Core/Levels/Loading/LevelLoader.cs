using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Core.Levels;

/// <summary>Swaps level scenes. One level is loaded at a time; a second request waits for the first.</summary>
public sealed class LevelLoader(Scope currentScope, IReadOnlyList<ILevelLoadFeature> loadFeatures,
    IReadOnlyList<ILevelPostLoadFeature> postLoadFeatures, LevelLoadingLocker loadingLocker) : ILevelSceneProvider
{
    /// <summary>Real seconds in which a new level settles before anything goes on.</summary>
    const float WaitLevelInitTime = 0.3f;

    readonly Scene mainScene = Scenes.All[0];
    Task lastLoad = Task.CompletedTask;

    public Scene? Scene { get; private set; }

    public Task LoadLevelAsync(LevelConfig config) => lastLoad = LoadAfterAsync(lastLoad, config);

    public async Task UnloadCurrentLevelAsync()
    {
        if (Scene is { IsLoaded: true } scene)
            await Scenes.UnloadAsync(scene);
        Scenes.Active = mainScene;
    }

    async Task LoadAfterAsync(Task before, LevelConfig config)
    {
        using var hold = loadingLocker.Lock();
        // Whoever asked for the other level hears of its fault.
        await before.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        await UnloadCurrentLevelAsync();
        Scene = await Scenes.LoadAsync(config.Id, SceneLoadMode.Additive, currentScope, builder => builder.AddInstance(config));
        Scenes.Active = Scene;
        foreach (var feature in loadFeatures)
            await feature.LoadAsync(Scene);
        foreach (var feature in postLoadFeatures)
            await feature.LoadAsync(Scene);
        await Wait.Seconds(WaitLevelInitTime, TimeKind.Unscaled);
        hold.Complete();
    }
}
