using Dova.Engine.Injection;
using Dova.Engine.Tasks;

namespace Dova.Engine;

/// <summary>
/// The moments of a frame at which parts of the platform do their work. The hooks of components, the callbacks of scopes and
/// the resumption of tasks lie between them, at fixed places that <see cref="FrameLoop.RunFrame"/> shows.
/// </summary>
public enum FramePhase
{
    /// <summary>Window and input events.</summary>
    Events,

    /// <summary>At the start of each physics step: objects stand where the simulation has them.</summary>
    StepStart,

    /// <summary>In each physics step: gathered forces become velocity.</summary>
    Forces,
    Simulation,

    /// <summary>In each physics step: what touched is told.</summary>
    Contacts,

    /// <summary>After the frame's steps: objects stand between the last two, as frame code and drawing see them.</summary>
    Interpolation,
    Animation,
    InverseKinematics,
    Cameras,
    Layout,
    Drawing,
}

/// <summary>Runs frames: one order of calls for the window, for tests and for tools.</summary>
public static class FrameLoop
{
    static readonly List<(Action Call, int Order)>[] Steps = new List<(Action, int)>[Enum.GetValues<FramePhase>().Length];
    static readonly Action[][] Calls = new Action[Steps.Length][];

    static FrameLoop() => Reset();

    /// <summary>Adds work to a phase; lower orders run first.</summary>
    public static void Add(FramePhase phase, Action step, int order = 0)
    {
        var steps = Steps[(int)phase];
        var at = steps.FindIndex(other => other.Order > order);
        steps.Insert(at < 0 ? steps.Count : at, (step, order));
        Calls[(int)phase] = [.. steps.Select(s => s.Call)];
    }

    /// <summary>Takes work out of a phase; a walk that has begun still makes the call.</summary>
    public static void Remove(FramePhase phase, Action step)
    {
        var steps = Steps[(int)phase];
        steps.RemoveAll(other => other.Call == step);
        Calls[(int)phase] = [.. steps.Select(s => s.Call)];
    }

    /// <summary>One frame, as long as the clock has run since the last.</summary>
    public static void RunFrame()
    {
        MainThread.Install();
        if (App.IsPaused)
        {
            Time.SkipAway();
            Run(FramePhase.Events);
            MainThread.RunPosted();
            Run(FramePhase.Drawing);
            return;
        }

        Time.BeginFrame();
        Run(FramePhase.Events);
        MainThread.RunPosted();
        ScopeLoop.Run(ScopePhase.Start);

        while (Time.BeginStep())
        {
            Run(FramePhase.StepStart);
            ScopeLoop.Run(ScopePhase.FixedTick);
            Updates.RunFixedUpdates();
            Run(FramePhase.Forces);
            Run(FramePhase.Simulation);
            Run(FramePhase.Contacts);
            ScopeLoop.Run(ScopePhase.PostFixedTick);
            WaitQueue.Resume(WaitPoint.Step);
            Time.EndStep();
        }
        Time.EndSteps();
        Run(FramePhase.Interpolation);

        ScopeLoop.Run(ScopePhase.Tick);
        Updates.RunUpdates();
        MainThread.RunPosted();
        WaitQueue.Resume(WaitPoint.Update);
        ScopeLoop.Run(ScopePhase.PostTick);
        WaitQueue.Resume(WaitPoint.EndOfUpdate);

        Run(FramePhase.Animation);
        ScopeLoop.Run(ScopePhase.LateTick);
        Updates.RunLateUpdates();
        ScopeLoop.Run(ScopePhase.PostLateTick);
        Run(FramePhase.InverseKinematics);
        Run(FramePhase.Cameras);
        Run(FramePhase.Layout);
        WaitQueue.Resume(WaitPoint.EndOfWork);

        Lifecycle.Bury();
        Run(FramePhase.Drawing);
        WaitQueue.Resume(WaitPoint.EndOfFrame);
    }

    /// <summary>Turns a hand clock and runs the frames: for tests and headless play.</summary>
    public static void RunFrames(int count, double secondsEach = 1 / 60.0)
    {
        for (var i = 0; i < count; i++)
        {
            (Time.Clock as ManualClock)?.Advance(secondsEach);
            RunFrame();
        }
    }

    internal static void Reset()
    {
        for (var i = 0; i < Steps.Length; i++)
        {
            Steps[i] = [];
            Calls[i] = [];
        }
    }

    static void Run(FramePhase phase)
    {
        foreach (var call in Calls[(int)phase])
            Log.Guard(call);
    }
}
