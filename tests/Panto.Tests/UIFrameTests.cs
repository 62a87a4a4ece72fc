/*
 * Tests what the frame does across its layers: blocking input during transitions, surviving
 * destroyed or interrupted views, and placing panels at a depth. The shared Stage supplies the
 * frame, the views and the clock. Tests send requests, run part of a fade, and check both the
 * frame's state and the views.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Panto.Tests;

public class UIFrameTests
{
    readonly Stage stage = new();

    [Fact]
    public void Input_is_blocked_until_the_last_transition_has_ended()
    {
        var raycaster = stage.UI.MainCanvas!.GetComponent<GraphicRaycaster>()!;
        var home = stage.Add<Home>(0.2f);
        stage.Add<Bar>(0.5f);
        stage.Run(0.1);
        stage.UI.ShowWindow<Home>().Execute();
        stage.UI.ShowPanel<Bar>().Execute();
        // Just one of the three being true would fail this, so event, raycaster and window must
        // agree that input is blocked.
        Assert.False(stage.IsOpen || raycaster.Enabled || home.IsInteractable);
        stage.Run(0.3);
        Assert.Equal(WidgetState.Idle, home.State);
        // At 0.3 seconds the window's fade of 0.2 is over, but the panel's of 0.5 still blocks; at
        // 0.6 both are done.
        Assert.False(stage.IsOpen);
        stage.Run(0.3);
        Assert.True(stage.IsOpen && raycaster.Enabled && home.IsInteractable);
    }

    [Fact]
    public void A_view_destroyed_on_its_way_in_stops_blocking()
    {
        stage.Add<Home>(1);
        stage.UI.ShowWindow<Home>().Execute();
        stage.Run(0.1);
        stage.UI.DestroyView<Home>();
        stage.Run(0.1);
        Assert.True(stage.IsOpen);
        // Runs past the point where the one second fade would have ended, so a late error would
        // reach the messages.
        stage.Run(1);
        Assert.Empty(stage.Messages);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Switching_screens_at_any_moment_leaves_one_visible_and_input_alive(int seed)
    {
        Widget[] screens = [stage.Add<Home>(0.3f), stage.Add<Garage>(0.2f), stage.Add<Shop>(0.4f)];
        // A fixed seed repeats the same switches on each run, so a failure can be replayed.
        var random = new Random(seed);
        for (var i = 0; i < 50; i++)
        {
            // As a tab bar does: some tabs clear the stage first.
            if (random.Next(3) == 0)
                stage.UI.HideAllWindows();
            var next = screens[random.Next(screens.Length)];
            // Showing the current window again would be a request of its own, with a second
            // history entry, so it is skipped.
            if (next != stage.UI.CurrentWindow)
                stage.UI.ShowWindow(next.GetType())!.Execute();
            FrameLoop.RunFrames(random.Next(30));
            // IsVisible must follow the request even when 0 frames ran, while a leaving screen may
            // stay active until its fade ends. That is why ActiveSelf is counted after the loop.
            Assert.Same(next, Assert.Single(screens, screen => screen.IsVisible));
            Assert.True(next.Owner.ActiveSelf);
        }
        stage.Run(1);
        var visible = Assert.Single(screens, screen => screen.Owner.ActiveSelf);
        Assert.Same(stage.UI.CurrentWindow, visible);
        Assert.Equal((true, WidgetState.Idle), (visible.IsVisible, visible.State));
        Assert.Equal(1, visible.GetComponent<CanvasGroup>()!.Alpha);
        Assert.True(stage.IsOpen);
        Assert.Empty(stage.Messages);
    }

    [Fact]
    public void Panels_lie_at_the_depth_they_are_asked_for()
    {
        // The priority is set during configuration because registering the view already puts it
        // under a layer.
        var bar = stage.Add<Bar>(0.1f, bar => bar.Priority = PanelPriority.Overlay);
        Assert.Equal("Overlay Panel Layer", bar.Owner.Parent!.Name);
        stage.UI.ShowPanel<Bar>().WithPriority(PanelPriority.Blocker).Execute();
        Assert.Equal("Blocker Panel Layer", bar.Owner.Parent!.Name);
        var state = stage.UI.GetCurrentState();
        stage.Run(0.2);
        stage.UI.HidePanel<Bar>().Execute();
        stage.Run(0.2);
        Assert.False(bar.Owner.ActiveSelf);
        stage.UI.SetState(state);
        // No frame runs after SetState, so the restored panel must be fully opaque at once,
        // without its fade.
        Assert.Equal((true, 1), (bar.IsVisible, bar.GetComponent<CanvasGroup>()!.Alpha));
    }
}
