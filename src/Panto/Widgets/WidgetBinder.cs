using Vell;
using Vell.Utils;

namespace Panto;

/// <summary>Shows a widget while a flag of a view model is true.</summary>
public sealed class WidgetBinder : ComponentBinder
{
    /// <summary>What is shown; the binder must not lie inside it.</summary>
    public Widget widget = null!;

    /// <summary>The flag. A first value of false hides at once.</summary>
    public BindingInfo show = BindingInfo.Variable<bool>();
    bool skipTransitionAnimation;

    protected override void OnCreate()
    {
        base.OnCreate();
        RegisterVariable<bool>(show).OnChanged(HandleVisibilityChange);
    }

    protected override void OnEnable()
    {
        skipTransitionAnimation = true;
        base.OnEnable();
    }

    void HandleVisibilityChange(bool value)
    {
        var change = value ? widget.Show() : widget.Hide(skipTransitionAnimation ? EmptyTransition.Transition : null);
        skipTransitionAnimation = false;
        change.RunAndForget();
    }
}
