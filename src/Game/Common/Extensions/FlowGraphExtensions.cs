namespace Dova.FlowGraphExtensions;

/// <summary>A flow of steps and conditions, such as a tutorial.</summary>
public interface IFlowGraph
{
    IReadOnlyList<object> AllNodes { get; }
}

public static class FlowGraphExtensions
{
    /// <summary>In the graph's order. The graph is first looked at when the result is walked, and anew each time.</summary>
    public static IEnumerable<T> GetAllObjectsOfType<T>(this IFlowGraph graph)
    {
        foreach (var node in graph.AllNodes)
            if (node is T wanted)
                yield return wanted;
    }
}
