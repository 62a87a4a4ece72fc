using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>The picture kept of a graphic, and what it was drawn from.</summary>
sealed class PictureCache(Graphic graphic)
{
    // A list that rolls slowly stands still for some frames between two pixels.
    const int FramesToRest = 20;

    /// <summary>All that hold a picture, chained, so that joining them allocates nothing.</summary>
    static PictureCache? firstHolder;

    readonly Graphic graphic = graphic;
    PictureCache? previousHolder, nextHolder;

    KeptPicture? picture;
    Task? painting;
    Content drawnContent;
    float drawnScale, drawnRestScale;

    Content lastContent;
    float lastScale, lastRestScale;
    long lastFrame;
    bool wasChanging;
    Vector2 lastPlace;
    int stillFrames;

    /// <summary>Counts the changes of what the graphic shows.</summary>
    public int Version { get; set; } = 1;

    /// <summary>There is nothing to show yet.</summary>
    public bool IsEmpty => picture == null;

    public void Release()
    {
        Hold(null);
        lastContent = default;
    }

    /// <summary>The graphic is out of sight; after a while its picture goes too.</summary>
    public void Rest()
    {
        const int FramesKept = 600;
        if (picture != null && Time.FrameCount - lastFrame > FramesKept)
            Release();
    }

    /// <summary>Whether a graphic without a picture, at this place now, is only passing by.</summary>
    public bool IsPassing(Vector2 place)
    {
        stillFrames = place == lastPlace ? stillFrames + 1 : 0;
        lastPlace = place;
        return picture == null && stillFrames < FramesToRest;
    }

    /// <summary>The picture to show, or null for what changes from frame to frame: that is better drawn directly.</summary>
    public KeptPicture? Find(Painter painter, Vector2 size, float scale, bool isFaded, out float usedScale)
    {
        FinishPainting();
        var content = ContentOf(size);
        var hasChanged = lastContent != default && lastContent != content;
        var isChanging = hasChanged && wasChanging;
        wasChanging = hasChanged;
        var isScaling = lastScale != scale;
        // What swells and shrinks all the time is drawn again once the window has come to rest at another size.
        var isOutgrown = drawnRestScale != painter.RestScale && lastRestScale == painter.RestScale;
        (lastContent, lastScale, lastRestScale, lastFrame) = (content, scale, painter.RestScale, Time.FrameCount);

        var isValid = drawnContent == content && picture?.Home == painter.Home;
        // While an element grows or shrinks its picture is stretched; at rest it is drawn again, sharp.
        if (!isValid || isOutgrown || drawnScale != scale && !isScaling)
        {
            usedScale = scale;
            if (isChanging && !isFaded && !isScaling && painter.IsDrawnDirectly(size * scale))
                return null;
            drawnScale = isScaling ? Math.Max(scale, painter.RestScale * graphic.Fineness) : scale;
            (drawnContent, drawnRestScale) = (content, painter.RestScale);
            Fill(painter, size);
        }
        usedScale = drawnScale;
        return picture;
    }

    /// <summary>Has another thread paint a picture that isn't missed yet. False when it is ready, or nobody else may paint it.</summary>
    public bool IsPaintedAside(Painter painter, Vector2 size, float scale)
    {
        if (!graphic.IsSelfContained || !Machine.DrawsOnProcessors)
            return false;
        if (picture == null)
        {
            (drawnContent, drawnScale, drawnRestScale) = (ContentOf(size), scale, painter.RestScale);
            if (MakeRoom(painter, size) is { } area)
                PaintAside(area, size);
        }
        return painting is { IsCompleted: false };
    }

    /// <summary>Apart, since a method that hands its values to another thread allocates even where it doesn't come to that.</summary>
    void PaintAside(SKRectI area, Vector2 size) => painting = Task.Run(() => Paint(area, size));

    /// <summary>Draws the picture before it is to be seen.</summary>
    public void Prepare(Painter painter, Vector2 size, float scale)
    {
        (drawnContent, drawnScale, drawnRestScale) = (ContentOf(size), scale, painter.RestScale);
        Fill(painter, size);
    }

    Content ContentOf(Vector2 size) => new(Version, size, graphic.Material?.Properties.Version ?? 0);

    void Fill(Painter painter, Vector2 size)
    {
        if (FindTwin(painter) is { } shared)
            Hold(shared.Share());
        else
            Draw(painter, size);
    }

    /// <summary>The rows of a long list all show the same plate.</summary>
    KeptPicture? FindTwin(Painter painter)
    {
        if (!IsBare(graphic) || !graphic.LooksLike(graphic))
            return null;
        for (var other = firstHolder; other != null; other = other.nextHolder)
            if (other != this && other.drawnContent == drawnContent with { Version = other.Version } && other.drawnScale == drawnScale
                && other.picture!.Home == painter.Home && other.graphic.GetType() == graphic.GetType() && IsBare(other.graphic)
                && other.graphic.Color.WithAlpha(1) == graphic.Color.WithAlpha(1) && graphic.LooksLike(other.graphic))
                return other.picture;
        return null;

        static bool IsBare(Graphic graphic) => graphic is { Material: null, Transform.Rectangle.EffectCount: 0 };
    }

    void Draw(Painter painter, Vector2 size)
    {
        if (MakeRoom(painter, size) is not { } area)
            return;
        Paint(area, size);
        picture!.Show();
    }

    void Paint(SKRectI area, Vector2 size)
    {
        var canvas = picture!.Canvas;
        canvas.ResetMatrix();
        canvas.Clear();
        canvas.Translate(-area.Left, -area.Top);
        canvas.Scale(drawnScale);
        Painter.PaintWithEffects(graphic, canvas, size);
    }

    void FinishPainting()
    {
        if (painting is not { } finished)
            return;
        // A fault is told once, not in each frame.
        painting = null;
        finished.GetAwaiter().GetResult();
        picture?.Show();
    }

    /// <summary>Sees to it that there is a picture of the right size, and gives the pixels that it shows; null where none is possible.</summary>
    SKRectI? MakeRoom(Painter painter, Vector2 size)
    {
        var area = painter.PixelsOf(graphic, size, drawnScale);
        var reserve = graphic.PictureReserve * painter.RestScale;
        var least = new SKSizeI(Math.Max(area.Width, (int)reserve.X), Math.Max(area.Height, (int)reserve.Y));
        if (area.Width is < 1 or > Painter.LargestPicture || area.Height is < 1 or > Painter.LargestPicture)
            Hold(null);
        else if (picture?.CanTake(least, painter.Home) != true)
            Hold(KeptPicture.Create(least, painter.Home));
        return picture == null ? null : area;
    }

    void Hold(KeptPicture? next)
    {
        // Nobody may free a picture that is still being painted.
        if (painting != null)
            Task.WaitAny(painting);
        painting = null;
        if (picture == null && next != null)
        {
            (nextHolder, firstHolder) = (firstHolder, this);
            nextHolder?.previousHolder = this;
        }
        else if (picture != null && next == null)
        {
            if (previousHolder == null)
                firstHolder = nextHolder;
            previousHolder?.nextHolder = nextHolder;
            nextHolder?.previousHolder = previousHolder;
            previousHolder = nextHolder = null;
        }
        picture?.Release();
        picture = next;
    }

    readonly record struct Content(int Version, Vector2 Size, int Values);
}
