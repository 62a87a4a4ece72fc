using Dova.Engine.Flows;

namespace Dova.FlowGraphExtensions;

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
