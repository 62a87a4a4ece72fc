/*
 * Keeps the player's profile; an avatar with an entry counts as owned, whatever its IsNew says.
 */
using Dova.Customization;

namespace Dova.PlayerProfile;

public struct PlayerProfileSaveData
{
    public string? Name;
    public string? AvatarId;
    public bool IsNameChangePrompted;
    public Dictionary<string, CustomizationItemSaveData>? OwnedAvatars;
}
