using Dova.Engine;

namespace Vell;

/// <summary>Lets events of a template execute a command.</summary>
public sealed class CommandBinder : ComponentBinder
{
    /// <summary>The command.</summary>
    public BindingInfo command = BindingInfo.Command();
    CommandBinding? binding;

    /// <summary>Does nothing while the binder is off.</summary>
    public void ExecuteCommand() => binding?.Property.Execute();

    protected override void OnCreate()
    {
        base.OnCreate();
        binding = RegisterCommand(command).GetBinding();
    }
}

/// <summary>Raises events of a template when a view model raises one or a value changes, and with each binding to a value.</summary>
public sealed class EngineEventBinder : ComponentBinder
{
    /// <summary>The view model's event.</summary>
    public BindingInfo eventRaise = BindingInfo.Event();

    /// <summary>Any value; only its changes count.</summary>
    public BindingInfo variable = BindingInfo.Variable<object>();

    /// <summary>Raised with the view model's event.</summary>
    public SceneEvent onEventRaise = new();

    /// <summary>Raised with each change and each binding.</summary>
    public SceneEvent onVariableChange = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterEvent(eventRaise).OnRaised(onEventRaise.Invoke);
        RegisterVariable<object?>(variable).OnChanged(_ => onVariableChange.Invoke());
    }
}
