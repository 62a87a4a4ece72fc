using Dova.EntryPoint;
using Dova.Persistence;

namespace Dova.Offers;

/// <summary>Shows the offer whose turn it is before a race. The game has none yet.</summary>
public sealed class OffersPresenter : ISavable, IGameEntryPointLoadable
{
    public EntryPointLoadStage Stage => EntryPointLoadStage.AfterSaveLoad;

    public Task OnEntryPointLoading() => Task.CompletedTask;

    public Task TryPresentNextAsync() => Task.CompletedTask;

    public void Load(SaveData saveData) { }

    public void Save(ref SaveData saveData) { }
}
