/*
 * Plays through the settings in two fresh games, once by clicks and once by keys, and reports
 * whether each change takes hold. Run sets up the game and a sound recorder and hands them to a
 * Player, whose Play mutes the sound, steps through the qualities, lowers the render scale and
 * checks what is left of this after a level load and a restart. Changes are made inside Set, which
 * opens and leaves the screen, while Use, Reach and Find turn a control's name into a click or key
 * presses. The order matters: the last checks expect the state that the earlier steps left.
 */
using Dova.Audio;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.UI;
using SkiaSharp;

namespace Dova.Play.Scenarios;

/// <summary>
/// The settings by clicks and by keys alone: what they do to sound and picture, and that they last. With a folder the pictures
/// themselves are measured: <c>settings [folder]</c>.
/// </summary>
static class SettingsPlay
{
    const float Silence = 1e-3f;

    [Scenario("settings")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        foreach (var byKeys in new[] { false, true })
        {
            using var film = Film.For(args);
            // From the start: music that begins while nobody listens isn't loaded.
            SoundRecorder ear = null!;
            SoundLibrary.OpenAsync().Wait();
            using var game = new TestGame(film: film, save: TestGame.After(10), prepare: () => ear = new SoundRecorder());
            new Player(game, report, byKeys, () => Loudness(ear)).Play();
            ear.Dispose();
        }
        return report;
    }

    /// <summary>
    /// Lets 1.5 seconds go by and drops them, so that what still sounds from before a change
    /// doesn't count, then gives the peak of the next second alone.
    /// </summary>
    static float Loudness(SoundRecorder recorder)
    {
        TestGame.Run(1.5f);
        recorder.Clear();
        TestGame.Run(1);
        return recorder.Wave.Peak();
    }

    /// <summary>The mean step in green, 0 to 255, from each point of one picture to that of another, or to its neighbour.</summary>
    static float Difference(SKBitmap a, SKBitmap b, Rect area, int aside = 0)
    {
        var sum = 0f;
        // An area counts y from the bottom and a bitmap from the top, hence Height - 1 - y. With a
        // step aside, the area must end at least that many columns before the picture's right
        // edge.
        for (var y = (int)area.Y; y < (int)area.YMax; y++)
            for (var x = (int)area.X; x < (int)area.XMax; x++)
                sum += Math.Abs(a.GetPixel(x, a.Height - 1 - y).Green - b.GetPixel(x + aside, a.Height - 1 - y).Green);
        return sum / (area.Width * area.Height);
    }

    sealed class Player(TestGame game, Report report, bool byKeys, Func<float> listen)
    {
        string Hands => byKeys ? "keys" : "clicks";

        static Rect World => new(Screen.Width * 0.35f, Screen.Height * 0.35f, Screen.Width * 0.3f, Screen.Height * 0.4f);

        public void Play()
        {
            // Sounds go first, so that the music is what is left to hear. Muting it as well must
            // bring the peak from above 0.01 to below 0.001.
            Set(() => Use("Sounds"));
            var music = listen();
            Set(() => Use("Music"));
            var muted = listen();
            Check("peak with music alone, and muted", $"{music:0.000}, {muted:0.000}", music > 10 * Silence && muted < Silence);

            // While time stands still, two pictures differ by the settings and not by what moved
            // in between.
            Time.TimeScale = 0;
            ChooseQualities();
            Coarsen();
            Time.TimeScale = 1;
            // Must come after both: ChooseQualities ends on "high", and CheckKept expects level 0
            // together with the scale of 0.4 from Coarsen.
            Set(() => Use("settings.low"));

            game.Load(game.Level);
            CheckKept("a level load");
            game.Restart(isKilled: true);
            CheckKept("a restart");
            Check("faults", string.Join(" ", game.Faults), game.Faults.Count == 0);
        }

        void ChooseQualities()
        {
            using var high = Take("high");
            // A second picture of the same state shows how much pictures differ without any
            // change.
            using var again = Take("high");
            var before = high;
            // Each picture is compared with the one before it, so the first step shows a change
            // only if the game didn't start on "low".
            foreach (var (level, name) in new[] { (0, "low"), (1, "mid"), (2, "high") })
            {
                Set(() => Use($"settings.{name}"));
                Check($"level of '{name}'", Quality.Level, Quality.Level == level);
                // Without a film there is no picture, and the level alone is checked.
                if (Take(name) is not { } picture)
                    continue;
                var (change, noise) = (Difference(before!, picture, World), Difference(high!, again!, World));
                // If the picture differs from itself by 0.1, a change of quality must reach more
                // than 0.3.
                Check($"change of the picture by '{name}', and by itself", $"{change:0.00}, {noise:0.00}", change > noise + 0.2f);
                before = picture;
            }
        }

        void Coarsen()
        {
            using var sharp = Take("sharp");
            Set(() =>
            {
                var slider = Reach("Sharpness");
                // By keys, thirty presses have to bring the slider to its low end. By clicks the
                // loop ends at once, and the slider is dragged to the left edge of the screen
                // instead.
                for (var i = 0; byKeys && i < 30; i++)
                    TestGame.Press(Key.Left);
                if (!byKeys)
                    TestGame.Drag(TestGame.PlaceOf(slider), TestGame.PlaceOf(slider) with { X = 0 });
                game.Picture($"settings-by-{Hands}");
            });
            Check("render scale", Quality.Current.RenderScale, Quality.Current.RenderScale == 0.4f);
            using var coarse = Take("coarse");
            if (sharp == null || coarse == null)
                return;
            var gear = Find("Settings").Transform.Rectangle!.WorldRect;
            // Cutting off a quarter of the height on each side keeps the measure to the inside of
            // the button.
            gear = new Edges(gear.Height / 4).Inset(gear);
            var (world, hud) = (Sharpness(World), Sharpness(gear));
            Check("sharpness left in the world, and in the interface", $"{world:0%}, {hud:0%}", world < 0.85f && hud > 0.98f);

            // Compares the mean step between neighbouring pixels after and before. Steps of 3
            // where there were 4 give 75%, which is blurred enough for the world but far too much
            // for the interface.
            float Sharpness(Rect area) => Difference(coarse, coarse, area, aside: 1) / Difference(sharp, sharp, area, aside: 1);
        }

        void CheckKept(string what)
        {
            // Listening lets another 2.5 seconds of the game pass.
            var now = (Quality.Level, Quality.Current.RenderScale, Bloom: PostProcessing.Current!.Bloom.IsActive, IsSilent: listen() < Silence);
            Check($"level, scale, bloom and silence after {what}", now, now == (0, 0.4f, false, true));
        }

        /// <summary>Opens the settings, acts, and leaves.</summary>
        void Set(Action change)
        {
            Use("Settings");
            game.WaitFor<SettingsScreen>();
            TestGame.Run(0.4f);
            change();
            if (byKeys)
                TestGame.Press(Key.Escape);
            else
                game.Click("Close");
            // The next Set looks for its "Settings" button at once, so this one ends only when the
            // start screen is back.
            game.WaitFor<RaceStartScreen>();
            TestGame.Run(0.5f);
        }

        void Use(string name)
        {
            var control = Reach(name);
            if (byKeys)
                TestGame.Press(Key.Enter);
            else
                game.Click(control);
        }

        SceneObject Reach(string name)
        {
            var control = Find(name);
            // By clicks nothing needs to be selected and the loop is skipped. By keys, a control
            // that 50 presses of Tab don't reach ends the scenario with an exception.
            for (var i = 0; byKeys && EventSystem.Selected != control; i++)
                TestGame.Press(i < 50 ? Key.Tab : throw new InvalidOperationException($"No key leads to '{name}'."));
            return control;
        }

        SceneObject Find(string name)
        {
            // Controls come and go with the screens, so the name is waited for and looked up anew
            // on each call.
            game.Expect(() => TestGame.Controls().Any(control => control.Owner.Name == name), 3, name);
            return TestGame.Controls().First(control => control.Owner.Name == name).Owner;
        }

        SKBitmap? Take(string name)
        {
            var picture = game.Film?.Take();
            game.Film?.Save(name, picture!);
            return picture;
        }

        /// <summary>
        /// Names the hands in each entry, so that the two passes can be told apart in one report.
        /// </summary>
        void Check(string name, object value, bool holds) => report.Check($"by {Hands}, {name}", value, holds);
    }
}
