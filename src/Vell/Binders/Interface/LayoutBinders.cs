/*
 * Writes values of a view model into a canvas group, a layout element or a rectangle. Each binder
 * holds one typed slot per property, and its OnCreate looks up the target once and registers a
 * callback per slot that assigns the incoming value unchanged. The base class binds these
 * registrations on enable and unbinds them on disable, so values flow only one way, from view
 * model to component.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Vell;

/// <summary>Fades a group and lets it be used or not.</summary>
[Companion(typeof(CanvasGroup))]
public sealed class CanvasGroupBinder : ComponentBinder
{
    /// <summary>
    /// OnCreate hands over the BindingInfo object itself, so a slot has to be pointed at its
    /// property in place; putting another object into the field after OnCreate would not reach the
    /// registration.
    /// </summary>
    public BindingInfo alpha = BindingInfo.Variable<float>();
    public BindingInfo interactable = BindingInfo.Variable<bool>();
    public BindingInfo blocksRaycasts = BindingInfo.Variable<bool>();
    public BindingInfo ignoreParentGroups = BindingInfo.Variable<bool>();

    protected override void OnCreate()
    {
        // Has to come first: the base creates the tracker that RegisterVariable uses, and
        // registering before it would fail on null.
        base.OnCreate();
        var group = GetComponent<CanvasGroup>()!;
        RegisterVariable<float>(alpha).OnChanged(value => group.Alpha = value);
        RegisterVariable<bool>(interactable).OnChanged(value => group.Interactable = value);
        RegisterVariable<bool>(blocksRaycasts).OnChanged(value => group.BlocksRaycasts = value);
        RegisterVariable<bool>(ignoreParentGroups).OnChanged(value => group.IgnoreParentGroups = value);
    }
}

/// <summary>Sets what an element asks of the layout around it.</summary>
[Companion(typeof(LayoutElement))]
public sealed class LayoutElementBinder : ComponentBinder
{
    public BindingInfo ignoreLayout = BindingInfo.Variable<bool>();
    public BindingInfo minWidth = BindingInfo.Variable<float>();
    public BindingInfo minHeight = BindingInfo.Variable<float>();
    public BindingInfo preferredWidth = BindingInfo.Variable<float>();
    public BindingInfo preferredHeight = BindingInfo.Variable<float>();
    public BindingInfo flexibleWidth = BindingInfo.Variable<float>();
    public BindingInfo flexibleHeight = BindingInfo.Variable<float>();
    public BindingInfo layoutPriority = BindingInfo.Variable<int>();

    protected override void OnCreate()
    {
        base.OnCreate();
        // The callbacks capture this reference, so a missing element would not stop OnCreate but
        // throw when the first value is written.
        var element = GetComponent<LayoutElement>()!;
        RegisterVariable<bool>(ignoreLayout).OnChanged(value => element.IgnoreLayout = value);
        // Sizes are neither clamped nor compared here: a minimum of 80 and a preferred width of 50
        // are both written as they are.
        RegisterVariable<float>(minWidth).OnChanged(value => element.MinWidth = value);
        RegisterVariable<float>(minHeight).OnChanged(value => element.MinHeight = value);
        RegisterVariable<float>(preferredWidth).OnChanged(value => element.PreferredWidth = value);
        RegisterVariable<float>(preferredHeight).OnChanged(value => element.PreferredHeight = value);
        RegisterVariable<float>(flexibleWidth).OnChanged(value => element.FlexibleWidth = value);
        RegisterVariable<float>(flexibleHeight).OnChanged(value => element.FlexibleHeight = value);
        RegisterVariable<int>(layoutPriority).OnChanged(value => element.LayoutPriority = value);
    }
}

/// <summary>The slots are views of one rectangle: of several bound ones the last counts at first.</summary>
[Companion(typeof(RectTransform))]
public sealed class RectTransformBinder : ComponentBinder
{
    public BindingInfo anchoredPosition = BindingInfo.Variable<Vector2>();
    public BindingInfo anchoredPosition3D = BindingInfo.Variable<Vector3>();
    public BindingInfo anchorMax = BindingInfo.Variable<Vector2>();
    public BindingInfo anchorMin = BindingInfo.Variable<Vector2>();
    public BindingInfo offsetMax = BindingInfo.Variable<Vector2>();
    public BindingInfo offsetMin = BindingInfo.Variable<Vector2>();
    public BindingInfo pivot = BindingInfo.Variable<Vector2>();
    public BindingInfo sizeDelta = BindingInfo.Variable<Vector2>();

    protected override void OnCreate()
    {
        base.OnCreate();
        var rectangle = Transform.Rectangle!;
        // Registration order matters where slots overlap. With this one at (10, 0) and the 3D one
        // at (30, 0, 0), the first pass ends at x = 30; if this one later changes to (12, 0), x
        // becomes 12 until the 3D one changes again.
        RegisterVariable<Vector2>(anchoredPosition).OnChanged(value => rectangle.AnchoredPosition = value);
        RegisterVariable<Vector3>(anchoredPosition3D).OnChanged(value => rectangle.AnchoredPosition3D = value);
        RegisterVariable<Vector2>(anchorMax).OnChanged(value => rectangle.AnchorMax = value);
        RegisterVariable<Vector2>(anchorMin).OnChanged(value => rectangle.AnchorMin = value);
        RegisterVariable<Vector2>(offsetMax).OnChanged(value => rectangle.OffsetMax = value);
        RegisterVariable<Vector2>(offsetMin).OnChanged(value => rectangle.OffsetMin = value);
        RegisterVariable<Vector2>(pivot).OnChanged(value => rectangle.Pivot = value);
        // Stays behind the anchors and offsets, so that a bound size prevails over theirs on the
        // first pass.
        RegisterVariable<Vector2>(sizeDelta).OnChanged(value => rectangle.SizeDelta = value);
    }
}
