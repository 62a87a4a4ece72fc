/*
 * Lights a cell with 1 or 0 as a message scrolls by. Sample treats the text and its blank margins
 * as one looping strip, finds the strip column that is over the cell now, and takes the cell's row
 * from the bits that GlyphColMask returns.
 */
using static Dova.Animation.PixelAnimationTool.PixelMaths;

namespace Dova.Animation.PixelAnimationTool.PixelAnimationPrograms;

/// <summary>A message that passes from right to left once a loop.</summary>
public sealed class ScrollingTextProgram : PixelAnimConfig
{
    const int GlyphSize = 5;
    /// <summary>
    /// A letter's place here times five is where its columns start, so '0' at 6 starts at 30. Both
    /// tables must change together.
    /// </summary>
    const string Letters = "!,-.:?0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    /// <summary>Five columns for each of the letters; bit 0 is the top row.</summary>
    static readonly byte[] Columns =
    [
        0, 0, 23, 0, 0,      16, 16, 0, 0, 0,     4, 4, 4, 4, 4,       16, 0, 0, 0, 0,      0, 10, 0, 10, 0,     2, 1, 21, 5, 2,
        14, 19, 21, 25, 14,  0, 4, 2, 31, 0,      18, 25, 21, 19, 16,  18, 17, 21, 21, 10,  7, 4, 4, 4, 31,      23, 21, 21, 21, 9,
        14, 21, 21, 21, 8,   1, 1, 25, 5, 3,      10, 21, 21, 21, 10,  2, 21, 21, 21, 14,   30, 5, 5, 5, 30,     31, 21, 21, 21, 10,
        14, 17, 17, 17, 10,  31, 17, 17, 10, 4,   31, 21, 21, 17, 17,  31, 5, 5, 1, 1,      14, 17, 21, 21, 29,  31, 4, 4, 4, 31,
        17, 17, 31, 17, 17,  8, 16, 16, 16, 15,   31, 4, 6, 9, 16,     31, 16, 16, 16, 16,  31, 2, 4, 2, 31,     31, 2, 4, 8, 31,
        14, 17, 17, 17, 14,  31, 5, 5, 5, 2,      14, 17, 25, 17, 30,  31, 5, 13, 21, 18,   18, 21, 21, 21, 9,   1, 1, 31, 1, 1,
        15, 16, 16, 16, 15,  7, 8, 16, 8, 7,      31, 8, 4, 8, 31,     17, 10, 4, 10, 17,   1, 2, 28, 2, 1,      17, 25, 21, 19, 17,
    ];

    public string message = "HELLO WORLD";
    public int letterSpacing = 1, leadingBlank = 8, trailingBlank = 8;

    /// <summary>Columns beyond the font's five are blank.</summary>
    public int fontW = 5;

    public int fontH = 7, yOffset;

    public override float Sample((int X, int Y) cell, int grid, float t01, float speed, float duty, float seed)
    {
        var text = string.IsNullOrEmpty(message) ? " " : message;
        var pitch = fontW + letterSpacing;
        // The default message takes 8 + 8 + 11 * 6 - 1 = 81 columns. At least 1 keeps the
        // remainder below defined.
        var width = Math.Max(1, leadingBlank + trailingBlank + text.Length * pitch - letterSpacing);
        // Rows count downwards from the top of the glyph while Y counts up: on a grid of 16, Y 10
        // is row 0 and Y 6 is row 4.
        var row = grid / 2 + yOffset + fontH / 2 - 1 - cell.Y;
        var column = (WholePart(width * t01) + cell.X) % width - leadingBlank;
        if (row < 0 || row >= Math.Min(fontH, GlyphSize) || column < 0 || column >= text.Length * pitch)
            return 0;
        // The shift binds before the mask, so this is bit number row. Column 13 falls in letter 2,
        // at its column 1.
        return GlyphColMask(text[column / pitch], column % pitch) >> row & 1;
    }

    /// <summary>
    /// Letter spacing, spaces and characters outside the table give an empty column; lower case is
    /// read as upper case.
    /// </summary>
    int GlyphColMask(char letter, int column) =>
        column < Math.Min(fontW, GlyphSize) && Letters.IndexOf(char.ToUpperInvariant(letter)) is >= 0 and var glyph
            ? Columns[glyph * GlyphSize + column]
            : 0;
}
