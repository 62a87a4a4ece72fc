namespace Dova.Engine.Flows;

/// <summary>A flow of steps and conditions, such as a tutorial.</summary>
public interface IFlowGraph
{
    IReadOnlyList<object> AllNodes { get; }
}

/// <summary>
/// A state machine that is ticked by hand and begins with its first state. No task runs inside <see cref="Start"/>, so it never
/// ends there; a tick takes one transition at most. A fault in a task is logged and ends it with failure.
/// </summary>
public sealed class FlowGraph : IFlowGraph
{
    readonly FlowState[] states;
    int actionIndex;

    public FlowGraph(params FlowState[] states)
    {
        this.states = states;
        foreach (var transition in states.SelectMany(state => state.Transitions))
            Find(transition.Target);
    }

    /// <summary>Raised once, with whether it has succeeded; not by <see cref="Stop"/>.</summary>
    public event Action<bool>? Finished;

    public Blackboard Blackboard { get; } = new();
    public bool IsRunning { get; private set; }

    /// <summary>Null before the first tick and after the end.</summary>
    public FlowState? Current { get; private set; }

    /// <summary>Of the tick that runs.</summary>
    public float DeltaTime { get; private set; }
    public float TimeInState { get; private set; }

    /// <summary>The states.</summary>
    public IReadOnlyList<object> AllNodes => states;

    /// <summary>The actions and conditions of all states.</summary>
    public IEnumerable<FlowTask> AllTasks => states.SelectMany(state => state.Actions.Concat<FlowTask>(state.Conditions));

    /// <summary>The next tick enters the first state.</summary>
    public void Start() => IsRunning = true;

    /// <summary>Interrupts what runs.</summary>
    public void Stop()
    {
        IsRunning = false;
        Leave();
    }

    /// <summary>Goes on with the actions, then looks for a way on.</summary>
    public void Tick(float deltaTime)
    {
        if (!IsRunning)
            return;
        bool? result;
        try
        {
            result = Advance(deltaTime);
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
            result = false;
        }
        if (result is not { } success)
            return;
        Stop();
        Finished?.Invoke(success);
    }

    static bool AllHold(ConditionTask[] conditions) => Array.TrueForAll(conditions, static condition => condition.Check());

    FlowState Find(string name) => Array.Find(states, state => state.Name == name)
        ?? throw new ArgumentException($"The graph has no state '{name}'.");

    bool? Advance(float deltaTime)
    {
        DeltaTime = deltaTime;
        if (Current is not { } state)
        {
            Initialize();
            return Enter(states[0]);
        }
        TimeInState += deltaTime;
        if (actionIndex < state.Actions.Length && state.Actions[actionIndex] is { IsRunning: true } running)
            running.OnUpdate();
        if (RunActions(state, isBegun: true) is { } result)
            return result;
        for (var i = 0; i < state.Transitions.Count; i++)
        {
            var way = state.Transitions[i];
            if ((!way.NeedsActionsDone || actionIndex == state.Actions.Length) && AllHold(way.Conditions))
                return Enter(Find(way.Target));
        }
        return null;
    }

    void Initialize()
    {
        foreach (var task in AllTasks)
        {
            task.Graph = this;
            if (task.OnInit() is { } fault)
                throw new InvalidOperationException($"{task.Info}: {fault}");
        }
    }

    bool? Enter(FlowState state)
    {
        Leave();
        (Current, actionIndex, TimeInState) = (state, 0, 0);
        foreach (var condition in state.Conditions)
            condition.OnEnable();
        return RunActions(state, isBegun: false);
    }

    void Leave()
    {
        if (Current is not { } state)
            return;
        Current = null;
        foreach (var action in state.Actions)
            action.Interrupt();
        foreach (var condition in state.Conditions)
            condition.OnDisable();
    }

    bool? RunActions(FlowState state, bool isBegun)
    {
        for (; actionIndex < state.Actions.Length; actionIndex++, isBegun = false)
        {
            var action = state.Actions[actionIndex];
            if (!isBegun)
                action.Execute();
            if (action.IsRunning)
                return null;
            if (!action.HasSucceeded)
                return false;
        }
        return state.Result;
    }
}
