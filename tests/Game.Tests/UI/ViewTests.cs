/*
 * Tests the game's real views against their templates, without starting the whole game. The
 * constructor starts an empty test scene, then builds a frame and a factory that places views
 * under the frame's main canvas. A test creates a view through the factory, registers it with the
 * frame, opens it by a request and runs frames before it looks at the result.
 */
using Dova.Common.PantoExtensions;
using Dova.Debugging;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Engine.Interface;
using Dova.UI;
using Panto;
using Vell.Checking;

namespace Dova.Game.Tests;

public class ViewTests
{
    readonly UIFrame frame;
    readonly IViewFactory factory;

    public ViewTests()
    {
        App.Reset();
        Scenes.Register("Test", () => { });
        App.Start("Test");
        frame = UIFrameUtility.CreateDefaultUIFrame();
        factory = new ResourceViewFactory("UI", new Scope("test", builder => builder.Add<DebugModeInitializer>()), frame.MainCanvas!.Transform);
    }

    /// <summary>
    /// RunAll gives one text per problem, and Assert.Fail turns each into a failure, so an empty
    /// result passes.
    /// </summary>
    [Fact]
    public void All_bindings_of_the_templates_work() => Assert.All(TemplateCheck.RunAll(), Assert.Fail);

    [Fact]
    public void The_load_screen_shows_how_far_the_start_has_come()
    {
        var screen = factory.Create<GameLoadScreen, GameLoadScreenViewModel>()!;
        frame.RegisterView(screen);
        frame.ShowPanel<GameLoadScreen>().Execute();
        FrameLoop.RunFrames(30);
        screen.ViewModel!.Progress.Value = 0.4f;
        Assert.Equal(0.4f, screen.Owner.GetComponentInChildren<Dova.UI.Style.Bar>()!.FillAmount);
        Assert.Contains(screen.Owner.GetComponentsInChildren<RichText>(), text => text.Text == screen.ViewModel.Version.Value);
    }

    [Fact]
    public void Each_tip_is_shown_once_before_one_comes_again()
    {
        var screen = factory.Create<LevelLoadScreen, LevelLoadScreenViewModel>()!;
        frame.RegisterView(screen);
        var seen = new List<string>();
        // Runs once more than there are tips: with 3 tips there are 4 showings, and the fourth
        // must repeat the first.
        for (var i = 0; i <= screen.tips.Length; i++)
        {
            frame.ShowPanel<LevelLoadScreen>().Execute();
            FrameLoop.RunFrames(30);
            seen.Add(screen.ViewModel!.Tip.Value.Key);
            frame.HidePanel<LevelLoadScreen>().Execute();
            FrameLoop.RunFrames(30);
        }
        // Both sides are sorted, so the tips may come in whatever order, but none may be missing
        // or doubled.
        Assert.Equal(screen.tips.Select(tip => tip.Key).Order(), seen.SkipLast(1).Order());
        Assert.Equal(seen[0], seen[^1]);
    }

    [Fact]
    public void A_flow_waits_until_the_window_it_opened_has_gone()
    {
        frame.RegisterView(factory.Create<RaceScreen>());
        Assert.True(frame.WaitWhileWindowIsVisibleAsync<RaceScreen>().IsCompleted);
        frame.ShowWindow<RaceScreen>().Execute();
        FrameLoop.RunFrames(1);
        // The wait must start after the window is visible, because one asked for earlier is
        // complete at once, as checked above.
        var wait = frame.WaitWhileWindowIsVisibleAsync<RaceScreen>();
        FrameLoop.RunFrames(30);
        Assert.False(wait.IsCompleted);
        frame.CloseCurrentWindow().Execute();
        FrameLoop.RunFrames(30);
        Assert.True(wait.IsCompletedSuccessfully);
    }

    [Fact]
    public void A_view_without_a_template_is_not_made() => Assert.Null(factory.Create<Nameless>());

    sealed class Nameless : Panel;
}
