/*
 * Follows the player from one finish to the next start and sends a numbered mark for each thing
 * that happens between. Begin opens a transition, Enter, Exit and Mark add to it, and Complete or
 * Interrupt closes it; Restore takes up a saved one after a restart. Every mark passes through
 * Mark, which updates the foreground time by Tick, sends, and then saves the state.
 */
namespace Dova.Analytics;

/// <summary>The steps between two of the first races. Nothing is recorded while no transition is open.</summary>
/// <param name="save">Gets the open transition or none, and whether it must reach the disk now.</param>
public sealed class RaceTransitionTracker(Action<RaceTransitionEventData> send, Action<RaceTransitionState?, bool> save,
    Func<long> utcMilliseconds, Func<double> monotonicSeconds, Action<Exception> reportError)
{
    const int LastTrackedLevel = 10;

    /// <summary>Each run of the program numbers its marks from a multiple of this.</summary>
    const int SequenceRestartStep = 1000;

    RaceTransitionState? state;
    bool focused = true, paused;
    double lastTick = monotonicSeconds();

    public string? FlowId => state?.FlowId;

    public bool IsCurrent(string? flowId) => !string.IsNullOrEmpty(flowId) && flowId == FlowId;

    /// <summary>
    /// False while no transition is open, since null + 1 is null and equals no level.
    /// </summary>
    public bool IsNextLevel(int level) => level == state?.FromLevel + 1;

    public void Begin(int fromLevel, string track, int finishPlace)
    {
        // Must run before the state is replaced, as the mark takes its flow and level from the old
        // one.
        Mark("transition", "replaced", "another_race_finished");
        // A finish outside levels 1 to 10 opens nothing, but still ends the former transition and
        // saves null.
        state = fromLevel is < 1 or > LastTrackedLevel ? null : new RaceTransitionState
        {
            FlowId = Guid.NewGuid().ToString("N"),
            FromLevel = fromLevel,
            Track = track,
            FinishPlace = finishPlace,
            StartedAtMs = utcMilliseconds(),
        };
        // With no former transition the Mark above returned before its Tick, and the time before
        // this finish would count as foreground.
        lastTick = monotonicSeconds();
        Mark("race_finish", "reached");
        Persist(flush: true);
    }

    public void Enter(string step, string? detail = null)
    {
        if (state == null || state.OpenSteps.ContainsKey(step))
            return;
        // Brings ForegroundMs up to now; otherwise the time since the last tick would be counted
        // to the new step.
        Tick();
        state.OpenSteps[step] = new RaceTransitionStep { StartedAtMs = utcMilliseconds(), ForegroundAtStartMs = state.ForegroundMs };
        Mark(step, "enter", detail);
    }

    public void Exit(string step, string? detail = null)
    {
        if (state == null || !state.OpenSteps.ContainsKey(step))
            return;
        // Marked before the removal, so that the mark still has the durations of the step. The
        // state saved by Mark therefore contains the step, and is saved again below.
        Mark(step, "exit", detail);
        state.OpenSteps.Remove(step);
        Persist(flush: false);
    }

    public void Mark(string step, string action, string? detail = null)
    {
        if (state == null)
            return;
        Tick();
        // Wall time also covers the time the program was closed, but the clock can be set back,
        // hence the limits at 0. Foreground time comes from the monotonic clock.
        var now = utcMilliseconds();
        var open = state.OpenSteps.GetValueOrDefault(step);
        var mark = new RaceTransitionEventData
        {
            FlowId = state.FlowId,
            Sequence = ++state.Sequence,
            FromLevel = state.FromLevel,
            ToLevel = state.FromLevel + 1,
            Track = state.Track,
            FinishPlace = state.FinishPlace,
            Step = step,
            Action = action,
            Detail = detail,
            ElapsedMs = Math.Max(0, now - state.StartedAtMs),
            ForegroundMs = (long)state.ForegroundMs,
            StepElapsedMs = open == null ? null : Math.Max(0, now - open.StartedAtMs),
            StepForegroundMs = open == null ? null : (long)Math.Max(0, state.ForegroundMs - open.ForegroundAtStartMs),
            Focused = focused,
            Paused = paused,
            OpenSteps = [.. state.OpenSteps.Keys.Order(StringComparer.Ordinal)],
        };
        Guard(() => send(mark));
        Persist(flush: false);
    }

    /// <summary>The next race has started.</summary>
    public void Complete(int level, string track)
    {
        if (!IsNextLevel(level))
        {
            Interrupt("different_level_started");
            return;
        }
        Exit("next_race_screen", "race_started");
        End("next_race", "started", track);
    }

    public void Interrupt(string reason) => End("transition", "interrupted", reason);

    /// <summary>Goes on with the transition in which the last run ended, if it fits the saved progress.</summary>
    public void Restore(RaceTransitionState? saved, int completedLevels)
    {
        // With FromLevel 5, 5 completed levels mean the race was saved and 4 that its progress was
        // lost; 6 or 3 discard the transition.
        var isUsable = saved is { Version: 1, FlowId.Length: > 0, FromLevel: >= 1 and <= LastTrackedLevel, OpenSteps: not null }
            && saved.FromLevel - completedLevels is 0 or 1;
        state = isUsable ? saved : null;
        // Leaves room for marks that were sent but whose number missed the disk: 7 becomes 1000
        // and the next mark 1001, while 1003 becomes 2000.
        state?.Sequence = (state.Sequence / SequenceRestartStep + 1) * SequenceRestartStep;
        Persist(flush: true);
        if (state == null)
            return;
        lastTick = monotonicSeconds();
        Mark("application", "reopened", completedLevels < state.FromLevel ? "progress_not_saved" : "pending_transition");
        foreach (var step in state.OpenSteps.Keys.ToArray())
            Mark(step, "interrupted", "app_restart");
        state.OpenSteps.Clear();
        Persist(flush: false);
    }

    public void SetFocus(bool hasFocus) => Change(ref focused, hasFocus, hasFocus ? "focus_regained" : "focus_lost");

    public void SetPaused(bool isPaused) => Change(ref paused, isPaused, isPaused ? "background" : "foreground");

    void Change(ref bool flag, bool value, string action)
    {
        if (flag == value)
            return;
        // Comes before the flag changes, so the time up to now is counted by the old value: going
        // into a pause adds it, coming out adds nothing.
        Tick();
        flag = value;
        Mark("application", action);
        if (state != null)
            Persist(flush: true);
    }

    void End(string step, string action, string detail)
    {
        if (state == null)
            return;
        Mark(step, action, detail);
        state = null;
        Persist(flush: true);
    }

    void Tick()
    {
        var now = monotonicSeconds();
        // Time without focus counts, paused time doesn't; lastTick moves on in either case, so a
        // pause isn't made up for later.
        if (state != null && !paused)
            state.ForegroundMs += Math.Max(0, now - lastTick) * 1000;
        lastTick = now;
    }

    /// <summary>
    /// Hands over the live state, which later marks go on changing.
    /// </summary>
    void Persist(bool flush) => Guard(() => save(state, flush));

    /// <summary>
    /// A failure to send or save is only reported, so the caller and the steps after it go on.
    /// </summary>
    void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            reportError(e);
        }
    }
}
