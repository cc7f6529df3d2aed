namespace VkoUI;

/// <summary>A recycling list of one column (or row) in which each record has a length of its own.</summary>
public abstract class UnevenList<TData, TItem> : RecyclingList<TData, TItem> where TItem : Component
{
    private float[] _starts = [];
    private float[] _lengths = [];

    /// <summary>How far beyond the view cells are kept ready.</summary>
    [Field] public float viewportMargin { get; set; }

    /// <summary>The empty room before the first record that lets it stand where a focused one does.</summary>
    public float PaddingTop { get; private set; }

    /// <summary>Where a focused record stands in the view: 0 at its start, 1 at its end.</summary>
    protected virtual float Fit => 0;

    private float Room => (ViewSize - PaddingBefore - PaddingAfter)[Axis];

    /// <summary>The last record whose place of focus has been reached.</summary>
    public int GetFocusedDataIndex()
    {
        var index = Math.Max(0, _starts.Length - 1);
        while (index > 0 && MathF.Round(Offset) < MathF.Floor(OffsetOf(index))) index--;
        return index;
    }

    protected abstract void Measure(float[] lengths);

    protected override float LayOut()
    {
        (_starts, _lengths) = (new float[dataCount], new float[dataCount]);
        if (dataCount == 0) return PaddingTop = 0;
        Measure(_lengths);

        PaddingTop = Math.Max(0, Fit * (Room - _lengths[0]));
        var end = PaddingBefore[Axis] + PaddingTop;
        for (var i = 0; i < dataCount; i++)
        {
            _starts[i] = end;
            end += _lengths[i] + spacing[Axis];
        }
        MakeCells(MostSeenAtOnce());

        var lastInTheMiddle = Fit is > 0 and < 1 ? Math.Max(0, (1 - Fit) * (Room - _lengths[^1])) : 0;
        return end - spacing[Axis] + lastInTheMiddle + PaddingAfter[Axis];
    }

    protected override int FirstShown()
    {
        var found = Array.BinarySearch(_starts, Math.Min(Offset, scrollRange[Axis]) - viewportMargin);
        return Math.Max(0, found >= 0 ? found : ~found - 1);
    }

    protected override Vector2 CornerOf(int index) => Compose(_starts[index], PaddingBefore[Across]);

    protected override float OffsetOf(int index) =>
        _starts[index] - PaddingBefore[Axis] - Fit * (Room - _lengths[index]);

    /// <summary>Most are seen when the first of them is just leaving.</summary>
    private int MostSeenAtOnce()
    {
        var reach = ViewSize[Axis] + 2 * viewportMargin;
        var (most, end) = (1, 1);
        for (var second = 1; second < dataCount; second++)
        {
            while (end < dataCount && _starts[end] <= _starts[second] + reach) end++;
            most = Math.Max(most, end - second + 1);
        }
        return most;
    }
}
