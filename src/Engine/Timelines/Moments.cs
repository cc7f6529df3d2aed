using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>
/// The frames of a timeline that have names: the marks of the clips that it plays ("hit", the second one "hit2", each
/// one "hit*"), the starts of these clips ("#1") and its "end". Frames may be added or taken off: "hit-2".
/// </summary>
internal sealed partial class Moments
{
    private readonly List<(string Name, double Frame)> _marks = [];

    public List<double> Starts { get; } = [];
    public double? End { get; set; }

    public void Add(string mark, double frame) => _marks.Add((mark, frame));

    public void DropFrom(double frame) => _marks.RemoveAll(mark => mark.Frame >= frame);

    public double One(DataNode node) => All(node) is [var frame] ? frame : throw node.Error("one moment is expected");

    /// <summary>A number, or a text with one or more moments and commas between them.</summary>
    public double[] All(DataNode node) =>
        node.Kind is JsonValueKind.Number or JsonValueKind.String && node.Text.Length > 0
            ? [.. node.Split().SelectMany(Read)]
            : throw node.Error("a number is expected");

    private IEnumerable<double> Read(DataNode node)
    {
        if (double.TryParse(node.Text, CultureInfo.InvariantCulture, out var frame)) return [frame];
        if (Form().Match(node.Text) is not { Success: true } match)
            throw node.Error($"\"{node.Text}\" is no moment; write a frame, or a mark such as \"hit-2\"");
        var shift = match.Groups[3].Success ? double.Parse(match.Groups[3].Value, CultureInfo.InvariantCulture) : 0;
        return Named(match.Groups[1].Value, match.Groups[2].Value, node).Select(named => named + shift);
    }

    private double[] Named(string name, string which, DataNode node)
    {
        if (name == "end" && End is { } end) return [end];
        double[] frames = name == "#" ? [.. Starts] : [.. _marks.Where(m => m.Name == name).Select(m => m.Frame)];
        if (frames.Length == 0)
            throw node.Error($"its clips have no mark \"{name}\"{NearMiss.Hint(name, _marks.Select(m => m.Name))}");
        if (which == "*") return frames;
        var index = which == "" ? 0 : int.Parse(which, CultureInfo.InvariantCulture) - (name == "#" ? 0 : 1);
        return (uint)index < frames.Length ? [frames[index]] : throw node.Error($"there is no \"{name}{which}\"");
    }

    [GeneratedRegex(@"^([A-Za-z]+|#)(\*|\d{0,3})([+-]\d+(?:\.\d+)?)?$")]
    private static partial Regex Form();
}
