using Dova.Engine;

namespace Vell;

/// <summary>Something to be switched with a flag, or against it.</summary>
public record struct ActivateSceneObjectData(SceneObject? Target, bool Invert = false);

/// <inheritdoc cref="ActivateSceneObjectData"/>
public record struct EnableBehaviourData(Component? Target, bool Invert = false);

/// <summary>Switches objects on and off. One that carries the binder itself stays off: then nothing hears the flag any more.</summary>
public sealed class ActivateSceneObjectBinder : ComponentBinder
{
    public List<ActivateSceneObjectData> targets = [];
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

public sealed class EnableBehaviourBinder : ComponentBinder
{
    public List<EnableBehaviourData> targets = [];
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
    public BindingInfo objectName = BindingInfo.Variable<object>();

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<object?>(objectName).OnChanged(value => Owner.Name = value?.ToString() ?? "");
    }
}
