using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace VkoUI;

/// <summary>
/// Writes the document of a view or part that has none, from the fields of its class: each part with its name, in the
/// order declared, like words on a page.
/// </summary>
public sealed partial class PlainLayout(params Assembly[] assemblies)
{
    private readonly Lazy<ILookup<string, Type>> _types = new(() => assemblies
        .SelectMany(assembly => assembly.GetTypes())
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(Component)))
        .ToLookup(type => type.Name));

    /// <summary>The XML for "views/Class" or "parts/Class"; nothing for any other address.</summary>
    public async Task<string?> WriteAsync(AssetContext context, string address)
    {
        if (address.Split('/') is not [var folder, var name] || _types.Value[name].FirstOrDefault() is not { } type)
            return null;
        var tiles = new PlainTiles(context);
        var root = folder switch
        {
            "views" when type.IsAssignableTo(typeof(UIClassBase)) => await ViewAsync(type, tiles),
            "parts" => await tiles.PieceAsync(type),
            _ => null,
        };
        return root?.ToString();
    }

    /// <summary>"Support button" for supportButton, "Title notice view" for UITitleNoticeView.</summary>
    public static string Words(string name)
    {
        var words = WordStart().Replace(Prefix().Replace(name, ""), " ").ToLowerInvariant();
        return char.ToUpperInvariant(words[0]) + words[1..];
    }

    private static async Task<XElement> ViewAsync(Type type, PlainTiles tiles)
    {
        var frame = type.Name.EndsWith("Modal", StringComparison.Ordinal) ? "parts/Plain/Modal" : "parts/Plain/View";
        return new XElement(
            type.Name,
            new XAttribute("from", frame),
            PlainTiles.Change("plainWindow/plainTitle", new XAttribute("text", Words(type.Name))),
            PlainTiles.Change("plainWindow/plainScroll/plainTiles", await tiles.TilesAsync(type)));
    }

    [GeneratedRegex("^(XIUI|UI)(?=[A-Z])")]
    private static partial Regex Prefix();

    [GeneratedRegex("(?<=[a-z])(?=[A-Z0-9])")]
    private static partial Regex WordStart();
}

/// <summary>A list or carousel in a plain layout. It is asked of an instance that stands on no object.</summary>
public interface IPlainList
{
    Type CellType { get; }

    /// <summary>The address of the piece that it is made from, which lacks only the cell.</summary>
    string PlainPiece { get; }
}
