using System.Runtime.ExceptionServices;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Core.Levels;

/// <summary>Swaps level scenes. One level is loaded at a time; a second request waits for the first.</summary>
public sealed class LevelLoader(Scope currentScope, IReadOnlyList<ILevelLoadFeature> loadFeatures,
    IReadOnlyList<ILevelPostLoadFeature> postLoadFeatures, LevelLoadingLocker loadingLocker, ILevelsConfigProvider levels,
    IReadOnlyList<ILevelPreparation> preparations) : ILevelSceneProvider
{
    /// <summary>Real seconds in which a new level settles before anything goes on.</summary>
    const float WaitLevelInitTime = 0.3f;

    readonly Scene mainScene = Scenes.All[0];
    Task lastLoad = Task.CompletedTask;

    public Scene? Scene { get; private set; }

    /// <summary>Also after a level has come, when the next was asked for meanwhile.</summary>
    public bool IsLoading => !lastLoad.IsCompleted;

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
        foreach (var preparation in preparations)
            await preparation.PrepareAsync(config);
        Scene = await LoadSceneAsync(config);
        Scenes.Active = Scene;
        Time.RestartSteps();
        foreach (var feature in loadFeatures)
            await feature.LoadAsync(Scene);
        foreach (var feature in postLoadFeatures)
            await feature.LoadAsync(Scene);
        await Wait.Seconds(WaitLevelInitTime, TimeKind.Unscaled);
        foreach (var feature in postLoadFeatures)
            await feature.Remainder;
        if (Scenes.FindComponent<LevelScope>()?.Resolve<LevelEntryPoint>() is { Fault: { } fault })
            throw new InvalidOperationException($"The race of the level '{Scene.Name}' could not be set up.", fault);
        hold.Complete();
    }

    /// <summary>A level that can't be built must not end the player's way: the next one that can is ridden in its place.</summary>
    async Task<Scene> LoadSceneAsync(LevelConfig wanted)
    {
        var all = levels.Configs;
        var after = Array.IndexOf(all, wanted) + 1;
        var choices = new Queue<LevelConfig>([wanted, .. all[after..].Concat(all[..after]).Where(level => level != wanted)]);
        var faults = new List<(string Level, Exception Fault)>();
        while (choices.TryDequeue(out var config))
            try
            {
                var scene = await Scenes.AddAsync(config.Id, currentScope, builder => builder.AddInstance(config));
                foreach (var (level, fault) in faults)
                    Log.Error($"[LevelLoader] The level '{level}' can't be loaded, '{config.Id}' takes its place: {fault.Message}");
                return scene;
            }
            catch (Exception e)
            {
                faults.Add((config.Id, e));
            }
        // What brings down every level is one fault, and the caller's to tell.
        ExceptionDispatchInfo.Throw(faults[0].Fault);
        return null;
    }
}
