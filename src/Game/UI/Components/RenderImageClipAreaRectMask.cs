/*
 * Narrows a RectMask to the part of its rectangle where a RenderImageClipArea reports the model,
 * cut down further by a fill amount. While enabled it listens to that component, and each report
 * runs Follow, which bounds the corners in local coordinates, moves one side by the fill and
 * writes the distances to the rectangle's edges as padding.
 */
using Dova.Engine;
using Dova.Engine.Interface;

namespace Dova.UI.Components;

public enum FillDirection : byte { LeftToRight, RightToLeft, TopToBottom, BottomToTop }

/// <summary>Opens a mask over the visible part of a model, from one side to the other.</summary>
public sealed class RenderImageClipAreaRectMask : Component
{
    public RectMask? rectMask;
    public RenderImageClipArea clipArea = null!;
    public FillDirection fillDirection;
    public bool invertFillAmount;
    public bool clipTop = true, clipBottom = true, clipLeft = true, clipRight = true;

    [Authored] float fillAmount;
    Edges basePadding;

    public float FillAmount { get => fillAmount; set => fillAmount = Math.Clamp(value, 0, 1); }

    /// <summary>
    /// Kept once as the base that Follow adds to; adding to the mask's current padding would let it
    /// grow with each report.
    /// </summary>
    protected override void OnCreate() => basePadding = (rectMask ??= GetComponent<RectMask>())!.Padding;

    protected override void OnEnable() => clipArea.ClipAreaWorldCornersChanged += Follow;

    protected override void OnDisable() => clipArea.ClipAreaWorldCornersChanged -= Follow;

    void Follow(Vector3[] corners)
    {
        var own = Transform.Rectangle!.Rect;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in corners)
        {
            var local = Transform.Rectangle.ScreenToLocal(corner.AsVector2());
            (min, max) = (Vector2.Min(min, local), Vector2.Max(max, local));
        }
        (min, max) = (Vector2.Max(min, own.Min), Vector2.Min(max, own.Max));
        var part = invertFillAmount ? 1 - fillAmount : fillAmount;
        // Only the side towards which the mask opens moves. With min.X 10, max.X 50 and part 0.25,
        // LeftToRight sets max.X to 20 and RightToLeft sets min.X to 40.
        switch (fillDirection)
        {
            case FillDirection.LeftToRight: max.X = float.Lerp(min.X, max.X, part); break;
            case FillDirection.RightToLeft: min.X = float.Lerp(max.X, min.X, part); break;
            case FillDirection.TopToBottom: min.Y = float.Lerp(max.Y, min.Y, part); break;
            case FillDirection.BottomToTop: max.Y = float.Lerp(min.Y, max.Y, part); break;
        }
        var before = Vector2.Clamp(min - own.Min, Vector2.Zero, own.Size);
        var behind = Vector2.Clamp(own.Max - max, Vector2.Zero, own.Size);
        rectMask!.Padding = basePadding
            + new Edges(clipLeft ? before.X : 0, clipBottom ? before.Y : 0, clipRight ? behind.X : 0, clipTop ? behind.Y : 0);
    }
}
