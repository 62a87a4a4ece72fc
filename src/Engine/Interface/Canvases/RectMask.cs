namespace Dova.Engine.Interface;

/// <summary>Shows the elements below it only inside its rectangle.</summary>
[Companion(typeof(RectTransform))]
public sealed class RectMask : Component
{
    /// <summary>Makes the visible part smaller; negative values make it larger.</summary>
    public Edges Padding;

    protected internal override void OnEnable() => Transform.Rectangle!.Mask = this;

    protected internal override void OnDisable()
    {
        if (Transform.Rectangle is { } element && element.Mask == this)
            element.Mask = null;
    }
}
