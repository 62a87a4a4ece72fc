using Dova.Engine.Interface;
using Vell;

namespace Dova.UI;

/// <summary>Takes the keys to the control of one item of the list below it.</summary>
public sealed class SelectItemBinder : ComponentBinder
{
    public BindingInfo item = BindingInfo.Variable<object>();

    object? wanted;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<object?>(item).OnChanged(value => wanted = value);
    }

    /// <summary>Not before the screen takes input: until then its main control would take the selection back.</summary>
    protected override void OnLateUpdate()
    {
        if (wanted == null)
            return;
        var row = Owner.GetComponentsInChildren<ViewModelComponent>().Find(holder => holder.ViewModel == wanted);
        if (row?.Owner.GetComponentInChildren<Selectable>() is not { IsReachable: true } control)
            return;
        control.Select();
        wanted = null;
    }
}
