using System.Numerics;

namespace Tarnel.Engine.Ui;

public enum GridAxis { Rows, Columns }

/// <summary>Lays its children out in cells of one size, from the upper left.</summary>
public sealed class GridGroup : LayoutGroup
{
    private Vector2 _cellSize = new(100);
    private Vector2 _spacing;
    private GridAxis _fill;
    private int _columns;
    private int _rows;
    private bool _fromRight;
    private bool _fromBottom;

    [Field] public Vector2 CellSize { get => _cellSize; set => Set(ref _cellSize, value); }
    [Field] public Vector2 Spacing { get => _spacing; set => Set(ref _spacing, value); }

    /// <summary>Whether a row is filled before the next one begins, or a column.</summary>
    [Field] public GridAxis Fill { get => _fill; set => Set(ref _fill, value); }

    /// <summary>A fixed number of columns; 0 takes as many as fit.</summary>
    [Field] public int Columns { get => _columns; set => Set(ref _columns, value); }

    /// <summary>A fixed number of rows, where the columns are not fixed.</summary>
    [Field] public int Rows { get => _rows; set => Set(ref _rows, value); }

    [Field] public bool FromRight { get => _fromRight; set => Set(ref _fromRight, value); }
    [Field] public bool FromBottom { get => _fromBottom; set => Set(ref _fromBottom, value); }

    protected override LayoutNeeds Measure(int axis)
    {
        var count = Members.Count;
        if (axis == 1) return LayoutNeeds.Fixed(Room(CountGrid().Rows, 1));
        if (_columns > 0) return LayoutNeeds.Fixed(Room(Math.Min(_columns, count), 0));
        if (_rows > 0) return LayoutNeeds.Fixed(Room(Ceiling(count, _rows), 0));
        // With both free it likes to be square and can live with one column.
        var square = (int)MathF.Ceiling(MathF.Sqrt(count));
        return new LayoutNeeds(Room(Math.Min(1, count), 0), Room(square, 0), 0);
    }

    protected override void Arrange(int axis, float size, LayoutNeeds needs)
    {
        var (columns, rows) = CountGrid();
        var lines = axis == 0 ? columns : rows;
        var first = PaddingBefore(axis) + (size - Room(lines, axis)) * AlignmentAlong(axis);
        var backwards = axis == 0 ? _fromRight : _fromBottom;
        for (var i = 0; i < Members.Count; i++)
        {
            var (column, row) = _fill == GridAxis.Rows ? (i % columns, i / columns) : (i / rows, i % rows);
            var line = axis == 0 ? column : row;
            if (backwards) line = lines - 1 - line;
            Members[i].Place(axis, first + line * (_cellSize[axis] + _spacing[axis]), _cellSize[axis]);
        }
    }

    private (int Columns, int Rows) CountGrid()
    {
        var count = Math.Max(1, Members.Count);
        if (_columns > 0) return Tight(Math.Min(_columns, count), count);
        if (_rows > 0)
        {
            var rows = Math.Min(_rows, count);
            return (Ceiling(count, rows), rows);
        }
        var step = _cellSize.X + _spacing.X;
        var room = Object.Rect.PresentSize.X - PaddingAlong(0) + _spacing.X;
        var fitting = step > 0 ? (int)((room + 0.001f) / step) : count;
        return Tight(Math.Clamp(fitting, 1, count), count);
    }

    private static (int Columns, int Rows) Tight(int columns, int count) => (columns, Ceiling(count, columns));

    private static int Ceiling(int count, int by) => (count + by - 1) / by;

    private float Room(int lines, int axis) =>
        PaddingAlong(axis) + lines * _cellSize[axis] + Math.Max(0, lines - 1) * _spacing[axis];
}
