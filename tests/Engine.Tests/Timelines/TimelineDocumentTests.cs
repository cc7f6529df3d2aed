/*
 * Checks how timeline documents in JSON are read: frames become seconds, and faults are gathered
 * with their lines. Each test hands a document to Read, which loads it through a TimelineLoader
 * and returns the timeline with the messages of its faults. One document is sound and must give no
 * fault; the other has faults on eight of its lines.
 */
using Tarnel.Engine.Tests.Documents;
using Tarnel.Engine.Timelines;

namespace Tarnel.Engine.Tests.Timelines;

public class TimelineDocumentTests
{
    /// <summary>
    /// Both assemblies are handed over because the documents name types from each, such as
    /// TestTrack and ControlClip. The callback collects the faults, so one load can yield several.
    /// </summary>
    private static (Timeline Timeline, List<string> Faults) Read(string json)
    {
        var faults = new List<string>();
        var store = new TestContent { ["t.json"] = json }.Store();
        new TimelineLoader(typeof(TestTrack).Assembly, typeof(Track).Assembly)
            .AddTo(store, fault => faults.Add(fault.Message));
        return (store.Load<Timeline>("t").Value!, faults);
    }

    [Fact]
    public void Times_are_written_in_frames()
    {
        var (timeline, faults) = Read("""
            {
              "length": 90,
              "markers": [{ "at": 30, "name": "half" }],
              "tracks": {
                "Body": {
                  "is": "TestTrack", "hasMixer": true,
                  "clips": [{ "from": 6, "to": 30, "value": 7 }],
                  "markers": [{ "is": "TestMarker", "at": 12, "value": 5 }]
                },
                "Sound": { "muted": true }
              }
            }
            """);
        Assert.Empty(faults);
        // At 60 frames a second, 90 frames are 1.5 s and 30 are 0.5 s.
        Assert.Equal((1.5, 0.5), (timeline.Length, timeline.Markers[0].Time));
        var clip = Assert.IsType<TestClip>(timeline.Find("Body")!.Clips[0]);
        Assert.Equal((0.1, 0.5, 7), (clip.Start, clip.End, clip.Value));
        Assert.Equal(5, ((TestMarker)timeline.Tracks[0].Markers[0]).Value);
        Assert.True(timeline.Tracks[1].Muted);
    }

    /// <summary>
    /// Lines count from the opening brace as 1. The clip from 9 to 9 is refused as empty, and the
    /// marker at 60 because it falls on the length itself, which counts as out of reach.
    /// </summary>
    [Fact]
    public void Every_fault_is_told_with_its_line()
    {
        var (_, faults) = Read("""
            {
              "length": 60, "loops": true,
              "tracks": {
                "A": { "is": "TestTrak" },
                "B": {
                  "is": "TestTrack",
                  "clips": [
                    { "from": 9, "to": 9 },
                    { "from": 0, "to": 9, "fadeIn": 3 },
                    { "is": "ControlClip", "from": 0, "to": 9 }
                  ],
                  "markers": [
                    { "at": 60 },
                    { "is": "TestMarker", "value": "x" }
                  ],
                  "speed": 3
                }
              }
            }
            """);
        // Messages are compared in the order of their lines and only up to the first "; ", so a
        // hint after it is not checked.
        Assert.Equal(
        [
            "t.json:2: a timeline has no \"loops\"",
            "t.json:4: there is no Track \"TestTrak\"",
            "t.json:8: a clip ends after its start: give it \"from\" and \"to\"",
            "t.json:9: a TestClip can't fade",
            "t.json:10: a TestTrack takes clips of the type TestClip",
            "t.json:13: the timeline never comes to this time",
            "t.json:14: a number is expected",
            "t.json:16: TestTrack has no field \"speed\"",
        ], faults.Select(fault => fault.Split("; ")[0]));
    }
}
