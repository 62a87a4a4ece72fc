/*
 * Measures how much combat power helps to win, and checks how the power widget shows it. Run
 * compares the shares of wins at two powers; WinShare rides both series over the same tracks with
 * the same seeds, so that power is what differs. ShowBands takes a running game through the weak
 * and the strong colour and the screens behind the widget. Both reach their power through Upgrade,
 * which can raise it but not lower it.
 */
using Dova.CombatPower;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.Vehicles;

namespace Dova.Play.Scenarios;

/// <summary>An average player rides the tracks from one level on, over and over, with little power and with much: <c>power [races]</c>.</summary>
static class PowerScenario
{
    const int Level = 28, Weak = 25, Strong = 70;
    const int Races = 100;

    /// <summary>Points between the shares of races that he wins.</summary>
    const int LeastGain = 15;

    /// <summary>
    /// Takes the number of races from a single argument; with none or several it rides the default
    /// number.
    /// </summary>
    [Scenario("power", When.Released, IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var races = args is [var count] ? int.Parse(count) : Races;
        var (weak, strong) = (WinShare(Weak, races), WinShare(Strong, races));
        report.Check($"percent won at power {Weak} and {Strong}", $"{weak}, {strong}", strong - weak >= LeastGain);
        return report;
    }

    /// <summary>
    /// Weak has to come before Strong, as upgrades can't be undone. The widget is found once and
    /// read again after the trip to the garage, so it must outlive that trip.
    /// </summary>
    public static void ShowBands(Report report, TestGame game)
    {
        DismissOffers(game);
        var widget = game.WaitFor<RaceStartScreen>().Owner.GetComponentsInChildren<RichText>().First(text => text.Owner.Name == "Own");
        Upgrade(game, Weak);
        game.Picture("power-weak");
        report.Check("the widget is red at", widget.Text, widget is { Text: "25", Color: { R: > 0.9f, G: < 0.4f } });
        game.Click("Power");
        game.Click("power.upgrade", game.WaitFor<LowCombatPowerScreen>().Owner);
        TestGame.Run(1);
        report.Check("its warning leads to", game.Window!.GetType().Name, game.Resolve<MainMenuViewModel>().GarageButton.Value.IsSelected.Value);

        game.GoOn(() => game.Window is RaceStartScreen);
        game.WaitFor<RaceStartScreen>();
        Upgrade(game, Strong);
        game.Picture("power-strong");
        report.Check("and green at", widget.Text, widget is { Text: "70", Color: { R: < 0.4f, G: > 0.7f } });
        game.Click("Power");
        game.WaitFor<CombatPowerInfoScreen>();
    }

    static int WinShare(int power, int races)
    {
        using var game = new TestGame(save: TestGame.After(Level - 1));
        game.Resolve<NitroDataManager>().IsAvailable.Value = true;
        Upgrade(game, power);
        game.SetMiddleDifficulty();
        // On one track alone its bends and boosts may decide more than the rivals do.
        var tracks = Assets.Require<DoubleSequenceLevelsConfig>("levels/order").BaseSequence[(Level - 1)..];
        var wins = 0;
        for (var race = 1; race <= races; race++)
        {
            // The level goes on asking for the same power.
            game.Levels.CompletedCount.Value = Level - 1;
            // The race number picks the track, starting over after the last one, and also serves
            // as seed for the load and the ride.
            game.Load(tracks[(race - 1) % tracks.Length].Id, race);
            DismissOffers(game);
            game.RideToFinish(seed: race);
            wins += game.Race.Resolve<RaceSystem>().Cars[0].PlaceIndex == 0 ? 1 : 0;
        }
        // Whole percent, rounded down: 2 wins in 3 races give 66. Zero races would divide by zero.
        return 100 * wins / races;
    }

    static void DismissOffers(TestGame game)
    {
        TestGame.Run(1);
        game.GoOn(() => game.Window is RaceStartScreen);
    }

    static void Upgrade(TestGame game, int power)
    {
        var ratings = game.Resolve<VehiclesDataManager>().Data.Values.SelectMany(vehicle => vehicle.Data.Values).ToArray();
        // Goes round the ratings one upgrade at a time, so power is spread over the vehicles. It
        // stops at the first value that reaches the target; the limit of 1000 ends the loop if
        // upgrades no longer add power.
        for (var i = 0; game.Resolve<CombatPowerDataManager>().CurrentCombatPower.Value < power && i < 1000; i++)
            ratings[i % ratings.Length].Upgrade();
    }
}
