/*
 * Lists the recipes for rider art: the base body, its morphs, garments, display meshes and one
 * icon per item of CustomizationConfig. Distinct keeps a garment shared by bodies or pieces from
 * being listed twice.
 */
using Dova.Art.Riders;
using Dova.CharacterMeta;
using Dova.Engine;
using Dova.Engine.Baking;
using Dova.ResourcesManagement;

namespace Dova.Customization;

/// <summary>Bodies, all that they wear, and the icons of the catalogue.</summary>
public sealed class WardrobeBook : IRecipeBook
{
    public IEnumerable<BakeRecipe> Recipes =>
    [
        new BaseBodyMesh(),
        .. BodyMorph.All,
        .. Physique.All.SelectMany(body => body.Parts).Concat(Pieces.All.SelectMany(piece => piece.Garments)).Distinct()
            .Select(garment => new GarmentMesh(garment)),
        .. Pieces.All.Select(piece => piece.Display).OfType<DisplayMesh>(),
        .. Assets.Require<CustomizationConfig>("configs/cars/CustomizationConfig").All.Select(IconOf),
    ];

    /// <summary>
    /// Bodies need their own case before the fallback, which would take them as plain pieces, and
    /// suites need one because the cast there would throw.
    /// </summary>
    public static OutfitIcon IconOf(WardrobeItemConfig item) => item switch
    {
        CharacterBodyItemConfig body => new(item.Id, PieceOf(body.BodyHairConfig.Default.hair), Wearer: item.Id),
        SuiteItemConfig suite =>
            new(item.Id, string.Join(' ', (suite.Items ?? []).Select(entry => PieceOf(entry.ItemConfig.resourceReference))),
                Physique.All[1].Id),
        _ => new(item.Id, PieceOf(((WardrobeSingleItemConfig)item).resourceReference)),
    };

    /// <summary>
    /// A reference without a path gives an empty string.
    /// </summary>
    static string PieceOf(ResourceReference<SceneObject> template) => template.resourcePath?.Replace(PieceTemplates.Folder, "") ?? "";
}
