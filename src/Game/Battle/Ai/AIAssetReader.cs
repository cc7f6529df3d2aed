/*
 * Turns JSON documents into an AIAsset in two passes. CollectAsync first follows "from" back to
 * the earliest documents and hands each one to Take on the way up, so that later ones overwrite
 * earlier ones in the four dictionaries. Build then reads the merged nodes into typed values, so
 * an entry that has been replaced is not read at all. The dictionaries gather whatever is taken,
 * which is why AddTo and Read make a new reader for each asset.
 */
using System.Text.Json;

namespace Tarnel.Battle;

/// <summary>
/// Reads an AI on top of those that it goes on "from". An action, mode or event takes the place of an earlier one of
/// its name.
/// </summary>
public sealed class AIAssetReader
{
    /// <summary>
    /// The document asked for has depth 0, so a chain of eight earlier ones passes, and a ninth
    /// counts as a circle.
    /// </summary>
    private const int DeepestFrom = 8;

    private readonly ValueReader _values = new();
    /// <summary>
    /// Setting a key that is already there keeps its first place, so modes come out in the order in
    /// which their names first appeared.
    /// </summary>
    private readonly OrderedDictionary<string, DataNode> _actions = [], _modes = [], _events = [], _settings = [];

    public static void AddTo(AssetStore assets, Action<DocumentException>? fail)
    {
        var types = new TypeIndex<TreePart>(typeof(World).Assembly, typeof(AIAsset).Assembly);
        assets.AddData<AIRange>(fail).Add(async context =>
        {
            var reader = new AIAssetReader();
            await reader.CollectAsync(
                context.Address, async file => DataNode.Parse(await context.ReadAsync(file), file));
            return reader.Build(Path.GetFileName(context.Address), types);
        });
    }

    /// <summary>Of one document that stands alone.</summary>
    public static AIAsset Read(DataNode document)
    {
        var reader = new AIAssetReader();
        // Take passes over "from", so the earlier documents that this one may name are not
        // fetched.
        reader.Take(document);
        return reader.Build(document.File, new TypeIndex<TreePart>(typeof(World).Assembly, typeof(AIAsset).Assembly));
    }

    private async Task CollectAsync(string address, Func<string, Task<DataNode>> read, int depth = 0)
    {
        var document = await read(address + ".json");
        var from = document.Find("from");
        foreach (var earlier in from is null ? [] : from.Kind == JsonValueKind.Array ? from.Items : [from])
        {
            if (depth == DeepestFrom) throw earlier.Error($"\"{earlier.Text}\" goes on from itself");
            try
            {
                await CollectAsync(earlier.Text, read, depth + 1);
            }
            catch (Exception e) when (e is not (DocumentException or OperationCanceledException))
            {
                // A failed read is reported at the entry that names the file, while a
                // DocumentException goes through unchanged with its own place.
                throw earlier.Error($"there is no AI \"{earlier.Text}\"");
            }
        }
        Take(document);
    }

    private void Take(DataNode document)
    {
        foreach (var (name, value) in document.Fields)
        {
            if (name switch { "actions" => _actions, "modes" => _modes, "events" => _events, _ => null } is { } section)
            {
                // An entry is replaced whole, not field by field: a document that changes only an
                // event's interval must write out its other values again.
                foreach (var (key, entry) in value.Fields) section[key] = entry;
            }
            else if (name != "from")
            {
                _settings[name] = value;
            }
        }
    }

    private AIAsset Build(string name, TypeIndex<TreePart> types)
    {
        var asset = new AIAsset { Name = name };
        foreach (var (field, value) in _settings) Set(asset, field, value);
        foreach (var (label, tree) in _actions)
        {
            asset.Actions[Named<ActionLabel>(label, tree)] = TreeTemplate.Of(tree, types);
        }
        var events = _events.ToDictionary(entry => entry.Key, entry => ReadEvent(entry.Key, entry.Value));
        foreach (var (mode, node) in _modes)
        {
            var written = _values.Read<WrittenMode>(node);
            if (written.Events.Count == 0) throw node.Error($"the mode {mode} has no events");
            var own = written.Events.Select(id => events.GetValueOrDefault(id)
                ?? throw node.Error($"there is no event \"{id}\"{NearMiss.Hint(id, events.Keys)}"));
            // OrderBy is stable, so events of equal priority keep the order in which the mode
            // lists them. Modes that name the same event share one AIEvent.
            asset.Modes.Add(new AIMode(
                Named<AIMode.Mode>(mode, node), written.Target, [.. own.OrderBy(e => e.Priority)], written.LeastHp,
                written.AsksForTheBest));
        }
        return asset;
    }

    private void Set(AIAsset asset, string field, DataNode value)
    {
        if (field == "jammingLimitTime") asset.JammingLimitTime = _values.Read<float>(value);
        else if (field == "steadierByFall") asset.SteadierByFall = _values.Read<float>(value);
        else if (field == "allowActiveAiOnSetup") asset.AllowActiveAiOnSetup = _values.Read<bool>(value);
        else if (field == "actionLabelOptions") asset.ActionLabelOptions = _values.Read<List<ActionLabelOption>>(value);
        else throw value.Error($"an AI has no \"{field}\"");
    }

    private AIEvent ReadEvent(string id, DataNode node)
    {
        var read = new AIEvent { Id = id, Written = node };
        _values.Fill(read, node);
        return read;
    }

    private T Named<T>(string name, DataNode place) => _values.Read<T>(DataNode.Of(name, place.File, place.Line));

    private sealed record WrittenMode(
        List<string> Events, AITarget Target = AITarget.COMBAT_NEAR, float LeastHp = 0, bool AsksForTheBest = false);
}
