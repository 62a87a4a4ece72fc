using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Dova.PlayerProfile;

/// <summary>A portrait that stands for a rider.</summary>
public sealed class AvatarConfig : CustomizationItemConfig
{
    public Sprite Sprite = null!;

    /// <summary>The rivals who could be the one in the picture. Without any it shows no face, and fits whoever is left.</summary>
    public CharacterBodyItemConfig[] FitsBodies = [];
}

public sealed class AvatarsConfig : Asset
{
    public AvatarConfig[] Configs = [];
}
