/*
 * Places entries by fractions of a total length: each one is a copied pattern whose horizontal
 * anchors are its start and end divided by that length. Begin comes first, since it sets the
 * length and empties the strip; AddRow then opens a row, and AddSpan and AddMark fill the latest
 * one. Setting Time moves the head, while a press or drag only raises Sought, so the listener has
 * to set Time in return.
 */
namespace Tarnel;

/// <summary>
/// Shows spans and moments in rows, with a line at the present time. A press on it asks for that time.
/// </summary>
public sealed class TimeStrip : Component, IPointerDown, IDrag
{
    private const float RowHeight = 46, Padding = 26;

    [Field] private readonly RectTransform _area = null!;
    [Field] private readonly RectTransform _head = null!;
    [Field] private readonly SceneObject _entries = null!;
    [Field] private readonly SceneObject _patterns = null!;
    private double _length = 1;
    private int _rows;

    public event Action<double>? Sought;

    public double Time
    {
        set
        {
            // Of a length of 10, the time 2.5 puts the head at 0.25; times outside the strip stop
            // at its ends.
            var share = (float)Math.Clamp(value / _length, 0, 1);
            (_head.AnchorMin, _head.AnchorMax) = (new Vector2(share, 0), new Vector2(share, 1));
        }
    }

    /// <summary>
    /// The length is at least one frame, so that no later division is by zero.
    /// </summary>
    public void Begin(double length)
    {
        (_length, _rows, Object.ActiveSelf) = (Math.Max(length, World.FrameTime), 0, true);
        foreach (var entry in _entries.Children.ToArray()) entry.DestroyNow();
    }

    /// <summary>What is added from now on stands in this row.</summary>
    public void AddRow(string title)
    {
        _rows++;
        Object.Rect.SizeDelta = Object.Rect.SizeDelta with { Y = _rows * RowHeight + Padding };
        Add("title", title, 0, 0);
    }

    public void AddSpan(string name, double from, double to) => Add("span", name, from, to);

    public void AddMark(string name, double time) => Add("mark", name, time, time);

    public void OnPointerDown(PointerEvent e) =>
        Sought?.Invoke(Math.Clamp((e.In(_area).X - _area.LocalRect.X) / _area.LocalRect.Width, 0, 1) * _length);

    void IDrag.OnDrag(PointerEvent e) => OnPointerDown(e);

    private void Add(string pattern, string text, double from, double to)
    {
        var entry = _patterns.Find(pattern)!.Copy(_entries);
        entry.GetBelow<TextLabel>().First().Text = text;
        var (rect, shift) = (entry.Rect, entry.Rect.AnchoredPosition.X);
        (rect.AnchorMin, rect.AnchorMax) =
            (new Vector2((float)(from / _length), 1), new Vector2((float)(to / _length), 1));
        // Rows hang from the top: the first is at 0, the third at -92. The pattern's own
        // horizontal shift is kept.
        rect.AnchoredPosition = new Vector2(shift, (1 - _rows) * RowHeight);
    }
}
