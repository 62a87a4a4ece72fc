namespace Dova.Engine.Flows;

/// <summary>A question that a transition asks. It is enabled while its state is the current one.</summary>
public abstract class ConditionTask : FlowTask
{
    /// <summary>The answer is turned round.</summary>
    public bool Invert { get; init; }

    internal bool Check() => OnCheck() != Invert;

    protected internal virtual void OnEnable() { }

    protected internal virtual void OnDisable() { }

    protected abstract bool OnCheck();
}

/// <summary>Holds when the state has lasted so long, in the time by which its graph is ticked.</summary>
public sealed class Timeout(float seconds) : ConditionTask
{
    protected override bool OnCheck() => Graph.TimeInState >= seconds;
}
