using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>Loads timelines, and sets of them, from JSON documents.</summary>
/// <param name="assemblies">Where the classes are that the documents name.</param>
public sealed class TimelineLoader(params Assembly[] assemblies)
{
    internal TypeIndex<Track> Tracks { get; } = new(assemblies);
    internal TypeIndex<TrackClip> Clips { get; } = new(assemblies);
    internal TypeIndex<Marker> Markers { get; } = new(assemblies);

    /// <summary>Lets a store load timelines and their sets.</summary>
    /// <param name="fail">Gets all faults, for a check; without it the first one ends the load, except that an asset
    /// that isn't there is only logged.</param>
    public void AddTo(AssetStore assets, Action<DocumentException>? fail = null)
    {
        assets.Add(async context =>
        {
            var root = await ParseAsync(context, context.Address);
            return await ReadAsync(context, fail, (reader, faults) =>
                new TimelineDocument(this, reader, faults).Read(context.Address, [root]));
        });
        assets.Add(async context =>
        {
            var set = await TimelineSetDocument.LoadAsync(context);
            return await ReadAsync(context, fail, (reader, faults) => set.Read(this, reader, faults));
        });
    }

    internal static async Task<DataNode> ParseAsync(AssetContext context, string address) =>
        DataNode.Parse(await context.ReadAsync(address + ".json"), address + ".json");

    /// <summary>Reads again until all assets that the document names are there.</summary>
    private static async Task<T> ReadAsync<T>(
        AssetContext context, Action<DocumentException>? fail, Func<ValueReader, List<DocumentException>, T> read)
    {
        var reader = new AssetReader(context, fail ?? (static fault => Log.Error(fault.Message)));
        var faults = new List<DocumentException>();
        var made = read(reader, faults);
        while (reader.MissingCount > 0)
        {
            await reader.LoadMissingAsync();
            faults.Clear();
            made = read(reader, faults);
        }
        foreach (var fault in faults) (fail ?? (static fault => throw fault))(fault);
        return made;
    }
}
