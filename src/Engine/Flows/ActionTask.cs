namespace Dova.Engine.Flows;

/// <summary>Something that a state does. It runs until it calls <see cref="EndAction"/> or its state is left.</summary>
public abstract class ActionTask : FlowTask
{
    public bool IsRunning { get; private set; }

    /// <summary>Of its last run.</summary>
    public bool HasSucceeded { get; private set; }

    internal void Execute()
    {
        (IsRunning, HasSucceeded) = (true, false);
        OnExecute();
    }

    internal void Interrupt()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        OnStop(interrupted: true);
    }

    protected internal virtual void OnUpdate() { }

    protected virtual void OnExecute() { }

    protected virtual void OnStop(bool interrupted) { }

    /// <summary>Failure fails the graph. Ignored when the action no longer runs.</summary>
    protected void EndAction(bool success = true)
    {
        if (!IsRunning)
            return;
        (IsRunning, HasSucceeded) = (false, success);
        OnStop(interrupted: false);
    }
}

/// <summary>An action that is done at once.</summary>
public abstract class InstantAction : ActionTask
{
    protected abstract void Do();

    protected sealed override void OnExecute()
    {
        Do();
        EndAction();
    }
}
