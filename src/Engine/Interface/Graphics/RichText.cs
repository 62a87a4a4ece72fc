using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>A text. See <see cref="TextLayout"/> for the marks that change colour and size inside it.</summary>
public sealed class RichText : Graphic, IRichText, ILayoutElement
{
    readonly TextLayout layout = new();
    readonly TextLayout wanted = new();
    Vector2 fittedRoom = new(-1);
    float wantedFor = -1;

    [Authored] string text = "";
    [Authored] Font font = Font.Display;
    [Authored] TextLook fontMaterial = TextLook.Plain;
    [Authored] float fontSize = 32;
    [Authored] float smallestSize;
    [Authored] float tracking;
    [Authored] float lineHeight = 1.2f;
    [Authored] bool wraps;
    [Authored] bool readsMarks = true;
    [Authored] Anchor alignment = Anchor.Center;
    [Authored] Edges margin;

    /// <summary>What it says, with marks.</summary>
    public string Text { get => text; set => Reset(ref text, value ?? ""); }

    /// <summary>The typeface.</summary>
    public Font Font { get => font; set => Reset(ref font, value); }

    /// <summary>What the letters are made of.</summary>
    public TextLook FontMaterial { get => fontMaterial; set => Reset(ref fontMaterial, value); }

    /// <summary>In units, before any shrinking.</summary>
    public float FontSize { get => fontSize; set => Reset(ref fontSize, value); }

    /// <summary>A text that doesn't fit its rectangle becomes smaller, down to this size; 0 keeps the size.</summary>
    public float SmallestSize { get => smallestSize; set => Reset(ref smallestSize, value); }

    /// <summary>Extra room after each letter, as a part of the size.</summary>
    public float Tracking { get => tracking; set => Reset(ref tracking, value); }

    /// <summary>Height of a line, as a part of the size.</summary>
    public float LineHeight { get => lineHeight; set => Reset(ref lineHeight, value); }

    /// <summary>Breaks lines where the rectangle ends.</summary>
    public bool Wraps { get => wraps; set => Reset(ref wraps, value); }

    /// <summary>Off for what a player writes: marks are shown as they are.</summary>
    public bool ReadsMarks { get => readsMarks; set => Reset(ref readsMarks, value); }

    /// <summary>Where the lines lie in the rectangle.</summary>
    public Anchor Alignment { get => alignment; set => Change(ref alignment, value); }

    /// <summary>Room kept free inside the rectangle.</summary>
    public Edges Margin { get => margin; set => Reset(ref margin, value); }

    /// <summary>The size that the text wants when its lines may be as long as they like, margins included.</summary>
    public Vector2 PreferredSize => Measure(float.PositiveInfinity);

    /// <summary>Where its lines lie on the screen, in pixels.</summary>
    public Rect WrittenArea
    {
        get
        {
            var (size, area) = (Rectangle.Size, Rectangle.WorldRect);
            var (left, top) = Fit(size);
            var scale = area.Size / Vector2.Max(size, new Vector2(1e-3f));
            return new Rect(area.X + left * scale.X, area.YMax - (top + layout.Size.Y) * scale.Y, layout.Size.X * scale.X, layout.Size.Y * scale.Y);
        }
    }

    protected internal override bool IsPlain => fontMaterial.IsPlain;

    protected internal override bool IsLight => true;

    TextFormat Format => new(font, fontSize)
    {
        Tracking = tracking, LineHeight = lineHeight, Wraps = wraps, SmallestSize = smallestSize, ReadsMarks = readsMarks,
    };

    public LayoutSize GetLayoutSize(Axis axis)
    {
        if (axis == Axis.Horizontal)
            return new LayoutSize(0, PreferredSize.X, -1);
        return new LayoutSize(0, Measure(wraps ? Rectangle.Size.X - margin.Sum(Axis.Horizontal) : float.PositiveInfinity).Y, -1);
    }

    protected internal override SKRect DrawnArea(Vector2 size)
    {
        if (text.Length == 0)
            return SKRect.Empty;
        var (left, top) = Fit(size);
        // Slanted letters lean out of their line box, long tails hang out of it.
        var reach = fontMaterial.Reach + fontSize * 0.25f;
        return new SKRect(left - reach, top - reach, left + layout.Size.X + reach, top + layout.Size.Y + reach);
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        if (text.Length == 0)
            return;
        var (left, top) = Fit(size);
        layout.Draw(canvas, left, top, layout.Size.X, alignment.Part(Axis.Horizontal), tint, fontMaterial);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        layout.Dispose();
        fittedRoom = new Vector2(-1);
    }

    /// <summary>The middle of the place before a letter, in the element's space.</summary>
    internal Vector2 CaretAt(int index)
    {
        var rect = Rectangle.Rect;
        var (left, top) = Fit(rect.Size);
        var caret = layout.CaretAt(index, alignment.Part(Axis.Horizontal), layout.Size.X);
        return new Vector2(rect.X + left + caret.X, rect.YMax - top - caret.Y);
    }

    /// <summary>The place in the text nearest to a point in the element's space.</summary>
    internal int IndexAt(Vector2 point)
    {
        var rect = Rectangle.Rect;
        var (left, top) = Fit(rect.Size);
        return layout.IndexAt(new Vector2(point.X - rect.X - left, rect.YMax - top - point.Y), alignment.Part(Axis.Horizontal),
            layout.Size.X);
    }

    /// <summary>Sets the lines and gives their upper left corner, from that of the rectangle.</summary>
    (float Left, float Top) Fit(Vector2 size)
    {
        var room = new Vector2(size.X - margin.Sum(Axis.Horizontal), size.Y - margin.Sum(Axis.Vertical));
        if (fittedRoom != room)
        {
            fittedRoom = room;
            layout.Set(text, Format);
            layout.Fit(room);
            layout.Prepare();
        }
        return (margin.Left + (room.X - layout.Size.X) * alignment.Part(Axis.Horizontal),
            margin.Top + (room.Y - layout.Size.Y) * alignment.Part(Axis.Vertical));
    }

    Vector2 Measure(float width)
    {
        if (wantedFor != width)
        {
            wantedFor = width;
            wanted.Set(text, Format with { SmallestSize = 0 });
            wanted.Fit(new Vector2(width, float.PositiveInfinity));
        }
        return wanted.Size + new Vector2(margin.Sum(Axis.Horizontal), margin.Sum(Axis.Vertical));
    }

    void Reset<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        Vector2? sizeBefore = wantedFor == float.PositiveInfinity && !wraps ? PreferredSize : null;
        field = value;
        fittedRoom = new Vector2(-1);
        wantedFor = -1;
        Repaint();
        // Figures are all equally wide: a running clock moves nothing.
        if (sizeBefore is not { } before || wraps || before != PreferredSize)
            Layout.MarkElementOf(this);
    }
}
