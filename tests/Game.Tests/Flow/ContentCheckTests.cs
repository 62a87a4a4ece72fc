/*
 * Runs ContentCheck over the game's real configuration, which must be without fault, and over
 * configuration spoilt on purpose, whose faults must name file and entry. The tests change a
 * loaded asset in memory and hand that same object to the check, which gathers what it finds in
 * Faults. A further test compares loaded records with their JSON files through Hidden, to find
 * settings that a file doesn't show. Each case has its own game, whose resolver the check needs.
 */
using System.Collections;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.Inventory;
using Dova.RaceReward;
using Dova.TrophyRoad;
using Dova.Vehicles;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Dova.Game.Tests;

public sealed class ContentCheckTests : IDisposable
{
    /// <summary>
    /// The serializer's own contracts give the property names as they stand in JSON, including
    /// renamed and ignored ones.
    /// </summary>
    static readonly IContractResolver Contracts = Json.Settings(skipBadMembers: false).ContractResolver!;

    readonly TestGame game = new();
    readonly ContentCheck check;

    public ContentCheckTests() => check = new ContentCheck(game.Resolve<IResolver>());

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_content_of_the_game_has_no_fault()
    {
        check.CheckAllOf(Scenes.FindComponent<GameScope>()!);

        // The faults that the game met while starting count too, and the message lists all of them
        // at once.
        Assert.True(check.Faults.Count + game.Faults.Count == 0, string.Join('\n', check.Faults.Concat(game.Faults)));
    }

    [Theory]
    [InlineData("""{ "$type": "UnlockNitroContent" }""", "can be had only once")]
    [InlineData("""{ "$type": "InventoryItemContent", "Type": "AdSkipToken", "Amount": 1 }""", "No card can show")]
    [InlineData("""{ "$type": "InventoryItemContent", "Type": "SoftCurrency" }""", "worth nothing")]
    [InlineData("""{ "$type": "PaintItemContent", "Paint": { "id": "red" } }""", "Nothing can grant")]
    [InlineData("""{ "$type": "AvatarItemContent", "Avatar": { "id": "plaid" } }""", "'plaid' isn't in the catalogue")]
    [InlineData("null", "is empty")]
    public void A_bad_reward_is_named_with_file_and_entry(string reward, string fault)
    {
        var config = Assets.Require<RaceRewardConfig>("configs/progression/RaceRewardConfig");
        // Reading the reward from JSON takes the same way as a real file, so "$type" is resolved
        // and "null" becomes an empty entry in the list.
        config.RewardsByPlace[2] = Json.Read<PlaceRewardData>($$"""{ "Rewards": [{{reward}}] }""")!;

        check.Check(config);

        // Other faults may come along with the bad reward; one with the right place and reason is
        // enough.
        Assert.Contains(check.Faults, found =>
            found.StartsWith("content/configs/progression/RaceRewardConfig.json: RewardsByPlace[2].Rewards[0]: ") && found.Contains(fault));
    }

    /// <summary>It shows all that comes with a league, and the first reward of any other step.</summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(2, 0, false)]
    [InlineData(2, 1, true)]
    public void A_reward_that_the_trophy_road_shows_and_has_no_card_for_is_named_with_its_step(int step, int place, bool isFine)
    {
        var road = Assets.Require<TrophyRoadConfig>("configs/progression/TrophyRoadConfig");
        IGameContent[] rewards = [new InventoryItemContent(ItemType.SoftCurrency, 10), new InventoryItemContent(ItemType.SoftCurrency, 10)];
        // A garment serves as the reward without a card. In step 0 it is found even in second
        // place, in step 2 only in first place, so the pair (2, 1) passes.
        rewards[place] = new WardrobeItemContent { Config = Assets.Require<WardrobeItemConfig>("configs/cars/wardrobe/Bottom_Dino") };
        road.Leagues[1].Steps[step].Rewards = rewards;

        check.Check(road);

        Assert.Equal(isFine, check.Faults.Count == 0);
        Assert.All(check.Faults, fault => Assert.StartsWith($"content/configs/progression/TrophyRoadConfig.json: Leagues[1].Steps[{step}]: ", fault));
    }

    [Fact]
    public void An_id_that_stands_twice_is_found()
    {
        var skins = Assets.Require<VehiclesSkinsConfig>("configs/garage/VehiclesSkinsConfig");
        skins.Configs[1].Id = skins.Configs[0].Id;

        check.Check(skins);

        // Two entries with one id give a single fault with a count, not one for each entry.
        Assert.Contains($"'{skins.Configs[0].Id}' stands there 2 times", Assert.Single(check.Faults));
    }

    /// <summary>
    /// A file shows each number, flag and choice that can be tuned, also in the records within it and in the first entry of a list. It may
    /// leave out what is none (a curve, a list, another file). What names its "$type", as garments and conditions do, says only what is special.
    /// </summary>
    [Theory]
    [InlineData("cars")]
    [InlineData("race")]
    public void Configuration_shows_all_that_can_be_tuned(string folder)
    {
        game.Load("Cranes");
        // Finding the templates loads the files that they refer to, which would otherwise seem
        // unused. ToArray takes the paths beforehand, so loading can't disturb the enumeration.
        foreach (var path in Templates.Paths.Where(path => path.StartsWith("Rigs/") || path.StartsWith("Roads/")).ToArray())
            Templates.Find(path);
        // A lookup, unlike a dictionary, accepts a path that was loaded more than once; the first
        // asset is then compared.
        var loaded = Assets.All.ToLookup(asset => $"content/{asset.Path}.json", asset => asset.Asset);

        // Starts from the files on disk, not from the loaded assets, so a file that nothing has
        // loaded is reported as well.
        var hidden = from file in Directory.EnumerateFiles(Path.Combine(Assets.ContentPath, "configs", folder), "*.json", SearchOption.AllDirectories)
                     let name = $"content/{Path.GetRelativePath(Assets.ContentPath, file).Replace('\\', '/')}"
                     from member in loaded.Contains(name) ? Hidden(loaded[name].First(), LikeFile.Read(file)) : ["is used by nothing"]
                     select $"{name}: {member}";
        Assert.True(!hidden.Any(), string.Join('\n', hidden));
    }

    /// <summary>
    /// Walks a record and its JSON side by side and returns the paths of missing members, such as
    /// "Outer.Inner".
    /// </summary>
    static IEnumerable<string> Hidden(object? record, JToken shown)
    {
        // The first entry stands for the whole list, so later ones may be shorter.
        if (record is IList { Count: > 0 } entries && shown is JArray { First: { } first })
            return Hidden(entries[0], first);
        if (shown is not JObject members || members.ContainsKey("$type") || Contracts.ResolveContract(record!.GetType()) is not JsonObjectContract contract)
            return [];
        // A missing value type gives an empty string, which becomes the member's bare name. A
        // missing reference, such as a list or another file, gives nothing. A member that is there
        // is searched in turn, with its name put before each finding.
        return from member in contract.Properties
               where member is { Readable: true, Writable: true, Ignored: false }
               let value = member.ValueProvider!.GetValue(record)
               from missing in members[member.PropertyName!] is { } inner ? Hidden(value, inner) : value is ValueType ? [""] : Array.Empty<string>()
               select $"{member.PropertyName}{(missing.Length > 0 ? "." : "")}{missing}";
    }
}
