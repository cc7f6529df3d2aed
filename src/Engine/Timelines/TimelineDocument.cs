/*
 * Builds a Timeline from layers of document nodes and collects faults instead of stopping at the
 * first. Read settles the moments first, from the played clips and then the length, because the
 * times of tracks, clips and markers are resolved against them through _moments. Objects are made
 * by Create, filled from the document by Fill and Set, and then given their times in seconds.
 * Guard stands around each separate piece, so that a fault costs that piece and the reading goes
 * on.
 */
using System.Text.Json;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>
/// A timeline as it is written: "tracks" by name, each with its "clips" and "markers", and "markers" of the timeline
/// itself. "is" names a class of the game. All times are frames, 60 a second, or <see cref="Moments"/>.
/// </summary>
/// <param name="faults">Gets what is wrong; the rest is read all the same.</param>
internal sealed class TimelineDocument(TimelineLoader types, ValueReader reader, List<DocumentException> faults)
{
    private const string TypeField = "is";
    private const float UsualTakeOver = 4;

    private static readonly string[] Fields = ["length", "tracks", "markers"];
    /// <summary>
    /// "from" is only let through here; the layers handed to Read are already in their order.
    /// </summary>
    private static readonly string[] FieldsInSet = [.. Fields, "from", "plays", "takeOver"];

    /// <summary>
    /// Replaced at the start of each Read, so names from one timeline don't reach the next; one
    /// instance can't read two timelines at once.
    /// </summary>
    private Moments _moments = new();

    /// <summary>Only a timeline of a set knows the clips of its figure.</summary>
    public Func<DataNode, (Clip Clip, bool IsBrought)>? FindClip { get; init; }

    /// <param name="layers">What it goes on from, then its own: tracks replace their namesakes, markers add up.</param>
    public Timeline Read(string name, List<DataNode> layers)
    {
        var timeline = new Timeline { Name = name };
        var known = FindClip is null ? Fields : FieldsInSet;
        _moments = new Moments();
        foreach (var (field, value) in layers.SelectMany(layer => layer.Fields).Where(f => !known.Contains(f.Key)))
            faults.Add(value.Error($"a timeline has no \"{field}\"{NearMiss.Hint(field, known)}"));

        if (FindClip is not null && Last(layers, "plays") is { } plays)
        {
            // Without its clips, every moment that is named after them would be a fault of its own.
            if (!Guard(plays, node => timeline.Add(ReadPlayed(node, name, Last(layers, "takeOver"))))) return timeline;
        }
        // The old end is still known while the new one is worked out: after played clips that end
        // at 90, "end-10" gives 80, and "end" means 80 from then on. A faulty length leaves the
        // end as it was.
        if (Last(layers, "length") is { } length) Guard(length, node => _moments.End = _moments.One(node));
        // A length of 0 counts as not set, and the timeline then measures its tracks and markers
        // itself.
        timeline.Length = (_moments.End ?? 0) / Timeline.FrameRate;

        // A later layer replaces a namesake's node but keeps its place, and so the order in which
        // the tracks work.
        var tracks = new OrderedDictionary<string, DataNode>();
        foreach (var (track, node) in layers.SelectMany(layer => layer.Find("tracks")?.Fields ?? []))
            tracks[track] = node;
        // Writing null for a track in a later layer takes the inherited one away.
        foreach (var (track, node) in tracks.Where(pair => pair.Value.Kind != JsonValueKind.Null))
            Guard(node, _ => timeline.Add(ReadTrack(node, track)));
        foreach (var marker in layers.SelectMany(layer => layer.Find("markers")?.Items ?? []))
            Guard(marker, node => ReadMarkers(node).ForEach(made => timeline.Add(made)));
        return timeline;
    }

    private static DataNode? Last(List<DataNode> layers, string field) =>
        layers.Select(layer => layer.Find(field)).LastOrDefault(node => node is not null);

    /// <summary>
    /// Reading the clips also fills _moments, which is why this comes before anything that names a
    /// moment.
    /// </summary>
    private FigureTrack ReadPlayed(DataNode plays, string name, DataNode? takeOver)
    {
        var track = new PlayedClips(reader, _moments, FindClip!).Read(plays, name);
        track.TakeOver = takeOver is null ? UsualTakeOver : reader.Read<float>(takeOver);
        return track;
    }

    /// <summary>A mere list of clips stands under the name of its track's class.</summary>
    private Track ReadTrack(DataNode node, string name)
    {
        var isShort = node.Kind == JsonValueKind.Array;
        // In the short form the track's name doubles as its class. A fault here loses the whole
        // track, while one in a clip, a marker or a field below loses just that.
        var track = Create(types.Tracks, isShort ? DataNode.Of(name, node.File, node.Line) : node.Find(TypeField));
        track.Name = name;
        foreach (var (field, value) in isShort ? [KeyValuePair.Create("clips", node)] : node.Fields)
        {
            if (field == "clips")
            {
                foreach (var clip in value.Items) Guard(clip, item => ReadClips(item, track));
            }
            else if (field == "markers")
            {
                foreach (var marker in value.Items) Guard(marker, item => ReadMarkers(item).ForEach(m => track.Add(m)));
            }
            else if (field != TypeField)
            {
                Guard(value, item => Set(track, field, item, "clips", "markers"));
            }
        }
        return track;
    }

    /// <summary>One clip for each of its starts; left out, it lasts from the beginning to the end.</summary>
    private void ReadClips(DataNode node, Track track)
    {
        // Starts and ends pair up by position: with marks at 12 and 40, "hit*" to "hit*+5" makes
        // clips from 12 to 17 and from 40 to 45. A single "to" isn't shared among several starts.
        var starts = node.Find("from") is { } from ? _moments.All(from) : [0];
        var ends = node.Find("to") is { } to ? _moments.All(to) : [_moments.End ?? 0];
        if (starts.Length != ends.Length) throw node.Error("it has as many ends as starts");
        for (var i = 0; i < starts.Length; i++)
        {
            // Each start gets an object of its own, filled anew, so that changing one clip later
            // leaves its siblings alone.
            var clip = Create(types.Clips, node.Find(TypeField), track.ClipType);
            if (!track.ClipType.IsInstanceOfType(clip))
                throw node.Error($"a {track.GetType().Name} takes clips of the type {track.ClipType.Name}");
            Fill(clip, node, "from", "to");
            (clip.Start, clip.End, clip.Written) = (starts[i] / Timeline.FrameRate, ends[i] / Timeline.FrameRate, node);
            if (clip.Duration <= 0) throw node.Error("a clip ends after its start: give it \"from\" and \"to\"");
            // This has to follow Fill, since the fades may be among the fields just read.
            if (!clip.CanBlend && (clip.EaseIn > 0 || clip.EaseOut > 0))
                throw node.Error($"a {clip.GetType().Name} can't fade");
            // Only the start is checked; a clip may run on past the timeline's end.
            CheckReached(starts[i], node);
            // The node made here carries the clip's file and line for the lookup. Brought is set
            // only when the lookup says that the clip is brought.
            if (clip is FigureClip posed
                && FindClip?.Invoke(DataNode.Of(posed.Clip, node.File, node.Line)) is (var found, true))
                posed.Brought = found;
            track.Add(clip);
        }
    }

    /// <summary>
    /// The list is complete before a caller adds from it, so a fault at one moment leaves out the
    /// markers of this node altogether.
    /// </summary>
    private List<Marker> ReadMarkers(DataNode node) =>
    [
        .. (node.Find("at") is { } at ? _moments.All(at) : [0]).Select(frame =>
        {
            var marker = Create(types.Markers, node.Find(TypeField));
            Fill(marker, node, "at");
            (marker.Time, marker.Written) = (frame / Timeline.FrameRate, node);
            CheckReached(frame, node);
            return marker;
        }),
    ];

    /// <summary>
    /// The names in times are skipped because they hold moments, which the caller resolves; a plain
    /// field reader wouldn't know "hit-2".
    /// </summary>
    private void Fill(object target, DataNode node, params string[] times)
    {
        if (node.Kind != JsonValueKind.Object)
            throw node.Error($"the fields of {target.GetType().Name} are expected in braces");
        foreach (var (field, value) in node.Fields)
        {
            if (field != TypeField && !times.Contains(field)) Set(target, field, value, times);
        }
    }

    private void Set(object target, string name, DataNode value, params string[] others) => reader.SetField(
        target, MarkedField.Find(target.GetType(), name)
            ?? throw ValueReader.NoField(target.GetType(), name, value, others),
        value);

    private void CheckReached(double frame, DataNode node)
    {
        // The end itself is refused, since a marker isn't passed by a step that merely reaches it:
        // with an end of 90, 89 is the last whole frame. Without an end only negative frames are
        // refused.
        if (frame < 0 || (_moments.End > 0 && frame >= _moments.End))
            throw node.Error("the timeline never comes to this time");
    }

    /// <summary>
    /// The class needs a public constructor without parameters; the error for a lack of one is no
    /// DocumentException and gets past Guard.
    /// </summary>
    private static T Create<T>(TypeIndex<T> types, DataNode? type, Type? otherwise = null) =>
        (T)Activator.CreateInstance(type is null ? otherwise ?? typeof(T) : types.Find(type))!;

    /// <summary>
    /// Whatever read had added before the fault stays. Other kinds of exception go on to the
    /// caller.
    /// </summary>
    private bool Guard(DataNode node, Action<DataNode> read)
    {
        try
        {
            read(node);
            return true;
        }
        catch (DocumentException fault)
        {
            faults.Add(fault);
            return false;
        }
    }
}
