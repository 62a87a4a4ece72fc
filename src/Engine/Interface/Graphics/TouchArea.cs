/*
 * Sets RaycastTarget when constructed and leaves Paint empty, so it takes part in hit tests
 * without drawing.
 */
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Catches the pointer and shows nothing.</summary>
public sealed class TouchArea : Graphic
{
    public TouchArea() => RaycastTarget = true;

    protected internal override bool IsPlain => true;

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint) { }
}
