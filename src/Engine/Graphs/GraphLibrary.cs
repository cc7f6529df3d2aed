using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Graphs;

/// <summary>
/// The graphs that are written as documents, one JSON file each, named by their path below "graphs/".
/// </summary>
/// <param name="assemblies">Where the behaviours are that the documents name.</param>
public sealed class GraphLibrary(IContentSource source, params Assembly[] assemblies)
{
    public const string Folder = "graphs/";

    private readonly TypeIndex<StateBehaviour> _types = new(assemblies);
    private readonly Dictionary<string, GraphTemplate> _templates = [];
    private readonly Dictionary<string, byte[]> _documents = [];

    /// <summary>
    /// Reads a graph and all that it can open, so that opening one never waits. What is wrong in a document shows when
    /// the first graph is made from it.
    /// </summary>
    public async Task<GraphTemplate> LoadAsync(string name)
    {
        await ReadAsync(name, []);
        return _documents.ContainsKey(name)
            ? TemplateOf(name)
            : throw new FileNotFoundException($"There is no graph \"{name}\"");
    }

    /// <summary>The faults of these graphs.</summary>
    public async Task<IReadOnlyList<DocumentException>> CheckAsync(IEnumerable<string> names)
    {
        var faults = new List<DocumentException>();
        var seen = new HashSet<string>();
        foreach (var name in names)
        {
            await ReadAsync(name, seen);
            AddTo(new GraphTemplate(name), Resolve, faults.Add);
        }
        return faults;
    }

    private async Task ReadAsync(string name, HashSet<string> seen)
    {
        if (!seen.Add(name)) return;
        try
        {
            if (!_documents.ContainsKey(name)) _documents[name] = await source.ReadAsync(FileOf(name));
        }
        catch (FileNotFoundException)
        {
            // A fault of the document that names it.
            return;
        }
        var named = new List<string>();
        AddTo(new GraphTemplate(name), Note, fail: _ => { });
        foreach (var other in named) await ReadAsync(other, seen);

        GraphTemplate Note(DataNode reference)
        {
            named.Add(reference.Text);
            return TemplateOf(reference.Text);
        }
    }

    private void AddTo(GraphTemplate template, Func<DataNode, GraphTemplate> resolve, Action<DocumentException> fail)
    {
        GraphDocument document;
        try
        {
            document =
                new GraphDocument(DataNode.Parse(_documents[template.Name], FileOf(template.Name)), _types, resolve);
        }
        catch (DocumentException fault)
        {
            fail(fault);
            return;
        }
        document.AddTo(template, fail);
    }

    private GraphTemplate TemplateOf(string name) =>
        _templates.GetValueOrDefault(name)
        ?? (_templates[name] = new GraphTemplate(name, template => AddTo(template, Resolve, fault => throw fault)));

    private GraphTemplate Resolve(DataNode node) =>
        _documents.ContainsKey(node.Text)
            ? TemplateOf(node.Text)
            : throw node.Error($"there is no graph \"{node.Text}\"");

    private static string FileOf(string name) => $"{Folder}{name}.json";
}
