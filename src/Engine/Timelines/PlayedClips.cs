/*
 * Lays clips end to end on one figure track and records their marks, starts and common end in the
 * Moments it was given. Read takes the entries in order, and Add begins each where _frame says the
 * last one ended. As _frame is never set back, an instance serves a single Read. "end" gets its
 * frame last, so the entries themselves can't build on it.
 */
using System.Text.Json;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Documents;

namespace Tarnel.Engine.Timelines;

/// <summary>
/// Reads what a timeline "plays": clips of its figure, one after the other, which make its first track and give names
/// to its moments.
/// </summary>
internal sealed class PlayedClips(
    ValueReader reader, Moments moments, Func<DataNode, (Clip Clip, bool IsBrought)> findClip)
{
    private static readonly string[] Fields = ["clip", "skip", "speed", "frames", "to", "cuts", "inPlace"];

    private double _frame;

    public FigureTrack Read(DataNode plays, string name)
    {
        var track = new FigureTrack { Name = name };
        foreach (var entry in plays.Kind == JsonValueKind.Array ? plays.Items : [plays]) Add(track, entry);
        moments.End = _frame;
        return track;
    }

    private void Add(FigureTrack track, DataNode entry)
    {
        foreach (var (field, value) in entry.Fields)
        {
            if (!Fields.Contains(field))
                throw value.Error($"what is played has no \"{field}\"{NearMiss.Hint(field, Fields)}");
        }
        var (clip, isBrought) = findClip(entry.Find("clip") ?? entry);
        var (start, skip, speed) = (_frame, Number(entry, "skip") ?? 0, Number(entry, "speed") ?? 1);
        foreach (var (time, mark) in clip.Events)
        {
            // A mark at 0.5 seconds, with a skip of 6 and speed 2 from frame 20, falls on 20 + (30
            // - 6) / 2 = 32.
            var frame = time * Timeline.FrameRate - skip;
            if (frame >= 0 && speed > 0) moments.Add(mark, start + Math.Round(frame / speed));
        }
        // This entry's own marks are in already, so "to" may name one. It is a frame of the
        // timeline, whereas "frames" is a length.
        _frame = entry.Find("to") is { } to
            ? moments.One(to)
            : start + (Number(entry, "frames") ?? Math.Round((clip.Length * Timeline.FrameRate - skip) / speed));
        // Speed 0 without "to" or "frames" divides to no finite number and is refused here as
        // well.
        if (!double.IsFinite(_frame) || _frame <= start) throw entry.Error("it lasts no time: give it \"frames\"");
        // Marks in the part that isn't played go before the cuts are read, or a cut could name
        // one.
        moments.DropFrom(_frame);

        double[] edges = [start, .. entry.Find("cuts") is { } cuts ? moments.All(cuts) : [], _frame];
        for (var i = 1; i < edges.Length; i++)
        {
            if (edges[i] <= edges[i - 1]) throw entry.Error("its cuts lie inside it, in rising order");
            // A cut counts as a start too: with a cut at 12 in a clip from 0 to 30, "#1" is 12 and
            // the next clip is "#2".
            moments.Starts.Add(edges[i - 1]);
            track.Add(new FigureClip
            {
                Name = clip.Name,
                Brought = isBrought ? clip : null,
                Start = edges[i - 1] / Timeline.FrameRate,
                End = edges[i] / Timeline.FrameRate,
                Skipped = (skip + (edges[i - 1] - start) * speed) / Timeline.FrameRate,
                Speed = speed,
                InPlace = entry.Find("inPlace") is { } inPlace && reader.Read<bool>(inPlace),
                Written = entry,
            });
        }
    }

    private double? Number(DataNode entry, string field) =>
        entry.Find(field) is { } value ? reader.Read<double>(value) : null;
}
