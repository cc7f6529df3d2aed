using System.Reflection;
using System.Text;
using System.Xml.Linq;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Content;

namespace Tarnel.Engine.Documents;

/// <summary>Loads templates from XML documents; the README of the content folder describes them.</summary>
/// <param name="assemblies">Where the components are that the documents name.</param>
public sealed class TemplateLoader(params Assembly[] assemblies)
{
    private const string LooksFile = "looks.xml";

    private readonly TypeIndex<Component> _types = new(assemblies);

    /// <summary>Writes the XML for an address that has no document, or answers nothing.</summary>
    public Func<AssetContext, string, Task<string?>>? StandIn { get; init; }

    /// <summary>Lets a store load templates and sets of clips.</summary>
    /// <param name="fail">Gets all faults, for a check; without it the first one ends the load, except that an asset
    /// that isn't there is only logged: a missing picture keeps nobody from playing on.</param>
    public void AddTo(AssetStore assets, Action<DocumentException>? fail = null)
    {
        var failAsset = fail ?? (static fault => Log.Error(fault.Message));
        fail ??= static fault => throw fault;
        assets.Add(context => LoadAsync(context, fail, failAsset), static template => template.Discard());
        assets.Add(async context =>
        {
            var root = await ReadAsync(context, context.Address, [], []);
            var shared = root.Attribute("poses") is { } poses ? await ReadAsync(context, poses.Value, [], []) : null;
            return ClipReader.ReadSet(root, new Poses(shared, root), fail);
        });
    }

    private async Task<Template> LoadAsync(
        AssetContext context, Action<DocumentException> fail, Action<DocumentException> failAsset)
    {
        var documents = new Dictionary<string, XElement>();
        var element = await ReadAsync(context, context.Address, documents, []);
        var looks = new Looks(await ReadSharedAsync(context, LooksFile), fail);
        var reader = new PartReader(context, failAsset);
        var builder = new TreeBuilder(_types, documents, looks, reader, fail);

        var shelf = SceneObject.CreateRect(context.Address);
        // No scene of the world holds it: nothing that searches the scenes finds a part of it, and a change of scenes
        // leaves it alone, also while it loads.
        shelf.MoveTo(new Scene(shelf.Name));
        shelf.ActiveSelf = false;
        shelf.Rect.SizeDelta = new Vector2(1920, 1080);
        var root = builder.Build(element, shelf);
        while (reader.MissingCount > 0)
        {
            await reader.LoadMissingAsync();
            builder.SetFields();
        }
        builder.Finish();
        return new Template(shelf, root, context);
    }

    /// <summary>Reads a document and all those that parts of it are made from.</summary>
    private async Task<XElement> ReadAsync(
        AssetContext context, string address, Dictionary<string, XElement> documents, IReadOnlyList<string> above)
    {
        var root = await ParseOrStandInAsync(context, address);

        // Elements with a small letter are no objects: there "from" is a field like any other.
        var objects = root.DescendantsAndSelf().Where(element => char.IsUpper(element.Name.LocalName[0]));
        foreach (var from in objects.Attributes("from"))
        {
            string[] chain = [.. above, address];
            if (chain.Contains(from.Value))
                throw from.Error($"the document is made from itself: {string.Join(" > ", [.. chain, from.Value])}");
            if (documents.ContainsKey(from.Value)) continue;
            try
            {
                documents[from.Value] = await ReadAsync(context, from.Value, documents, chain);
            }
            catch (IOException)
            {
                throw from.Error($"there is no document \"{from.Value}\"");
            }
        }
        return root;
    }

    private async Task<XElement> ParseOrStandInAsync(AssetContext context, string address)
    {
        try
        {
            return await ParseAsync(context, address + ".xml");
        }
        catch (FileNotFoundException) when (StandIn is not null)
        {
            if (await StandIn(context, address) is not { } xml) throw;
            return XmlSource.Parse(Encoding.UTF8.GetBytes(xml), $"(stand-in for {address}.xml)");
        }
    }

    private static async Task<XElement> ParseAsync(AssetContext context, string file)
    {
        var bytes = await context.ReadAsync(file);
        var root = XmlSource.Parse(bytes, file);
        if (file != Palette.FileName && bytes.AsSpan().Contains((byte)'$'))
            new Palette(await ReadSharedAsync(context, Palette.FileName)).ApplyTo(root);
        return root;
    }

    /// <summary>Content needs neither looks nor a palette.</summary>
    private static async Task<XElement?> ReadSharedAsync(AssetContext context, string file)
    {
        try
        {
            return await ParseAsync(context, file);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
