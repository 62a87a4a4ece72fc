/*
 * Works the debug panel's options by name and checks their effect on the running game. Option
 * finds an option of a given kind and Press pushes a button; both need a TestGame, whose start
 * fills the panel. The tests cover access to the panel, limits of typed numbers, steering turned
 * off, giving and taking back content, and the toggles and benchmark controls.
 */
using Dova.Benchmark;
using Dova.Customization;
using Dova.Debugging;
using Dova.Engine;
using Dova.FeaturesDefineSymbols;
using Dova.Vehicles;

namespace Dova.Game.Tests;

public sealed class DebugPanelTests
{
    /// <summary>
    /// Single throws if a name is missing or stands twice within a kind, so a mistyped name can't
    /// pass unnoticed.
    /// </summary>
    static T Option<T>(string name) where T : DebugOption => DebugPanel.Options.OfType<T>().Single(option => option.Name == name);

    static void Press(string name) => Option<ButtonOption>(name).Press();

    /// <summary>
    /// The last digit of the hour comes first, then the last digits of three version parts: 17 and
    /// "1.5.0" give 7150. A missing part, a word or a negative number counts as 0, and a fourth
    /// part is ignored, so 9 and "2.beta.-3.4" give 9200.
    /// </summary>
    [Theory]
    [InlineData(17, "1.5.0", "7150")]
    [InlineData(0, "12.34", "0240")]
    [InlineData(9, "2.beta.-3.4", "9200")]
    public void The_entry_code_has_four_digits(int hour, string version, string code) =>
        Assert.Equal(code, DebugModeInitializer.EntryCodeOf(hour, version));

    [Fact]
    public void A_development_build_needs_neither_gesture_nor_code()
    {
        using var game = new TestGame(prepare: () => App.IsDevelopmentBuild = true);

        game.Click("Debug trigger");
        game.Click("Levels");
        // Comes after the clicks, so the panel has opened without it.
        game.Resolve<DebugModeInitializer>().Activate();

        Assert.Contains("CompletedCount", TestGame.Texts());
        Assert.Equal(["Developer mode activated"], game.Faults);
    }

    [Fact]
    public void Numbers_stay_in_their_range_and_no_step_hangs_the_game()
    {
        using var game = new TestGame();
        (string Name, string Typed, double Value)[] cases =
        [
            ("Soft", "1e99", int.MaxValue), ("Soft", "-4", 0), ("Soft", "6.6", 7), ("Soft", "many", 7), ("Soft", "NaN", 7),
            ("FixedDeltaTime", "1e-30", 0.001), ("FixedDeltaTime", "0", 0), ("Rating", "-1e99", int.MinValue), ("Rating", "1e99", int.MaxValue),
        ];

        // The order matters, as all cases share one game: "many" and "NaN" must leave the 7 that
        // "6.6" was rounded to.
        foreach (var (name, typed, value) in cases)
        {
            Option<NumberOption>(name).Enter(typed);
            // Lets the game run with the new value, since a tiny time step would show its harm
            // only here.
            TestGame.Run(0.1f);
            Assert.Equal(value, Option<NumberOption>(name).Get());
        }
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void Riders_who_cant_steer_still_ride()
    {
        using var game = new TestGame(save: TestGame.After(20));
        Option<NumberOption>("XControlGain").Enter("0");

        TestGame.Steer(0, 1);
        TestGame.Run(4);

        // A position that is no longer a number fails this too, because NaN is not less than 5000.
        Assert.All(game.Cars, car => Assert.True(car.Transform.Position.Length() < 5000));
    }

    [Fact]
    public void Content_is_given_and_taken_back()
    {
        using var game = new TestGame();
        // These are the live items, so reading them again after each press shows the new state.
        var clothes = game.Resolve<WardrobeCustomizationDataManager>().Items.Values;
        var skins = game.Resolve<VehiclesSkinsDataManager>().Skins.Values;
        var vehicles = game.Resolve<VehiclesDataManager>().Data;

        Press("UnlockWardrobe");
        Press("UnlockVehiclesSkins");
        Assert.All(clothes, item => Assert.Equal((true, !item.Config.IsOwnedByDefault), (item.IsOwned.Value, item.IsNew.Value)));
        // A skin is given only if its vehicle is unlocked, and it is then both owned and new.
        Assert.All(skins.Where(skin => !skin.Config.IsOwnedByDefault),
            skin => Assert.Equal(vehicles[skin.Config.Vehicle.VehicleType].IsUnlocked.Value, skin.IsOwned.Value && skin.IsNew.Value));

        Press("ResetWardrobe");
        Press("ResetVehiclesSkins");
        // Resetting goes back to what is owned by default and also clears the marks for new items.
        Assert.All(clothes, item => Assert.Equal((item.Config.IsOwnedByDefault, false), (item.IsOwned.Value, item.IsNew.Value)));
        Assert.All(skins, skin => Assert.Equal((skin.Config.IsOwnedByDefault, false), (skin.IsOwned.Value, skin.IsNew.Value)));
    }

    [Fact]
    public void Each_symbol_has_one_toggle_and_the_benchmark_waits_for_a_choice()
    {
        using var game = new TestGame(prepare: () => TestGame.SendSections(("FeaturesDefineSymbols", """["RateUs","Other"]""")));
        var benchmark = game.Resolve<LevelsBenchmarkManager>();

        // Switching one symbol off has to leave the others that were sent in place.
        Option<ToggleOption>("RateUs").Set(false);
        Assert.Equal(["Other"], game.Resolve<FeaturesDefineSymbolsRepository>().DefineSymbols!);
        Assert.True(Option<ToggleOption>("Other").Get());

        DebugPanel.Show();
        Press("Start");
        // Without a chosen level the button does nothing and the panel stays. After a choice it
        // starts the ride and hides the panel.
        Assert.Equal((false, true), (benchmark.IsRunning, DebugPanel.IsShown));
        Option<DropdownOption>("LevelsBenchmark").Get().Choose(1);
        Press("Start");
        Assert.Equal((true, false), (benchmark.IsRunning, DebugPanel.IsShown));
    }
}
