/*
 * Checks that each remote section reaches the part of the game it is meant for, and that a broken
 * one leaves the game as it was. The table gives each section a key, a JSON text, a look into the
 * running game and the value expected there. Start runs a whole game with one set of texts and
 * returns what the looks saw, the loaders' records and the faults. Check makes four such starts
 * and compares them with the first, which had no sections at all. Texts, looks and records are
 * matched by their index, so the table must keep the order of the loaders.
 */
using Dova.Ads;
using Dova.Camera;
using Dova.ChestOffer;
using Dova.CombatPower;
using Dova.Core;
using Dova.Core.Cars;
using Dova.Core.Difficulty;
using Dova.Engine;
using Dova.Engine.Physics;
using Dova.EntryPoint;
using Dova.FeaturesDefineSymbols;
using Dova.FreeGemsOffer;
using Dova.Persistence;
using Dova.Quests;
using Dova.RaceReward;
using Dova.Remote;
using Dova.Tutorial;
using Dova.UI;
using Dova.Vehicles;
using Dova.VipOffer;

namespace Dova.Play.Scenarios;

/// <summary>Starts the game without remote sections, with their default records, with broken ones, and with ones that change something.</summary>
static class RemoteSections
{
    /// <summary>
    /// A list with one restriction that doesn't pass, for closing a feature that is otherwise open.
    /// </summary>
    const string Never = """[{ "$type": "BoolRestriction", "Pass": false }]""";

    /// <summary>In the order of their loaders. What is looked at is what the game's own parts read.</summary>
    static readonly (string Key, string Json, Func<TestGame, object> Look, string Expected)[] Sections =
    [
        ("FreeGems", """{ "Amount": 77, "MaxAdsCountBeforeCooldown": 1 }""", game => game.Resolve<FreeGemsOfferPresentationModel>().GemsReward, "77"),
        ("Levels", """{ "Base": ["Neon"], "Main": ["Beach"] }""", game => game.Level, "Beach"),
        ("Bots", """{ "AIConfigs": { "Ace": { "NitroChargePerSecond": 9 } } }""",
            game => game.Resolve<BotRuntimeConfig>().AIConfigs["Ace"].NitroChargePerSecond, "9"),
        ("Nitro", """
            { "FullCharge": 40, "ChargePerTrick": 0, "EarlySpeedBoostOverride": 1, "EarlyAccelerationOverride": 1, "EarlyExtraNormalizedCharge": 0 }
            """, game => game.Player.Resolve<CarNitroSystem>().FullCharge, "40"),
        ("CarPhysics", """{ "IgnoreCarsCollision": true }""", _ => PhysicsWorld.DoLayersTouch(GameLayers.Car, GameLayers.Car), "False"),
        ("Vehicles", """{ "VehiclesRestrictions": { "Wing": null } }""",
            game => game.Resolve<VehiclesDataManager>().Data[VehicleType.Wing].IsUnlocked, "True"),
        ("Game", """
            { "BotsCount": 2, "MainMenuLevelRestriction": 3, "SkipWardrobeTutorialLastStep": false, "ShowInstagram": false, "InstagramUrl": "" }
            """, game => game.Cars.Length, "3"),
        ("ChestOffer", """{ "LevelRestriction": 99, "ShowCooldown": 4 }""", game => game.Resolve<ChestOfferDataManager>().Config.OfferShowCooldown, "4"),
        ("RaceReward", """
            { "IsRewardMultiplierPlacementActive": true, "IsFreeRewardMultiplierActive": true, "RestrictDailyAdsCount": true, "DailyMaxAdsCount": 3,
              "MultiplierHardCurrencyPrice": 10, "FreeMultiplierAdLevel": 3, "MultiplierSpeed": 1,
              "RewardsByPlace": [{ "Rewards": [{ "$type": "InventoryItemContent", "Type": "HardCurrency", "Amount": 7 }] }] }
            """, game => game.Resolve<IRaceRewardProvider>().GetReward(3)!.Rewards[0].GetType().Name, "InventoryItemContent"),
        ("Difficulty", """{ "TargetWinRateDifficultyConfigs": [{ "WinRate": "Infinity", "AIConfigs": [{ "AIConfig": "Ace" }] }] }""",
            game => string.Join(' ', game.Resolve<DifficultyManager>().WinRateDifficultyConfig.Value!.AIConfigs.Select(rival => rival.AiConfig!.Name)), "Ace"),
        ("SpeedBoost", """{ "SpeedBoost": 3 }""", game => game.Resolve<GameConfig>().CarSpeedBoostConfig.DefaultSpeedBoost, "3"),
        ("Inputs", """{ "UseAutoTricks": true }""", game => game.Player.Resolve<PlayerTricksConfig>().UseAutoTricks, "True"),
        ("Widgets", """{ "IsNewCarPlaceIndicator": true }""", game => game.Resolve<WidgetConfigProvider>().IsShowLeaderBoard, "False"),
        ("Ads", """{ "DefaultAdCounterRestriction": 8 }""", game => game.Resolve<AdsDataManager>().Config.DefaultAdCounterRestriction, "8"),
        ("Camera", $$"""{ "RigResourcePath": "{{CameraRigTemplate.FirstPersonPath}}" }""",
            game => game.Resolve<ICameraRigTemplateProvider>().Template.Owner == Templates.Find(CameraRigTemplate.FirstPersonPath), "True"),
        ("FeaturesDefineSymbols", """["RateUs"]""", game => game.Resolve<FeaturesDefineSymbolsRepository>().HasSymbol("RateUs"), "True"),
        ("CombatPower", """{ "ExplicitLevelsCombatPowerRange": { "from": 90, "to": 90 } }""",
            game => game.Resolve<CombatPowerDataManager>().LevelCombatPowerReq, "90"),
        ("VipOffer", """{ "Restrictions": [], "AdSkipCount": 1, "NitroChargeSpeedMultiplier": 2 }""",
            game => game.Resolve<VipOfferDataManager>().IsAllowed, "True"),
        ("Quests", $$"""{ "Restrictions": {{Never}} }""", game => game.Resolve<QuestsDataManager>().IsAvailable.Value, "False"),
        ("Tutorials", """{ "Tutorials": { "trick": { "IsEnabled": false }, "nitro": { "IsEnabled": false } } }""",
            game => game.Resolve<TutorialController>().IsActive, "False"),
    ];

    /// <summary>
    /// The first start is the measure for the other three, and its records are also the input of
    /// the third.
    /// </summary>
    public static void Check(Report report)
    {
        // With no texts there is nothing to pair with the table, so no section is sent.
        var own = Start([]);
        var given = Start([.. Sections.Select(section => section.Json)]);
        // The value must be the expected one with the section and another one without it. A
        // section whose expected value equals the game's own would prove nothing, so it fails too.
        // For "Game", two bots and the player make the 3 cars.
        foreach (var (index, section) in Sections.Index())
            report.Check($"section {section.Key}", $"{own.Looks[index]} -> {given.Looks[index]}",
                given.Looks[index] == section.Expected && own.Looks[index] != section.Expected);
        // Texts that take effect must also do so without a complaint in the log.
        report.Check("faults with sound sections", string.Join("; ", given.Faults), given.Faults.Length == 0);

        // Sends each loader the record it wrote itself. This pairs records with keys by position,
        // so a loader out of the table's order would get another one's text.
        var same = Start(own.Records);
        report.Check("sections that take their own default record without a word", $"{Unchanged(same)} {string.Join("; ", same.Faults)}",
            Unchanged(same) == Sections.Length && same.Faults.Length == 0);

        // Cuts off the closing bracket, so that every text ends too early: a list with one name in
        // it loses its last character and can't be parsed. Trimming comes first, or a space at the
        // end might be cut instead.
        var broken = Start([.. Sections.Select(section => section.Json.Trim()[..^1])]);
        // Counts only the messages about reading a section, so that other faults can't make up for
        // one that is missing.
        var refused = broken.Faults.Count(fault => fault.StartsWith("Can't deserialize as "));
        report.Check("broken sections that change nothing, and that are reported", $"{Unchanged(broken)}, {refused}",
            Unchanged(broken) == Sections.Length && refused == Sections.Length);

        // Both the record and the look must equal those of the first start. The record covers a
        // section's values as a whole, the look the one value that the game really uses. There
        // must be a record for each section, as the index runs over the whole table.
        int Unchanged(Outcome other) => Enumerable.Range(0, Sections.Length).Count(i => other.Records[i] == own.Records[i] && other.Looks[i] == own.Looks[i]);
    }

    /// <summary>
    /// Each start has a game of its own that is disposed on return, so nothing of one set of
    /// sections is carried over in the game itself.
    /// </summary>
    static Outcome Start(string[] texts)
    {
        // The save is the same for all four starts, so that differences come from the sections
        // alone. Zip stops at the shorter side, which is how an empty array sends nothing.
        using var game = new TestGame(save: new SaveData { Levels = { CompletedCount = 9 }, Tutorial = { Completed = ["wardrobe"] } },
            prepare: () => TestGame.SendSections(Sections.Zip(texts, (section, text) => (section.Key, text))));
        var records = new List<string>();
        // Takes what follows the first " default: " in a message. A message without it splits into
        // one part, which is skipped, so it adds nothing; the limit of 2 keeps a record whole if
        // the same words occur within it.
        Log.Written += entry => records.AddRange(entry.Text.Split(" default: ", 2).Skip(1));
        // Asks the loaders for their records only now that the game is up, in the order in which
        // the game holds them. The call is dynamic because it is made through the loader's own
        // type, not through the interface used to pick it out.
        foreach (var loader in game.Resolve<IGameEntryPointLoadable[]>().OfType<IRemoteDataSource<string?>>())
            ((dynamic)loader).LogDefaultConfig();
        // The looks are taken while the game still runs, and turned into text so that numbers,
        // flags and names can all be compared with the table.
        return new([.. Sections.Select(section => $"{section.Look(game)}")], [.. records], [.. game.Faults]);
    }

    /// <param name="Records">What the loaders give as the game's values after the start.</param>
    sealed record Outcome(string[] Looks, string[] Records, string[] Faults);
}
