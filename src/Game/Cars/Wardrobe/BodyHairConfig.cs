using Dova.Engine;
using Dova.ResourcesManagement;

namespace Dova.Customization;

/// <summary>How much room a piece leaves for hair. It is nothing but its name.</summary>
public sealed class HairType : Asset;

public sealed class HairConfig : Asset
{
    public ResourceReference<SceneObject> hair = new();
    public HairType? HairType;

    public Task<SceneObject?> LoadPrefab(bool async) => hair.Load(async);
}

/// <summary>The hair of one body, for each kind of headwear.</summary>
[NeedsItsFile]
public sealed class BodyHairConfig : Asset
{
    [NotEmpty] public HairConfig[] configs = [];
    public int defaultIndex;

    public IReadOnlyList<HairConfig> Configs => configs;

    public HairConfig Default => configs[defaultIndex];

    public HairConfig GetConfig(HairType? type)
    {
        foreach (var config in configs)
            if (type != null && config.HairType == type)
                return config;
        return Default;
    }
}
