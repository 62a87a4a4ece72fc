using Dova.Engine;

namespace Vell;

/// <summary>Lets events of a template execute a command.</summary>
public sealed class CommandBinder : ComponentBinder
{
    public BindingInfo command = BindingInfo.Command();
    CommandBinding? binding;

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
    public BindingInfo eventRaise = BindingInfo.Event();
    public BindingInfo variable = BindingInfo.Variable<object>();
    public SceneEvent onEventRaise = new();
    public SceneEvent onVariableChange = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterEvent(eventRaise).OnRaised(onEventRaise.Invoke);
        RegisterVariable<object?>(variable).OnChanged(_ => onVariableChange.Invoke());
    }
}
