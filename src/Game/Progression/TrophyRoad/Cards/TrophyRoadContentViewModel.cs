/*
 * Wraps a reward's card for the road and passes the animation calls on to it, while subclasses
 * replace the click and some the animation too. A click runs HandleClickCommand, which does
 * nothing unless overridden. Paints and avatars present themselves on a screen of their own
 * instead of animating the card. Commands come by injection, so a card must be injected before it
 * is clicked or presents a look.
 */
using Dova.Challenge;
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.UI.Rewards;
using Vell;

namespace Dova.TrophyRoad;

/// <summary>A reward's card as the road shows it: it knows whether its step is paid, and some kinds tell more on a click.</summary>
public class TrophyRoadContentViewModel : ViewModel
{
    /// <summary>
    /// Filled after construction, when the factory injects the finished card, so a constructor
    /// can't use it yet.
    /// </summary>
    [Inject] readonly CommandsFactory commands = null!;

    public TrophyRoadContentViewModel(RewardContentViewModel card)
    {
        ContentViewModel = card;
        // Bound to the virtual method, so a click runs the subclass's override.
        Click = new(HandleClickCommand);
    }

    public RewardContentViewModel ContentViewModel { get; }
    public ObservableCommand Click { get; }
    public IReadOnlyObservableVariable<bool> IsCollected { get; set; } = new ObservableVariable<bool>(false);
    public ObservableVariable<bool> ShowCollectionIndicator { get; } = new(true);

    /// <summary>A new look that was won since the game started.</summary>
    public ObservableVariable<bool> IsNew { get; } = new(false);

    protected CommandsFactory Commands => commands;

    public void PrepareGrantingAnimation() => ContentViewModel.PrepareGrantingAnimation();

    public virtual Task PlayGrantingAnimation(CancellationToken token) => ContentViewModel.PlayGrantingAnimation(token);

    protected virtual void HandleClickCommand() { }

    protected async Task PresentLookAsync(IGameContent content)
    {
        await commands.Create<ShowTrophyRoadRewardScreenCommand>().SetContent(content).ExecuteAsync();
        // Set only when the screen's task has ended; if that task fails, the card stays unmarked.
        IsNew.Value = true;
    }
}

public sealed class TrophyRoadLevelsContentViewModel(ChallengeLevelsContentViewModel pack) : TrophyRoadContentViewModel(pack)
{
    protected override void HandleClickCommand() => Commands.Create<OpenLevelsRewardInfoScreen>().Initialize(pack).Execute();
}

public sealed class TrophyRoadPaintContentViewModel(PaintContentViewModel paint) : TrophyRoadContentViewModel(paint)
{
    public override Task PlayGrantingAnimation(CancellationToken token) => PresentLookAsync(paint.Content);

    protected override void HandleClickCommand() => Commands.Create<OpenPaintRewardInfoScreen>().Initialize(paint.Content.Paint).Execute();
}

public sealed class TrophyRoadAvatarContentViewModel(AvatarContentViewModel avatar) : TrophyRoadContentViewModel(avatar)
{
    public override Task PlayGrantingAnimation(CancellationToken token) => PresentLookAsync(avatar.Content);

    protected override void HandleClickCommand() => Commands.Create<OpenAvatarRewardInfoScreen>().Initialize(avatar.Content.Avatar).Execute();
}
