namespace Dova.Engine.Flows;

/// <summary>Holds a graph of its own for as long as its object lives.</summary>
public sealed class FlowOwner : Component
{
    /// <summary>Makes the graph: each copy of a template gets new tasks.</summary>
    public Func<FlowGraph> Recipe = null!;

    /// <summary>Somebody else ticks the graph; otherwise it follows the game's time.</summary>
    public bool IsManual;

    FlowGraph? graph;

    public FlowGraph Graph => graph ??= Recipe();

    protected internal override void OnUpdate()
    {
        if (!IsManual)
            Graph.Tick(Time.DeltaTime);
    }

    protected internal override void OnDestroy() => graph?.Stop();
}
