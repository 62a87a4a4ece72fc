using Dova.Engine;
using Dova.Engine.Injection;
using Dova.EntryPoint;
using Dova.GameContent;
using Dova.RaceReward;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class ContentCheckTests : IDisposable
{
    readonly TestGame game = new();
    readonly ContentCheck check;

    public ContentCheckTests() => check = new ContentCheck(game.Resolve<IResolver>());

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_content_of_the_game_has_no_fault()
    {
        check.CheckAllOf(Scenes.FindComponent<GameScope>()!);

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
        config.RewardsByPlace[2] = Json.Read<PlaceRewardData>($$"""{ "Rewards": [{{reward}}] }""")!;

        check.Check(config);

        Assert.Contains(check.Faults, found =>
            found.StartsWith("content/configs/progression/RaceRewardConfig.json: RewardsByPlace[2].Rewards[0]: ") && found.Contains(fault));
    }

    [Fact]
    public void An_id_that_stands_twice_is_found()
    {
        var skins = Assets.Require<VehiclesSkinsConfig>("configs/garage/VehiclesSkinsConfig");
        skins.Configs[1].Id = skins.Configs[0].Id;

        check.Check(skins);

        Assert.Contains($"'{skins.Configs[0].Id}' stands there 2 times", Assert.Single(check.Faults));
    }
}
