using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>
/// A text set into lines. The marks &lt;color=#RRGGBB&gt; and &lt;size=N&gt; (also in percent) change the letters up to the matching
/// &lt;/color&gt; and &lt;/size&gt;; anything else in angle brackets is text.
/// </summary>
public sealed class TextLayout : IDisposable
{
    // Longer texts don't change all the time; drawn as whole lines they cost less.
    const int LongestInSingles = 16;

    static readonly SKTextBlobBuilder Builder = new();

    readonly List<Glyph> glyphs = [];
    readonly List<Line> lines = [];
    readonly List<Piece> pieces = [];
    readonly List<Color?> colors = [];
    readonly List<float> sizes = [];

    string text = "";
    TextFormat format;
    float scale = 1;

    /// <summary>The size of the lines as they are set now.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>What is left of the size when the text had to shrink: 1 is all of it.</summary>
    public float Scale => scale;

    /// <summary>Takes a new text or format. Call <see cref="Fit"/> next.</summary>
    public void Set(string newText, in TextFormat newFormat)
    {
        text = newText;
        format = newFormat;
        Read();
    }

    /// <summary>Sets the lines into the room there is. Infinite room gives the size that the text wants.</summary>
    public void Fit(Vector2 room)
    {
        ReleasePieces();
        scale = 1;
        Break(room.X);
        if (format.SmallestSize > 0 && format.SmallestSize < format.Size)
            Shrink(room);
        if (format.Wraps && lines.Count > 1)
            Balance(room.X);
    }

    /// <summary>
    /// The middle of the place before a letter, from the upper left corner of the lines. Places are counted in the text as written.
    /// </summary>
    public Vector2 CaretAt(int index, float alignment, float width)
    {
        var lineHeight = LineHeight;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            if (index > line.TextEnd && i < lines.Count - 1)
                continue;
            var x = (width - line.Width) * alignment;
            for (var g = line.First; g < line.End && glyphs[g].Index < index; g++)
                x += Advance(glyphs[g]);
            return new Vector2(x, (i + 0.5f) * lineHeight);
        }
        return new Vector2(width * alignment, lineHeight / 2);
    }

    /// <summary>The place nearest to a point below the upper left corner of the lines.</summary>
    public int IndexAt(Vector2 point, float alignment, float width)
    {
        if (lines.Count == 0)
            return 0;
        var line = lines[Math.Clamp((int)(point.Y / LineHeight), 0, lines.Count - 1)];
        var x = (width - line.Width) * alignment;
        for (var g = line.First; g < line.End; g++)
        {
            var advance = Advance(glyphs[g]);
            if (point.X < x + advance / 2)
                return glyphs[g].Index;
            x += advance;
        }
        return line.TextEnd;
    }

    /// <summary>Does ahead of time what the first drawing would have to.</summary>
    public void Prepare()
    {
        if (pieces.Count == 0)
            CutPieces();
    }

    /// <summary>Draws the lines into a width, the first line box beginning at <paramref name="top"/>.</summary>
    public void Draw(SKCanvas canvas, float left, float top, float width, float alignment, Color color, TextLook look)
    {
        Prepare();
        foreach (var piece in pieces)
            look.DrawUnder(canvas, piece.Blob, X(piece), top + piece.Baseline);
        foreach (var piece in pieces)
        {
            var shown = piece.Color is { } own ? own with { A = own.A * color.A } : color;
            look.DrawFace(canvas, piece.Blob, X(piece), top + piece.Baseline, piece.CapHeight, shown);
        }

        float X(in Piece piece) => left + (width - piece.LineWidth) * alignment + piece.Left;
    }

    public void Dispose() => ReleasePieces();

    float LineHeight => format.Size * scale * format.LineHeight;

    /// <summary>Turns characters and marks into letters.</summary>
    void Read()
    {
        glyphs.Clear();
        colors.Clear();
        sizes.Clear();
        var (color, size) = ((Color?)null, 1f);
        for (var i = 0; i < text.Length; i++)
        {
            if (format.ReadsMarks && text[i] == '<' && ReadMark(text.AsSpan(i), ref color, ref size) is > 0 and var length)
            {
                i += length - 1;
                continue;
            }
            var at = i;
            int character = text[i];
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                character = char.ConvertToUtf32(text[i], text[++i]);
            if (character == '\r')
                continue;
            var letter = character == '\n' ? default : format.Font.Find(character);
            glyphs.Add(new Glyph(letter, character, at, color, size));
        }
    }

    int ReadMark(ReadOnlySpan<char> rest, ref Color? color, ref float size)
    {
        var end = rest.IndexOf('>');
        if (end < 0)
            return 0;
        var mark = rest[1..end];
        if (mark.StartsWith("color=") && TryReadColor(mark[6..].Trim('"'), out var newColor))
        {
            colors.Add(color);
            color = newColor;
        }
        else if (mark.StartsWith("size=") && TryReadSize(mark[5..].Trim('"'), out var newSize))
        {
            sizes.Add(size);
            size = newSize;
        }
        else if (mark.SequenceEqual("/color") && colors.Count > 0)
        {
            color = colors[^1];
            colors.RemoveAt(colors.Count - 1);
        }
        else if (mark.SequenceEqual("/size") && sizes.Count > 0)
        {
            size = sizes[^1];
            sizes.RemoveAt(sizes.Count - 1);
        }
        else
        {
            return 0;
        }
        return end + 1;
    }

    static bool TryReadColor(ReadOnlySpan<char> value, out Color color)
    {
        color = default;
        if (value.Length is not (7 or 9) || value[0] != '#'
            || !uint.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        color = value.Length == 7 ? Color.Rgb(bits) : Color.Rgb(bits >> 8).WithAlpha((bits & 255) / 255f);
        return true;
    }

    bool TryReadSize(ReadOnlySpan<char> value, out float part)
    {
        var isPercent = value.EndsWith("%");
        if (!float.TryParse(isPercent ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out part) || part <= 0)
            return false;
        part /= isPercent ? 100 : format.Size;
        return true;
    }

    void Shrink(Vector2 room)
    {
        var smallest = format.SmallestSize / format.Size;
        if (!format.Wraps)
        {
            if (Size.X > room.X || Size.Y > room.Y)
                ShrinkTo(Math.Min(room.X / Size.X, room.Y / Size.Y));
            return;
        }
        // Each step lets more words into a line, so the right size can only be tried out.
        const float Step = 0.94f;
        while ((Size.X > room.X + 0.5f || Size.Y > room.Y + 0.5f) && scale > smallest)
            ShrinkTo(scale * Step);

        void ShrinkTo(float to)
        {
            scale = Math.Clamp(to, smallest, 1);
            Break(room.X);
        }
    }

    /// <summary>Makes the lines about equally long, so that no word is left alone in the last one.</summary>
    void Balance(float room)
    {
        const int Tries = 6;
        var (count, most) = (lines.Count, Math.Min(room, Size.X));
        // A narrower column would cut words.
        var (least, word) = (0f, 0f);
        foreach (var glyph in glyphs)
        {
            word = glyph.Character is ' ' or '\n' ? 0 : word + Advance(glyph);
            least = Math.Max(least, word);
        }
        for (var i = 0; i < Tries && least < most; i++)
        {
            var middle = (least + most) / 2;
            Break(middle);
            if (lines.Count == count)
                most = middle;
            else
                least = middle;
        }
        Break(most);
    }

    void Break(float room)
    {
        lines.Clear();
        var widest = 0f;
        var (first, width) = (0, 0f);
        var (lastSpace, widthToSpace) = (-1, 0f);
        for (var i = 0; i < glyphs.Count; i++)
        {
            var glyph = glyphs[i];
            if (glyph.Character == '\n')
            {
                End(i, i + 1, width);
                continue;
            }
            if (glyph.Character == ' ')
                (lastSpace, widthToSpace) = (i, width);
            width += Advance(glyph);
            if (!format.Wraps || width - Tracking(glyph) <= room + 0.01f || glyph.Character == ' ')
                continue;
            if (lastSpace >= first)
                (i, width) = (lastSpace, widthToSpace);
            else if (i > first)
                (i, width) = (i - 1, width - Advance(glyph));
            End(i + (lastSpace >= first ? 0 : 1), i + 1, width);
        }
        End(glyphs.Count, glyphs.Count, width);
        Size = new Vector2(widest, lines.Count * LineHeight);

        void End(int end, int next, float length)
        {
            if (end > first)
                length = Math.Max(0, length - Tracking(glyphs[end - 1]));
            lines.Add(new Line(first, end, length, end < glyphs.Count ? glyphs[end].Index : text.Length));
            widest = Math.Max(widest, length);
            (first, width, lastSpace) = (next, 0, -1);
        }
    }

    float Tracking(in Glyph glyph) => format.Tracking * format.Size * scale * glyph.Size;

    float Advance(in Glyph glyph) => (glyph.Letter.Width + format.Tracking) * format.Size * scale * glyph.Size;

    /// <summary>Short texts are drawn letter by letter; in longer ones neighbours in one typeface, size and colour are one piece.</summary>
    void CutPieces()
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var baseline = (i + 0.5f) * LineHeight + format.Font.CapHeight * format.Size * scale / 2;
            var x = 0f;
            for (var start = line.First; start < line.End;)
            {
                var glyph = glyphs[start];
                var end = start + 1;
                while (glyphs.Count > LongestInSingles && end < line.End && glyphs[end].IsLike(glyph))
                    end++;
                if (glyph.Letter.Typeface != null)
                    pieces.Add(Cut(start, end, ref x, baseline, line.Width));
                start = end;
            }
        }
    }

    Piece Cut(int start, int end, ref float x, float baseline, float lineWidth)
    {
        var first = glyphs[start];
        var size = format.Size * scale * first.Size;
        var left = x;
        if (end == start + 1)
        {
            x += Advance(first);
            return new Piece(format.Font.Single(first.Character, size), IsOwn: false, left, baseline, lineWidth, format.Font.CapHeight * size,
                first.Color);
        }
        var count = end - start;
        Span<ushort> ids = count <= 256 ? stackalloc ushort[count] : new ushort[count];
        Span<float> places = count <= 256 ? stackalloc float[count] : new float[count];
        for (var i = 0; i < count; i++)
        {
            ids[i] = glyphs[start + i].Letter.Glyph;
            places[i] = x - left;
            x += Advance(glyphs[start + i]);
        }
        Builder.AddHorizontalRun(ids, format.Font.AtSize(first.Letter.Typeface, size), places, 0);
        return new Piece(Builder.Build()!, IsOwn: true, left, baseline, lineWidth, format.Font.CapHeight * size, first.Color);
    }

    void ReleasePieces()
    {
        foreach (ref var piece in CollectionsMarshal.AsSpan(pieces))
            if (piece.IsOwn)
                piece.Blob.Dispose();
        pieces.Clear();
    }

    readonly record struct Glyph(Letter Letter, int Character, int Index, Color? Color, float Size)
    {
        public bool IsLike(in Glyph other) => Letter.Typeface == other.Letter.Typeface && Size == other.Size && Color == other.Color;
    }

    readonly record struct Line(int First, int End, float Width, int TextEnd);

    readonly record struct Piece(SKTextBlob Blob, bool IsOwn, float Left, float Baseline, float LineWidth, float CapHeight, Color? Color);
}
