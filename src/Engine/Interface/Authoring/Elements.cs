using Dova.Engine.Canvas2D;

namespace Dova.Engine.Interface;

/// <summary>The elements that every template is made of. Import them with <c>using static</c>.</summary>
public static class Elements
{
    /// <summary>A topmost canvas with scaling and input.</summary>
    public static Element Root(string name, int order = 0) => new Element(name)
        .With<CanvasScaler>(scaler => scaler.Mode = ScreenMatch.Expand)
        .With<Canvas>(canvas => canvas.SortOrder = order)
        .With<GraphicRaycaster>();

    /// <summary>Holds other elements together, over the whole parent unless it is placed.</summary>
    public static Element Group(string name = "Group") => new Element(name).Fill();

    /// <summary>The part of the screen that is free of notches, with a margin.</summary>
    public static Element Safe(Edges margin = default) => Group("Safe area").With<SafeArea>(area => area.Margin = margin);

    /// <summary>Elements side by side, as wide as they are.</summary>
    public static Element Row(float gap = 0, Anchor align = Anchor.Left, Edges padding = default) =>
        Line<Row>("Row", gap, align, padding);

    /// <summary>Elements below each other, as high as they are.</summary>
    public static Element Column(float gap = 0, Anchor align = Anchor.Top, Edges padding = default) =>
        Line<Column>("Column", gap, align, padding);

    /// <summary>Elements over each other, as large as the largest.</summary>
    public static Element Stack() => new Element("Stack").With<StackLayout>().Fitted();

    /// <summary>Elements in cells of one size; without a number of columns as many as fit.</summary>
    public static Element Grid(float width, float height, float gap = 0, int columns = 0) => new Element("Grid").With<Grid>(grid =>
    {
        grid.CellSize = new Vector2(width, height);
        grid.Spacing = new Vector2(gap);
        grid.Columns = columns;
    }).Fitted(width: columns > 0);

    /// <summary>A sprite that keeps its proportions.</summary>
    public static Element Picture(Sprite? sprite, float width, float height) => new Element("Picture")
        .Size(width, height)
        .Wants(width, height)
        .With<Image>(image =>
        {
            image.Sprite = sprite;
            image.PreservesAspect = true;
        });

    /// <summary>A rectangle in one colour.</summary>
    public static Element Block(Color color) => new Element("Block").Fill().With<Image>(image => image.Color = color);

    /// <summary>A list that scrolls. What follows in brackets goes into its content: a column, a row or a grid.</summary>
    public static Element Scroll(Element content, bool horizontal = false)
    {
        var rectangle = content.Rectangle;
        _ = horizontal ? content.Along(Anchor.Left, 0) : content.Along(Anchor.Top, 0);
        return new Element("Scroll")
            .Fill()
            .With<RectMask>()
            .With<TouchArea>()
            .With<ScrollRect>(scroll =>
            {
                scroll.Content = rectangle;
                (scroll.Horizontal, scroll.Vertical) = (horizontal, !horizontal);
            })
            .Into(content.Fitted(horizontal, !horizontal));
    }

    static Element Line<T>(string name, float gap, Anchor align, Edges padding) where T : LineLayout, new() => new Element(name)
        .With<T>(line =>
        {
            line.Spacing = gap;
            line.ChildAlignment = align;
            line.Padding = padding;
        })
        .Fitted();
}
