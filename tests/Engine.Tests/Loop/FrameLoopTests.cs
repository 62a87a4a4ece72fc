using Dova.Engine.Injection;
using Dova.Engine.Tasks;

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

    sealed class Witness : Component,
        IStartable, IFixedTickable, IPostFixedTickable, ITickable, IPostTickable, ILateTickable, IPostLateTickable
    {
        public static List<string> Calls { get; } = [];

        public void Start() => Calls.Add("start");
        public void FixedTick() => Calls.Add("fixed-tick");
        public void PostFixedTick() => Calls.Add("post-fixed-tick");
        public void Tick() => Calls.Add("tick");
        public void PostTick() => Calls.Add("post-tick");
        public void LateTick() => Calls.Add("late-tick");
        public void PostLateTick() => Calls.Add("post-late-tick");
        protected internal override void OnFixedUpdate() => Calls.Add("fixed-update");
        protected internal override void OnUpdate() => Calls.Add("update");
        protected internal override void OnDestroy() => Calls.Add("destroy");

        protected internal override void OnLateUpdate()
        {
            Calls.Add("late-update");
            Owner.Destroy();
        }
    }

    [Fact]
    public void A_frame_makes_its_calls_in_one_order()
    {
        var calls = Witness.Calls;
        using var scope = new Scope("s", builder => builder.AddInstance(new SceneObject().AddComponent<Witness>()).AsInterfaces());
        foreach (var phase in Enum.GetValues<FramePhase>())
            FrameLoop.Add(phase, () => calls.Add($"{phase}"));
        Note(Wait.EndOfFrame(), "end-of-frame");
        Note(Wait.EndOfWork(), "end-of-work");
        Note(Wait.EndOfUpdate(), "end-of-update");
        Note(Wait.NextFrame(), "next-frame");
        Note(Wait.NextStep(), "next-step");

        FrameLoop.RunFrames(1, 0.02);

        Assert.Equal(
            "Events start StepStart fixed-tick fixed-update Forces Simulation Contacts post-fixed-tick next-step Interpolation "
            + "tick update next-frame post-tick end-of-update Animation late-tick late-update post-late-tick InverseKinematics "
            + "Cameras Layout end-of-work destroy Drawing end-of-frame",
            string.Join(' ', calls));

        async void Note(ValueTask wait, string name)
        {
            await wait;
            calls.Add(name);
        }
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

    [Fact]
    public void Who_waits_when_the_program_quits_never_goes_on()
    {
        var wentOn = 0;
        WaitForFrame().Forget();
        FrameLoop.Add(FramePhase.Events, () =>
        {
            MainThread.Run(() => wentOn++);
            App.Quit();
        });
        FrameLoop.RunFrames(1);
        Assert.Equal(0, wentOn);

        async Task WaitForFrame()
        {
            await Wait.NextFrame();
            wentOn++;
        }
    }
}
