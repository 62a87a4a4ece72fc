using Dova.Engine;
using Dova.ResourcesManagement;

namespace Dova.Customization;

public sealed class CharacterBodyItemConfig() : WardrobeSingleItemConfig(WardrobeItemType.Body)
{
    public ResourceReference<SceneObject> LockerRoomBodyResourceReference = new();
    public BodyHairConfig BodyHairConfig = null!;

    /// <summary>The rider as races have him.</summary>
    public ResourceReference<SceneObject> BodyResourceReference => resourceReference;
}
