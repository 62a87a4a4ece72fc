using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Canvas2D;

namespace Dova.PlayerProfile;

/// <summary>A portrait that stands for a rider.</summary>
public sealed class AvatarConfig : CustomizationItemConfig
{
    public Sprite Sprite = null!;
}

public sealed class AvatarsConfig : Asset
{
    public AvatarConfig[] Configs = [];
}
