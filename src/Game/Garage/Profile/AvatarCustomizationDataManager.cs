/*
 * Tracks the ownership of avatars through the shared base class: the constructor gives it the
 * configs, CreateItem wraps a config in its item data, and Load and Save direct it to OwnedAvatars
 * in the player's saved profile.
 */
using Dova.Customization;
using Dova.Persistence;

namespace Dova.PlayerProfile;

public sealed class AvatarItemData(AvatarConfig config) : CustomizationItemData<AvatarConfig>(config);

/// <summary>Which avatars the player owns.</summary>
public sealed class AvatarCustomizationDataManager : BaseCustomizationDataManager<AvatarItemData, AvatarConfig>
{
    public AvatarCustomizationDataManager(AvatarsConfig config)
    {
        Config = config;
        Init(config.Configs);
    }

    public AvatarsConfig Config { get; }

    public override void Load(SaveData saveData) => Load(saveData.PlayerProfile.OwnedAvatars);

    public override void Save(ref SaveData saveData) => Save(ref saveData.PlayerProfile.OwnedAvatars);

    protected override AvatarItemData CreateItem(AvatarConfig config) => new(config);
}
