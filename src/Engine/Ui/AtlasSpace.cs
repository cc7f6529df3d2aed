/*
 * Splits a square page into rows stacked by Y, and each row into used places and gaps. TryAdd
 * takes the left end of the first wide enough gap in a row that FindRow picks or cuts from an
 * empty one; Remove gives the place back and joins empty neighbouring rows. Remove needs the
 * rectangle that TryAdd gave, because it finds the row by its Y.
 */
using Tarnel.Engine.Text;

namespace Tarnel.Engine.Ui;

/// <summary>Finds room for pictures on a square page, in rows of like height, and takes it back.</summary>
internal sealed class AtlasSpace(int size)
{
    private const int RowStep = 16;

    private readonly List<Row> _rows = [new Row(0, size, size)];

    /// <summary>
    /// One row is enough to look at, since Remove joins empty neighbours until a page without
    /// pictures is a single row again.
    /// </summary>
    public bool IsEmpty => _rows is [{ IsEmpty: true }];

    public bool TryAdd(int width, int height, out PixelRect area)
    {
        area = default;
        if (FindRow(width, height) is not { } row) return false;
        var gap = row.Gaps.FindIndex(g => g.Width >= width);
        var (x, free) = row.Gaps[gap];
        if (free == width) row.Gaps.RemoveAt(gap);
        else row.Gaps[gap] = (x + width, free - width);
        area = new PixelRect(x, row.Y, width, height);
        return true;
    }

    public void Remove(PixelRect area)
    {
        var index = _rows.FindIndex(r => r.Y == area.Y);
        var row = _rows[index];
        row.Add(area.X, area.Width);
        if (!row.IsEmpty) return;
        // The row after goes first: joining removes the later entry, so index still holds for the
        // row before.
        if (index + 1 < _rows.Count && _rows[index + 1].IsEmpty) Join(index);
        if (index > 0 && _rows[index - 1].IsEmpty) Join(index - 1);
    }

    private Row? FindRow(int width, int height)
    {
        Row? best = null, empty = null;
        foreach (var row in _rows)
        {
            if (row.Height < height || !row.Gaps.Exists(g => g.Width >= width)) continue;
            if (row.IsEmpty) empty ??= row;
            else if (best is null || row.Height < best.Height) best = row;
        }
        // A far too high row is a waste as long as there is an empty one to divide.
        if (best is not null && (empty is null || best.Height <= height * 1.25f + RowStep)) return best;
        if (empty is null) return best;
        // Rounded up to a multiple of 16, so a height of 20 makes a row of 32, though never more
        // than the empty row has.
        Divide(empty, Math.Min(empty.Height, (height + RowStep - 1) / RowStep * RowStep));
        return empty;
    }

    private void Divide(Row row, int height)
    {
        if (row.Height == height) return;
        _rows.Insert(_rows.IndexOf(row) + 1, new Row(row.Y + height, row.Height - height, size));
        row.Height = height;
    }

    private void Join(int index)
    {
        _rows[index].Height += _rows[index + 1].Height;
        _rows.RemoveAt(index + 1);
    }

    private sealed class Row(int y, int height, int width)
    {
        public int Y { get; } = y;
        public int Height { get; set; } = height;
        public List<(int X, int Width)> Gaps { get; } = [(0, width)];
        public bool IsEmpty => Gaps is [(0, var free)] && free == width;

        /// <summary>Gives back a place, joined with the gaps beside it.</summary>
        public void Add(int x, int length)
        {
            // With gaps (0, 10) and (30, 70), giving back 20 at 10 takes in the right gap, then
            // the left, and leaves (0, 100).
            var index = Gaps.FindIndex(g => g.X > x);
            if (index < 0) index = Gaps.Count;
            if (index < Gaps.Count && Gaps[index].X == x + length)
            {
                length += Gaps[index].Width;
                Gaps.RemoveAt(index);
            }
            if (index > 0 && Gaps[index - 1].X + Gaps[index - 1].Width == x)
            {
                x = Gaps[--index].X;
                length += Gaps[index].Width;
                Gaps.RemoveAt(index);
            }
            Gaps.Insert(index, (x, length));
        }
    }
}
