/*
 * Runs the roadmap's part after a race: the roadmap screen first, then the reward screen for the
 * item just reached, and last the postprocessor, once that screen has gone. It ends early when the
 * roadmap isn't available or no item was reached.
 */
using Dova.Commands;
using Dova.Core.Levels;
using Dova.Engine.Injection;
using Dova.UI.Rewards;

namespace Dova.UnlockRoadmap;

/// <summary>After a race: shows the way to the next unlock, and presents it if this race has reached it.</summary>
public sealed class TryShowUnlockRoadmapCommand : IAsyncCommand
{
    [Inject] readonly UnlockRoadmapController roadmapController = null!;
    [Inject] readonly LevelsDataManager levelsDataManager = null!;
    [Inject] readonly UnlockRoadmapContentPostprocessor contentPostprocessor = null!;
    [Inject] readonly CommandsFactory commands = null!;

    public async Task ExecuteAsync()
    {
        if (!roadmapController.IsAvailable)
            return;
        await commands.Create<ShowUnlockRoadmapScreenCommand>().ExecuteAsync();
        var completed = levelsDataManager.CompletedCount.Value;
        // Only an exact match counts: an item at level 5 is presented at 5 completed levels, not
        // at 6. Among items with the same level, the first in roadmap order is taken.
        if (roadmapController.RoadmapItems.FirstOrDefault(item => item.UnlockLevel.Value == completed) is not { } reached)
            return;
        var show = commands.Create<ShowRewardScreenCommand>();
        (show.Content, show.ShowContinueButton, show.ShowClaimButton) = (reached.Content, true, false);
        await show.ExecuteAsync();
        contentPostprocessor.Process(reached.Content);
    }
}
