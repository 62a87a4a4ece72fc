/*
 * Feeds saves of older versions to PersistenceManager and looks at the record that comes out after
 * its migrations. The manager reads from Source, an in-memory save, and hands the migrated record
 * to Witness, which only keeps it for the assertions. One test follows the steps through the log
 * instead, since the manager writes a line for each migration it runs.
 */
using Dova.Customization;
using Dova.Engine;
using Dova.Persistence;
using Newtonsoft.Json.Linq;
using Stowa;

namespace Dova.Game.Tests;

public sealed class MigrationTests
{
    [Fact]
    public void A_save_of_version_1_2_arrives_in_todays_layout()
    {
        var record = Load("1.2.0", """
            {
              "Levels": { "CompletedCount": 12 },
              "VehiclesUpgrades": { "Upgrades": { "Bike": { "IsUnlocked": true, "UpgradeSteps": { "speed": 4 } } } },
              "Character": { "CustomizationData": { "ShoesId": "", "TopId": "Top_Jacket_Red" } },
              "VipOffer": { "ExpirationTimestamp": "2026-01-02T03:04:05Z" }
            }
            """);

        Assert.Equal(12, record.Levels.CompletedCount);
        Assert.Equal(4, record.Vehicles.VehiclesData![Dova.Core.Cars.VehicleType.Bike].UpgradeSteps!["speed"]);
        // The old save names no body, so the migration picks one and then keeps an outfit for each
        // of the two bodies.
        Assert.Equal("FemaleBody", record.Character.CurrentCharacterBodyId);
        var outfits = record.Character.CustomizationData.EquippedItems!;
        Assert.Equal(["FemaleBody", "MaleBody"], outfits.Keys);
        // The empty ShoesId leaves no entry, and the body itself becomes an item of the outfit.
        Assert.Equal(new() { [WardrobeItemType.Top] = "Top_Jacket_Red", [WardrobeItemType.Body] = "FemaleBody" }, outfits["FemaleBody"]);
        Assert.Equal(Enum.GetValues<WardrobeItemType>(), outfits["MaleBody"].Keys);
        Assert.Equal(new DateTime(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc), record.VipOffer.ExpirationTimestamp);
        // DateTime equality ignores Kind, so the line above would also pass for a local or
        // unspecified time.
        Assert.Equal(DateTimeKind.Utc, record.VipOffer.ExpirationTimestamp.Kind);
    }

    /// <summary>
    /// The first save has no EquippedItems, and none are made up. The second has one flat outfit,
    /// which becomes one for each of two bodies. The third is already sorted by body, so it keeps
    /// its single outfit, and its missing body id stays null because no step fills it.
    /// </summary>
    [Theory]
    [InlineData("1.2.0", """{"Character":{"CustomizationData":{}}}""", "FemaleBody", null)]
    [InlineData("1.4.1", """{"Character":{"CustomizationData":{"EquippedItems":{"Top":"T"}}}}""", "FemaleBody", 2)]
    [InlineData("1.5.0", """{"Character":{"CustomizationData":{"EquippedItems":{"MaleBody":{"Top":"T"}}}}}""", null, 1)]
    public void Only_the_missing_steps_run(string version, string data, string? body, int? outfits)
    {
        var character = Load(version, data).Character;

        Assert.Equal(body, character.CurrentCharacterBodyId);
        Assert.Equal(outfits, character.CustomizationData.EquippedItems?.Count);
    }

    /// <summary>One that isn't listed never runs, and one to a version that is yet to come runs at each start.</summary>
    [Fact]
    public void All_steps_run_in_the_order_of_their_versions_up_to_todays()
    {
        List<string> steps = [];
        App.Reset();
        // Takes the fourth word of lines such as "Migration X -> 1.2.3", so the wording of that
        // log line is part of what this test depends on.
        Log.Written += entry => steps.AddRange(entry.Text.Split(' ') is ["Migration", _, "->", var version, ..] ? [version] : []);
        new PersistenceManager(new Source(new SaveObject { Data = "{}", Version = "1.0.0" }), []).Load();

        var known = typeof(SaveData).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(ISaveDataMigration)));
        // Version.Parse sorts by number; as plain text, 1.10 would come before 1.9. Creating the
        // steps by reflection requires a constructor without parameters.
        Assert.Equal(known.Select(step => ((ISaveDataMigration)Activator.CreateInstance(step)!).MigrateToVersion).OrderBy(Version.Parse), steps);
        // The order was checked just above, so the last step is also the highest version.
        Assert.True(Version.Parse(steps[^1]) <= Version.Parse(App.Version), $"The game itself is of version {App.Version}.");
    }

    /// <summary>
    /// Parsing the text first makes a typing error in a test's JSON fail here and not inside the
    /// manager.
    /// </summary>
    static SaveData Load(string version, string data)
    {
        App.Reset();
        var witness = new Witness();
        var source = new Source(new SaveObject { Data = JObject.Parse(data).ToString(), Version = version });
        new PersistenceManager(source, [witness]).Load();
        return witness.Record;
    }

    sealed class Source(SaveObject save) : ISaveSource
    {
        public SaveObject Load() => save;

        /// <summary>
        /// Reports success but drops the data, so the source keeps handing out the save it was made
        /// with.
        /// </summary>
        public bool Save(SaveObject other) => true;
    }

    sealed class Witness : ISavable
    {
        public SaveData Record;

        public void Load(SaveData saveData) => Record = saveData;

        public void Save(ref SaveData saveData) { }
    }
}
