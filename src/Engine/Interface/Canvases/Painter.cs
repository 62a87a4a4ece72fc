using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Draws all canvases onto a Skia canvas, wherever that comes from: a window, or a picture in memory.</summary>
public sealed class Painter : IDisposable
{
    /// <summary>The largest side of a kept picture; anything bigger is drawn directly.</summary>
    internal const int LargestPicture = 8192;

    /// <summary>What is fainter isn't drawn.</summary>
    const float Faintest = 0.002f;

    /// <summary>Milliseconds of a frame for pictures that are needed later.</summary>
    const float MostPreparing = 2;

    /// <summary>What is fainter isn't missed yet: of a screen that fades in, pictures beyond so many milliseconds wait for the next frame.</summary>
    const float Faint = 0.3f, MostArriving = 7;

    readonly SKPaint picturePaint = new();
    SKCanvas canvas = null!;
    float height;
    Rect clip;
    int masks;
    TimeSpan preparing, arriving;

    /// <summary>The graphics context of the painter at work, if it has one.</summary>
    internal static GRContext? Context { get; private set; }

    /// <summary>Where kept pictures live: they can't move from one graphics context to another.</summary>
    internal object Home { get; private set; } = typeof(Painter);

    /// <summary>Pixels to a unit in the canvas that is being drawn.</summary>
    internal float RestScale { get; private set; } = 1;

    /// <summary>A picture of the interface as it is now, without any window.</summary>
    public static SKImage Picture(SKColor background = default)
    {
        using var painter = new Painter();
        using var surface = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(background);
        painter.Draw(surface.Canvas, null);
        return surface.Snapshot();
    }

    /// <summary>Draws the interface. With a graphics context, kept pictures stay in its memory.</summary>
    public void Draw(SKCanvas target, GRContext? graphicsContext)
    {
        canvas = target;
        Context = graphicsContext;
        Home = (object?)graphicsContext ?? typeof(Painter);
        height = Screen.Height;
        preparing = arriving = TimeSpan.Zero;
        var screen = new Rect(0, 0, Screen.Width, Screen.Height);
        // What was destroyed or changed after the frame's layout must not leave a hole for one frame.
        Layout.Update();
        Canvas.RaiseBeforeDrawing();
        // A fault in the last frame may have left masks open.
        for (; masks > 0; masks--)
            canvas.Restore();
        foreach (var root in CollectionsMarshal.AsSpan(Canvas.InOrder))
        {
            if (!root.IsActiveAndEnabled)
                continue;
            clip = screen;
            RestScale = root.ScaleFactor;
            DrawElement(root.Transform.Rectangle!, AlphaAbove(root.Transform.Rectangle!), isStart: true);
        }
        canvas.ResetMatrix();
    }

    /// <summary>
    /// Draws into the upper left corner, each over the last, what is switched on in a view and has no kept picture while it changes: as it
    /// rests, and as large as it may jump, because letters from some size on are drawn in another way.
    /// </summary>
    internal void DrawBare(SceneObject view, SKCanvas target)
    {
        const float Jump = 1.5f;

        foreach (var graphic in view.GetComponentsInChildren<Graphic>())
            if (graphic.IsActiveAndEnabled && graphic.Transform.Rectangle!.Rect is { Width: > 0, Height: > 0 } area
                && IsDrawnDirectly(area.Size * RestScale))
                foreach (var scale in (ReadOnlySpan<float>)[RestScale, RestScale * Jump])
                {
                    target.SetMatrix(SKMatrix.CreateScale(scale, scale));
                    PaintWithEffects(graphic, target, area.Size);
                }
    }

    /// <summary>Begins to paint what other threads may paint of a hidden view.</summary>
    internal void PaintAhead(SceneObject view)
    {
        foreach (var graphic in view.GetComponentsInChildren<Graphic>(includeInactive: true))
            if (graphic.Cache.IsEmpty && graphic.Transform.Rectangle!.Rect is { Width: > 0, Height: > 0 } area)
                graphic.Cache.IsPaintedAside(this, area.Size, RestScale * graphic.Fineness);
    }

    public void Dispose() => picturePaint.Dispose();

    /// <summary>A surface for a kept picture, in the memory of the painter at work.</summary>
    internal static SKSurface? CreateSurface(SKSizeI size)
    {
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // Without a graphics card it's all main memory, and a driver lets everything wait until a picture that it has drawn can be read.
        return Context != null && !Machine.DrawsOnProcessors ? SKSurface.Create(Context, true, info) : SKSurface.Create(info);
    }

    /// <summary>
    /// Whether what changes from frame to frame does without a picture. Without a graphics card, something small is drawn sooner into a
    /// picture than onto the screen, where each new kind of shape waits for its shader, and each new letter for the last frame.
    /// </summary>
    internal bool IsDrawnDirectly(Vector2 pixels) => !Machine.DrawsOnProcessors || pixels.X * pixels.Y >= height * height / 16;

    /// <summary>What is as quickly drawn as its picture would be.</summary>
    bool NeedsNoPicture(RectTransform element, Graphic graphic, float scale) => graphic.IsPlain && element.EffectCount == 0
        && (!graphic.IsLight || IsDrawnDirectly(element.Rect.Size * scale));

    /// <summary>The pixels that a graphic covers at a scale, with a free one around them for smooth edges.</summary>
    internal SKRectI PixelsOf(Graphic graphic, Vector2 size, float scale) => PixelsOf(DrawnArea(graphic, size), scale);

    void DrawElement(RectTransform element, float alpha, bool isStart)
    {
        if (element.Canvas is { OverrideSorting: true } && !isStart)
            return;
        if (element.Group is { } group)
            alpha = group.IgnoreParentGroups ? group.Alpha : alpha * group.Alpha;
        if (element.Graphic is { } graphic)
        {
            var shown = alpha * graphic.RenderedAlpha;
            if (shown is > Faintest and < Faint && graphic is { IsPlain: false, Cache.IsEmpty: true } && Context != null)
                DrawArriving(element, graphic, shown);
            else if (shown > Faintest)
                DrawGraphic(element, graphic, shown);
            else if (graphic.Cache.IsEmpty && masks == 0 && preparing.TotalMilliseconds < MostPreparing)
                Prepare(element, graphic);
        }

        var outer = clip;
        var isClipped = element.Mask != null;
        if (isClipped && !Clip(element, element.Mask!.Padding))
        {
            clip = outer;
            return;
        }
        DrawChildren(element, alpha, inFront: false);
        DrawChildren(element, alpha, inFront: true);
        if (isClipped)
        {
            canvas.Restore();
            masks--;
            clip = outer;
        }
    }

    void DrawChildren(RectTransform element, float alpha, bool inFront)
    {
        foreach (var child in CollectionsMarshal.AsSpan(element.Owner.ChildList))
            if (child is { IsActive: true, Transform.Rectangle: { } next } && next.IsInFront == inFront)
                DrawElement(next, alpha, isStart: false);
    }

    /// <summary>Narrows the clip to a mask; false when nothing is left of it.</summary>
    bool Clip(RectTransform element, Edges padding)
    {
        var visible = padding.Inset(element.Rect);
        if (visible.Width <= 0 || visible.Height <= 0)
            return false;
        var matrix = ToPixels(element, visible);
        var area = Cover(matrix, new SKRect(0, 0, visible.Width, visible.Height));
        clip = Rect.Between(Vector2.Max(clip.Min, area.Min), Vector2.Min(clip.Max, area.Max));
        if (clip.Width <= 0 || clip.Height <= 0)
            return false;
        canvas.Save();
        masks++;
        canvas.SetMatrix(matrix);
        canvas.ClipRect(new SKRect(0, 0, visible.Width, visible.Height), SKClipOperation.Intersect, true);
        return true;
    }

    void DrawGraphic(RectTransform element, Graphic graphic, float alpha)
    {
        var rect = element.Rect;
        if (rect.Width <= 0 || rect.Height <= 0)
            return;
        var matrix = ToPixels(element, rect);
        var scale = ScaleOf(matrix);
        if (scale <= 0)
            return;
        var area = DrawnArea(graphic, rect.Size);
        if (!Cover(matrix, area).Overlaps(clip))
        {
            graphic.Cache.Rest();
            return;
        }

        // Upright graphics lie on whole pixels, so that a picture drawn once stays sharp and never trembles against its neighbours.
        var isUpright = Math.Abs(matrix.SkewX) + Math.Abs(matrix.SkewY) < 0.0001f && matrix is { ScaleX: > 0, ScaleY: > 0 };
        if (isUpright)
            (matrix.TransX, matrix.TransY) = (MathF.Round(matrix.TransX), MathF.Round(matrix.TransY));
        if (NeedsNoPicture(element, graphic, scale))
        {
            canvas.SetMatrix(matrix);
            graphic.Paint(canvas, rect.Size, graphic.Color.WithAlpha(alpha));
            return;
        }
        if (alpha < Faint && Context != null && graphic.Cache.IsPaintedAside(this, rect.Size, scale * graphic.Fineness))
            return;
        var isFaded = alpha < 0.998f;
        var isRollingPast = masks > 0 && !isFaded && graphic.IsLight && element.EffectCount == 0 && IsDrawnDirectly(rect.Size * scale)
            && graphic.Cache.IsPassing(new Vector2(matrix.TransX, matrix.TransY));
        if (isRollingPast || graphic.Cache.Find(this, rect.Size, scale * graphic.Fineness, isFaded, out var pictureScale) is not { } picture)
        {
            canvas.SetMatrix(matrix);
            PaintWithEffects(graphic, canvas, rect.Size);
            return;
        }
        picturePaint.ColorF = new SKColorF(1, 1, 1, alpha);
        var pixels = PixelsOf(area, pictureScale);
        if (isUpright && pictureScale == scale && matrix.ScaleX == matrix.ScaleY)
        {
            canvas.ResetMatrix();
            picture.DrawOn(canvas, matrix.TransX + pixels.Left, matrix.TransY + pixels.Top, SKSamplingOptions.Default, picturePaint);
            return;
        }
        matrix = matrix.PreConcat(SKMatrix.CreateScale(1 / pictureScale, 1 / pictureScale));
        canvas.SetMatrix(matrix);
        picture.DrawOn(canvas, pixels.Left, pixels.Top, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None), picturePaint);
    }

    void DrawArriving(RectTransform element, Graphic graphic, float alpha)
    {
        if (arriving.TotalMilliseconds >= MostArriving)
            return;
        var start = Stopwatch.GetTimestamp();
        DrawGraphic(element, graphic, alpha);
        arriving += Stopwatch.GetElapsedTime(start);
    }

    /// <summary>A screen that fades in would have to draw all its pictures in one frame, if they weren't there already.</summary>
    void Prepare(RectTransform element, Graphic graphic)
    {
        var rect = element.Rect;
        if (rect.Width <= 0 || rect.Height <= 0)
            return;
        var start = Stopwatch.GetTimestamp();
        var matrix = ToPixels(element, rect);
        var scale = ScaleOf(matrix);
        // A text sets its lines for this, also one that gets no picture.
        var isInSight = Cover(matrix, DrawnArea(graphic, rect.Size)).Overlaps(clip);
        // What pops up grows while it fades in.
        var restScale = Math.Max(scale, RestScale) * graphic.Fineness;
        if (isInSight && scale > 0 && !NeedsNoPicture(element, graphic, restScale)
            && !(Context != null && graphic.Cache.IsPaintedAside(this, rect.Size, restScale)))
            graphic.Cache.Prepare(this, rect.Size, restScale);
        preparing += Stopwatch.GetElapsedTime(start);
    }

    internal static void PaintWithEffects(Graphic graphic, SKCanvas target, Vector2 size)
    {
        var tint = graphic.Color.WithAlpha(1);
        var element = graphic.Transform.Rectangle!;
        if (element.EffectCount == 0)
        {
            graphic.Paint(target, size, tint);
            return;
        }
        var saved = target.Save();
        var components = graphic.Owner.ComponentList;
        // The first effect works on the bare graphic, so it is the innermost layer.
        for (var i = components.Count - 1; i >= 0; i--)
        {
            if (components[i] is not GraphicEffect { IsActiveAndEnabled: true } effect)
                continue;
            if (effect.Warp is { IsIdentity: false } warp)
                target.Concat(AroundPivot(warp, element.Rect));
            if (effect.CreateFilter() is not { } filter)
                continue;
            using var paint = new SKPaint { ImageFilter = filter };
            target.SaveLayer(DrawnArea(graphic, size), paint);
        }
        graphic.Paint(target, size, tint);
        target.RestoreToCount(saved);
    }

    /// <summary>From a rectangle's upper left corner, y down, to the pixels of the picture.</summary>
    SKMatrix ToPixels(RectTransform element, in Rect rect)
    {
        ref readonly var world = ref element.Transform.LocalToWorld;
        return new SKMatrix(
            world.M11, -world.M21, world.M11 * rect.X + world.M21 * rect.YMax + world.M41,
            -world.M12, world.M22, height - (world.M12 * rect.X + world.M22 * rect.YMax + world.M42),
            0, 0, 1);
    }

    /// <summary>The same shear in the space of a rectangle's upper left corner with y down.</summary>
    static SKMatrix AroundPivot(in Matrix3x2 warp, in Rect rect)
    {
        var corner = Vector2.Transform(new Vector2(rect.X, rect.YMax), warp);
        return new SKMatrix(warp.M11, -warp.M21, corner.X - rect.X, -warp.M12, warp.M22, rect.YMax - corner.Y, 0, 0, 1);
    }

    /// <summary>The pixels that an area covers, y up.</summary>
    Rect Cover(in SKMatrix matrix, in SKRect area)
    {
        var bounds = matrix.MapRect(area);
        return new Rect(bounds.Left, height - bounds.Bottom, bounds.Width, bounds.Height);
    }

    static SKRectI PixelsOf(in SKRect area, float scale) => new(
        (int)MathF.Floor(area.Left * scale) - 1, (int)MathF.Floor(area.Top * scale) - 1,
        (int)MathF.Ceiling(area.Right * scale) + 1, (int)MathF.Ceiling(area.Bottom * scale) + 1);

    static SKRect DrawnArea(Graphic graphic, Vector2 size)
    {
        var area = graphic.DrawnArea(size);
        if (graphic.Transform.Rectangle!.EffectCount > 0)
            foreach (var component in CollectionsMarshal.AsSpan(graphic.Owner.ComponentList))
                if (component is GraphicEffect { IsActiveAndEnabled: true } effect)
                    area.Inflate(effect.ReachOf(size), effect.ReachOf(size));
        return area;
    }

    static float AlphaAbove(RectTransform element)
    {
        var alpha = 1f;
        for (var at = element.Parent; at != null; at = at.Parent)
            if (at.Group is { } group)
            {
                alpha *= group.Alpha;
                if (group.IgnoreParentGroups)
                    break;
            }
        return alpha;
    }

    static float ScaleOf(in SKMatrix matrix) =>
        Math.Max(Length(matrix.ScaleX, matrix.SkewY), Length(matrix.SkewX, matrix.ScaleY));

    static float Length(float x, float y) => MathF.Sqrt(x * x + y * y);
}
