/*
 * Feeds hand-written JSON sections to the loaders of remote settings and checks what each does to
 * the settings the game already holds. Load puts a section into the publisher's static config by
 * field name, then finds and runs the loader whose type name contains the same key. The tests
 * compare the settings, or their logged form, before and after. The game must be started first,
 * because the loaders are resolved from its scope. App.Reset runs around each test, since the app
 * is static.
 */
using Brimlo;
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.EntryPoint;
using Dova.Remote;

namespace Dova.Game.Tests;

public sealed class RemoteSectionTests : IDisposable
{
    /// <summary>
    /// Meets the rule that the last threshold is Infinity, so the rows using it get as far as the
    /// check they are about. In those rows the spaces around {{Last}} keep the JSON braces apart
    /// from the braces of the interpolation.
    /// </summary>
    const string Last = "\"WinRate\":\"Infinity\"";

    public RemoteSectionTests() => App.Reset();

    public void Dispose() => App.Reset();

    /// <summary>
    /// Each row has the loader's key, the section and a part of the expected log line. That part
    /// needs to occur in just one of the lines, so a section with several bad values may log more.
    /// </summary>
    [Theory]
    [InlineData("Bots", """{"AIConfigs":{"Ace":{"OpponentSpeedGainMultiplier":0}}}""", "Invalid OpponentSpeedGainMultiplier (0), kept local value")]
    [InlineData("Bots", """{"AIConfigs":{"Ace":{"NitroFullChargeProbability":1.01}}}""", "Invalid NitroFullChargeProbability (1.01)")]
    [InlineData("Bots", """{"AIConfigs":{"ace":{"SpeedChangeDamping":0},"Ace":null}}""", "Unknown AI config 'ace', ignored")]
    [InlineData("Bots", """{"AIConfigs":{"Ace":{"NitroActivationMinDistance":9999}}}""", "Ace: invalid nitro distance range")]
    [InlineData("Bots", """{"AIConfigs":{"Rookie":{"ThreeTrickProbability":1}}}""", "Rookie: trick probabilities must satisfy")]
    [InlineData("Bots", """{"CatchUpTeleport":{"TriggerDistance":1}}""", "distances kept")]
    [InlineData("Bots", """{"Respawn":{"Time":"NaN"}}""", "[RemoteBotsConfigLoader] Invalid Respawn.Time (NaN)")]
    [InlineData("SpeedBoost", """{"Charge":"Infinity"}""", "Invalid Charge (Infinity)")]
    [InlineData("Game", """{"BotsCount":-1}""", "InstagramUrl is missing in the remote key, keeping the local value")]
    [InlineData("Levels", """{"Base":["Beach","zz",null,"Neon"],"Main":[]}""", "got Base:2 Main:0. Keeping the local order.")]
    [InlineData("RaceReward", """{"FreeMultiplierAdLevel":0,"RewardMultipliers":[]}""", "FreeMultiplierAdLevel is missing or not positive (0), keeping 3")]
    [InlineData("RaceReward", """{"MultiplierHardCurrencyPrice":-5,"MultiplierSpeed":"Infinity","RewardMultipliers":[2,"NaN"]}""", "Invalid RewardMultipliers")]
    [InlineData("RaceReward", """{"RewardsByPlace":[null]}""", "Invalid RewardsByPlace")]
    [InlineData("RaceReward", """{"RewardsByPlace":[{"Rewards":[null]}]}""", "Invalid RewardsByPlace")]
    [InlineData("RaceReward", """{"RewardsByPlace":[{"Rewards":[{"$type":"WardrobeItemContent"}]}]}""", "RewardsByPlace")]
    [InlineData("Difficulty", """{"TargetWinRateDifficultyConfigs":[{"WinRate":0.9}]}""", "The last remote WinRate threshold must be Infinity")]
    [InlineData("Difficulty", $$"""{"TargetWinRateDifficultyConfigs":[null,{ {{Last}} }]}""", "Remote difficulty config 0 has no AI configs")]
    [InlineData("Difficulty", $$"""{"TargetWinRateDifficultyConfigs":[{ {{Last}},"AIConfigs":[{"AIConfig":"x"}]}]}""", "Unknown AI config 'x'")]
    [InlineData("Difficulty", """{"DifficultyLevels":[{},null]}""", "contain an empty entry")]
    [InlineData("Difficulty", """{"WinRateSampleCalculator":{"$type":"PlaceBasedWinRateSampleCalculator"}}""", "has no samples")]
    [InlineData("Difficulty", """{"WinRateSampleCalculator":{"$type":"PlaceBasedWinRateSampleCalculator","samples":[1,0,"NaN"]}}""", "not finite")]
    public void Unsound_values_are_reported_and_the_games_own_stay(string key, string section, string report)
    {
        App.Start(BootScene.Name);
        var lines = new List<string>();
        Log.Written += entry => lines.Add(entry.Text);
        // The null section changes nothing and must log nothing either, since lines[0] is expected
        // to be the default dump. The variable is dynamic because LogDefaultConfig is not part of
        // the loader interface.
        dynamic loader = Load(key, null);

        loader.LogDefaultConfig();
        Load(key, section);
        loader.LogDefaultConfig();

        Assert.Contains(lines, line => line.Contains(report));
        Assert.StartsWith($"Remote Remote{key}ConfigLoader default: {{", lines[0]);
        // The dump taken after the bad section must equal the first one letter for letter, which
        // covers all the settings it prints and not just the one at fault. It also has to be the
        // last line logged.
        Assert.Equal(lines[0], lines[^1]);
    }

    [Fact]
    public void Nitro_keeps_the_numbers_that_are_absent_or_would_break_it_and_loses_its_restrictions()
    {
        App.Start(BootScene.Name);
        var config = Resolve<NitroDataManager>().Config;
        var before = (config.SpeedBoost, config.FullCharge, config.EarlyNitroActivationCost, config.EarlySpeedBoostMultiplier, config.ObstaclesDestructionMode);

        // Zero is refused for FullCharge but accepted for ChargePerTrick, and the negative cost is
        // refused. The other compared settings are absent from the section and must stay as they
        // were. The restrictions are absent too, yet that empties their list.
        Load("Nitro", """{"FullCharge":0,"ChargePerTrick":0,"EarlyNitroActivationCost":{"Item":"HardCurrency","Value":-9}}""");

        Assert.Equal(before, (config.SpeedBoost, config.FullCharge, config.EarlyNitroActivationCost,
            config.EarlySpeedBoostMultiplier, config.ObstaclesDestructionMode));
        Assert.Equal(0, config.ChargePerTrick);
        Assert.Empty(config.EarlyNitroUseRestrictions);
    }

    [Fact]
    public void A_set_of_overrides_is_copied_by_its_name_and_not_undone()
    {
        App.Start(BootScene.Name);
        var (physics, rig, debugger) = (Resolve<CarTrackPhysicsConfig>(), new VehicleRigConfig(), Resolve<IRemoteVehiclesConfigDebugger>());
        Resolve<RemoteConfig>().VehiclesRigsConfigsOverrides =
        [
            new()
            {
                Id = "loose",
                TrackPhysicsConfigOverride = new() { CopyTo = physics, CopyFrom = new() { ControlGain = 3 } },
                VehicleRigConfigsOverrides = [new() { CopyTo = rig, CopyFrom = new() { UseFreeFly = true } }],
            },
        ];

        // The null entry for an unknown skin must not stop the override from being applied.
        Load("Vehicles", """{"OverrideConfigId":"loose","SkinsRestrictions":{"unknown":null}}""");
        Assert.Equal("loose", debugger.AppliedConfigId);
        // Ids are matched by case, so "Loose" finds no set. The applied id becomes null, but the
        // numbers that "loose" copied stay in their targets.
        debugger.ApplyConfigOverride("Loose");

        Assert.Equal((null, 3, true), (debugger.AppliedConfigId, physics.ControlGain, rig.UseFreeFly));
    }

    [Fact]
    public void A_thousand_rivals_fill_the_grid()
    {
        // The section is sent in prepare, so it is in place when the game reads its settings. The
        // count of 1000 is cut to the places on the grid, and the player's car takes one of them.
        using var game = new TestGame(prepare: () => TestGame.SendSections(("Game", """{"BotsCount":1000}""")));

        Assert.Equal(Scenes.FindComponent<Core.Levels.TrackStart>()!.PlacesCount, game.Cars.Length);
    }

    static T Resolve<T>() => Scenes.FindComponent<GameScope>()!.Resolve<T>();

    static IGameEntryPointLoadable Load(string key, string? section)
    {
        // SetValue gets null for an absent section. GetField finds public fields only and needs
        // the exact name, and Single throws unless exactly one loader matches.
        typeof(ZalboGameConfig).GetField(key)!.SetValue(Zalbo.gameConfig, section);
        var loader = Resolve<IGameEntryPointLoadable[]>().Single(member => member.GetType().Name == $"Remote{key}ConfigLoader");
        // The task is not awaited and no frame runs here, so the tests count on the loader
        // finishing its work within this call.
        loader.OnEntryPointLoading();
        return loader;
    }
}
