/*
 * Brings the game from a built container to its first level. Initialize publishes the container,
 * Start sets off the unawaited loading, and Dispose takes the container provider down again.
 * Loading runs in fixed order: first stage, save, second stage, level.
 */
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.Engine.Tasks;
using Dova.Persistence;

namespace Dova.EntryPoint;

/// <summary>Starts the game.</summary>
public sealed class GameEntryPoint(IResolver scope, PersistenceManager persistenceManager, ILevelProvider levelProvider,
    LevelLoader levelLoader, IReadOnlyList<IGameEntryPointLoadable> loadHeap) : IInitializable, IStartable, IDisposable
{
    public void Initialize() => ContainerProvider.Instance.SetRootContainer(scope);

    public void Start() => LoadAsync().Forget(this);

    public void Dispose() => ContainerProvider.DestroyInstance();

    async Task LoadAsync()
    {
        await LoadStage(EntryPointLoadStage.AfterZalbo);
        // Members of the next stage read saved data, and so may the choice of level.
        persistenceManager.Load();
        await LoadStage(EntryPointLoadStage.AfterSaveLoad);
        await levelLoader.LoadLevelAsync(levelProvider.ResolveLevelConfig());
    }

    async Task LoadStage(EntryPointLoadStage stage)
    {
        // Members are awaited one by one, in the order of the list.
        foreach (var member in loadHeap)
            if (member.Stage == stage)
                await member.OnEntryPointLoading();
    }
}
