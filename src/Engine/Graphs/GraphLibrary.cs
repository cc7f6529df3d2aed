using System.Reflection;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Graphs;

/// <summary>The graphs that are written as documents, one JSON file each, found by the file's name.</summary>
/// <param name="assemblies">Where the behaviours are that the documents name.</param>
public sealed class GraphLibrary(string folder, params Assembly[] assemblies)
{
    private readonly TypeIndex<StateBehaviour> _types = new(assemblies);
    private readonly Dictionary<string, GraphTemplate> _templates = [];

    /// <summary>The graph of that name. Its document is read when the first graph is made from it.</summary>
    public GraphTemplate Get(string name)
    {
        if (_templates.TryGetValue(name, out var template)) return template;
        if (!File.Exists(PathOf(name))) throw new FileNotFoundException($"There is no graph \"{name}\": {PathOf(name)} is missing");
        return _templates[name] = new GraphTemplate(name, Define);
    }

    /// <summary>The faults of all documents.</summary>
    public IReadOnlyList<DocumentException> Check()
    {
        var faults = new List<DocumentException>();
        foreach (var path in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories).Order())
        {
            try
            {
                Read(path).AddTo(new GraphTemplate(path), faults.Add);
            }
            catch (DocumentException fault)
            {
                faults.Add(fault);
            }
        }
        return faults;
    }

    private void Define(GraphTemplate template) => Read(PathOf(template.Name)).AddTo(template, fault => throw fault);

    private GraphDocument Read(string path) => new(DataNode.Parse(File.ReadAllBytes(path), path), _types, ReadReference);

    private GraphTemplate ReadReference(DataNode node) =>
        File.Exists(PathOf(node.Text)) ? Get(node.Text) : throw node.Error($"there is no graph \"{node.Text}\"");

    private string PathOf(string name) => Path.Combine(folder, name + ".json");
}
