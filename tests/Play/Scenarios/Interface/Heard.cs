/*
 * Checks by ear that the interface answers and that rewards are heard. Run opens the sound library
 * first, then sends one Walk per chosen input device through the menus of its own game, and ends
 * with Collect, which measures the reward sounds against the music. A Walk alternates between
 * Next, which picks a control from what has been seen and pressed so far, and Press, which uses
 * it, listens, and notes the screen it led to. Both work on the same maps, so each press changes
 * the next choice.
 */
using Dova.Analytics;
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Audio.Synthesis;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Play.Playing;
using Dova.TrophyRoad;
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
        foreach (var device in Enum.GetValues<InputDevice>().Where(device => args is [] || args.Contains($"{device}")))
            new Walk(report, device).Go();
        Collect(report);
        return report;
    }

    /// <summary>The pay of a race, against the music that it comes to.</summary>
    static void Collect(Report report)
    {
        const float Least = 1.5f, Most = 4;

        SoundRecorder recorder = null!;
        var (jingles, most) = (0, 0);
        using var game = new TestGame(save: TestGame.After(10), prepare: () =>
        {
            recorder = new SoundRecorder();
            Sounds.VoiceRecorder = (sound, _, _) => jingles += sound?.Name == "collectible" ? 1 : 0;
            // The right side is read in full before anything is assigned, so each call compares
            // the count since the last call and then restarts it: counts of 1, 2 and 0 leave a
            // most of 2.
            Sounds.Recorder += _ => (most, jingles) = (Math.Max(most, jingles), 0);
        });
        game.FinishAs(1);
        game.WaitFor<FinishScreen>(20);
        TestGame.Run(4);
        // The first four seconds on the finish screen are thrown away, so the level of the music
        // comes from the four that follow. The second clearing, before the click, keeps that music
        // out of the measure of the coins.
        recorder.Clear();
        TestGame.Run(4);
        var music = Loudness.Integrated(recorder.Wave);
        recorder.Clear();
        game.Click("Collect");
        TestGame.Run(2);
        var above = Loudness.Loudest(recorder.Wave) - music;
        // Both bounds are exclusive: music at -20 and a loudest moment at -17 give 3.0 and pass,
        // while a difference of exactly 4 fails.
        report.Check("coins above the music, LU", $"{above:0.0}", above is > Least and < Most);
        report.Check("jingles of coins and stars", most, most == 2);
    }

    sealed class Walk
    {
        /// <summary>
        /// The limit on presses holds for the whole walk, not for each race. Once it is reached,
        /// the remaining rounds only turn the calendar and finish races.
        /// </summary>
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

        /// <summary>What has been seen on each screen and not been pressed yet.</summary>
        readonly Dictionary<string, HashSet<string>> left = [];
        readonly Dictionary<string, int> timesPressed = [];
        readonly List<(string What, double Time)> rewards = [];
        /// <summary>
        /// Sorted sets, so a control that fails twice is told once and the report keeps the same
        /// order from run to run.
        /// </summary>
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
            // Only gains count as rewards, and those of the regular timer are left out. The time
            // is kept so that Go can later look for a sound around it.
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
                // Round 0 explores the menus before any race; the 26 rounds after it begin with a
                // finished race.
                for (var race = 0; race <= Races; race++)
                {
                    game.TurnCalendar(TimeSpan.FromHours(1));
                    // Places go round: race 1 ends in place 2, race 5 in place 6, race 6 in place
                    // 1.
                    if (race > 0)
                        game.FinishAs(race % 6 + 1);
                    while (presses < MostPresses && Next() is { } control)
                        Press(control);
                }
                // The last reward may be only just given, so its whole time for being heard has to
                // pass before the ear is asked.
                TestGame.Run(Flight);
                report.Check($"{device}: presses, screens", $"{presses}, {string.Join(' ', screens)}", screens.Count > 15);
                report.Check($"{device}: silent presses", string.Concat(silent.Select(name => $"\n    {name}")), silent.Count == 0);
                report.Check($"{device}: sounds of groups that are muted", string.Join(", ", ear.Missed), ear.Missed.Count == 0);
                // A reward at 10 s is heard if one of the rewarding sounds falls between 9.8 and
                // 12.5 s. The margin before it accepts a sound that starts shortly ahead of the
                // change in quantity.
                string[] unheard = [.. rewards.Where(reward => !ear.Between(reward.Time - Answer, reward.Time + Flight).Intersect(Rewarding).Any())
                    .Select(reward => reward.What).Distinct()];
                // More than 20 rewards are demanded as well, since a walk that earned nothing
                // would otherwise pass with nothing unheard.
                report.Check($"{device}: {rewards.Count} rewards, unheard", string.Join(", ", unheard), rewards.Count > 20 && unheard.Length == 0);
                report.Expect($"{device}: warnings and errors", string.Join(' ', game.Faults), "");
            }
        }

        /// <summary>Equal cards of a list are one: each kind is pressed once.</summary>
        static string NameOf(Selectable control)
        {
            var (owner, card) = (control.Owner, control.Owner.GetComponentInParent<Vell.ViewModelComponent>()?.ViewModel);
            return $"{owner.GetComponentInParent<IView>()?.GetType().Name ?? owner.Root.Name}: {owner.Name} of {card?.GetType().Name}";
        }

        /// <summary>A screen is done before another is opened, and opened by its tab before any other way.</summary>
        int Leads(Selectable control) => control is Button { IsWayOut: true } ? 2
            : control.Owner.GetComponentInParent<MainMenuPanel>() != null ? game.Window is RaceStartScreen ? -1 : 1 : 0;

        /// <summary>First what is new here, then what leads to something new, then the way out. None on a grid where all is known.</summary>
        Selectable? Next()
        {
            // Waits for silence too, because a sound left over from the last press would count as
            // the answer to the next one.
            game.Expect(() => game.IsLoaded && game.Resolve<UIFrame>().IsInteractable && !ear.HearsNow, 30, "rest");
            TestGame.Run(0.3f);
            screens.Add(Screen);
            var controls = MenuHands.Reachable()
                .Where(control => control is { IsInteractable: true, IsNavigable: true } && control.Owner.Name != Mute).ToLookup(NameOf);
            left.TryAdd(Screen, []);
            // Controls already pressed anywhere are in ways and aren't noted again. What is noted
            // here is what later makes a return to this screen worthwhile.
            foreach (var name in controls.Select(group => group.Key).Where(name => !ways.ContainsKey(name)))
                left[Screen].Add(name);
            var known = controls.Where(group => ways.ContainsKey(group.Key)).ToArray();
            // New controls go in the order of Leads: on the start screen the menu's tabs (-1) come
            // before plain controls (0), elsewhere after them (1), and a way out (2) comes last.
            // Failing those, a known control is used if it led to another screen with something
            // left, but at most three times, which ends the returns even if something there is
            // never pressed. The last resort is a way out; on the start screen the result is null,
            // which ends the round.
            var next = controls.Where(group => !ways.ContainsKey(group.Key)).OrderBy(group => Leads(group.First())).FirstOrDefault()
                ?? known.FirstOrDefault(group => ways[group.Key] != Screen && left.GetValueOrDefault(ways[group.Key])?.Count > 0
                    && timesPressed.GetValueOrDefault(group.Key) < 3)
                ?? (game.Window is RaceStartScreen ? null : known.LastOrDefault(group => group.First() is Button { IsWayOut: true }));
            return next?.First();
        }

        void Press(Selectable control)
        {
            // Both are read before the press, since afterwards the window may be another and the
            // control gone from it.
            var (name, from) = (NameOf(control), Screen);
            var start = Time.RealNow;
            presses++;
            timesPressed[name] = timesPressed.GetValueOrDefault(name) + 1;
            try
            {
                if (control == Navigation.WayOut())
                    hands.Leave();
                else
                    hands.Use(control);
                TestGame.Run(Answer);
                // Sounds count from just before the press until the answer time is over; a later
                // one doesn't save the control from the list.
                if (ear.Between(start, Time.RealNow) is [])
                    silent.Add(name);
            }
            catch (InvalidOperationException) when (device != InputDevice.Pointer && game.Window is TrophyRoadScreen)
            {
                // Along the road the keys go from one card to the next, and these hands don't know how many lie between.
            }
            TestGame.Run(1);
            // This also runs after the exception caught above, so such a control counts as tried
            // and isn't chosen as new again. The second before it lets the next screen open, so
            // that ways gets the screen arrived at.
            left[from].Remove(name);
            ways[name] = Screen;
        }
    }
}
