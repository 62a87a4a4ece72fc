using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>The picture kept of a graphic, and what it was drawn from.</summary>
sealed class PictureCache
{
    SKImage? picture;
    Content pictureContent;
    float pictureScale;
    object? pictureHome;

    Content lastContent;
    float lastScale;
    long lastFrame;

    /// <summary>Counts the changes of what the graphic shows.</summary>
    public int Version { get; set; } = 1;

    public void Release()
    {
        picture?.Dispose();
        picture = null;
        lastContent = default;
    }

    /// <summary>The graphic is out of sight; after a while its picture goes too.</summary>
    public void Rest()
    {
        const int FramesKept = 600;
        if (picture != null && Time.FrameCount - lastFrame > FramesKept)
            Release();
    }

    /// <summary>The picture to show, or null for what changes from frame to frame: that is better drawn directly.</summary>
    public SKImage? Find(Painter painter, Graphic graphic, Vector2 size, float scale, bool isFaded, out float usedScale)
    {
        var content = new Content(Version, size, graphic.Material?.Properties.Version ?? 0);
        var isChanging = lastContent != default && lastContent != content;
        var isScaling = lastScale != scale;
        (lastContent, lastScale, lastFrame) = (content, scale, Time.FrameCount);
        usedScale = scale;

        var isValid = picture != null && pictureContent == content && pictureHome == painter.Home;
        // While an element grows or shrinks its picture is stretched; at rest it is drawn again, sharp.
        if (!isValid || pictureScale != scale && !isScaling)
        {
            if (isChanging && !isFaded)
                return null;
            picture?.Dispose();
            pictureScale = isScaling ? Math.Max(scale, painter.RestScale) : scale;
            (pictureContent, pictureHome) = (content, painter.Home);
            picture = painter.Capture(graphic, size, pictureScale);
        }
        usedScale = pictureScale;
        return picture;
    }

    readonly record struct Content(int Version, Vector2 Size, int Values);
}
