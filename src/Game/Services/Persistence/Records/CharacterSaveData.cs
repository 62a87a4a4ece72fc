/*
 * Joins the current body's id with the outfits stored by body.
 */
namespace Dova.CharacterMeta;

public struct CharacterSaveData
{
    public CharacterCustomizationSaveData CustomizationData;
    public string? CurrentCharacterBodyId;
}
