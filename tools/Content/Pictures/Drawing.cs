using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Graphics;

namespace Tarnel.Content.Pictures;

/// <summary>
/// One picture. Its width and height are units of layout; data-density gives the pixels to a unit,
/// data-border="left bottom right top" what keeps its size when it is sliced, data-frames the number of pictures that
/// stand side by side in a sheet. One of a set has the set's attributes.
/// </summary>
public sealed class Drawing(string address, XElement element, Definitions definitions)
{
    private static readonly XNamespace Svg = "http://www.w3.org/2000/svg";
    private static readonly string[] Measures = ["width", "height", "viewBox"];

    /// <summary>
    /// Flat colours pack best as they are, gradients as differences. A higher level takes much longer for little.
    /// </summary>
    private static readonly SKPngEncoderOptions[] Packings =
        [new(SKPngEncoderFilterFlags.None, 6), new(SKPngEncoderFilterFlags.Sub, 6)];

    public string File => $"pictures/{address}.png";

    public IEnumerable<string> Sources => definitions.Files;

    public byte[] Render()
    {
        var density = Numbers("data-density", "1")[0];
        var border = string.Join(", ", Numbers("data-border", "0 0 0 0").Select(side => side * density));
        var (width, height) = Measure(density);
        var info = $$"""{ "border": [{{border}}], "density": {{density}}, "frames": [{{FramesOf(width, height)}}] }""";
        return PictureInfo.Write(Paint(width, height, density), info);
    }

    /// <summary>A plain PNG of this many pixels across.</summary>
    public byte[] Render(int size)
    {
        var density = size / Numbers("width", "0")[0];
        var (width, height) = Measure(density);
        return Paint(width, height, density);
    }

    private (int Width, int Height) Measure(float density)
    {
        var (width, height) = (Numbers("width", "0")[0] * density, Numbers("height", "0")[0] * density);
        return width >= 1 && height >= 1
            ? ((int)width, (int)height)
            : throw element.Error("the drawing needs a width and a height");
    }

    private byte[] Paint(int width, int height, float density)
    {
        using var svg = new SKSvg();
        var picture = svg.FromSvg(StandAlone().ToString()) ?? throw element.Error("this is no drawing");
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Scale(density);
        surface.Canvas.DrawPicture(picture);
        using var pixels = surface.PeekPixels();
        return Pack(pixels);
    }

    private static byte[] Pack(SKPixmap pixels)
    {
        // Without a channel that says nothing.
        var isOpaque = !pixels.GetPixelSpan<uint>().ContainsAnyExceptInRange(0xFF000000, uint.MaxValue);
        using var shown = pixels.WithAlphaType(isOpaque ? SKAlphaType.Opaque : pixels.AlphaType);
        return Packings.Select(packing =>
        {
            using var png = shown.Encode(packing)!;
            return png.ToArray();
        }).MinBy(png => png.Length)!;
    }

    private string FramesOf(int width, int height)
    {
        var count = Math.Max(0, (int)Numbers("data-frames", "0")[0]);
        var each = width / Math.Max(1, count);
        return string.Join(", ", Enumerable.Range(0, count).Select(i => $"[{i * each}, 0, {each}, {height}]"));
    }

    /// <summary>The drawing as a document that needs no other.</summary>
    private XElement StandAlone()
    {
        var attributes = element.AncestorsAndSelf().Attributes().DistinctBy(attribute => attribute.Name)
            .Where(attribute => !attribute.IsNamespaceDeclaration)
            .ToLookup(attribute => Measures.Contains(attribute.Name.LocalName));
        return new XElement(Svg + "svg", attributes[true],
            new XElement(Svg + "defs", definitions.UsedBy(element)),
            new XElement(Svg + "g", attributes[false], element.Elements()));
    }

    private float[] Numbers(string name, string otherwise)
    {
        var attribute = element.AncestorsAndSelf().Attributes(name).FirstOrDefault();
        return Array.ConvertAll((attribute?.Value ?? otherwise).Split(' '), text =>
            float.TryParse(text, CultureInfo.InvariantCulture, out var number)
                ? number
                : throw attribute!.Error($"\"{text}\" is no number"));
    }
}
