using Dova.Engine;
using Dova.Localization;
using Dova.Persistence;
using Dova.Restrictions;
using Vell;

namespace Dova.PlayerProfile;

[NeedsItsFile]
public sealed class PlayerProfileConfig : Asset
{
    /// <summary>Saved for a player who has no name of his own. He is called by it in his own language.</summary>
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

    public ObservableVariable<string> Name { get; } = new(DefaultName);

    public ObservableVariable<AvatarConfig> Avatar { get; } = new(playerProfileConfig.DefaultAvatar);

    static string DefaultName => Strings.Get("profile.default-name");

    /// <summary>He has seen the screen for his name, or has one of his own.</summary>
    public bool IsNameChangePrompted { get; set; }

    public void Load(SaveData saveData)
    {
        var saved = saveData.PlayerProfile;
        Name.Value = string.IsNullOrEmpty(saved.Name) || saved.Name == Config.DefaultName ? DefaultName : saved.Name;
        if (avatarDataManager.TryGetData(saved.AvatarId, out var avatar))
            Avatar.Value = avatar.Config;
        IsNameChangePrompted = saved.IsNameChangePrompted || Name.Value != DefaultName;
    }

    public void Save(ref SaveData saveData)
    {
        saveData.PlayerProfile.Name = Name.Value == DefaultName ? Config.DefaultName : Name.Value;
        saveData.PlayerProfile.AvatarId = Avatar.Value.Id;
        saveData.PlayerProfile.IsNameChangePrompted = IsNameChangePrompted;
    }
}
