namespace Dova.Engine.Flows;

/// <summary>Actions that run one after another, and the ways on. Of the ways that are open, the first is taken.</summary>
public sealed class FlowState(string name, params ActionTask[] actions)
{
    readonly List<Transition> transitions = [];

    public string Name => name;

    internal ActionTask[] Actions => actions;
    internal IReadOnlyList<Transition> Transitions => transitions;
    internal IEnumerable<ConditionTask> Conditions => transitions.SelectMany(transition => transition.Conditions);

    /// <summary>With what the graph ends when the actions are done; null for a state that isn't a last one.</summary>
    internal bool? Result { get; private set; }

    /// <summary>A way that is open as soon as all conditions hold, also in the middle of an action.</summary>
    public FlowState When(string target, params ConditionTask[] conditions) => Add(new(target, conditions, NeedsActionsDone: false));

    /// <summary>A way that is open when the actions are done and all conditions hold.</summary>
    public FlowState Then(string target, params ConditionTask[] conditions) => Add(new(target, conditions, NeedsActionsDone: true));

    /// <summary>Ends the graph when the actions are done.</summary>
    public FlowState Ends(bool success)
    {
        Result = success;
        return this;
    }

    FlowState Add(Transition transition)
    {
        transitions.Add(transition);
        return this;
    }

    internal sealed record Transition(string Target, ConditionTask[] Conditions, bool NeedsActionsDone);
}
