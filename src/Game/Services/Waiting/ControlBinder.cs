using Vell;

namespace Dova.Tutorial.Controls.Binders;

/// <summary>Names the control on its object after a value of the view model, as the rows of a list need it.</summary>
public sealed class ControlBinder : ComponentBinder
{
    public BindingInfo id = BindingInfo.Variable<object>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var control = GetComponent<IControl>()!;
        RegisterVariable<object?>(id).OnChanged(value => control.Id = value?.ToString() ?? "");
    }
}
