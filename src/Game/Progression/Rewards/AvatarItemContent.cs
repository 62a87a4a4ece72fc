/*
 * Grants an avatar as a reward: the content names the avatar, and the processor looks it up by id
 * in the player's avatar data and marks it as owned and new.
 */
using Dova.PlayerProfile;

namespace Dova.GameContent;

public sealed class AvatarItemContent : IUnlockContent, ICheckedContent
{
    public AvatarConfig Avatar = null!;

    public void Check(IContentCheck check) => check.Require(
        check.Resolve<AvatarCustomizationDataManager>().TryGetData(Avatar.Id, out _), $"The avatar '{Avatar.Id}' isn't in the catalogue.");

    public override string ToString() => $"Plate : {Avatar.Id}";
}

public sealed class AvatarItemContentProcessor(AvatarCustomizationDataManager avatars) : GameContentProcessor<AvatarItemContent>
{
    protected override void Process(AvatarItemContent content, IGameContentHandler context, string? source)
    {
        // An avatar that is owned already keeps its IsNew flag, so a second grant doesn't announce
        // it again.
        if (avatars.TryGetData(content.Avatar.Id, out var avatar) && !avatar.IsOwned.Value)
            (avatar.IsOwned.Value, avatar.IsNew.Value) = (true, true);
    }
}
