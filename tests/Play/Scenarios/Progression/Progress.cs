using Dova.Inventory;
using Dova.Persistence;

namespace Dova.Play.Scenarios;

/// <summary>Quests, the trophy road, a challenge and the tutorials, by real input: <c>progress [folder/] [quests|road|challenge|lessons]</c>.</summary>
static class Progress
{
    static readonly (string Name, Action<Report, Film?> Run)[] Parts =
        [("quests", QuestDay.Run), ("road", RoadTrip.Run), ("challenge", ChallengeRun.Run), ("lessons", Lessons.Run)];

    [Scenario("progress")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var wanted = Array.FindAll(Parts, part => args.Contains(part.Name));
        using var film = Film.For([.. args.Except(wanted.Select(part => part.Name))]);
        foreach (var part in wanted.Length > 0 ? wanted : Parts)
            part.Run(report, film);
        return report;
    }

    /// <summary>A save with every step up to the rating paid.</summary>
    public static SaveData Rated(int rating, int races = 6) =>
        TestGame.After(races) with { TrophyRoad = new() { Rating = rating, MaxRating = rating, RewardsRating = rating } };

    /// <summary>Writes down what the inventory gains and loses for a reason.</summary>
    public static List<string> Ledger(this TestGame game, params string[] sources)
    {
        List<string> entries = [];
        game.Resolve<InventoryStorage>().ItemQuantityChanged += (item, _, delta, source) =>
        {
            if (sources.Contains(source))
                entries.Add($"{delta:+0;-0} {item}");
        };
        return entries;
    }

    public static void IsClean(this Report report, string part, TestGame game) =>
        report.Expect($"{part}: warnings and errors", string.Join(' ', game.Faults), "");
}
