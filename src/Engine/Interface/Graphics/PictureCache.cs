using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>The picture kept of a graphic, and what it was drawn from.</summary>
sealed class PictureCache
{
    // Texts change their width with each digit: a little room to spare keeps the same memory in use.
    const int SizeStep = 32;

    SKSurface? surface;
    SKCanvas? canvas;
    SKSizeI surfaceSize;
    object? surfaceHome;
    bool isDrawn;
    Content drawnContent;
    float drawnScale;

    Content lastContent;
    float lastScale;
    long lastFrame;
    bool wasChanging;

    /// <summary>Counts the changes of what the graphic shows.</summary>
    public int Version { get; set; } = 1;

    public void Release()
    {
        surface?.Dispose();
        surface = null;
        isDrawn = false;
        lastContent = default;
    }

    /// <summary>The graphic is out of sight; after a while its picture goes too.</summary>
    public void Rest()
    {
        const int FramesKept = 600;
        if (surface != null && Time.FrameCount - lastFrame > FramesKept)
            Release();
    }

    /// <summary>The picture to show, or null for what changes from frame to frame: that is better drawn directly.</summary>
    public SKSurface? Find(Painter painter, Graphic graphic, Vector2 size, float scale, bool isFaded, out float usedScale)
    {
        var content = new Content(Version, size, graphic.Material?.Properties.Version ?? 0);
        var hasChanged = lastContent != default && lastContent != content;
        var isChanging = hasChanged && wasChanging;
        wasChanging = hasChanged;
        var isScaling = lastScale != scale;
        (lastContent, lastScale, lastFrame) = (content, scale, Time.FrameCount);

        var isValid = isDrawn && drawnContent == content && surfaceHome == painter.Home;
        // While an element grows or shrinks its picture is stretched; at rest it is drawn again, sharp.
        if (!isValid || drawnScale != scale && !isScaling)
        {
            usedScale = scale;
            if (isChanging && !isFaded)
                return null;
            drawnScale = isScaling ? Math.Max(scale, painter.RestScale) : scale;
            drawnContent = content;
            isDrawn = Draw(painter, graphic, size);
        }
        usedScale = drawnScale;
        return isDrawn ? surface : null;
    }

    bool Draw(Painter painter, Graphic graphic, Vector2 size)
    {
        var area = painter.PixelsOf(graphic, size, drawnScale);
        if (area.Width is < 1 or > Painter.LargestPicture || area.Height is < 1 or > Painter.LargestPicture)
            return false;
        if (surface == null || surfaceHome != painter.Home || !IsFitting(area.Width, surfaceSize.Width)
            || !IsFitting(area.Height, surfaceSize.Height))
        {
            surface?.Dispose();
            surfaceSize = new SKSizeI((area.Width + SizeStep - 1) / SizeStep * SizeStep,
                (area.Height + SizeStep - 1) / SizeStep * SizeStep);
            surfaceHome = painter.Home;
            surface = Painter.CreateSurface(surfaceSize);
            canvas = surface?.Canvas;
        }
        if (canvas == null)
            return false;
        canvas.ResetMatrix();
        canvas.Clear();
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(drawnScale);
        Painter.PaintWithEffects(graphic, canvas, size);
        return true;

        static bool IsFitting(int length, int room) => length <= room && room - length < Math.Max(SizeStep * 2, length / 2);
    }

    readonly record struct Content(int Version, Vector2 Size, int Values);
}
