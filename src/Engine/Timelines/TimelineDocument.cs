using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>
/// A timeline as it is written: "tracks" by name, each with its "clips" and "markers", and "markers" of the timeline
/// itself. "is" names a class of the game. All times are frames, 60 a second.
/// </summary>
internal sealed class TimelineDocument(TimelineLoader types, DataNode root, ValueReader reader)
{
    private const string TypeField = "is";

    private double _length;

    /// <summary>What was wrong at the last reading; the rest was read all the same.</summary>
    public List<DocumentException> Faults { get; } = [];

    public Timeline Read(string name)
    {
        Faults.Clear();
        var timeline = new Timeline { Name = name };
        Guard(root,
            node => _length = node.Find("length") is { } length ? reader.Read<double>(length) / Timeline.FrameRate : 0);
        timeline.Length = _length;
        foreach (var (field, value) in root.Fields)
        {
            if (field == "tracks")
            {
                foreach (var (track, node) in value.Fields) Guard(node, _ => timeline.Add(ReadTrack(node, track)));
            }
            else if (field == "markers")
            {
                foreach (var marker in value.Items) Guard(marker, node => timeline.Add(ReadMarker(node)));
            }
            else if (field != "length")
            {
                var hint = NearMiss.Hint(field, ["length", "tracks", "markers"]);
                Faults.Add(value.Error($"a timeline has no \"{field}\"{hint}"));
            }
        }
        return timeline;
    }

    private Track ReadTrack(DataNode node, string name)
    {
        var track = Create(types.Tracks, node, typeof(Track));
        track.Name = name;
        foreach (var (field, value) in node.Fields)
        {
            if (field == "clips")
            {
                foreach (var clip in value.Items) Guard(clip, item => track.Add(ReadClip(item, track)));
            }
            else if (field == "markers")
            {
                foreach (var marker in value.Items) Guard(marker, item => track.Add(ReadMarker(item)));
            }
            else if (field != TypeField)
            {
                Guard(value, item => reader.SetField(track, FieldOf(track, field, item), item));
            }
        }
        return track;
    }

    private static MarkedField FieldOf(Track track, string name, DataNode value) =>
        MarkedField.Find(track.GetType(), name)
            ?? throw ValueReader.NoField(track.GetType(), name, value, "clips", "markers");

    private TrackClip ReadClip(DataNode node, Track track)
    {
        var clip = Create(types.Clips, node, track.ClipType);
        if (!track.ClipType.IsInstanceOfType(clip))
        {
            throw node.Error($"a {track.GetType().Name} takes clips of the type {track.ClipType.Name}");
        }
        reader.Fill(clip, node, TypeField);
        if (clip.Duration <= 0) throw node.Error("a clip ends after its start: give it \"from\" and \"to\"");
        if (!clip.CanBlend && (clip.EaseIn > 0 || clip.EaseOut > 0))
        {
            throw node.Error($"a {clip.GetType().Name} can't fade");
        }
        CheckReached(clip.Start, node);
        return clip;
    }

    private Marker ReadMarker(DataNode node)
    {
        var marker = Create(types.Markers, node, typeof(Marker));
        reader.Fill(marker, node, TypeField);
        CheckReached(marker.Time, node);
        return marker;
    }

    private void CheckReached(double time, DataNode node)
    {
        if (time < 0 || (_length > 0 && time >= _length)) throw node.Error("the timeline never comes to this time");
    }

    private static T Create<T>(TypeIndex<T> types, DataNode node, Type otherwise) =>
        (T)Activator.CreateInstance(node.Find(TypeField) is { } type ? types.Find(type) : otherwise)!;

    private void Guard(DataNode node, Action<DataNode> read)
    {
        try
        {
            read(node);
        }
        catch (DocumentException fault)
        {
            Faults.Add(fault);
        }
    }
}
