using Dova.Customization;

namespace Dova.PlayerProfile;

/// <summary>Hands out the avatars of one race's rivals: each fits its rider if it can, and no two riders share one.</summary>
public sealed class RivalAvatars(AvatarCustomizationDataManager avatars, PlayerProfileDataManager playerProfile)
{
    readonly HashSet<AvatarConfig> taken = [playerProfile.Avatar.Value];

    public AvatarConfig Take(WardrobeItemConfig? body)
    {
        var avatar = avatars.Config.Configs
            .OrderBy(taken.Contains)
            .ThenBy(candidate => !candidate.FitsBodies.Contains(body))
            .ThenBy(candidate => candidate.FitsBodies.Length > 0)
            .First();
        taken.Add(avatar);
        return avatar;
    }
}
