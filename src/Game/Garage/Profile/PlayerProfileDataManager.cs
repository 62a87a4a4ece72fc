using Dova.Engine;
using Dova.Persistence;
using Dova.Restrictions;
using Vell;

namespace Dova.PlayerProfile;

[NeedsItsFile]
public sealed class PlayerProfileConfig : Asset
{
    public string DefaultName = "";
    public AvatarConfig DefaultAvatar = null!;

    /// <summary>From when on a race may end with the question for a name.</summary>
    public IRestriction[] ShowLevelEndFirstProfileNameChangeRestrictions = [];
}

/// <summary>The name and the face under which the player races.</summary>
public sealed class PlayerProfileDataManager(PlayerProfileConfig playerProfileConfig, AvatarCustomizationDataManager avatarDataManager)
    : ISavable
{
    public PlayerProfileConfig Config => playerProfileConfig;

    public ObservableVariable<string> Name { get; } = new(playerProfileConfig.DefaultName);

    public ObservableVariable<AvatarConfig> Avatar { get; } = new(playerProfileConfig.DefaultAvatar);

    /// <summary>He has seen the screen for his name, or has one of his own.</summary>
    public bool IsNameChangePrompted { get; set; }

    public void Load(SaveData saveData)
    {
        var saved = saveData.PlayerProfile;
        if (!string.IsNullOrEmpty(saved.Name))
            Name.Value = saved.Name;
        if (avatarDataManager.TryGetData(saved.AvatarId, out var avatar))
            Avatar.Value = avatar.Config;
        IsNameChangePrompted = saved.IsNameChangePrompted || Name.Value != Config.DefaultName;
    }

    public void Save(ref SaveData saveData)
    {
        saveData.PlayerProfile.Name = Name.Value;
        saveData.PlayerProfile.AvatarId = Avatar.Value.Id;
        saveData.PlayerProfile.IsNameChangePrompted = IsNameChangePrompted;
    }
}
