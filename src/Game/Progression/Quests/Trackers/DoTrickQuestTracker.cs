/*
 * Passes each TrickStarted of the tricks provider to the DoTrick tracker, from Initialize until
 * Dispose.
 */
using Dova.Core.Levels;
using Dova.Engine.Injection;

namespace Dova.Quests;

public sealed class DoTrickQuestTracker() : BaseQuestTracker(QuestType.DoTrick);

public sealed class DoTrickQuestNotifier(DoTrickQuestTracker tracker, PlayerTricksProvider tricksProvider) : IInitializable, IDisposable
{
    public void Initialize() => tricksProvider.TrickStarted += OnTrickStarted;

    public void Dispose() => tricksProvider.TrickStarted -= OnTrickStarted;

    /// <summary>
    /// Adds 1 as the trick starts, however it ends.
    /// </summary>
    void OnTrickStarted() => tracker.FireEvent();
}
