using Dova.Engine;
using Dova.Engine.Animation;

namespace Vell;

/// <summary>A parameter of an animator and the variable that sets it.</summary>
public abstract class AnimatorParameterBindingInfo(BindingInfo binding)
{
    public string name = "";
    public BindingInfo binding = binding;
    int? hash;

    public int Id => hash ??= Animator.Hash(name);
}

public sealed class AnimatorBoolParameterBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Variable<bool>());

public sealed class AnimatorIntParameterBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Variable<int>());

public sealed class AnimatorFloatParameterBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Variable<float>());

/// <summary>A trigger and the event that sets it.</summary>
public sealed class AnimatorEventBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Event());

/// <summary>A command that clips execute under a name.</summary>
public sealed class AnimatorEventDescritor
{
    public string Name = "";
    public BindingInfo CommandBinding = BindingInfo.Command();
}

/// <summary>Lets a view model drive the animator beside it, and the animator's clips execute commands.</summary>
[Companion(typeof(Animator))]
public sealed class AnimatorBinder : ComponentBinder
{
    public AnimatorBoolParameterBindingInfo[] boolParameters = [];
    public AnimatorIntParameterBindingInfo[] intParameters = [];
    public AnimatorFloatParameterBindingInfo[] floatParameters = [];

    /// <summary>Set by true, reset by false.</summary>
    public AnimatorBoolParameterBindingInfo[] triggerParameters = [];
    public AnimatorEventBindingInfo[] setTriggerEvents = [];
    public AnimatorEventDescritor[] eventsCommands = [];

    readonly Dictionary<string, CommandBinding> eventsDictionary = [];

    /// <summary>For clips: executes the command of that name.</summary>
    public void ExecuteEvent(string eventName)
    {
        if (eventsDictionary.TryGetValue(eventName, out var command))
            command.Property.Execute();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        var animator = GetComponent<Animator>()!;
        foreach (var parameter in boolParameters)
            RegisterVariable<bool>(parameter.binding).OnChanged(value => animator.SetBool(parameter.Id, value));
        foreach (var parameter in intParameters)
            RegisterVariable<int>(parameter.binding).OnChanged(value => animator.SetInt(parameter.Id, value));
        foreach (var parameter in floatParameters)
            RegisterVariable<float>(parameter.binding).OnChanged(value => animator.SetFloat(parameter.Id, value));
        foreach (var trigger in triggerParameters)
            RegisterVariable<bool>(trigger.binding).OnChanged(value =>
            {
                if (value)
                    animator.SetTrigger(trigger.Id);
                else
                    animator.ResetTrigger(trigger.Id);
            });
        foreach (var trigger in setTriggerEvents)
            RegisterEvent(trigger.binding).OnRaised(() => animator.SetTrigger(trigger.Id));
        foreach (var descriptor in eventsCommands)
            if (!eventsDictionary.TryAdd(descriptor.Name, RegisterCommand(descriptor.CommandBinding).GetBinding()))
                Log.Error($"Two commands of an animator are called '{descriptor.Name}'; the first counts.", this);
    }
}
