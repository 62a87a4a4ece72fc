using Dova.CombatPower;
using Dova.Engine.Input;
using Dova.Inventory;
using Dova.Play.Playing;
using Dova.TrophyRoad;

namespace Dova.Play.Scenarios;

/// <summary>The whole game from a new save, by real input alone, in sittings with hours and days between them.</summary>
static partial class Journey
{
    const int FewestLevels = 95, MostLevels = 120, Beginning = 20;

    /// <summary>After so many races he quits, for so many hours. The long evening is for the adverts, and to see what piles up.</summary>
    static readonly Dictionary<int, int> Breaks = new()
    {
        [2] = 1, [5] = 20, [11] = 26, [18] = 3, [24] = 22, [31] = 50, [40] = 24, [72] = 24, [78] = 2, [85] = 170, [93] = 24, [102] = 24, [110] = 24,
    };

    /// <summary><c>journey [folder/] [seed]</c></summary>
    [Scenario("journey", IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        using var film = Film.For([.. args.Where(arg => arg.Contains('/'))]);
        using var player = new Traveller(InputDevice.Pointer, args.Where(arg => !arg.Contains('/')).Select(int.Parse).FirstOrDefault(1), film);
        var diary = Travel(player, () => Road(player).CurrentLeague.Value == Road(player).Leagues[^1] || player.Races > MostLevels);
        report.Check("levels to Champion", player.Races, player.Races is >= FewestLevels and <= MostLevels);
        report.Add("victories, challenges", $"{diary.Count(day => day.Place == 1)}, {player.ChallengePlaces.Count}");
        CheckCourse(report, "journey", player, diary);
        CheckOffers(report, player);
        CheckViews(report, player.Album);
        CheckWeight(report, diary);
        return report;
    }

    /// <summary>The first levels by other players, who use one device alone: <c>beginnings [folder/] [keys|gamepad|mouse|last] [levels]</c>.</summary>
    [Scenario("beginnings", IsLong = true)]
    public static Report RunBeginnings(string[] args)
    {
        var report = new Report();
        (string Name, InputDevice Device)[] players =
            [("keys", InputDevice.Keys), ("gamepad", InputDevice.Gamepad), ("mouse", InputDevice.Pointer), ("last", InputDevice.Pointer)];
        var levels = args.Select(arg => int.TryParse(arg, out var number) ? number : 0).Append(0).Max() is > 0 and var wanted ? wanted : Beginning;
        foreach (var (name, device) in players.Where(player => !players.Any(other => args.Contains(other.Name)) || args.Contains(player.Name)))
        {
            using var film = Film.For([.. args.Where(arg => arg.Contains('/')).Select(folder => Path.Combine(folder, name))]);
            using var player = new Traveller(device, seed: 2, film) { IsIdler = name == "last" };
            var diary = Travel(player, () => player.Races == levels);
            CheckCourse(report, name, player, diary);
            if (!player.IsIdler)
                continue;
            report.Check("last: best place", diary.Min(day => day.Place), diary.All(day => day.Place == 6));
            report.Expect("last: warned of his low power", player.Album.FirstShown.ContainsKey(typeof(LowCombatPowerScreen)));
        }
        return report;
    }

    static List<Day> Travel(Traveller player, Func<bool> hasArrived)
    {
        List<Day> diary = [];
        var owned = Possessions(player);
        while (!hasArrived())
        {
            var (track, weight) = (player.Game.Level, Weigh(player));
            var place = player.Race();
            var news = Possessions(player).Except(owned).ToArray();
            owned = Possessions(player);
            diary.Add(new Day(player.Races, track, place, news, weight));
            Print(player, diary[^1]);
            player.RunErrands();
            if (player.Races is 9 or 71)
                player.LookAround();
            if (player.Races == 30)
                player.UseUpTickets();
            if (Breaks.TryGetValue(player.Races, out var hours))
                player.Restart(TimeSpan.FromHours(hours));
        }
        return diary;
    }

    static void Print(Traveller player, Day day)
    {
        var (power, has) = (player.Game.Resolve<CombatPowerDataManager>(), player.Inventory);
        var screens = player.Album.FirstShown.Where(view => view.Value == day.Level).Select(view => view.Key.Name);
        Console.WriteLine($"{day.Level,3} {day.Track,-9} place {day.Place}, rating {Road(player).Rating.Value,4}, "
            + $"power {power.CurrentCombatPower.Value,3} of {power.LevelCombatPowerReq.Value,3}, {has.QuantityOf(ItemType.SoftCurrency),4} coins, "
            + $"{has.QuantityOf(ItemType.HardCurrency),3} gems, {has.QuantityOf(ItemType.StarCurrency),3} stars  "
            + $"{string.Join(' ', day.News.Concat(screens))}");
    }

    static TrophyRoadDataManager Road(Traveller player) => player.Game.Resolve<TrophyRoadDataManager>();

    /// <param name="Weight">On its grid, for the levels that are weighed.</param>
    sealed record Day(int Level, string Track, int Place, string[] News, (long Bytes, int Objects)? Weight);
}
