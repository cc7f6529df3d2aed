namespace Tarnel.Engine.Ui;

/// <summary>The caret and the selection over the label of a text field.</summary>
internal sealed class CaretGraphic : Graphic
{
    private const float Thickness = 2;

    private TextLabel? _label;
    private int _from;
    private int _to;
    private bool _showsCaret;

    /// <summary>Shows a selection, or a caret where both ends are one.</summary>
    public void Show(TextLabel label, int from, int to, bool showsCaret)
    {
        // The text may have moved below it, so it is drawn anew in any case.
        (_label, _from, _to, _showsCaret) = (label, from, to, showsCaret);
        MarkChanged();
    }

    public override void Build(MeshBuilder mesh)
    {
        if (_label is null) return;
        if (_from == _to)
        {
            var caret = CaretPlaces.At(_label, _from);
            var color = _showsCaret ? Color : Color.WithAlpha(0);
            Add(mesh, caret with { X = caret.X - Thickness / 2, Width = Thickness }, color);
            return;
        }
        foreach (var line in _label.Layout.Lines)
        {
            var (start, end) = (Math.Max(_from, line.Start), Math.Min(_to, line.End));
            if (start >= end) continue;
            var (first, last) = (_label.RectOf(start), _label.RectOf(end - 1));
            Add(mesh, first with { Width = last.X + last.Width - first.X }, Color.WithAlpha(Color.A * 0.3f));
        }
    }

    private void Add(MeshBuilder mesh, Rect place, Color color)
    {
        var shift = Transform.ToLocal(_label!.Transform.ToWorld(Vector3.Zero));
        mesh.AddQuad(place with { X = place.X + shift.X, Y = place.Y + shift.Y }, new Rect(0, 0, 1, 1), color);
    }
}
