using Dova.Engine;
using Dova.Play.Playing;
using Dova.Play.Saving;
using Newtonsoft.Json;

namespace Dova.Play.Scenarios;

/// <summary>Random input from an early, a middle and a late save: <c>wander [walks] [first seed]</c>. A walk is five minutes of play.</summary>
static class Wander
{
    const int WalkSeconds = 300, MostPresses = 10;

    [Scenario("wander", IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var (walks, firstSeed) = (int.Parse(args.ElementAtOrDefault(0) ?? "6"), int.Parse(args.ElementAtOrDefault(1) ?? "1"));
        var middle = Shopper.With(400, races: 24) with
        {
            // A few steps of the road wait to be paid, as after some races without its screen.
            TrophyRoad = new() { Rating = 560, RewardsRating = 390 }, Challenge = new() { IsUnlocked = true },
        };
        string[] saves = [LateSave.Play(), "{}", JsonConvert.SerializeObject(middle)];
        var seen = new SortedSet<string>();
        var (failures, mostPresses) = (0, 0);
        for (var seed = firstSeed; seed < firstSeed + walks; seed++)
        {
            var (fault, presses) = Walk(seed, saves[seed % saves.Length], seen);
            mostPresses = Math.Max(mostPresses, presses);
            if (fault == null)
                continue;
            failures++;
            Console.WriteLine($"'wander 1 {seed}' repeats this: {fault}");
        }
        report.Add("hours of play", walks * WalkSeconds / 3600f);
        report.Add("screens seen", string.Join(' ', seen));
        report.Check("walks with a fault", failures, failures == 0);
        report.Check("most presses from a walk's end to a race", mostPresses, mostPresses <= MostPresses);
        return report;
    }

    static (string? Fault, int Presses) Walk(int seed, string save, SortedSet<string> seen)
    {
        var isFirstStart = true;
        Account? found = null;
        using var game = new TestGame(seed, prepare: () =>
        {
            if (isFirstStart)
                TestGame.WriteSave(save);
            isFirstStart = false;
            found = Account.Read(TestGame.SaveFile.Load()!.Data!);
        });
        var saves = new SaveWatch();
        Watch();
        var wanderer = new Wanderer(game, seed, restarted: isKilled =>
        {
            if (saves.Compare(found!, isKilled) is { } missing)
                game.Faults.Add(missing);
            Watch();
        });
        var deeds = new List<string>();
        for (var seconds = 0.0; seconds < WalkSeconds && game.Faults is [];)
        {
            var before = Time.RealNow;
            deeds.Add(wanderer.Act());
            seconds += Math.Max(0, Time.RealNow - before);
            if (game.Window is { } window)
                seen.Add(window.GetType().Name);
        }
        var presses = game.Faults is [] ? wanderer.PressesToRace() : 0;
        var fault = game.Faults.FirstOrDefault() ?? (presses is not <= MostPresses ? $"No short way to a race from {game.Window}." : null);
        return (fault == null ? null : $"{fault}\n  after {string.Join(", ", deeds.TakeLast(6))}", presses ?? 0);

        void Watch()
        {
            _ = new RewardWatch(game);
            CoverWatch.Follow(game);
            saves.Follow();
        }
    }
}
