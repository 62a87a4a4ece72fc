using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>A typeface with stand-ins for the characters that it lacks.</summary>
public sealed class Font : Asset
{
    readonly SKTypeface typeface;
    readonly Font? fallback;
    readonly Dictionary<int, Letter> letters = [];
    readonly Dictionary<(SKTypeface Typeface, float Size), SKFont> sizes = [];
    readonly Dictionary<(int Character, float Size), SKTextBlob> singles = [];

    Font(string name, SKTypeface typeface, Font? fallback)
    {
        Name = name;
        this.typeface = typeface;
        this.fallback = fallback;
        CapHeight = AtSize(typeface, 1000).Metrics.CapHeight / 1000;
    }

    /// <summary>For texts to be read: narrow and upright.</summary>
    public static Font Text { get; } = Load("Text", Load("Signs"));

    /// <summary>For everything that shouts: heavy, narrow and slanted.</summary>
    public static Font Display { get; } = Load("Display", Text);

    /// <summary>Height of the capitals as a part of the size.</summary>
    public float CapHeight { get; }

    /// <summary>Gets the typefaces, and with them the drawing library, on another thread.</summary>
    public static void LoadAhead() => Task.Run(() => _ = Display);

    /// <summary>Reads a typeface file from the folder "fonts" beside the program.</summary>
    public static Font Load(string name, Font? fallback = null)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");
        var typeface = SKTypeface.FromFile(file) ?? throw new ContentException($"The typeface {file} is missing or damaged.");
        return new Font(name, typeface, fallback);
    }

    /// <summary>Whether it or its fallback can write the character.</summary>
    public bool Has(int character) => Find(character).Glyph != 0;

    internal Letter Find(int character)
    {
        if (letters.TryGetValue(character, out var letter))
            return letter;
        var font = AtSize(typeface, 1000);
        var glyph = font.GetGlyph(character);
        if (glyph == 0 && fallback?.Find(character) is { Glyph: not 0 } other)
            letter = other;
        else
            letter = new Letter(typeface, glyph, font.MeasureText([glyph]) / 1000);
        letters.Add(character, letter);
        return letter;
    }

    /// <summary>A single letter, ready to be drawn. Kept, and a digit with all others, so that a number that counts allocates nothing.</summary>
    internal SKTextBlob Single(int character, float size)
    {
        const int MostSingles = 4000;
        if (singles.TryGetValue((character, size), out var single))
            return single;
        if (singles.Count >= MostSingles)
            singles.Clear();
        var (first, last) = character is >= '0' and <= '9' ? ('0', '9') : (character, character);
        using var builder = new SKTextBlobBuilder();
        for (var each = first; each <= last; each++)
        {
            var letter = Find(each);
            builder.AddRun([letter.Glyph], AtSize(letter.Typeface, size), default);
            singles.Add((each, size), builder.Build()!);
        }
        return singles[(character, size)];
    }

    /// <summary>The typeface, this font's or a stand-in's, at a size.</summary>
    internal SKFont AtSize(SKTypeface face, float size)
    {
        const int MostSizes = 200;
        if (sizes.TryGetValue((face, size), out var font))
            return font;
        // Texts that shrink to fit can have any size.
        if (sizes.Count >= MostSizes)
            sizes.Clear();
        font = new SKFont(face, size)
        {
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            Subpixel = true,
            LinearMetrics = true,
        };
        sizes.Add((face, size), font);
        return font;
    }
}

/// <summary>A character in a typeface that has it; its width is a part of the size.</summary>
readonly record struct Letter(SKTypeface Typeface, ushort Glyph, float Width);
