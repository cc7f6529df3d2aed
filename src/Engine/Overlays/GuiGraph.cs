/*
 * Draws a graph call as bars: Show copies the values into the nested graphic and marks it changed,
 * and the graphic's Build makes quads of them, first the ground, then the bars, then the line at
 * the mark.
 */
using Tarnel.Engine.Ui;

namespace Tarnel.Engine.Overlays;

internal sealed class GuiGraph : GuiElement
{
    private Bars _bars = null!;

    public void Show(ReadOnlySpan<float> values, float most, float mark)
    {
        _bars.Show(values, most, mark);
        (Needs.Minimum, Needs.Flexible) = (new Vector2(FontSize * 10, FontSize * 4), Vector2.UnitX);
    }

    protected override void Build() => _bars = Object.Add<Bars>();

    private sealed class Bars : Graphic
    {
        private readonly List<float> _values = [];
        private float _most;
        private float _mark;

        public void Show(ReadOnlySpan<float> values, float most, float mark)
        {
            _values.Clear();
            // Copied, because a span can't be kept in a field until the mesh is built.
            _values.AddRange(values);
            (_most, _mark) = (most, mark);
            MarkChanged();
        }

        public override void Build(MeshBuilder mesh)
        {
            var rect = Object.Rect.LocalRect;
            mesh.AddQuad(rect, default, GuiColors.Control);
            // Without values this float division by zero throws nothing, and the loop draws no
            // bar.
            var width = rect.Width / _values.Count;
            for (var i = 0; i < _values.Count; i++)
            {
                var bar = new Rect(rect.X + i * width, rect.Y, width, HeightOf(_values[i]));
                mesh.AddQuad(bar, default, _values[i] > _mark ? GuiColors.Bad : GuiColors.Good);
            }
            // An infinite mark, the default in Gui.Graph, gets no line and lets no bar stand out.
            if (_mark < _most)
                mesh.AddQuad(rect with { Y = rect.Y + HeightOf(_mark), Height = 1.5f }, default, GuiColors.Accent);

            // With a most of 4, a value of 1.2 takes 0.3 of the height, and anything from 4 up
            // takes all of it.
            float HeightOf(float value) => _most > 0 ? rect.Height * Math.Clamp(value / _most, 0, 1) : 0;
        }
    }
}
