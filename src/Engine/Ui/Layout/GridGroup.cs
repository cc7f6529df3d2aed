namespace Tarnel.Engine.Ui;

/// <summary>Lays its children out in cells of one size, row by row from the upper left.</summary>
public sealed class GridGroup : LayoutGroup
{
    private Vector2 _cellSize = new(100);
    private Vector2 _spacing;
    private int _columns;

    [Field] public Vector2 CellSize { get => _cellSize; set => Set(ref _cellSize, value); }
    [Field] public Vector2 Spacing { get => _spacing; set => Set(ref _spacing, value); }

    /// <summary>A fixed number of columns; 0 takes as many as fit.</summary>
    [Field] public int Columns { get => _columns; set => Set(ref _columns, value); }

    protected override LayoutNeeds Measure(int axis)
    {
        var count = Members.Count;
        if (axis == 1) return LayoutNeeds.Fixed(Room(CountGrid().Rows, 1));
        if (_columns > 0) return LayoutNeeds.Fixed(Room(Math.Min(_columns, count), 0));
        // With both free it likes to be square and can live with one column.
        var square = (int)MathF.Ceiling(MathF.Sqrt(count));
        return new LayoutNeeds(Room(Math.Min(1, count), 0), Room(square, 0), 0);
    }

    protected override void Arrange(int axis, float size, LayoutNeeds needs)
    {
        var (columns, rows) = CountGrid();
        var first = PaddingBefore(axis) + (size - Room(axis == 0 ? columns : rows, axis)) * AlignmentAlong(axis);
        for (var i = 0; i < Members.Count; i++)
        {
            var line = axis == 0 ? i % columns : i / columns;
            Members[i].Place(axis, first + line * (_cellSize[axis] + _spacing[axis]), _cellSize[axis]);
        }
    }

    private (int Columns, int Rows) CountGrid()
    {
        var count = Math.Max(1, Members.Count);
        var columns = Math.Clamp(_columns > 0 ? _columns : CountFitting(count), 1, count);
        return (columns, (count + columns - 1) / columns);
    }

    private int CountFitting(int count)
    {
        var step = _cellSize.X + _spacing.X;
        var room = Object.Rect.PresentSize.X - PaddingAlong(0) + _spacing.X;
        return step > 0 ? (int)((room + 0.001f) / step) : count;
    }

    private float Room(int lines, int axis) =>
        PaddingAlong(axis) + lines * _cellSize[axis] + Math.Max(0, lines - 1) * _spacing[axis];
}
