using System.Globalization;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Figures;

/// <summary>
/// One colour, or several that pass into each other. Documents write colours or names from <see cref="Paints"/>, each
/// darker or lighter by a number after it: "coat-30, coat, #F4C86E+10".
/// </summary>
public sealed class Paint
{
    // Shadows lean to blue and lights to gold, as everywhere in the picture.
    private static readonly Color Dark = new(0.04f, 0.05f, 0.14f), Light = new(1, 0.97f, 0.86f);

    private readonly DataNode[] _written = [];
    private readonly Color[] _colors = [];

    public Paint(params Color[] colors) => _colors = colors;

    public Paint(DataNode written)
    {
        _written = [.. written.Split()];
        if (_written.Length == 0) throw written.Error("a colour is expected");
    }

    public int Count => _colors.Length + _written.Length;

    public static implicit operator Paint(Color color) => new(color);

    /// <summary>The colour at a share, from 0 to 1, of the way through several.</summary>
    public static Color Mix(Color[] colors, float share)
    {
        var place = Math.Clamp(share, 0, 1) * (colors.Length - 1);
        var index = Math.Min((int)place, colors.Length - 1);
        return Color.Lerp(colors[index], colors[Math.Min(index + 1, colors.Length - 1)], place - index);
    }

    /// <summary>Its colours for a solid on this object.</summary>
    internal Color[] On(SceneObject place) => [.. _colors, .. _written.Select(written => Read(written, place))];

    private static Color Read(DataNode written, SceneObject place)
    {
        var sign = written.Text.IndexOfAny(['+', '-']);
        var name = sign < 0 ? written.Text : written.Text[..sign];
        if (!Paints.TryFind(place, name, out var color) && !Color.TryParse(name, out color))
            throw written.Error($"\"{name}\" is no colour and no paint{NearMiss.Hint(name, Paints.NamesAt(place))}");
        if (sign < 0) return color;
        if (!int.TryParse(written.Text.AsSpan(sign), CultureInfo.InvariantCulture, out var percent))
            throw written.Error($"\"{written.Text}\": write how many percent darker or lighter, as in \"{name}-20\"");
        return Color.Lerp(color, (percent < 0 ? Dark : Light).WithAlpha(color.A), Math.Abs(percent) / 100f);
    }
}
