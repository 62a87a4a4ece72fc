using Dova.Art.Riders;
using Dova.CharacterMeta;
using Dova.Engine;
using Dova.ResourcesManagement;

namespace Dova.Customization;

public sealed class CharacterBodyItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.Body)
{
    public ResourceReference<SceneObject> LockerRoomBodyResourceReference = new();
    public BodyHairConfig BodyHairConfig = null!;

    /// <summary>The rider as races have him.</summary>
    public ResourceReference<SceneObject> BodyResourceReference => resourceReference;

    /// <summary>Baked art: it is loaded when it is first asked for.</summary>
    public MorphData? MorphData => Physique.Find(Id) is { } physique ? BodyMorph.DataOf(physique.Build) : null;
}
