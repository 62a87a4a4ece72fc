using Dova.Engine;
using Dova.Engine.Interface;
using Vell.Utils;

namespace Vell;

/// <summary>Scrolls the item of a view model into view, after the items themselves have been brought up to date.</summary>
[ExecutionOrder(999)]
[Companion(typeof(ScrollRect))]
public sealed class ScrollRectBinder : ComponentBinder
{
    /// <summary>Room kept free between the item and the edges.</summary>
    public Vector2 focusMargin;

    /// <summary>Goes back to the beginning when no item is the focused one.</summary>
    public bool resetScrollWhenNothingFocused = true;

    /// <summary>The very view model that an item holds.</summary>
    public BindingInfo focusItem = BindingInfo.Variable<object>();
    ScrollRect scrollRect = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        scrollRect = GetComponent<ScrollRect>()!;
        RegisterVariable<object?>(focusItem).OnChanged(Focus);
    }

    void Focus(object? item)
    {
        if (scrollRect.Content is not { } content)
            return;
        if (item != null)
            foreach (var child in content.Owner.Children)
                if (child.GetComponent<ViewModelComponent>()?.ViewModel == item)
                {
                    scrollRect.FocusOnChild(child.Transform.Rectangle, focusMargin);
                    return;
                }
        if (resetScrollWhenNothingFocused)
            content.AnchoredPosition = Vector2.Zero;
    }
}
