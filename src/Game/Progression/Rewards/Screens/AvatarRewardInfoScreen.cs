using Dova.Commands;
using Dova.Engine.Interface;
using Dova.PlayerProfile;
using Dova.UI.Commands;
using Dova.UI.Style;
using Panto;
using static Dova.UI.Style.Kit;

namespace Dova.UI.Rewards;

public sealed class AvatarRewardInfoScreen : Window<AvatarRewardInfoScreenViewModel>
{
    [ViewTemplate]
    static Element Build() => View<AvatarRewardInfoScreen, AvatarRewardInfoScreenViewModel>(out var avatar)
    [
        PopUp(avatar, "reward.avatar-title", m => m.Close, width: 760)
        [
            Face(avatar.Get(m => m.Icon), 280),
            Text(avatar.Get(m => m.Name), Letters.Title),
            Paragraph("reward.avatar-text", Anchor.Top)
        ]
    ];

    [ViewSample]
    static void OfTheLastAvatar(AvatarRewardInfoScreenViewModel avatar, AvatarCustomizationDataManager avatars) =>
        (avatar.Icon.Value, avatar.Name.Value) = (avatars.Config.Configs[^1].Sprite, avatars.Config.Configs[^1].Name);
}

public sealed class OpenAvatarRewardInfoScreen : OpenScreenCommand<AvatarRewardInfoScreen, AvatarRewardInfoScreenViewModel>
{
    AvatarConfig avatar = null!;

    public ICommand Initialize(AvatarConfig config)
    {
        avatar = config;
        return this;
    }

    protected override void WritePayload(AvatarRewardInfoScreenViewModel viewModel) =>
        (viewModel.Icon.Value, viewModel.Name.Value) = (avatar.Sprite, avatar.Name);
}
