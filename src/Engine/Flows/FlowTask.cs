namespace Dova.Engine.Flows;

/// <summary>An action or a condition. It belongs to one graph.</summary>
public abstract class FlowTask
{
    /// <summary>What logs call it.</summary>
    public virtual string Info => GetType().Name;

    /// <summary>Set when the graph starts.</summary>
    protected internal FlowGraph Graph { get; internal set; } = null!;

    public override string ToString() => Info;

    /// <summary>Once, when the graph starts. A text says why the task can't run, and fails the graph.</summary>
    protected internal virtual string? OnInit() => null;

    protected T Read<T>(Parameter<T> parameter) => (parameter.Variable is { } name ? Graph.Blackboard.Get<T>(name) : parameter.Value)!;

    /// <summary>A fixed value takes no result.</summary>
    protected void Write<T>(Parameter<T> parameter, T value)
    {
        if (parameter.Variable is { } name)
            Graph.Blackboard.Set(name, value);
    }
}
