namespace Dova.Engine.Tests.Loop;

public sealed class FrameLoopTests
{
    public FrameLoopTests() => App.Reset();

    sealed class Steps : Component
    {
        public int Count;
        public float Delta;

        protected internal override void OnFixedUpdate()
        {
            Count++;
            Delta = Time.DeltaTime;
        }
    }

    [Theory]
    [InlineData(50, 0.02, 1, 50)]
    [InlineData(144, 1 / 144.0, 1, 50)]
    [InlineData(60, 1 / 60.0, 0.5f, 25)]
    [InlineData(60, 1 / 60.0, 0, 0)]
    [InlineData(10, 1, 1, 50)] // a frame never takes more than its largest step
    public void Steps_keep_the_pace_of_game_time(int frames, double seconds, float scale, int expected)
    {
        var steps = new SceneObject().AddComponent<Steps>();
        Time.TimeScale = scale;
        FrameLoop.RunFrames(frames, seconds);
        Assert.InRange(steps.Count, expected - 1, expected);
        if (steps.Count > 0)
            Assert.Equal(0.02f, steps.Delta);
    }

    [Fact]
    public void Nothing_runs_and_no_time_passes_while_paused()
    {
        var steps = new SceneObject().AddComponent<Steps>();
        var drawn = 0;
        FrameLoop.Add(FramePhase.Drawing, () => drawn++);
        App.SetPaused(true);
        FrameLoop.RunFrames(100);
        App.SetPaused(false);
        FrameLoop.RunFrames(1, 0.02);
        Assert.Equal((1, 101), (steps.Count, drawn));
        Assert.Equal(0.02f, Time.UnscaledDeltaTime, 4);
    }

    [Fact]
    public void Closing_asks_then_loses_focus_then_quits()
    {
        var calls = new List<string>();
        var mayQuit = false;
        App.QuitAsked += () => { calls.Add("asked"); return mayQuit; };
        App.FocusChanged += focused => calls.Add($"focus {focused}");
        App.Quitting += () => calls.Add("quitting");
        Assert.False(App.Quit());
        mayQuit = true;
        Assert.True(App.Quit());
        Assert.Equal(["asked", "asked", "focus False", "quitting"], calls);
    }
}
