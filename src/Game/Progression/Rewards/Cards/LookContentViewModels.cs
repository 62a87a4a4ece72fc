/*
 * Passes the name and picture of an avatar, a paint or a wardrobe piece to the base card model;
 * the first two also expose their content.
 */
using Dova.GameContent;

namespace Dova.UI.Rewards;

public sealed class AvatarContentViewModel(AvatarItemContent content) : RewardContentViewModel(content.Avatar.Name, content.Avatar.Sprite)
{
    public AvatarItemContent Content => content;
}

public sealed class PaintContentViewModel(PaintItemContent content) : RewardContentViewModel(content.Paint.Name, content.Paint.Icon)
{
    public PaintItemContent Content => content;
}

public sealed class WardrobeContentViewModel(WardrobeItemContent content) : RewardContentViewModel(content.Config.Name, content.Config.Icon);
