/*
 * Shows one avatar in a pop-up, with a text that depends on whether the player owns it. The caller
 * hands the avatar to Initialize and executes the command it returns. WritePayload then fills the
 * view model that the pop-up is bound to.
 */
using Dova.Commands;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.PlayerProfile;
using Dova.UI.Commands;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

public sealed class AvatarRewardInfoScreen : Window<AvatarRewardInfoScreenViewModel>
{
    /// <summary>
    /// The two paragraphs have opposite conditions on IsOwned, so just one of them is shown.
    /// </summary>
    [ViewTemplate]
    static Element Build() => View<AvatarRewardInfoScreen, AvatarRewardInfoScreenViewModel>(out var avatar)
    [
        PopUp(avatar, "reward.avatar-title", m => m.Close, width: 760)
        [
            Face(avatar.Get(m => m.Icon), 280),
            Text(avatar.Get(m => m.Name), Letters.Title),
            Paragraph("reward.avatar-text", Anchor.Top).When(avatar, m => !m.IsOwned.Value),
            Paragraph("road.avatar-won", Anchor.Top).When(avatar, m => m.IsOwned)
        ]
    ];

    [ViewSample]
    static void OfTheLastAvatar(AvatarRewardInfoScreenViewModel avatar, AvatarCustomizationDataManager avatars) =>
        (avatar.Icon.Value, avatar.Name.Value) = (avatars.Config.Configs[^1].Sprite, avatars.Config.Configs[^1].Name);

    [ViewSample]
    static void OfOneThatIsWon(AvatarRewardInfoScreenViewModel avatar, AvatarCustomizationDataManager avatars)
    {
        OfTheLastAvatar(avatar, avatars);
        avatar.IsOwned.Value = true;
    }
}

public sealed class OpenAvatarRewardInfoScreen : OpenScreenCommand<AvatarRewardInfoScreen, AvatarRewardInfoScreenViewModel>
{
    [Inject] readonly AvatarCustomizationDataManager avatars = null!;

    AvatarConfig avatar = null!;

    /// <summary>
    /// Must come before the command is executed, since WritePayload reads the avatar without a null
    /// check. It returns this same instance, which remembers only the latest avatar.
    /// </summary>
    public ICommand Initialize(AvatarConfig config)
    {
        avatar = config;
        return this;
    }

    /// <summary>
    /// Ownership is a copy taken at this moment, so an avatar won later doesn't change the text by
    /// itself.
    /// </summary>
    protected override void WritePayload(AvatarRewardInfoScreenViewModel viewModel) =>
        (viewModel.Icon.Value, viewModel.Name.Value, viewModel.IsOwned.Value) =
            (avatar.Sprite, avatar.Name, avatars.OwnedItemsOrder.ContainsKey(avatar.Id));
}
