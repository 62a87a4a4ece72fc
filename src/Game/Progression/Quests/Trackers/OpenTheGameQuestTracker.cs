using Dova.EntryPoint;

namespace Dova.Quests;

/// <summary>Fires late in the start-up, so that it counts for the day that may just have begun.</summary>
public sealed class OpenTheGameQuestTracker() : BaseQuestTracker(QuestType.OpenTheGame), IGameEntryPointLoadable
{
    public EntryPointLoadStage Stage => EntryPointLoadStage.BeforeGame;

    public Task OnEntryPointLoading()
    {
        FireEvent();
        return Task.CompletedTask;
    }
}
