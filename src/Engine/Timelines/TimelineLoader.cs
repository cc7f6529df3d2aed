using System.Reflection;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>Loads timelines from JSON documents.</summary>
/// <param name="assemblies">Where the classes are that the documents name.</param>
public sealed class TimelineLoader(params Assembly[] assemblies)
{
    internal TypeIndex<Track> Tracks { get; } = new(assemblies);
    internal TypeIndex<TrackClip> Clips { get; } = new(assemblies);
    internal TypeIndex<Marker> Markers { get; } = new(assemblies);

    /// <summary>Lets a store load timelines.</summary>
    /// <param name="fail">Gets all faults, for a check; without it the first one ends the load, except that an asset
    /// that isn't there is only logged.</param>
    public void AddTo(AssetStore assets, Action<DocumentException>? fail = null) => assets.Add(async context =>
    {
        var file = context.Address + ".json";
        var root = DataNode.Parse(await context.ReadAsync(file), file);
        var reader = new AssetReader(context, fail ?? (static fault => Log.Error(fault.Message)));
        var document = new TimelineDocument(this, root, reader);
        var timeline = document.Read(context.Address);
        while (reader.MissingCount > 0)
        {
            await reader.LoadMissingAsync();
            timeline = document.Read(context.Address);
        }
        foreach (var fault in document.Faults) (fail ?? (static fault => throw fault))(fault);
        return timeline;
    });
}
