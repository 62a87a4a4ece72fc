using Dova.Customization;

namespace Dova.CharacterMeta;

/// <summary>Wears the body's hair in the style that its headwear leaves room for.</summary>
public sealed class HairSocket : CharacterItemSocket
{
    BodyHairConfig? currentBodyHairConfig;
    HairType? currentHairType;

    public void UpdateBodyHairConfig(BodyHairConfig? bodyHairConfig)
    {
        currentBodyHairConfig = bodyHairConfig;
        UpdateHair(currentHairType);
    }

    public void UpdateHair(HairType? hairType)
    {
        currentHairType = hairType;
        if (currentBodyHairConfig != null)
            Wear(currentBodyHairConfig.GetConfig(hairType).hair.Load(), cover: false, WardrobeItemFit.Default);
    }
}
