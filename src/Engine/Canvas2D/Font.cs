using SkiaSharp;

namespace Dova.Engine.Canvas2D;

/// <summary>A typeface with stand-ins for the characters that it lacks.</summary>
public sealed class Font : Asset
{
    readonly SKTypeface typeface;
    readonly Font? fallback;
    readonly Dictionary<int, Letter> letters = [];

    Font(string name, SKTypeface typeface, float skew, Font? fallback)
    {
        Name = name;
        this.typeface = typeface;
        this.fallback = fallback;
        Skew = skew;
        using var font = CreateSkiaFont(typeface, 1);
        CapHeight = font.Metrics.CapHeight;
    }

    /// <summary>For texts to be read: narrow and upright.</summary>
    public static Font Text { get; } = Load("Text");

    /// <summary>For everything that shouts: heavy, narrow and slanted.</summary>
    public static Font Display { get; } = Load("Display", Text);

    /// <summary>Height of the capitals as a part of the size.</summary>
    public float CapHeight { get; }

    internal float Skew { get; }

    /// <summary>The same letters leaning by another slant: the sideways shift for each unit of height, positive to the left.</summary>
    public Font Leaning(float skew) => new($"{Name} leaning {skew}", typeface, skew, fallback);

    /// <summary>Reads a typeface file from the folder "fonts" beside the program.</summary>
    public static Font Load(string name, Font? fallback = null)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");
        var typeface = SKTypeface.FromFile(file) ?? throw new FileNotFoundException($"The typeface {file} is missing or damaged.", file);
        return new Font(name, typeface, 0, fallback);
    }

    internal Letter Find(int character)
    {
        if (letters.TryGetValue(character, out var letter))
            return letter;
        using var font = CreateSkiaFont(typeface, 1000);
        var glyph = font.GetGlyph(character);
        if (glyph == 0 && fallback?.Find(character) is { Glyph: not 0 } other)
            letter = other;
        else
            letter = new Letter(typeface, glyph, font.MeasureText([glyph]) / 1000);
        letters.Add(character, letter);
        return letter;
    }

    internal SKFont CreateSkiaFont(SKTypeface face, float size) => new(face, size, 1, Skew)
    {
        Edging = SKFontEdging.Antialias,
        Hinting = SKFontHinting.None,
        Subpixel = true,
        LinearMetrics = true,
    };
}

/// <summary>A character in a typeface that has it; its width is a part of the size.</summary>
readonly record struct Letter(SKTypeface Typeface, ushort Glyph, float Width);
