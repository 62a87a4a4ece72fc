/*
 * Plays one layer of an animator as a state machine with one current state and, during a blend,
 * one next state. Times are counted in lengths of the state, so 2.25 is a quarter into the third
 * round. Advance moves the times, tells the behaviours and takes or finishes transitions; Mix
 * hands the clips and their shares to a PoseMixer; RaiseEvents calls the clip events between the
 * times before and after the last Advance. Begin enters the first state, and without a current
 * state Advance and Mix do nothing. PlayedState and PlayedTransition keep hashes ready, so that
 * parameters and states are found without their names.
 */
namespace Dova.Engine.Animation;

/// <summary>Where one animator is on one layer.</summary>
sealed class LayerPlayer
{
    readonly Animator animator;
    readonly int index;
    readonly PlayedState[] states;
    readonly PlayedTransition[] fromAnywhere;

    /// <summary>
    /// Null until Begin or an immediate Go enters a state; a layer without states keeps it null.
    /// </summary>
    PlayedState? current;
    /// <summary>
    /// Set only while a blend runs; Arrive makes it the current state.
    /// </summary>
    PlayedState? next;
    /// <summary>
    /// The last times are where RaiseEvents begins to look. Go and Enter set them to the starting
    /// time, so a state entered at 0.5 doesn't raise the events before that point.
    /// </summary>
    float time, lastTime, nextTime, lastNextTime;
    /// <summary>
    /// The share of the next state, from 0 to 1, and the real seconds that the blend takes,
    /// whatever the speed of either state.
    /// </summary>
    float blend, blendSeconds;

    public LayerPlayer(Animator animator, AnimatorLayer layer, int index)
    {
        (this.animator, this.index, Layer, Weight) = (animator, index, layer, layer.Weight);
        states = [.. layer.States.Select(state => new PlayedState(state))];
        fromAnywhere = PlayedTransition.ListOf(layer.AnyState);
    }

    public AnimatorLayer Layer { get; }

    public float Weight { get; set; }

    public bool IsInTransition => next != null;

    public AnimatorStateInfo Current => Info(current, time);

    /// <summary>Once the animator has all its layers: behaviours may ask for any of them.</summary>
    public void Begin()
    {
        if (states.Length > 0)
            Enter(states[0]);
    }

    /// <summary>False when the layer has no such state.</summary>
    public bool TryGo(int stateHash, float seconds, float normalizedTime)
    {
        var to = Find(stateHash);
        if (to == null)
            return false;
        Go(to, seconds, normalizedTime);
        return true;
    }

    public void Advance(float seconds)
    {
        if (current == null)
            return;
        (lastTime, lastNextTime) = (time, nextTime);
        time += Step(current, seconds);
        Notify(current, time);
        if (next == null)
        {
            // Go leaves the new state at its starting time, so a transition taken here begins to
            // move in the next Advance.
            TakeTransition();
            return;
        }
        nextTime += Step(next, seconds);
        Notify(next, nextTime);
        // The absolute value lets a blend go forward even when time runs backwards. At 0.1 seconds
        // a frame, a blend of 0.25 grows by 0.4 and arrives in the third frame.
        blend += blendSeconds > 0 ? Math.Abs(seconds) / blendSeconds : 1;
        if (blend >= 1)
            Arrive();
    }

    public void Mix(PoseMixer pose)
    {
        // A state without clips adds nothing. During a blend the other state still counts, so a
        // layer going from rest to a clip fades in over the layers below.
        if (current == null || Weight <= 0 || current.IsAtRest && next == null)
            return;
        pose.BeginLayer(Layer.IsAdditive);
        Mix(pose, current, time, next == null ? 1 : 1 - blend);
        if (next != null)
            Mix(pose, next, nextTime, blend);
        // A share above 1 would carry an ordinary layer past its own pose; an additive one may be
        // exaggerated.
        pose.EndLayer(Layer.IsAdditive ? Weight : Math.Min(Weight, 1));
    }

    /// <summary>
    /// Afterwards the last times equal the present ones, so a second call before the next Advance
    /// raises nothing.
    /// </summary>
    public void RaiseEvents()
    {
        // What an event does may lead to another state: each is asked for once.
        var (first, from, to) = (current, lastTime, time);
        var (second, nextFrom, nextTo) = (next, lastNextTime, nextTime);
        (lastTime, lastNextTime) = (time, nextTime);
        Raise(first, from, to);
        Raise(second, nextFrom, nextTo);
    }

    /// <summary>
    /// Of two states with the same hash, the first in the layer wins.
    /// </summary>
    PlayedState? Find(int stateHash)
    {
        foreach (var state in states)
            if (state.Hash == stateHash)
                return state;
        return null;
    }

    void Go(PlayedState to, float seconds, float normalizedTime)
    {
        // Only two states can be mixed. If A is still blending into B when C is asked for, B
        // becomes current at once and the new blend runs from B to C.
        if (next != null)
            Arrive();
        if (seconds <= 0)
        {
            // Without a blend the old state hears its exit before the new one hears its entry.
            // With a blend the entry comes first, and the exit waits for Arrive.
            Leave(current, time);
            Enter(to, normalizedTime);
            return;
        }
        (next, nextTime, lastNextTime, blend, blendSeconds) = (to, normalizedTime, normalizedTime, 0, seconds);
        foreach (var behaviour in to.Behaviours)
            behaviour.OnStateEnter(animator, Info(to, nextTime), index);
    }

    /// <summary>
    /// The last time moves over with the state, so events that it passed in this same Advance are
    /// still raised.
    /// </summary>
    void Arrive()
    {
        Leave(current, time);
        (current, time, lastTime, next) = (next, nextTime, lastNextTime, null);
    }

    void Enter(PlayedState state, float normalizedTime = 0)
    {
        (current, time, lastTime) = (state, normalizedTime, normalizedTime);
        foreach (var behaviour in state.Behaviours)
            behaviour.OnStateEnter(animator, Current, index);
    }

    void Leave(PlayedState? state, float at)
    {
        if (state != null)
            foreach (var behaviour in state.Behaviours)
                behaviour.OnStateExit(animator, Info(state, at), index);
    }

    void Notify(PlayedState state, float at)
    {
        foreach (var behaviour in state.Behaviours)
            behaviour.OnStateUpdate(animator, Info(state, at), index);
    }

    void TakeTransition()
    {
        // Transitions from any state come first. Those into the current state are passed over, or
        // they would start it afresh for as long as their conditions hold.
        var transition = FindOpen(fromAnywhere, except: current!.Hash) ?? FindOpen(current.Transitions);
        if (transition == null || Find(transition.To) is not { } to)
            return;
        // Reached only when the target exists, so a transition that can't be taken uses up no
        // trigger.
        foreach (var condition in transition.Conditions)
            animator.UseTrigger(condition.Parameter);
        Go(to, transition.Transition.Duration, 0);
    }

    /// <summary>
    /// The first open one in the list wins. Time isn't wrapped, so an exit time of 0.9 stays passed
    /// in later rounds of a loop.
    /// </summary>
    PlayedTransition? FindOpen(PlayedTransition[] transitions, int? except = null)
    {
        foreach (var transition in transitions)
            if (transition.To != except && time >= transition.Transition.ExitTime && transition.IsOpen(animator))
                return transition;
        return null;
    }

    /// <summary>The part of the state that is played in so many seconds.</summary>
    float Step(PlayedState state, float seconds)
    {
        // A parameter hash of 0 means that the state has none.
        var speed = state.State.Speed * (state.SpeedParameter == 0 ? 1 : animator.Get(state.SpeedParameter));
        return seconds * speed / LengthOf(state);
    }

    float LengthOf(PlayedState state)
    {
        var (first, second, part) = state.Find(animator);
        // Mixed clips share one length: 1 and 2 seconds at a part of 0.25 give 1.25. A state
        // without clips lasts a second, and the lower bound keeps Step from dividing by zero.
        return Math.Max(0.001f, Numbers.Lerp(first?.Length ?? 1, second?.Length ?? first?.Length ?? 1, part));
    }

    void Mix(PoseMixer pose, PlayedState state, float at, float weight)
    {
        var (first, second, part) = state.Find(animator);
        // The offset shifts only the pose; events and the times told to behaviours go without it.
        if (state.OffsetParameter != 0)
            at += animator.Get(state.OffsetParameter);
        // Both clips are read at the same fraction of their own lengths, which keeps walks of
        // different lengths in step.
        if (first != null)
            pose.Add(first, TimeIn(first, at), weight * (1 - part));
        if (second != null)
            pose.Add(second, TimeIn(second, at), weight * part);
    }

    void Raise(PlayedState? state, float from, float to)
    {
        // A state that stands still or plays backwards raises nothing.
        if (state == null || to <= from)
            return;
        var (first, second, part) = state.Find(animator);
        // Only the clip with the greater share raises events, so that two mixed walks don't both
        // sound a footstep.
        var clip = part > 0.5f ? second : first;
        if (clip == null || clip.Events.Count == 0)
            return;
        // Going from 0.9 to 1.2 in a loop, an event at a tenth of the clip gives 0.1 in round 0,
        // which is missed, and 1.1 in round 1, which is raised.
        var round = clip.IsLooping ? MathF.Floor(from) : 0;
        for (; round <= to; round++)
        {
            foreach (var call in clip.Events)
            {
                var at = round + call.Time / clip.Length;
                // The start of the span is left out, as the previous span ended with it. An event
                // at the very beginning has no previous span, hence the second test.
                if (at > from && at <= to || at == 0 && from == 0)
                    EventCalls.Raise(animator.Owner, call);
            }
            if (!clip.IsLooping)
                return;
        }
    }

    AnimatorStateInfo Info(PlayedState? state, float at) => state == null ? default : new(state.Hash, at, LengthOf(state));

    /// <summary>
    /// A loop keeps the fraction, so 2.25 reads at 0.25 and -0.25 at 0.75; other clips hold their
    /// first or last moment.
    /// </summary>
    static float TimeIn(AnimationClip clip, float at) =>
        (clip.IsLooping ? at - MathF.Floor(at) : Numbers.Clamp01(at)) * clip.Length;
}

/// <summary>A state with the hashes of its names.</summary>
sealed class PlayedState(AnimatorState state)
{
    readonly int blendParameter = Animator.Hash(state.BlendParameter);

    public AnimatorState State => state;
    public bool IsAtRest => state.Clip == null && state.Blend.Length == 0;
    public int Hash { get; } = Animator.Hash(state.Name);
    public int SpeedParameter { get; } = state.SpeedParameter.Length > 0 ? Animator.Hash(state.SpeedParameter) : 0;
    public int OffsetParameter { get; } = state.OffsetParameter.Length > 0 ? Animator.Hash(state.OffsetParameter) : 0;
    public StateBehaviour[] Behaviours { get; } = Array.ConvertAll(state.Behaviours, behaviour => behaviour.Copy());
    public PlayedTransition[] Transitions { get; } = PlayedTransition.ListOf(state.Transitions);

    /// <summary>The clip, or the two neighbours that it mixes and the share of the second.</summary>
    public (AnimationClip? First, AnimationClip? Second, float Part) Find(Animator animator)
    {
        var blend = state.Blend;
        if (blend.Length == 0)
            return (state.Clip, null, 0);
        var value = animator.Get(blendParameter);
        var next = 0;
        // Thresholds must rise. With 0, 2 and 6, a value of 3 stops at the third entry and mixes
        // the second and third with a part of 0.25. Values outside the range get the clip at that
        // end alone.
        while (next < blend.Length && blend[next].Threshold <= value)
            next++;
        if (next == 0 || next == blend.Length)
            return (blend[Math.Max(0, next - 1)].Clip, null, 0);
        return (blend[next - 1].Clip, blend[next].Clip, Numbers.InverseLerp(blend[next - 1].Threshold, blend[next].Threshold, value));
    }
}

/// <summary>A transition with the hashes of its names.</summary>
sealed class PlayedTransition(StateTransition transition)
{
    public StateTransition Transition => transition;
    public int To { get; } = Animator.Hash(transition.To);
    public (int Parameter, Condition Condition)[] Conditions { get; } =
        Array.ConvertAll(transition.Conditions, condition => (Animator.Hash(condition.Parameter), condition));

    public static PlayedTransition[] ListOf(StateTransition[] transitions) =>
        Array.ConvertAll(transitions, transition => new PlayedTransition(transition));

    /// <summary>
    /// All conditions must hold. With none it is open, and only the exit time holds it back.
    /// </summary>
    public bool IsOpen(Animator animator)
    {
        foreach (var (parameter, condition) in Conditions)
        {
            var value = animator.Get(parameter);
            var holds = condition.Comparison switch
            {
                Comparison.True => value != 0,
                Comparison.False => value == 0,
                Comparison.Greater => value > condition.Value,
                Comparison.Less => value < condition.Value,
                Comparison.Equal => value == condition.Value,
                _ => value != condition.Value,
            };
            if (!holds)
                return false;
        }
        return true;
    }
}
