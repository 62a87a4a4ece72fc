/*
 * Rewrites the save's JSON text for version 1.3.0: it parses the text, changes the tree in place
 * and writes it back. Text that SavedJson.Parse gives no root for is returned unchanged. Sections
 * that are absent are passed over.
 */
using Newtonsoft.Json.Linq;
using Stowa;

namespace Dova.Persistence.Migrations;

/// <summary>Equipped items move from one member a slot into one map, vehicles' upgrades into the vehicles' own records.</summary>
public sealed class Migration_1_3_0 : ISaveDataMigration
{
    static readonly string[] Slots = ["Shoes", "Bottom", "Top", "Head", "FaceMask", "FaceDetail"];

    public string MigrateToVersion => "1.3.0";

    public string Migrate(string saveData)
    {
        if (SavedJson.Parse(saveData) is not { } root)
            return saveData;
        if (root["Character"] is JObject character && character["CustomizationData"] is JObject customization)
            MoveEquippedItems(customization);
        MoveUpgrades(root);
        return SavedJson.Write(root);
    }

    static void MoveEquippedItems(JObject customization)
    {
        // A "ShoesId" of "a" becomes "Shoes": "a" in the map. Empty or non-string ids are left
        // out, and without any id no map is written.
        var equipped = new JObject();
        foreach (var slot in Slots)
            if (customization[slot + "Id"] is JValue { Value: string { Length: > 0 } id })
                equipped[slot] = id;
        if (equipped.Count > 0)
            customization["EquippedItems"] = equipped;
    }

    static void MoveUpgrades(JObject root)
    {
        if (root.Property("VehiclesUpgrades") is { } upgrades)
        {
            upgrades.Remove();
            root["Vehicles"] = upgrades.Value;
        }
        // Comes after the renaming above, so that "VehiclesUpgrades": {"Upgrades": X} ends as
        // "Vehicles": {"VehiclesData": X}.
        if (root["Vehicles"] is JObject vehicles && vehicles.Property("Upgrades") is { } data)
        {
            data.Remove();
            vehicles["VehiclesData"] = data.Value;
        }
    }
}
