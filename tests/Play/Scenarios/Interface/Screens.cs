using Dova.Engine;
using Dova.Engine.Input;
using Dova.Localization;
using Dova.Tutorial.UI;
using Dova.UI;
using Dova.UI.Components;
using Dova.UI.Toasts;

namespace Dova.Play.Scenarios;

/// <summary>
/// Opens every view with each of its samples, on screens of every shape and in every language: <c>screens [folder/] [names]</c>.
/// Names are parts of the views' names, with commas between them; with names the pictures are of one shape and language, 16x9 and en unless
/// others are named.
/// </summary>
static class Screens
{
    static readonly (string Name, int Width, int Height)[] Shapes =
    [
        ("16x9", 1920, 1080), ("4x3", 1440, 1080), ("5x4", 1280, 1024), ("21x9", 2520, 1080),
        ("3x4", 1080, 1440), ("10x16", 1200, 1920), ("9x16", 1080, 1920),
    ];

    /// <summary>What the player may have in hand; texts name its controls. Nothing in the game listens to these presses.</summary>
    static readonly (string Device, Action Take)[] Hands =
    [
        ("keys", () => TestGame.Press(Key.LeftAlt)),
        ("mouse", () =>
        {
            Devices.Press(MouseButton.Middle);
            Devices.Release(MouseButton.Middle);
        }),
        .. Enum.GetValues<ButtonSigns>().Select(signs => (signs.ToString(), (Action)(() =>
        {
            new Gamepads().Add(1, signs);
            TestGame.Press(GamepadButton.LeftStickPress);
        })))
    ];

    [Scenario("screens")]
    public static Report Run(string[] args)
    {
        var report = new Report();
        var folder = args.FirstOrDefault(arg => arg.Contains('/'));
        var shapes = Shapes.Where(shape => args.Contains(shape.Name)).ToArray();
        var language = args.FirstOrDefault(arg => arg.Length == 2);
        var names = args.FirstOrDefault(arg => arg != folder && arg != language && shapes.All(shape => shape.Name != arg))?.Split(',');
        var views = ViewTemplateAttribute.Views.Where(view => names?.Any(name => view.Name.Contains(name)) != false).OrderBy(view => view.Name);
        if (shapes.Length == 0)
            shapes = folder != null && names == null ? Shapes : Shapes[..1];
        foreach (var shape in shapes)
        {
            using var film = folder == null ? null : new Film(folder, 540, shape.Width / (float)shape.Height);
            using var game = new TestGame(film: film, save: TestGame.After(10));
            var stage = new ScreenStage(game);
            foreach (var view in views)
                Tell(report, view.Name, [.. Visit(game, stage, view, shape.Name, language, isChecked: shape == shapes[0]).Distinct()]);
            if (names == null)
                Tell(report, "tables", [.. ScreenCheck.OfTables()]);
        }
        report.Check("views", views.Count(), views.Any());
        if (names == null)
            RiderInSight.Check(report);
        return report;
    }

    /// <summary>What was found, each with the name of the shape in which it was.</summary>
    public static string[] InEveryShape(Func<string?> find)
    {
        List<string> found = [];
        var (width, height) = (Screen.Width, Screen.Height);
        foreach (var shape in Shapes)
        {
            Screen.Set(shape.Width, shape.Height);
            FrameLoop.RunFrames(2, TestGame.Frame);
            if (find() is { } fault)
                found.Add($"{shape.Name} {fault}");
        }
        Screen.Set(width, height);
        return [.. found];
    }

    static void Tell(Report report, string name, string[] faults) =>
        report.Check(name, faults.Length == 0 ? "sound" : string.Concat(faults.Take(12).Select(fault => $"\n    {fault}")), faults.Length == 0);

    static List<string> Visit(TestGame game, ScreenStage stage, Type view, string shape, string? language, bool isChecked)
    {
        var samples = ScreenStage.SamplesOf(view);
        List<string> faults = samples.Length == 0 ? ["It has no [ViewSample]."] : [];
        game.Faults.Clear();
        try
        {
            faults.AddRange(ScreenCheck.OfTemplate(Templates.Find(ViewTemplateAttribute.PathOf(view))!));
            foreach (var sample in samples)
            {
                Strings.Selected = Strings.Find(language) ?? Strings.Default;
                var shown = stage.Open(view, sample);
                // What measures a camera's picture needs one before the one that is kept, and the time until it arrives.
                for (var i = 0; i < 2 && shown.GetComponentInChildren<RenderImageClipArea>() != null; i++)
                {
                    game.Film?.Take().Dispose();
                    TestGame.Run(0.1f);
                }
                game.Picture($"{view.Name}-{sample.Name}-{shape}");
                if (isChecked)
                    faults.AddRange(Check(shown).DistinctBy(found => found.Fault).Select(found => $"{sample.Name}, {found.Where}: {found.Fault}"));
                stage.Close();
            }
        }
        catch (Exception e)
        {
            faults.Add(e.GetBaseException().ToString());
            stage.Close();
        }
        return [.. faults, .. game.Faults];
    }

    static List<(string Where, string Fault)> Check(SceneObject view)
    {
        List<(string, string)> faults = [];
        var (width, height) = (Screen.Width, Screen.Height);
        var namesControls = view.GetComponentInChildren<DeviceSwitch>(includeInactive: true) != null;
        foreach (var (device, take) in namesControls ? Hands : Hands[..1])
        {
            take();
            // A hint that the press has sent away.
            if (view.GetComponentInChildren<HideTutorial>() is { } hint)
                TestGame.Run(hint.inactivityDelay + 0.1f);
            foreach (var locale in Strings.Locales)
                foreach (var shape in Shapes)
                {
                    Strings.Selected = locale;
                    Screen.Set(shape.Width, shape.Height);
                    FrameLoop.RunFrames(2, TestGame.Frame);
                    faults.AddRange(ScreenCheck.OfView(view).Select(fault => ($"{shape.Name} {locale.Code} {device}", fault)));
                }
        }
        Hands[0].Take();
        // A toast is worded once and gone in a second.
        if (view.GetComponent<ToastPanel>() == null)
            faults.AddRange(ScreenCheck.OfLanguageChange(view).Select(fault => ("another language", fault)));
        Screen.Set(width, height);
        return faults;
    }
}
