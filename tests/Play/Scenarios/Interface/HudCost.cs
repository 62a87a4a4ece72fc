/*
 * Measures the time and the managed memory that the race screen needs per frame, once at rest and
 * once with its numbers changing. Measure builds an offscreen window with an interface layer,
 * starts a bare scene and puts the race screen over a plain background. The local Run then steps
 * frames, letting its argument change the view model before each one. Race holds the view models
 * and feeds them made-up values, so no real race is simulated. The second run goes on with the
 * same screen and layer, already warm from the first.
 */
using System.Diagnostics;
using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Windowing;
using Dova.Inventory;
using Dova.Leaderboard;
using Dova.Restrictions;
using Dova.UI;
using Dova.UI.Style;

namespace Dova.Play.Scenarios;

/// <summary>
/// What the race's interface costs a frame on our side: layout and the drawing orders, without a driver that follows them.
/// </summary>
static class HudCost
{
    /// <summary>The screen opens, and each row has been on show once.</summary>
    const int WarmUp = 60;
    /// <summary>
    /// Ten seconds at 60 frames a second: enough for the gauge of nitro to go through its whole
    /// cycle and for 15 overtakings.
    /// </summary>
    const int Frames = 600;
    const int Riders = 6;
    const double MostMilliseconds = 1;

    [Scenario("hud", When.ReleasedAlone)]
    public static Report Measure(string[] args)
    {
        var report = new Report();
        App.Reset();
        using var window = new GameWindow(new WindowSettings(Width: 1920, Height: 1080) { Offscreen = true });
        using var layer = new InterfaceLayer(window);
        Scenes.Register("Hud", () => { });
        App.Start("Hud");
        var root = Templates.Instantiate(Templates.Build(() =>
            Elements.Root("Hud")[new Element("Road").Fill().With<Image>(image => image.Color = Palette.Line)]));
        var race = new Race(Templates.Instantiate(Templates.Find("UI/RaceScreen")!, root).GetComponent<RaceScreen>()!);

        Run("at rest", _ => { });
        Run("with every number in motion", race.Ride);
        return report;

        void Run(string name, Action<int> change)
        {
            var time = TimeSpan.Zero;
            var bytes = 0L;
            for (var frame = 0; frame < WarmUp + Frames; frame++)
            {
                // Memory is read before the change and time only after it, so writing to the view
                // models counts towards the bytes but not towards the milliseconds.
                var allocated = GC.GetAllocatedBytesForCurrentThread();
                change(frame);
                var start = Stopwatch.GetTimestamp();
                Layout.Update();
                var layout = Stopwatch.GetElapsedTime(start);
                FrameLoop.RunFrames(1);
                if (frame < WarmUp)
                    continue;
                // Adds the layout timed here to the drawing time that the layer reports; the rest
                // of RunFrames isn't in the sum.
                time += layout + layer.DrawTime;
                bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
            }
            var milliseconds = time.TotalMilliseconds / Frames;
            report.Check($"{name}, ms a frame", Math.Round(milliseconds, 3), milliseconds < MostMilliseconds);
            // This is the sum over all measured frames, not an average, so a single allocation on
            // this thread in any of them fails the check.
            report.Check($"{name}, bytes in {Frames} frames", bytes, bytes == 0);
        }
    }

    /// <summary>Numbers as they change in a race at 60 frames a second.</summary>
    sealed class Race
    {
        readonly RaceScreenViewModel model = new();
        readonly RaceLeaderboardSystem standings = new();
        readonly RiderProgressViewModel[] riders;

        public Race(RaceScreen screen)
        {
            // Rider 0 is the player. The constructor relies on it again below, where the first
            // view model becomes the player's and the rest become rivals.
            CarIdentityData[] field = [.. Enumerable.Range(0, Riders).Select(i => new CarIdentityData(i, i == 0) { Name = new($"Rider {i}") })];
            riders = Array.ConvertAll(field, rider => new RiderProgressViewModel(rider));
            foreach (var rider in field)
                standings.Items.Add(rider.IsPlayer ? new PlayerLeaderboardItemViewModel(rider) : new BotLeaderboardItemViewModel(rider));
            model.LeaderboardWidget.Value = new LeaderboardViewModel(standings);
            model.Player.Value = riders[0];
            model.Rivals.AddRange(riders[1..]);
            model.NitroWidget.Value = new NitroViewModel(new NitroDataManager(new NitroConfig()),
                new InventoryStorage(new InventoryConfig()), new RestrictionsProcessor([new BoolRestrictionProcessor()]));
            model.IsNitroAvailable.Value = true;
            screen.SetViewModel(model);
        }

        public void Ride(int frame)
        {
            // The first two operators work on whole numbers, so speed changes every fourth frame:
            // frame 10 gives 2, then 0.2, then 28.2. It climbs to 42.9 and drops back to 28 after
            // 600 frames.
            var speed = 28 + frame / 4 % 150 / 10f;
            model.Time.Value = frame / 60f;
            model.Speed.Value = speed;
            model.SpeedOnGauge.Value = speed / 50;
            model.NitroWidget.Value.Progress.Value = frame % 600 / 600f;
            model.Progress.Value = frame / 2400f;
            for (var i = 0; i < riders.Length; i++)
                riders[i].Progress.Value = frame / 2400f + i * 0.01f;
            // The player's place counts down and starts over: 6 at frame 0, 5 at frame 40, 1 at
            // frame 200 and 6 again at frame 240.
            if (frame % 40 == 0)
                Overtake(Riders - frame / 40 % Riders);
        }

        void Overtake(int place)
        {
            model.Place.Value = place;
            // Moving the last row to the top shifts all the others, so every row gets a new place.
            // The loop below must come after it, as it numbers rows by where they now stand; those
            // in places 5 and 6 are collapsed.
            standings.Items.Move(Riders - 1, 0);
            standings.IsDividerVisible.Value = place > 3;
            for (var i = 0; i < Riders; i++)
            {
                var row = standings.Items[i];
                (row.Place.Value, row.IsLeader.Value, row.IsCollapsed.Value) = (i + 1, i == 0, i > 3);
            }
        }
    }
}
