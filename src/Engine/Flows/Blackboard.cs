namespace Dova.Engine.Flows;

/// <summary>The variables that the tasks of one graph share.</summary>
public sealed class Blackboard
{
    readonly Dictionary<string, object?> variables = [];

    /// <summary>The default while nothing of that type has been written.</summary>
    public T? Get<T>(string name) => variables.GetValueOrDefault(name) is T value ? value : default;

    /// <summary>Makes the variable when it is new.</summary>
    public void Set<T>(string name, T value) => variables[name] = value;
}

/// <summary>What a task is given: a fixed value, or a variable of the blackboard that is read when the task runs.</summary>
public readonly record struct Parameter<T>(T? Value, string? Variable)
{
    public static implicit operator Parameter<T>(T value) => new(value, null);

    /// <summary>Stands for a variable.</summary>
    public static Parameter<T> Bound(string variable) => new(default, variable);

    public override string ToString() => Variable == null ? $"{Value}" : $"${Variable}";
}
