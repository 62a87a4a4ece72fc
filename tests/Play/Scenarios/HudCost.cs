/*
 * Times the race screen in an offscreen window, once untouched and once with its numbers changing
 * in each frame. Measure sets up an empty scene, lays the screen over a plain background and calls
 * Run for both cases. Run averages layout and draw time over the frames after a warm-up and holds
 * the result against a limit. Race finds the moving elements once and sets them from the frame
 * number.
 */
using System.Diagnostics;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Windowing;
using Dova.UI.Style;

namespace Dova.Play.Scenarios;

/// <summary>
/// What the race's interface costs a frame on our side: layout and the drawing orders, without a driver that follows them.
/// </summary>
static class HudCost
{
    /// <summary>
    /// Frames that are run but not counted, which keeps just-in-time compilation and first-time
    /// setup out of the average.
    /// </summary>
    const int WarmUp = 120;
    const int Frames = 600;
    const double MostMilliseconds = 1;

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
        var race = new Race(Templates.Instantiate(Templates.Find("UI/RaceScreen")!, root));

        // Has to come first: after a ride the texts and bars would no longer be as the template
        // made them.
        Run("at rest", _ => { });
        Run("with every number in motion", race.Ride);
        return report;

        void Run(string name, Action<int> change)
        {
            var time = TimeSpan.Zero;
            var bytes = 0L;
            for (var frame = 0; frame < WarmUp + Frames; frame++)
            {
                // The change itself is made before the clocks start, so what counts is the work it
                // causes in layout and drawing.
                change(frame);
                var allocated = GC.GetAllocatedBytesForCurrentThread();
                var start = Stopwatch.GetTimestamp();
                Layout.Update();
                var layout = Stopwatch.GetElapsedTime(start);
                FrameLoop.RunFrames(1);
                if (frame < WarmUp)
                    continue;
                // The time covers layout and drawing, but the bytes cover the whole frame on this
                // thread.
                time += layout + layer.DrawTime;
                bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
            }
            var milliseconds = time.TotalMilliseconds / Frames;
            report.Check($"{name}, ms a frame", Math.Round(milliseconds, 3), milliseconds < MostMilliseconds);
            // Reported without a limit, unlike the time.
            report.Add($"{name}, bytes a frame", bytes / Frames);
        }
    }

    /// <summary>Numbers as they change in a race at 60 frames a second.</summary>
    sealed class Race(SceneObject hud)
    {
        /// <summary>
        /// Made in advance so that Ride creates no strings. The 2400 entries last for 40 seconds; a
        /// run uses 720 of them, and a frame number from 2400 on would be out of range.
        /// </summary>
        readonly string[] times = [.. Enumerable.Range(0, 2400).Select(i => TimeSpan.FromSeconds(i / 60.0).ToString(@"m\:ss\.ff"))];
        readonly string[] speeds = [.. Enumerable.Range(0, 300).Select(i => $"{i}")];
        readonly RichText time = Find<RichText>(hud, "Time");
        /// <summary>
        /// Searched within "Speed", so that a "Number" elsewhere on the screen isn't taken by
        /// mistake.
        /// </summary>
        readonly RichText speed = Find<RichText>(Find<RectTransform>(hud, "Speed").Owner, "Number");
        readonly Image gauge = Find<Image>(hud, "Gauge");
        readonly Image nitro = Find<Image>(hud, "Nitro");
        readonly Image progress = Find<Image>(hud, "Progress");
        readonly RectTransform player = Find<RectTransform>(hud, "Player");

        public void Ride(int frame)
        {
            var part = frame / 2400f;
            time.Text = times[frame];
            // Changes at every fourth frame and goes from 100 to 249, then starts over; frame 719
            // gives 179 % 150 = 29, so 129.
            speed.Text = speeds[100 + frame / 4 % 150];
            gauge.FillAmount = 0.4f + frame / 4 % 150 / 300f;
            nitro.FillAmount = frame % 600 / 600f;
            progress.FillAmount = part;
            player.AnchorMin = player.AnchorMax = new(part, 0.5f);
        }

        /// <summary>
        /// Takes the first element of that name; if there is none, the call fails at once with a
        /// null reference.
        /// </summary>
        static T Find<T>(SceneObject under, string name) where T : class =>
            under.GetComponentsInChildren<RectTransform>().Find(element => element.Owner.Name == name)!.GetComponent<T>()!;
    }
}
