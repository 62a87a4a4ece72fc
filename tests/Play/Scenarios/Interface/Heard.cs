using Dova.Analytics;
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Play.Playing;
using Dova.UI;
using Panto;

namespace Dova.Play.Scenarios;

/// <summary>
/// Presses every control of every screen that a player comes to, and listens: <c>heard [Pointer|Keys|Gamepad]</c>.
/// </summary>
static class Heard
{
    [Scenario("heard", IsLong = true)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        SoundLibrary.OpenAsync().Wait();
        foreach (var device in Enum.GetValues<InputDevice>().Where(device => args.Length == 0 || args.Contains($"{device}")))
            new Walk(report, device).Go();
        return report;
    }

    sealed class Walk
    {
        const int Races = 26, MostPresses = 1500;

        /// <summary>Seconds in which a press must be answered, and a reward heard.</summary>
        const float Answer = 0.2f, Flight = 2.5f;

        /// <summary>The switch of the settings that silences all that is listened for.</summary>
        const string Mute = "Sounds";

        static readonly string[] Rewarding = ["coin", "collectible", "purchase", "chest", "level-up", "reward-roll-up"];

        readonly Ear ear = new();
        readonly Report report;
        readonly InputDevice device;
        readonly TestGame game;
        readonly MenuHands hands;

        /// <summary>The screen that each control has led to.</summary>
        readonly Dictionary<string, string> ways = [];
        readonly Dictionary<string, HashSet<string>> left = [];
        readonly Dictionary<string, int> again = [];
        readonly List<(string What, double Time)> rewards = [];
        readonly SortedSet<string> silent = [];
        readonly SortedSet<string> screens = [];
        int presses;

        public Walk(Report report, InputDevice device)
        {
            (this.report, this.device) = (report, device);
            var save = Shopper.With(5000, races: 8) with
            {
                TrophyRoad = new() { Rating = 100, RewardsRating = 60 },
            };
            game = new TestGame(save: save, prepare: ear.Open);
            hands = new MenuHands(game, device);
            game.Resolve<InventoryStorage>().ItemQuantityChanged += (item, _, delta, source) =>
            {
                if (delta > 0 && source != ContentChangeSource.RegularTimer)
                    rewards.Add(($"{item} by {source}", Time.RealNow));
            };
        }

        string Screen => game.Window?.GetType().Name ?? "none";

        public void Go()
        {
            using (game)
            {
                for (var race = 0; race <= Races; race++)
                {
                    game.TurnCalendar(TimeSpan.FromHours(1));
                    if (race > 0)
                        game.FinishAs(race % 6 + 1);
                    while (presses < MostPresses && Next() is { } control)
                        Press(control);
                }
                TestGame.Run(Flight);
                report.Check($"{device}: presses, screens", $"{presses}, {string.Join(' ', screens)}", screens.Count > 20);
                report.Check($"{device}: silent presses", string.Concat(silent.Select(name => $"\n    {name}")), silent.Count == 0);
                report.Check($"{device}: sounds of groups that are muted", string.Join(", ", ear.Missed), ear.Missed.Count == 0);
                string[] unheard = [.. rewards.Where(reward => !ear.Between(reward.Time - Answer, reward.Time + Flight).Intersect(Rewarding).Any())
                    .Select(reward => reward.What).Distinct()];
                report.Check($"{device}: {rewards.Count} rewards, unheard", string.Join(", ", unheard), rewards.Count > 20 && unheard.Length == 0);
                report.Expect($"{device}: warnings and errors", string.Join(' ', game.Faults), "");
            }
        }

        static string NameOf(Selectable control)
        {
            // Cards of several kinds lie in one list.
            var name = $"{control.Owner.Name} of {control.Owner.GetComponentInParent<Vell.ViewModelComponent>()?.ViewModel?.GetType().Name}";
            for (var at = control.Owner.Parent; at != null; at = at.Parent)
                if (at.GetComponent<IView>() is { } view)
                    return $"{view.GetType().Name}: {name}";
                else if (at.Parent == null)
                    return $"{at.Name}: {name}";
                else if (at.Name is not ("Row" or "Column" or "Stack" or "Grid" or "Content"))
                    name = $"{at.Name}/{name}";
            return name;
        }

        /// <summary>A screen is done before another is opened, and opened by its tab before any other way.</summary>
        int Leads(Selectable control) => control is Button { IsWayOut: true } ? 2
            : control.Owner.GetComponentInParent<MainMenuPanel>() != null ? game.Window is RaceStartScreen ? -1 : 1 : 0;

        /// <summary>First what is new here, then what leads to something new, then the way out. None on a grid where all is known.</summary>
        Selectable? Next()
        {
            game.Expect(() => game.IsLoaded && game.Resolve<UIFrame>().IsInteractable && !ear.HearsNow, 30, "rest");
            TestGame.Run(0.3f);
            screens.Add(Screen);
            var controls = MenuHands.Reachable()
                .Where(control => control is { IsInteractable: true, IsNavigable: true } && control.Owner.Name != Mute).ToLookup(NameOf);
            left.TryAdd(Screen, []);
            foreach (var name in controls.Select(group => group.Key).Where(name => !ways.ContainsKey(name)))
                left[Screen].Add(name);
            var known = controls.Where(group => ways.ContainsKey(group.Key)).ToArray();
            var next = controls.Where(group => !ways.ContainsKey(group.Key)).OrderBy(group => Leads(group.First())).FirstOrDefault()
                ?? known.FirstOrDefault(group => ways[group.Key] != Screen && left.GetValueOrDefault(ways[group.Key])?.Count > 0
                    && again.GetValueOrDefault(group.Key) < 3)
                ?? (game.Window is RaceStartScreen ? null : known.LastOrDefault(group => group.First() is Button { IsWayOut: true }));
            return next?.First();
        }

        void Press(Selectable control)
        {
            var (name, from) = (NameOf(control), Screen);
            var start = Time.RealNow;
            presses++;
            again[name] = again.GetValueOrDefault(name) + 1;
            try
            {
                hands.Use(control);
                TestGame.Run(Answer);
                if (ear.Between(start, Time.RealNow) is [])
                    silent.Add(name);
            }
            catch (InvalidOperationException e)
            {
                Console.WriteLine(e.Message);
            }
            TestGame.Run(1);
            left[from].Remove(name);
            ways[name] = Screen;
        }
    }
}
