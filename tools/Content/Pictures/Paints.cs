using System.Xml.Linq;
using Tarnel.Engine;
using Tarnel.Engine.Documents;

namespace Tarnel.Content.Pictures;

/// <summary>
/// What makes all drawings look painted by one hand: paint="#RRGGBB" fills a shape with that colour, lit warmly from
/// the upper left and shaded coolly, and draws its line in a dark tone of it.
/// </summary>
internal static class Paints
{
    private static readonly Color Lamp = new(1, 0.96f, 0.82f);
    private static readonly Color Shade = new(0.62f, 0.54f, 0.66f);
    private static readonly Color Line = new(0.36f, 0.26f, 0.3f);

    /// <summary>Turns the paints of a file into fills and strokes, and adds the gradients that they need.</summary>
    public static void Expand(XElement file)
    {
        var gradients = new Dictionary<string, XElement>();
        foreach (var paint in file.DescendantsAndSelf().Attributes("paint").ToList())
        {
            if (!Color.TryParse(paint.Value, out var color)) throw paint.Error($"\"{paint.Value}\" is no colour");
            var (shape, id) = (paint.Parent!, $"paint{Hex(color)[1..]}");
            gradients.TryAdd(id, Gradient(file.Name.Namespace, id, color));
            shape.SetAttributeValue("fill", $"url(#{id})");
            if (shape.Attribute("stroke") is null) shape.SetAttributeValue("stroke", Hex(color * Line));
            paint.Remove();
        }
        if (gradients.Count > 0) file.Add(new XElement(file.Name.Namespace + "defs", gradients.Values));
    }

    private static XElement Gradient(XNamespace svg, string id, Color color)
    {
        return new XElement(svg + "linearGradient",
            new XAttribute("id", id),
            new XAttribute("x1", 0.25), new XAttribute("x2", 0.75), new XAttribute("y2", 1),
            Stop(0, Color.Lerp(color, Lamp, 0.3f)), Stop(0.42, color),
            Stop(1, Color.Lerp(color, color * Shade, 0.75f)));

        XElement Stop(double offset, Color at) =>
            new(svg + "stop", new XAttribute("offset", offset), new XAttribute("stop-color", Hex(at)));
    }

    private static string Hex(Color color) =>
        $"#{(byte)color.Packed:X2}{(byte)(color.Packed >> 8):X2}{(byte)(color.Packed >> 16):X2}";
}
