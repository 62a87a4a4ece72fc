/*
 * Plays the game in a real window on a virtual desktop, where xdotool presses its keys and moves
 * its mouse, and gathers the outcomes in one report. Run opens the desktop first, tries three
 * short starts, then keeps one window open for the checks on input, window changes, sound and
 * closing. No frame runs while a deed is done, so all its events wait for the next frame. Await
 * then runs frames until a condition holds, and RunFor for a fixed time. The checks share that
 * window and must keep their order, since each begins with the keys, size and pause that the one
 * before has left.
 */
using System.Diagnostics;
using System.Runtime;
using Dova.Engine;
using Dova.Engine.Audio;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.Engine.Windowing;
using Dova.EntryPoint;
using Dova.Play.Desktop;
using Dova.UI;
using Newtonsoft.Json;
using Panto;
using SDL;
using static SDL.SDL3;

namespace Dova.Play.Scenarios;

/// <summary>The game on a desktop, in real time, under real keys and a real mouse: from the window's opening to its closing.</summary>
static class RealWindow
{
    /// <summary>
    /// Shared by all the starts, so that ChangeWindow can compare the screen's width with the one
    /// that the window was opened with.
    /// </summary>
    static readonly WindowSettings Usual = new();

    [Scenario("window", When.ReleasedAlone)]
    public static Report Run(string[] args)
    {
        var report = new Report();
        // Comes before any window, because it sets the environment variables that tell SDL which
        // display to open on. Declared first, it is also disposed last, after the window and all
        // that draws in it.
        using var desktop = new VirtualDesktop();
        LeaveAndOpen(report);
        App.Reset(new SystemClock());
        // Only the very first start measures the machine, which takes its time.
        var played = TestGame.After(0);
        (played.Settings.IsValid, played.Settings.IsBenchmarkPerformed, played.Settings.RenderScale) = (true, true, 0.5f);
        TestGame.WriteSave(JsonConvert.SerializeObject(played));
        // As the program does before it opens its window.
        BootScene.Prepare();
        using var window = new GameWindow(Usual);
        var opened = Stopwatch.StartNew();
        using var world = new WorldRenderer(window);
        using var layer = new InterfaceLayer(window);
        using var input = new WindowInput(window);
        App.Start(BootScene.Name);

        var frame = Scenes.FindComponent<GameScope>()!.Resolve<UIFrame>();
        // The game and the desktop must agree that the window is in front: xdotool's answer is
        // empty as long as no window is active, and the id read next is what later deeds aim at.
        Await(() => App.IsFocused && desktop.Do("getactivewindow") != "");
        var id = desktop.Do("getactivewindow");
        desktop.Do("keydown w");
        var rides = Await(() => frame.CurrentWindow is RaceScreen);
        // Await would go on for a minute, so a slow start is still reported with its real time,
        // and fails for taking 5 seconds or more.
        report.Check("seconds from the window's opening to the race", opened.Elapsed.TotalSeconds.ToString("0.0"), rides && opened.Elapsed.TotalSeconds < 5);
        desktop.Do("keyup w");

        PressAndDrag(report, desktop, id);
        ChangeWindow(report, desktop, window, id);
        RestartSound(report, desktop, window);

        var save = Path.Combine(App.PersistentDataPath, "save.jsav");
        // Without the old save, the file found after closing can only be one that was written
        // since.
        File.Delete(save);
        desktop.Do("key alt+F4");
        var hasQuit = Await(() => App.HasQuit);
        report.Check("closing ends the game, which saves", $"{hasQuit}, {File.Exists(save)}", hasQuit && File.Exists(save));
        return report;
    }

    /// <summary>Three starts: the first is left in full screen, the second in a frame.</summary>
    static void LeaveAndOpen(Report report)
    {
        List<bool> opened = [];
        foreach (var isLeftFull in new[] { true, false, false })
        {
            App.Reset(new SystemClock());
            using var window = new GameWindow(Usual);
            opened.Add(window.IsFullScreen);
            window.IsFullScreen = isLeftFull;
            // The window manager changes the window in its own time, so frames must run until it
            // has, before the app quits.
            Await(() => window.IsFullScreen == isLeftFull);
            App.Quit();
        }
        // Each window opens as the one before it was left: the first in a frame, the second full,
        // the third in a frame again.
        report.Check("three starts open in full screen", string.Join(", ", opened), opened is [false, true, false]);
    }

    /// <summary>Each deed is over before the next frame begins.</summary>
    static void PressAndDrag(Report report, VirtualDesktop desktop, string id)
    {
        var acceleration = Assets.Load<InputActions>("input/game")!.Find("Acceleration")!;
        // The key that Run let go has to arrive first, or its 0 would stand at the head of the
        // values.
        Await(() => !acceleration.IsPressed);
        var values = new List<float>();
        acceleration.Performed += action => values.Add(action.Value);
        desktop.Do("key --delay 20 space space");
        Await(() => values.Count == 4);
        report.Check("two taps within a frame arrive as", string.Join(" ", values), values is [1, 0, 1, 0]);

        var touches = new List<Touch>();
        // The desktop counts y downwards and the game upwards: 150 below the top becomes
        // Screen.Height - 150, and a move by -10 arrives as +10.
        desktop.Do($"mousemove --window {id} 200 150 mousedown 1 mousemove_relative -- 60 -10 mouseup 1");
        Await(() =>
        {
            // The window manager takes a press first and then plays it again, which a frame this slow can't tell from a second one.
            if (TouchScreen.Primary.Phase == TouchPhase.Began)
                touches.Clear();
            touches.AddRange(TouchScreen.Touches);
            // An end where the touch began doesn't count, so a press and release without the
            // movement can't finish the wait.
            return touches is [.., { Phase: TouchPhase.Ended } end] && end.Position != end.StartPosition;
        });
        report.Check("a drag within a frame arrives as", string.Join(", ", touches.Select(touch => $"{touch.Phase} {touch.Position}")),
            touches is [{ Phase: TouchPhase.Began } first, .., { Phase: TouchPhase.Ended } last]
            && first.Position == new Vector2(200, Screen.Height - 150) && last.Position - first.Position == new Vector2(60, 10));

        const int Clicks = 6;
        var presses = 0;
        for (var i = 0; i < Clicks; i++)
        {
            desktop.Do("click 1");
            var frames = 0;
            // The first look comes before any frame has run and may still show the previous click,
            // so it isn't counted. The seventh look ends the wait, after six frames.
            Await(() =>
            {
                presses += frames > 0 && TouchScreen.Primary.Phase == TouchPhase.Began ? 1 : 0;
                return ++frames > 6;
            });
        }
        report.Check($"{Clicks} clicks within a frame each arrive as", presses, presses == Clicks);
    }

    static void ChangeWindow(Report report, VirtualDesktop desktop, GameWindow window, string id)
    {
        Expect("F11 fills the screen", "key F11", () => Screen.Width == VirtualDesktop.Width);
        Expect("Alt+Enter brings the window back", "key alt+Return", () => Screen.Width == Usual.Width);
        desktop.Do("key --delay 20 F11 F11");
        // The width may be right before the keys have had any effect, so Await could succeed at
        // once. A fixed time lets both changes play out.
        RunFor(window, seconds: 2);
        report.Check("width after F11 twice in a hurry", Screen.Width, Screen.Width == Usual.Width);
        report.Check("the race goes on meanwhile", !App.IsPaused, !App.IsPaused);
        Expect("the picture follows the window's size", $"windowsize {id} 400 300", () => (Screen.Width, Screen.Height) == (400, 300));

        Expect("a held key is down", "keydown w", () => Keyboard.IsPressed(Key.W));
        // The desktop still holds the key here and lets go only afterwards, so the release that is
        // seen comes from the minimising.
        Expect("minimising pauses and releases it", $"windowminimize {id}", () => App.IsPaused && !Keyboard.IsPressed(Key.W));
        desktop.Do("keyup w");
        AwaitCompiler(window);
        var busy = Environment.CpuUsage.TotalTime;
        RunFor(window, seconds: 2);
        // Processor time is summed over all threads of the process, then divided by the two
        // seconds: 0.1 seconds of work makes 5 %, and 0.2 would already fail.
        var share = (Environment.CpuUsage.TotalTime - busy).TotalSeconds / 2 * 100;
        report.Check("processor while minimised (% of a core)", share.ToString("0.0"), share < 10);
        desktop.Do($"windowactivate {id}");
        var waits = Await(() => App.IsFocused) && App.IsPaused;
        report.Check("the race waits when it is back", waits, waits);
        Expect("the throttle brings it on", "keydown w", () => !App.IsPaused);
        desktop.Do("keyup w");

        // Does the deed, then runs frames until the result holds or Await gives up. A result that
        // holds beforehand passes whatever the deed does, so it must be false until then.
        void Expect(string name, string deed, Func<bool> result)
        {
            desktop.Do(deed);
            var holds = Await(result);
            report.Check(name, holds, holds);
        }
    }

    /// <summary>Who hears nothing any more ends his sound server, which hangs, and starts it anew.</summary>
    static void RestartSound(Report report, VirtualDesktop desktop, GameWindow window)
    {
        const int Times = 3, Patience = 7;

        // The developer's own server may speak another way.
        SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "pulseaudio"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        var server = desktop.StartSound();
        using var loudspeakers = new SoundDevice(window);
        var back = 0;
        Await(() => Sounds.IsHeard);
        // Counts only from here, when the first server is already heard, so that back stands for
        // returns alone.
        Sounds.Heard += () => back++;
        for (var i = 1; i <= Times; i++)
        {
            // A stopped process keeps its socket open but answers nothing, which is a hang and not
            // a loss. The game runs on for 7 seconds against it before the server is killed and a
            // new one takes over the same socket.
            Process.Start("kill", ["-STOP", $"{server.Id}"]).WaitForExit();
            RunFor(window, Patience);
            server.Kill();
            server = desktop.StartSound();
            // A return that is missed leaves back one behind, so each later round waits its full
            // minute too.
            Await(() => back == i);
        }
        server.Kill();
        report.Check($"times that sound comes back after {Times} restarts of a server that hung", back, back == Times);
    }

    /// <summary>For some seconds the runtime goes on to compile what the ride has used most. That isn't the game's work.</summary>
    static void AwaitCompiler(GameWindow window)
    {
        const int Patience = 15;
        // Goes on while the last second has added compiled methods. With counts of 5000, 5040 and
        // 5040 it ends after two seconds; -1 makes sure of the first round.
        for (var (clock, last) = (Stopwatch.StartNew(), -1L); JitInfo.GetCompiledMethodCount() > last && clock.Elapsed.TotalSeconds < Patience;)
        {
            last = JitInfo.GetCompiledMethodCount();
            RunFor(window, seconds: 1);
        }
    }

    /// <summary>
    /// Measures real time, so a slow machine gets fewer frames, and the last one may run past the
    /// end.
    /// </summary>
    static void RunFor(GameWindow window, float seconds)
    {
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < seconds;)
            window.RunFrame();
    }

    /// <summary>
    /// Looks at the condition before the first frame and after each one. After a minute it gives
    /// false and doesn't throw, so a caller that drops the result has to notice the failure by a
    /// later check.
    /// </summary>
    static bool Await(Func<bool> condition)
    {
        const int Patience = 60;
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < Patience; FrameLoop.RunFrame())
            if (condition())
                return true;
        return false;
    }
}
