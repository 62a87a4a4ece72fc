using Dova.Engine.Interface;
using Vell;

namespace Dova.UI;

/// <summary>Takes the keys to the control of one item of the list below it.</summary>
public sealed class SelectItemBinder : ComponentBinder
{
    public BindingInfo item = BindingInfo.Variable<object>();

    object? wanted;
    bool wasReachable;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<object?>(item).OnChanged(value => wanted = value);
    }

    protected override void OnEnable()
    {
        wasReachable = false;
        base.OnEnable();
    }

    /// <summary>A frame after the screen has begun to take input: in that frame its main control takes the selection.</summary>
    protected override void OnLateUpdate()
    {
        if (wanted == null)
            return;
        var row = Owner.GetComponentsInChildren<ViewModelComponent>().Find(holder => holder.ViewModel == wanted);
        var control = row?.Owner.GetComponentInChildren<Selectable>();
        var isReachable = control is { IsReachable: true };
        if (isReachable && wasReachable)
        {
            control!.Select();
            wanted = null;
        }
        wasReachable = isReachable;
    }
}
