using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace VkoUI;

/// <summary>Makes the elements of a plain layout.</summary>
internal sealed partial class PlainTiles(AssetContext context)
{
    private const string CellName = "item";

    /// <summary>What stands for the framework's parts, and for those derived from them that have no document.</summary>
    private static readonly Dictionary<Type, string> Standards = new()
    {
        [typeof(XIUIText)] = "parts/Plain/Text",
        [typeof(TextLabel)] = "parts/Plain/Text",
        [typeof(XIUIButton)] = "parts/Plain/Button",
        [typeof(VkoUIButton)] = "parts/Plain/Button",
        [typeof(XIUILoadAssetImage)] = "parts/Plain/Picture",
        [typeof(XIUISwipeListener)] = "parts/Plain/Area",
        [typeof(XIUIGage)] = "parts/Gauge",
        [typeof(RarityStarController)] = "parts/Stars",
        [typeof(UIWebView)] = "parts/WebView",
    };

    /// <summary>The classes being written, around the present one: a class may refer to its own kind.</summary>
    private readonly List<Type> _open = [];

    /// <summary>
    /// A tile for each part that has something to show, and unseen objects for all else that the class needs.
    /// </summary>
    public async Task<List<XElement>> TilesAsync(Type type, string? but = null)
    {
        _open.Add(type);
        var tiles = new List<XElement>();
        foreach (var field in NeededFields(type).Where(field => field.Name != but)) tiles.Add(await TileAsync(field));
        _open.RemoveAt(_open.Count - 1);
        return tiles;
    }

    /// <summary>A part by itself.</summary>
    public async Task<XElement> PieceAsync(Type type) => (await FindAsync(type)).Element;

    /// <summary>Changes a part of the document that an element is made from.</summary>
    public static XElement Change(string path, object content) => new("part", new XAttribute("name", path), content);

    private IEnumerable<MarkedField> NeededFields(Type type) => MarkedField.Of(type).Where(field =>
        field.IsPart && (field.Mark is PartAttribute || field.IsRequired) && !field.Type.IsAbstract
        && !_open.Contains(field.Type));

    private async Task<XElement> TileAsync(MarkedField field)
    {
        var (piece, fit) = await FindAsync(field.Type);
        piece.SetAttributeValue("name", field.Name);
        var words = PlainLayout.Words(field.Name);
        if (BackButton().IsMatch(field.Name)) piece.SetAttributeValue("tag", AndroidBackKeyPresenter.Tag);

        switch (fit)
        {
            case Fit.Unseen when field.Mark is not PartAttribute:
                return Piece("Unseen", piece);
            case Fit.Unseen:
                var value = From(typeof(PlainValue), "parts/Plain/Value", new XAttribute("fieldName", field.Name));
                return Piece("Tile", Caption(words), value, Piece("Unseen", piece));
            case Fit.Button:
                piece.Add(Change("label", new XAttribute("text", words.Replace(" button", ""))));
                return Piece("FixedTile", Caption(""), piece);
            case Fit.Screen:
                piece.SetAttributeValue("anchor", "center");
                piece.SetAttributeValue("size", "1920 1080");
                piece.SetAttributeValue("scale", "0.25");
                return Piece("FixedTile", Caption(words), Piece("Miniature", piece));
            default:
                return Piece(fit == Fit.Flowing ? "Tile" : "FixedTile", Caption(words), piece);
        }
    }

    private async Task<(XElement Element, Fit Fit)> FindAsync(Type type)
    {
        if (!type.IsAssignableTo(typeof(Component))) return (new XElement("Object"), Fit.Unseen);
        if (await ReadAsync(type) is { } own) return Written(type, type, own);
        if (type.IsAssignableTo(typeof(IPlainList))) return (await ListAsync(type), Fit.Fixed);
        if (type.IsAssignableTo(typeof(PartOwner)))
            return (From(type, "parts/Plain/Group", await TilesAsync(type)), Fit.Flowing);

        var needed = type.Assembly == typeof(World).Assembly ? null : Piece("Unseen", await TilesAsync(type));
        for (var level = type; level is not null; level = level.BaseType)
        {
            if (Standards.TryGetValue(level, out var standard)) return (From(type, standard, needed), FitOf(level));
            if (level != type && await ReadAsync(level) is { } inherited) return Written(type, level, inherited);
        }
        return (new XElement(type.Name, needed), Fit.Unseen);
    }

    private async Task<XElement> ListAsync(Type type)
    {
        var list = (IPlainList)Activator.CreateInstance(type)!;
        _open.Add(type);
        var (cell, fit) = await FindAsync(list.CellType);
        _open.Remove(type);
        cell.SetAttributeValue("name", CellName);
        cell.SetAttributeValue("active", false);
        if (fit == Fit.Flowing)
        {
            cell.SetAttributeValue("width", 960);
            cell.SetAttributeValue("SizeFitter.height", "Preferred");
        }
        else
        {
            cell.Add(new XElement("with." + nameof(PlainCell)));
        }
        var element = From(type, list.PlainPiece, cell);
        element.Add(Piece("Unseen", await TilesAsync(type, but: CellName)));
        if (MarkedField.Find(type, "isFlexible") is not null) element.SetAttributeValue("isFlexible", true);
        if (MarkedField.Find(type, "spacing") is not null) element.SetAttributeValue("spacing", 12);
        return element;
    }

    private async Task<XElement?> ReadAsync(Type type)
    {
        var file = $"parts/{type.Name}.xml";
        try
        {
            return type.IsGenericType ? null : XmlSource.Parse(await context.ReadAsync(file), file);
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    /// <summary>A piece that is stretched in its own document gets a size here.</summary>
    private static (XElement, Fit) Written(Type type, Type documented, XElement document)
    {
        var element = From(type, $"parts/{documented.Name}");
        var anchor = document.Attribute("anchor")?.Value ?? "";
        if (anchor.Contains("fill")) return (element, Fit.Screen);
        if (anchor.Contains("wide")) element.SetAttributeValue("width", 960);
        if (anchor.Contains("tall")) element.SetAttributeValue("height", 540);
        element.SetAttributeValue("anchor", "center");
        return (element, Fit.Fixed);
    }

    private static Fit FitOf(Type standard) => Standards[standard] switch
    {
        "parts/Plain/Text" => Fit.Flowing,
        "parts/Plain/Button" => Fit.Button,
        _ => Fit.Fixed,
    };

    private static XElement From(Type type, string address, object? content = null) =>
        new(type.Name, new XAttribute("from", address), content);

    private static XElement Piece(string name, params object?[] content) =>
        new("Object", new XAttribute("from", $"parts/Plain/{name}"), content);

    private static XElement Caption(string words) =>
        new("TextLabel", new XAttribute("from", "parts/Plain/Caption"), new XAttribute("text", words));

    [GeneratedRegex("^(close|back|cancel|negative)(Button|Btn)?$")]
    private static partial Regex BackButton();

    private enum Fit { Unseen, Flowing, Fixed, Button, Screen }
}
