/*
 * Checks timeline sets, which make timelines from played clips and place tracks and markers on
 * marks such as "hit", "end" or "#1". Read loads the given document beside a base set and two clip
 * files, each with a clip named "Swing" but of different length and hits. A set that inherits can
 * thus be checked against other marks than those of its base. Expected times are compared in whole
 * frames.
 */
using Tarnel.Engine.Tests.Documents;
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Tests.Timelines;

public class TimelineSetTests
{
    private const string Base = """
        { "clips": ["slow"], "each": { "markers": [{ "at": 0, "name": "each" }] },
          "timelines": {
            "Cut": { "plays": "Swing", "tracks": { "TestTrack": [{ "from": "hit*-1", "to": "hit*+2" }] } },
            "Rest": { "length": 5 } } }
        """;

    /// <summary>
    /// The fast Swing is 30 frames long with hits at 6 and 18. The inherited "hit*-1" to "hit*+2"
    /// gives a clip for each hit, 5 to 8 and 17 to 20; "hit2, end-1" gives 18 and 29. A null takes
    /// out what would be inherited, be it a timeline or a track.
    /// </summary>
    [Fact]
    public void What_a_set_inherits_falls_on_the_marks_of_its_own_clips()
    {
        var (set, faults) = Read("""
            { "from": "base", "clips": ["fast"], "timelines": {
              "Rest": null,
              "Twice": { "from": "Cut", "markers": [{ "at": "hit2, end-1", "name": "own" }] },
              "Bare": { "from": "Cut", "tracks": { "TestTrack": null } } } }
            """);
        Assert.Empty(faults);
        Assert.Equal(["Cut", "Twice", "Bare"], set.Timelines.Select(timeline => timeline.Name));
        Assert.Equal([(5, 8), (17, 20)], Frames(set.Find("Cut")!.Find("TestTrack")!));
        Assert.Equal([(0, "each"), (18, "own"), (29, "own")],
            set.Find("Twice")!.Markers.Select(marker => (Frame(marker.Time), marker.Name)));
        Assert.Null(set.Find("Bare")!.Find("TestTrack"));
    }

    /// <summary>
    /// The slow Swing has 60 frames and its hit at 30. The first entry stands still for 10 frames
    /// and adds no hit. In the second the hit comes at 10 + (30 - 6) / 2 = 22 and the end at 10 +
    /// (60 - 6) / 2 = 37. The cut lies 2 frames of the timeline after the hit, at 24, and starts a
    /// new piece, which "#2" names.
    /// </summary>
    [Fact]
    public void Played_clips_follow_each_other_and_move_their_marks_with_their_speed()
    {
        var (set, faults) = Read("""
            { "clips": ["slow"], "timelines": { "T": {
              "plays": [{ "clip": "Swing", "speed": 0, "frames": 10 },
                { "clip": "Swing", "skip": 6, "speed": 2, "cuts": "hit+2" }],
              "markers": [{ "at": "#1, hit, #2" }] } } }
            """);
        Assert.Empty(faults);
        var timeline = set.Timelines[0];
        Assert.Equal([(0, 10), (10, 24), (24, 37)], Frames(timeline.Tracks.OfType<FigureTrack>().Single()));
        Assert.Equal([10, 22, 24], timeline.Markers.Select(marker => Frame(marker.Time)));
    }

    [Theory]
    [InlineData("""{ "plays": "Swig" }""", "Swing")]
    [InlineData("""{ "plays": "Swing", "markers": [{ "at": "hit2" }] }""", "hit2")]
    [InlineData("""{ "plays": "Swing", "markers": [{ "at": "#3" }] }""", "#3")]
    [InlineData("""{ "from": "Cutt" }""", "Cut\"?")]
    public void A_fault_names_the_line_and_what_is_missing(string timeline, string named)
    {
        var fault = Assert.Single(Read($$"""
            { "from": "base", "timelines": {
              "T": {{timeline}} } }
            """).Faults);
        Assert.StartsWith("t.json:2:", fault);
        Assert.Contains(named, fault);
    }

    /// <summary>
    /// Rounds because seconds times 60 may fall just below a whole frame, which the cast alone
    /// would cut down.
    /// </summary>
    private static int Frame(double time) => (int)Math.Round(time * 60);

    private static IEnumerable<(int, int)> Frames(Track track) =>
        track.Clips.Select(clip => (Frame(clip.Start), Frame(clip.End)));

    private static (TimelineSet Set, List<string> Faults) Read(string json)
    {
        var faults = new List<string>();
        var store = new TestContent
        {
            ["t.json"] = json, ["base.json"] = Base, ["slow.xml"] = Swing(1, 0.5), ["fast.xml"] = Swing(0.5, 0.1, 0.3),
        }.Store();
        new TimelineLoader(typeof(TestTrack).Assembly, typeof(Track).Assembly)
            .AddTo(store, fault => faults.Add(fault.Message));
        return (store.Load<TimelineSet>("t").Value!, faults);

        // Writes a clip file with times in seconds: Swing(1, 0.5) has its one hit at frame 30.
        static string Swing(double length, params double[] hits) => $"""
            <clips><clip name="Swing" length="{length}">
              {string.Concat(hits.Select(at => $"<event at=\"{at}\" call=\"Mark\" with=\"hit\"/>"))}
            </clip></clips>
            """;
    }
}
