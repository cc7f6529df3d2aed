using System.Collections.Concurrent;
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;
using Tarnel.Engine.Graphics;

namespace Tarnel.Content.Pictures;

/// <summary>
/// Renders content/pictures/ADDRESS.svg to pictures/ADDRESS.png. The drawing's size is its size in units of layout;
/// data-density gives the pixels to a unit, data-border="left bottom right top" what keeps its size when it is sliced.
/// </summary>
public sealed class PictureStep : IContentStep
{
    public void Run(ContentJob job)
    {
        var folder = Path.Combine(job.Source, "pictures");
        if (!Directory.Exists(folder)) return;
        var stale = Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
            .Select(file => (File: file, Address: Path.ChangeExtension(Path.GetRelativePath(job.Source, file), ".png")))
            .Where(picture => job.IsStale(picture.Address, picture.File));
        var rendered = new ConcurrentBag<(string Address, byte[] Bytes)>();
        Parallel.ForEach(stale, picture =>
        {
            try
            {
                rendered.Add((picture.Address, Render(picture.File)));
            }
            catch (Exception e) when (e is XmlException or FormatException)
            {
                lock (job.Problems) job.Problems.Add(new Problem(picture.File, (e as XmlException)?.LineNumber ?? 1, e.Message));
            }
        });
        foreach (var (address, bytes) in rendered) job.Write(address, bytes);
    }

    private static byte[] Render(string file)
    {
        var root = XElement.Load(file);
        var density = Numbers(root, "data-density", "1")[0];
        var border = Numbers(root, "data-border", "0 0 0 0").Select(side => side * density);

        using var svg = new SKSvg();
        var drawing = svg.FromSvg(root.ToString()) ?? throw new FormatException("this is no drawing");
        var size = drawing.CullRect.Size;
        if (size.Width < 1 || size.Height < 1) throw new FormatException("the drawing needs a width and a height");
        using var surface = SKSurface.Create(new SKImageInfo((int)(size.Width * density), (int)(size.Height * density)));
        surface.Canvas.Scale(density);
        surface.Canvas.DrawPicture(drawing);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return PictureInfo.Write(png.ToArray(), $$"""{ "Border": [{{string.Join(", ", border)}}], "Density": {{density}} }""");
    }

    private static float[] Numbers(XElement root, string name, string otherwise) =>
        Array.ConvertAll((root.Attribute(name)?.Value ?? otherwise).Split(' '), n => float.Parse(n, CultureInfo.InvariantCulture));
}
