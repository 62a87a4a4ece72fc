using Dova.Common.TimeScale;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Input;
using Dova.Engine.Interface;
using Dova.Inventory;
using Dova.Quests;
using Dova.Tutorial;
using Dova.Tutorial.Controls;
using Dova.Tutorial.UI;
using Dova.UI;
using Dova.UI.Style;

namespace Dova.Play.Scenarios;

/// <summary>Each tutorial with each device, after quitting in its middle, and by a player who ignores it.</summary>
static class Lessons
{
    static readonly string[] All = ["nitro", "wardrobe", "trick"];

    public static void Run(Report report, Film? film)
    {
        foreach (var (id, races) in new[] { ("nitro", 2), ("wardrobe", 3), ("trick", 4) })
        {
            var save = Progress.Rated(125, races) with { Tutorial = new() { Completed = [.. All.Except([id])] } };
            save.Inventory.Items = new() { [(byte)ItemType.StarCurrency] = 9 };
            foreach (var device in Enum.GetValues<InputDevice>())
            {
                using var game = new TestGame(film: film, save: save);
                if (device == InputDevice.Keys)
                    QuitAndIgnore(report, game, id);
                Begin(game, id, device);
                game.Picture($"lesson-{id}-{device}");
                var hint = string.Join(" | ",
                    TestGame.Texts(Scenes.FindComponents<Plate>().First(plate => plate.Owner is { Name: "Lesson", IsActive: true }).Owner));
                Learn(report, game, id, device);
                report.Check($"lessons: {id} by {device}", hint, game.Resolve<TutorialController>().IsTutorialCompleted(id) && IsFree(game));
                if (game.Faults.Count > 0)
                    report.IsClean("lessons", game);
            }
        }
        Skip(report);
    }

    static void QuitAndIgnore(Report report, TestGame game, string id)
    {
        Begin(game, id, InputDevice.Keys);
        game.Restart();
        Begin(game, id, InputDevice.Keys);
        var since = Time.UnscaledNow;
        game.Expect(() => IsFree(game), 25, "freedom");
        report.Add($"lessons: {id} comes again after quitting; ignored, it lets go after", $"{Time.UnscaledNow - since:0} s");
        if (id == "wardrobe")
            game.FinishAs(6);
        else
            game.Race.Resolve<RaceSystem>().FinishRace();
        Devices.ReleaseAll();
        TestGame.Run(0.2f);
        report.Check($"lessons: {id} is still to be learnt, and leaves nothing behind", IsFree(game),
            IsFree(game) && !game.Resolve<TutorialController>().IsTutorialCompleted(id));
        game.GoToNextGrid();
    }

    /// <summary>Plays until the lesson is on the screen.</summary>
    static void Begin(TestGame game, string id, InputDevice device)
    {
        Hold(device, id != "wardrobe");
        game.Expect(() => id == "wardrobe" ? Lifted().Length > 0 : game.Resolve<TimeScaleController>().TimeScale < 0.11f, 90, $"lesson of {id}");
        TestGame.Run(0.5f);
    }

    static void Hold(InputDevice device, bool accelerates)
    {
        Devices.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2);
        switch (device, accelerates)
        {
            case (InputDevice.Keys, true): Devices.Press(Key.W); break;
            case (InputDevice.Pointer, true): Devices.Press(MouseButton.Left); break;
            case (InputDevice.Gamepad, true): TestGame.Steer(0, 1); break;
            case (InputDevice.Gamepad, false): TestGame.Press(GamepadButton.West); break;
            case (InputDevice.Pointer, false): TestGame.ClickAt(new Vector2(Screen.Width, Screen.Height) / 2); break;
        }
    }

    static void Learn(Report report, TestGame game, string id, InputDevice device)
    {
        if (id == "wardrobe")
        {
            Dress(report, game, device);
            return;
        }
        if (device == InputDevice.Keys)
            TestGame.Press(id == "nitro" ? Key.LeftShift : Key.Up);
        else if (device == InputDevice.Gamepad && id == "nitro")
            TestGame.Press(GamepadButton.South);
        else if (device == InputDevice.Gamepad)
            Devices.Move(GamepadAxis.RightStick, Vector2.UnitY);
        else
        {
            Devices.Release(MouseButton.Left);
            TestGame.Run(0.1f);
            if (id == "nitro")
                TestGame.ClickAt(TestGame.PlaceOf(Lifted().Single()));
            else
                TestGame.Drag(new Vector2(Screen.Width / 2, Screen.Height * 0.3f), new Vector2(Screen.Width / 2, Screen.Height * 0.7f), 0.1f);
        }
        TestGame.RunUntil(() => !game.Resolve<TutorialController>().IsActive, 4);
        TestGame.Run(0.5f);
    }

    static void Dress(Report report, TestGame game, InputDevice device)
    {
        List<string> steps = [];
        while (TestGame.RunUntil(() => Lifted().Length > 0, 4) && steps.Count < 9)
        {
            TestGame.Run(0.8f);
            var control = Lifted().Single();
            steps.Add(control.Name);
            var skip = Scenes.FindComponents<Button>().Single(button => button.Owner.Name == "Skip").Transform.Rectangle!;
            var covered = Screens.InEveryShape(() => skip.WorldRect.Overlaps(control.Transform.Rectangle!.WorldRect) ? "covered" : null);
            report.Check($"lessons: '{control.Name}' beside the way out", string.Join(", ", covered), covered.Length == 0);
            if (device == InputDevice.Pointer)
            {
                game.Picture($"lesson-wardrobe-step-{steps.Count}");
                foreach (var other in Scenes.FindComponents<Button>()
                    .Where(button => button.Owner.IsActive && button.Owner != control && button.Owner.Name != "Skip").ToArray())
                    if (other.IsAlive() && GraphicRaycaster.Find(TestGame.PlaceOf(other.Owner))?.Owner.Name == "Fade")
                        TestGame.ClickAt(TestGame.PlaceOf(other.Owner));
                TestGame.Press(Key.W);
                report.Check($"lessons: beside '{control.Name}' nothing can be pressed", TestGame.Controls().Length,
                    Lifted().SingleOrDefault() == control && TestGame.Controls().All(other => other.Owner == control || other.Owner.Name == "Skip"));
                game.Click(control);
            }
            else if (device == InputDevice.Keys)
                TestGame.Press(Key.Enter);
            else
                TestGame.Press(GamepadButton.South);
        }
        var change = game.Resolve<QuestsDataManager>().Quests.Single(quest => quest.Config.Type == QuestType.WardrobeChange);
        report.Check($"lessons: a new look by {device}", string.Join(", ", steps),
            steps.Count == 4 && change.IsCompleted.Value && game.Window is RaceStartScreen);
    }

    static void Skip(Report report)
    {
        var save = TestGame.After(3) with { Tutorial = new() { Completed = ["nitro"] } };
        save.Inventory.Items = new() { [(byte)ItemType.StarCurrency] = 9 };
        using var game = new TestGame(save: save);
        Begin(game, "wardrobe", InputDevice.Keys);
        TestGame.Press(Key.Escape);
        TestGame.Run(0.5f);
        report.Check("lessons: Escape skips the wardrobe for good", IsFree(game),
            IsFree(game) && game.Resolve<TutorialController>().IsTutorialCompleted("wardrobe"));
    }

    static SceneObject[] Lifted() => [.. Scenes.FindComponents<ControlHighlighter>().Where(lift => lift.IsActiveAndEnabled).Select(lift => lift.Owner)];

    static bool IsFree(TestGame game) => game.Resolve<TimeScaleController>().TimeScale == 1 && Lifted().Length == 0
        && game.Resolve<Inputs.CarInputsProvider>().IsAccelerationActive
        && !Scenes.FindComponents<HighlightableControl>().Any(control => control.IsLocked())
        && !Scenes.FindComponents<TutorialFadeScreen>().Any(fade => fade.IsVisible);
}
