/*
 * Gathers a set's document and those it goes on from, then builds one set of timelines out of
 * them. LoadAsync does the awaiting: it follows "from" and fills the documents, clips and figure,
 * nearest set first. Read only looks at what was gathered, so the loader can call it again once
 * missing assets have come. Faults met while gathering are thrown, but a timeline that goes on
 * from an unknown one is put on the fault list.
 */
using Tarnel.Engine.Clips;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>
/// A set of timelines as it is written, with those that it goes on from. What it inherits is read anew against its own
/// "clips" and "figure", so that moments named after their marks fall where these have them.
/// </summary>
internal sealed class TimelineSetDocument(string address)
{
    private static readonly string[] Fields = ["from", "clips", "figure", "each", "timelines"];

    /// <summary>Its own document first.</summary>
    private readonly List<DataNode> _documents = [];
    /// <summary>
    /// Nearest set first, so of two clips with one name the search takes the nearer set's.
    /// </summary>
    private readonly List<Clip> _brought = [];
    private ClipPlayer? _figure;

    public static async Task<TimelineSetDocument> LoadAsync(AssetContext context)
    {
        var set = new TimelineSetDocument(context.Address);
        var document = await TimelineLoader.ParseAsync(context, context.Address);
        while (true)
        {
            await set.AddAsync(context, document);
            if (document.Find("from") is not { } from) return set;
            // The present document is already in the list, so a set that names itself is caught as
            // well as a longer ring, which would keep the loop going forever.
            if (set._documents.Exists(other => other.File == from.Text + ".json"))
                throw from.Error("the set goes on from itself");
            document = await NamedAsync(from, "set", () => TimelineLoader.ParseAsync(context, from.Text));
        }
    }

    public TimelineSet Read(TimelineLoader types, ValueReader reader, List<DocumentException> faults)
    {
        var layers = new OrderedDictionary<string, List<DataNode>>();
        // Goes from the farthest set to the own one, so that nearer ones replace, extend or, by
        // null, remove. If the base has "walk" as [a], an own "walk" b with "from": "walk" gives
        // [a, b], and without it [b]. A "from" finds only what was read before it.
        for (var i = _documents.Count - 1; i >= 0; i--)
        {
            foreach (var (name, node) in _documents[i].Find("timelines")?.Fields ?? [])
            {
                if (node.Kind == System.Text.Json.JsonValueKind.Null) layers.Remove(name);
                else if (node.Find("from") is not { } from) layers[name] = [node];
                else if (layers.TryGetValue(from.Text, out var inherited)) layers[name] = [.. inherited, node];
                else faults.Add(
                    from.Error($"there is no timeline \"{from.Text}\"{NearMiss.Hint(from.Text, layers.Keys)}"));
            }
        }
        var document = new TimelineDocument(types, reader, faults) { FindClip = FindClip };
        // Reversed to put the farthest set first, as in the layers; they precede the nodes of
        // every timeline, inherited ones included.
        List<DataNode> each = [.. _documents.Select(own => own.Find("each")).OfType<DataNode>().Reverse()];
        return new TimelineSet(address, [.. layers.Select(pair => document.Read(pair.Key, [.. each, .. pair.Value]))]);
    }

    private async Task AddAsync(AssetContext context, DataNode document)
    {
        _documents.Add(document);
        foreach (var (name, value) in document.Fields)
        {
            if (!Fields.Contains(name)) throw value.Error($"a set has no \"{name}\"{NearMiss.Hint(name, Fields)}");
        }
        foreach (var clips in document.Find("clips")?.Items ?? [])
            _brought.AddRange((await NamedAsync(clips, "clips", () => context.LoadAsync<ClipSet>(clips.Text))).Clips);
        // The nearest figure wins, and those of farther sets aren't loaded.
        if (_figure is not null || document.Find("figure") is not { } figure) return;
        var template = await NamedAsync(figure, "figure", () => context.LoadAsync<Template>(figure.Text));
        _figure = template.Root.GetBelow<ClipPlayer>().FirstOrDefault()
            ?? throw figure.Error("the figure has no clips");
    }

    private (Clip Clip, bool IsBrought) FindClip(DataNode name)
    {
        // A brought clip hides the figure's clip of the same name.
        if (_brought.Find(clip => clip.Name == name.Text) is { } brought) return (brought, true);
        var known = _brought.Select(clip => clip.Name).Concat(_figure?.Names ?? []);
        return (_figure?.Find(name.Text)
            ?? throw name.Error($"{address} has no clip \"{name.Text}\"{NearMiss.Hint(name.Text, known)}"), false);
    }

    private static async Task<T> NamedAsync<T>(DataNode address, string kind, Func<Task<T>> load)
    {
        try
        {
            return await load();
        }
        catch (IOException)
        {
            throw address.Error($"there is no {kind} \"{address.Text}\"");
        }
    }
}
