using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Trees;

/// <summary>A behaviour tree as it is written, found to be free of faults.</summary>
public sealed class TreeTemplate
{
    private readonly DataNode _document;
    private readonly TypeIndex<TreePart> _types;

    private TreeTemplate(DataNode document, TypeIndex<TreePart> types) => (_document, _types) = (document, types);

    /// <summary>Lets a store load trees, each from its address and ".json".</summary>
    /// <param name="fail">Gets all faults, for a check; without it the first one ends the load.</param>
    /// <param name="assemblies">Where the classes are that the documents name.</param>
    public static void AddTo(AssetStore assets, Action<DocumentException>? fail, params Assembly[] assemblies)
    {
        var types = new TypeIndex<TreePart>(assemblies);
        assets.Add(async context =>
        {
            var file = context.Address + ".json";
            var template = new TreeTemplate(DataNode.Parse(await context.ReadAsync(file), file), types);
            template.Read(fail ?? (static fault => throw fault));
            return template;
        });
    }

    /// <summary>A tree that stands inside another document.</summary>
    /// <exception cref="DocumentException">Its first fault.</exception>
    public static TreeTemplate Of(DataNode node, TypeIndex<TreePart> types)
    {
        var template = new TreeTemplate(node, types);
        template.Read(static fault => throw fault);
        return template;
    }

    internal TreeReader Read(Action<DocumentException> fail) => new(_document, _types, fail);
}
