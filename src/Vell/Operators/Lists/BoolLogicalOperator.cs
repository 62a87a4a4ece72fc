namespace Vell;

/// <summary>Whether all inputs are true, or at least one.</summary>
public sealed class BoolLogicalOperator : CombineLatestOperator<bool, bool>
{
    /// <summary>An input that brought no value yet counts as false.</summary>
    public LogicalOperation operation;

    /// <summary>All of the inputs, or any.</summary>
    public enum LogicalOperation { And, Or }

    protected override bool Process(int triggerIndex, IReadOnlyList<bool> list)
    {
        var decisive = operation == LogicalOperation.Or;
        for (var i = 0; i < list.Count; i++)
            if (list[i] == decisive)
                return decisive;
        return !decisive;
    }
}
