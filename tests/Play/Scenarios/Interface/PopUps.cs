/*
 * Draws the race screen with two pop-ups stacked on it and saves the result as one picture. Draw
 * resets the app, starts an empty scene, builds a UI frame, registers the three views and then
 * shows them from the bottom up. The two boxes come from the same Box template and differ in type,
 * title and size. Sixty frames pass before the picture is taken.
 */
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI;
using Dova.UI.Style;
using Panto;
using Vell;
using static Dova.UI.Style.Kit;
using static Panto.ViewElements;

namespace Dova.Play.Scenarios;

/// <summary>Two pop-ups over a screen, with the shadow between them: <c>pop-ups [folder]</c>.</summary>
static class PopUps
{
    [Scenario("pop-ups")]
    public static Report Draw(string[] args)
    {
        var report = new Report();
        App.Reset();
        Scenes.Register("Pop-ups", () => { });
        App.Start("Pop-ups");
        Screen.Set(1920, 1080, null);
        var frame = UIFrameUtility.CreateDefaultUIFrame();
        frame.RegisterView(Make("UI/RaceScreen").GetComponent<RaceScreen>());
        frame.RegisterView(Templates.Instantiate(Templates.Build(() => Box<FirstBox>("SETTINGS", 1300, 760))).GetComponent<FirstBox>());
        frame.RegisterView(Templates.Instantiate(Templates.Build(() => Box<SecondBox>("SURE?", 800, 420))).GetComponent<SecondBox>());
        frame.ShowWindow<RaceScreen>().Execute();
        frame.ShowWindow<FirstBox>().Execute();
        frame.ShowWindow<SecondBox>().Execute();
        FrameLoop.RunFrames(60);
        var file = Path.Combine(Directory.CreateDirectory(args.ElementAtOrDefault(0) ?? Path.GetTempPath()).FullName, "pop-ups.png");
        Screens.Save(file, null);
        report.Add("picture", file);
        // The three windows shown above must all be on the path: opening a pop-up may not drop
        // what lies under it.
        report.Check("windows on the way back", frame.CurrentWindowPath.Count, frame.CurrentWindowPath.Count == 3);
        return report;
    }

    static SceneObject Make(string path) => Templates.Instantiate(Templates.Find(path)!);

    /// <summary>
    /// T makes each box a view type of its own, which is how ShowWindow tells the two apart.
    /// </summary>
    static Element Box<T>(string title, float width, float height) where T : Window<NullViewModel>, new() =>
        View<T>(out _).With<T>(box => box.IsPopup = true)[PopUp(title, width, height)[Button("OK", ButtonColors.Primary).At(Anchor.Bottom, 0, 60)]];

    sealed class FirstBox : Window;

    sealed class SecondBox : Window;
}
