/*
 * Sizes an element along each axis by the minimum or preferred length that LayoutSize reports for
 * it. While enabled it is registered as the element's Fitter, through which Layout calls Arrange,
 * widths before heights, ahead of the element's own layout group. Changing a mode only marks the
 * layout as due.
 */
namespace Dova.Engine.Interface;

/// <summary>What an element takes its length from.</summary>
public enum FitMode { Free, Min, Preferred }

/// <summary>Gives an element the size that its own content wants.</summary>
[Companion(typeof(RectTransform))]
public sealed class ContentFitter : Component
{
    [Authored] FitMode width;
    [Authored] FitMode height;

    /// <summary>What the width follows.</summary>
    public FitMode Width
    {
        get => width;
        set
        {
            width = value;
            Layout.MarkElementOf(this);
        }
    }

    /// <summary>What the height follows.</summary>
    public FitMode Height
    {
        get => height;
        set
        {
            height = value;
            Layout.MarkElementOf(this);
        }
    }

    protected internal override void OnEnable()
    {
        Transform.Rectangle!.Fitter = this;
        Layout.MarkElementOf(this);
    }

    protected internal override void OnDisable()
    {
        // Another fitter may have registered since; only its own entry is removed.
        if (Transform.Rectangle is { } element && element.Fitter == this)
            element.Fitter = null;
    }

    internal void Arrange(Axis axis)
    {
        var mode = axis == Axis.Horizontal ? width : height;
        // Free leaves this axis's size untouched.
        if (mode == FitMode.Free)
            return;
        var element = Transform.Rectangle!;
        var size = LayoutSize.Of(element, axis);
        element.SetSize(axis, mode == FitMode.Min ? size.Min : size.Preferred);
    }
}
