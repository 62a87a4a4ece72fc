using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Interface;

namespace Dova.UI;

/// <summary>Copies of an icon in rows of 1, 2, 3 and so on, the widest in front.</summary>
public sealed class Pile : Component
{
    const int MostRows = 6;

    /// <summary>From one copy to the next, in parts of their size.</summary>
    static readonly Vector2 Pitch = new(0.68f, 0.42f);

    public Image[] copies = [];

    public static Element Build(float width, float height)
    {
        var pile = new Element("Pile").Size(width, height).Wants(width, height);
        var copies = new Image[MostRows * (MostRows + 1) / 2];
        for (var i = 0; i < copies.Length; i++)
            _ = pile[Elements.Picture(null, 0, 0).Hidden().Get(out copies[i])];
        return pile.With<Pile>(own => own.copies = copies);
    }

    public void Show(Sprite? icon, int rows)
    {
        var area = Transform.Rectangle!.SizeDelta;
        var extent = Vector2.One + (rows - 1) * Pitch;
        // A single one is as large as it can be and still looks less than a heap.
        var size = Math.Min(area.X / extent.X, area.Y * (rows == 1 ? 0.82f : 1) / extent.Y);
        var next = 0;
        for (var row = 0; row < MostRows; row++)
            for (var i = 0; i <= row; i++)
            {
                var copy = copies[next++];
                copy.Owner.SetActive(row < rows && icon != null);
                copy.Sprite = icon;
                copy.Transform.Rectangle!.SizeDelta = new Vector2(size);
                copy.Transform.Rectangle.AnchoredPosition = new Vector2(i - row / 2f, (rows - 1) / 2f - row) * Pitch * size;
            }
    }
}
