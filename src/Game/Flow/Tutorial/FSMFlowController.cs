using Dova.Engine;
using Dova.Engine.Flows;
using Dova.Engine.Injection;
using Dova.Tutorial.Actions;

namespace Dova.Tutorial;

/// <summary>Runs a tutorial's graph in real time, however much the tutorial slows the game down.</summary>
[Companion(typeof(FlowOwner))]
public sealed class FSMFlowController : Component, ITutorialFlowController
{
    FlowOwner fsmOwner = null!;

    public FlowGraph Graph => fsmOwner.Graph;

    public void Run(Action<bool> onFinish)
    {
        foreach (var task in Graph.AllTasks.OfType<IMadeReady>())
            task.MakeReady();
        Graph.Start();
        Graph.Finished += success =>
        {
            // A failure can come between any two tasks: it must leave no lock, fade or slow motion behind.
            if (!success)
                foreach (var task in Graph.AllTasks.OfType<IUndoneOnFailure>())
                    task.Undo();
            onFinish(success);
        };
    }

    public void Dispose() => Owner.Destroy();

    protected override void OnCreate()
    {
        fsmOwner = GetComponent<FlowOwner>()!;
        fsmOwner.IsManual = true;
    }

    protected override void OnUpdate() => Graph.Tick(Time.UnscaledDeltaTime);

    [Inject]
    void InjectTasks(IResolver resolver)
    {
        foreach (var task in Graph.AllTasks)
            resolver.Inject(task);
    }
}
