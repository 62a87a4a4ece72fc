/*
 * Presents the saved profile for display: the name is the data manager's own variable, while the
 * avatar is turned into its sprite.
 */
using Dova.Engine.Canvas2D;
using Vell;

namespace Dova.PlayerProfile;

/// <summary>The player's name and picture, wherever they are shown.</summary>
public sealed class PlayerProfileViewModel : ViewModel, IDisposable
{
    readonly PlayerProfileDataManager playerProfile;

    public PlayerProfileViewModel(PlayerProfileDataManager playerProfile)
    {
        this.playerProfile = playerProfile;
        Avatar = new(playerProfile.Avatar.Value.Sprite);
        // Avatar begins with the current sprite, and from here on each Changed replaces it until
        // Dispose.
        playerProfile.Avatar.Changed += ShowAvatar;
    }

    public ObservableVariable<string> Name => playerProfile.Name;

    public ObservableVariable<Sprite> Avatar { get; }

    public void Dispose() => playerProfile.Avatar.Changed -= ShowAvatar;

    void ShowAvatar(AvatarConfig avatar) => Avatar.Value = avatar.Sprite;
}
