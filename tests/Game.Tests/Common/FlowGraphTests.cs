/*
 * Checks that a typed search over a flow graph reads the node list when enumerated, in list order.
 */
using Dova.Engine.Flows;
using Dova.FlowGraphExtensions;

namespace Dova.Game.Tests;

public sealed class FlowGraphTests
{
    [Fact]
    public void Nodes_of_a_type_are_found_in_order_in_the_graph_as_it_is_when_they_are_walked()
    {
        var graph = new Graph([1, "first", 2.0]);
        var found = graph.GetAllObjectsOfType<IEnumerable<char>>();
        // Replaced after the query is made: an eager search would miss "second".
        graph.AllNodes = [.. graph.AllNodes, "second", 3];
        Assert.Equal(["first", "second"], found);
    }

    sealed class Graph(IReadOnlyList<object> nodes) : IFlowGraph
    {
        public IReadOnlyList<object> AllNodes { get; set; } = nodes;
    }
}
