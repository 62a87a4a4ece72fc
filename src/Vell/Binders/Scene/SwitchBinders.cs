using Dova.Engine;

namespace Vell;

/// <summary>Something to be switched with a flag, or against it.</summary>
public record struct ActivateSceneObjectData(SceneObject? Target, bool Invert = false);

/// <inheritdoc cref="ActivateSceneObjectData"/>
public record struct EnableBehaviourData(Component? Target, bool Invert = false);

/// <summary>Switches objects on and off. One that carries the binder itself stays off: then nothing hears the flag any more.</summary>
public sealed class ActivateSceneObjectBinder : ComponentBinder
{
    /// <summary>Switched in this order; empty ones are skipped.</summary>
    public List<ActivateSceneObjectData> targets = [];

    /// <summary>The flag.</summary>
    public BindingInfo setActive = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<bool>(setActive).OnChanged(value =>
        {
            foreach (var (target, invert) in targets)
                target.OrNull()?.SetActive(value != invert);
        });
    }
}

/// <summary>Switches components on and off.</summary>
public sealed class EnableBehaviourBinder : ComponentBinder
{
    /// <summary>Switched in this order; empty ones are skipped.</summary>
    public List<EnableBehaviourData> targets = [];

    /// <summary>The flag.</summary>
    public BindingInfo isEnabled = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<bool>(isEnabled).OnChanged(value =>
        {
            foreach (var (target, invert) in targets)
                if (target.IsAlive())
                    target.Enabled = value != invert;
        });
    }
}

/// <summary>Names its object.</summary>
public sealed class SceneObjectBinder : ComponentBinder
{
    /// <summary>Any value; null gives an empty name.</summary>
    public BindingInfo objectName = BindingInfo.Variable<object>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<object?>(objectName).OnChanged(value => Owner.Name = value?.ToString() ?? "");
    }
}
