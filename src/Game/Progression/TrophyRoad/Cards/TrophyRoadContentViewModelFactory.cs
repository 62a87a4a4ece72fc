/*
 * Chooses the road's wrapper for a reward by the type of its ordinary card, ties it to its step's
 * paid flag and injects it. CardOf makes the choice for both Create and CanShow, so the check and
 * the building can't disagree on a type.
 */
using Dova.Challenge;
using Dova.Engine.Injection;
using Dova.GameContent;
using Dova.UI.Rewards;

namespace Dova.TrophyRoad;

public sealed class TrophyRoadContentViewModelFactory(IResolver resolver, RewardContentViewModelFactory rewards)
{
    /// <summary>The card of one of a step's rewards.</summary>
    public TrophyRoadContentViewModel Create(IGameContent content, TrophyRoadStepData step)
    {
        var model = CardOf(content) ?? throw new ArgumentException($"Unsupported content type {content.GetType().Name}");
        // The step's variable itself is shared, not its present value, so the card follows when
        // the step is paid later.
        model.IsCollected = step.IsRewardCollected;
        resolver.Inject(model);
        return model;
    }

    public bool CanShow(IGameContent content) => CardOf(content) != null;

    /// <summary>
    /// A type that isn't listed gives null, which makes CanShow false and Create throw.
    /// </summary>
    TrophyRoadContentViewModel? CardOf(IGameContent content) => rewards.Create(content) switch
    {
        RewardContentViewModel card and (SoftCurrencyContentViewModel or HardCurrencyContentViewModel or TicketContentViewModel
            or NitroTokenContentViewModel or UnlockNitroContentViewModel or UnlockChallengesContentViewModel) => new TrophyRoadContentViewModel(card),
        PaintContentViewModel paint => new TrophyRoadPaintContentViewModel(paint),
        ChallengeLevelsContentViewModel pack => new TrophyRoadLevelsContentViewModel(pack),
        AvatarContentViewModel avatar => new TrophyRoadAvatarContentViewModel(avatar),
        _ => null,
    };
}
