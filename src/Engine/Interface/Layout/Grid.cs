namespace Dova.Engine.Interface;

/// <summary>Children in cells of one size, row by row from the upper left.</summary>
public sealed class Grid : LayoutGroup
{
    [Authored] Vector2 cellSize = new(100, 100);
    [Authored] Vector2 spacing;
    [Authored] int columns;
    [Authored] int rows;

    /// <summary>The size that every child gets.</summary>
    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    /// <summary>Room between the cells.</summary>
    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>How many cells a row has; 0 fits as many as the width allows.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>Above 0 the grid keeps to so many rows and grows sideways.</summary>
    public int Rows { get => rows; set => Set(ref rows, value); }

    int FixedColumns => rows > 0 ? Math.Max(1, (Children.Count + rows - 1) / rows) : columns;

    protected override LayoutSize MeasureChildren(Axis axis)
    {
        var cells = axis == Axis.Horizontal ? Math.Max(1, FixedColumns) : RowCount;
        var preferred = axis == Axis.Horizontal && FixedColumns == 0 ? Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(Children.Count))) : cells;
        return new LayoutSize(Length(cells), Length(preferred), 0);

        float Length(int count) => Padding.Sum(axis) + Math.Max(0, count * (cellSize[(int)axis] + spacing[(int)axis]) - spacing[(int)axis]);
    }

    protected override void ArrangeChildren(Axis axis)
    {
        var perRow = ColumnCount;
        var count = axis == Axis.Horizontal ? Math.Min(perRow, Children.Count) : RowCount;
        var pitch = cellSize[(int)axis] + spacing[(int)axis];
        var free = Rectangle.Size[(int)axis] - Padding.Sum(axis) - (count * pitch - spacing[(int)axis]);
        var start = Padding.Start(axis) + free * ChildAlignment.Part(axis);
        for (var i = 0; i < Children.Count; i++)
            Place(Children[i], axis, start + (axis == Axis.Horizontal ? i % perRow : i / perRow) * pitch, cellSize[(int)axis]);
    }

    int RowCount => (Children.Count + ColumnCount - 1) / ColumnCount;

    int ColumnCount
    {
        get
        {
            if (FixedColumns > 0)
                return FixedColumns;
            var room = Rectangle.Size.X - Padding.Sum(Axis.Horizontal) + spacing.X;
            // A hair of tolerance: a width made of whole cells must hold them all.
            return Math.Max(1, (int)((room + 0.01f) / Math.Max(1, cellSize.X + spacing.X)));
        }
    }
}
