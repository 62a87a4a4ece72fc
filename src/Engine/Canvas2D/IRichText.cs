namespace Dova.Engine.Canvas2D;

/// <summary>A text with marks, in the interface or in the world.</summary>
public interface IRichText
{
    /// <summary>What it says, with marks.</summary>
    string Text { get; set; }

    /// <summary>Of the letters that no mark colours.</summary>
    Color Color { get; set; }

    /// <summary>What the letters are made of.</summary>
    TextLook FontMaterial { get; set; }
}
