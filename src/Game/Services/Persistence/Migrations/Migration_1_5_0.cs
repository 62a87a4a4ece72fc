/*
 * Turns the flat outfit in a save into one outfit for each of two bodies and makes the female body
 * the current one. The save is parsed into a tree, the character's section is changed in place,
 * and the whole tree is written back, so other sections are carried along. Text that parses to
 * null is returned as it came.
 */
using Newtonsoft.Json.Linq;
using Stowa;

namespace Dova.Persistence.Migrations;

/// <summary>Riders get bodies, each with an outfit of its own: the player's goes to the one that there was.</summary>
public sealed class Migration_1_5_0 : ISaveDataMigration
{
    const string FemaleBody = "FemaleBody";
    const string MaleBody = "MaleBody";

    public string MigrateToVersion => "1.5.0";

    public string Migrate(string saveData)
    {
        if (SavedJson.Parse(saveData) is not { } root)
            return saveData;
        if (root["Character"] is JObject character)
        {
            character["CurrentCharacterBodyId"] = FemaleBody;
            // The old slots are copied before they are replaced: {"Top":"A"} becomes
            // {"FemaleBody":{"Top":"A","Body":"FemaleBody"},"MaleBody":{...}}.
            if (character["CustomizationData"] is JObject customization && customization["EquippedItems"] is JObject equipped)
                customization["EquippedItems"] = new JObject { [FemaleBody] = new JObject(equipped) { ["Body"] = FemaleBody }, [MaleBody] = MaleOutfit() };
        }
        return SavedJson.Write(root);
    }

    static JObject MaleOutfit() => new()
    {
        ["Shoes"] = "Shoes_Sneakers_Canvas_Black",
        ["Bottom"] = "Bottom_CargoPants_Dark",
        ["Top"] = "Top_Hoodie_Base_Grey",
        ["Head"] = "_EmptyHead",
        ["FaceMask"] = "_EmptyFaceMask",
        ["FaceDetail"] = "_EmptyFaceDetail",
        ["Suite"] = "_EmptySuite",
        ["Body"] = MaleBody,
    };
}
