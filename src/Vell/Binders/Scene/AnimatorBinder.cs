using Dova.Engine;
using Dova.Engine.Animation;

namespace Vell;

/// <summary>A parameter of an animator and the variable that sets it.</summary>
public abstract class AnimatorParameterBindingInfo(BindingInfo binding)
{
    /// <summary>Of the animator's parameter.</summary>
    public string name = "";

    /// <summary>What sets it.</summary>
    public BindingInfo binding = binding;
    readonly Type? expectedType = binding.Type;
    int? hash;

    /// <summary>The hash of the name, worked out once.</summary>
    public int Id => hash ??= Animator.Hash(name);

    /// <summary>Replaces a binding that has lost its type with an empty one of the right kind.</summary>
    public void ValidateBinding()
    {
        if (binding?.Type == null)
            binding = new BindingInfo(expectedType);
    }
}

/// <summary>A parameter set by a flag.</summary>
public sealed class AnimatorBoolParameterBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Variable<bool>());

/// <summary>A parameter set by a whole number.</summary>
public sealed class AnimatorIntParameterBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Variable<int>());

/// <summary>A parameter set by a number.</summary>
public sealed class AnimatorFloatParameterBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Variable<float>());

/// <summary>A trigger and the event that sets it.</summary>
public sealed class AnimatorEventBindingInfo() : AnimatorParameterBindingInfo(BindingInfo.Event());

/// <summary>A command that clips execute under a name.</summary>
public sealed class AnimatorEventDescritor
{
    /// <summary>What the clips call it.</summary>
    public string Name = "";

    /// <summary>The command.</summary>
    public BindingInfo CommandBinding = BindingInfo.Command();
}

/// <summary>Lets a view model drive the animator beside it, and the animator's clips execute commands.</summary>
[Companion(typeof(Animator))]
public sealed class AnimatorBinder : ComponentBinder
{
    /// <summary>Set anew with each binding.</summary>
    public AnimatorBoolParameterBindingInfo[] boolParameters = [];

    /// <summary>Set anew with each binding.</summary>
    public AnimatorIntParameterBindingInfo[] intParameters = [];

    /// <summary>Set anew with each binding.</summary>
    public AnimatorFloatParameterBindingInfo[] floatParameters = [];

    /// <summary>Set by true, reset by false.</summary>
    public AnimatorBoolParameterBindingInfo[] triggerParameters = [];

    /// <summary>Set by each raise.</summary>
    public AnimatorEventBindingInfo[] setTriggerEvents = [];

    /// <summary>Each name only once.</summary>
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
