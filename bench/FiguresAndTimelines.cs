using System.Numerics;
using Tarnel.Engine;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Graphics;
using Tarnel.Engine.Timelines;

namespace Tarnel.Bench;

/// <summary>What a crowded battle costs the processor, with a graphics card that does nothing.</summary>
internal static class FiguresAndTimelines
{
    private const int Count = 40, Tracks = 10, Frames = 2000;
    private const string Hero = "figures/Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword/QvxManDefaultSword";

    public static IEnumerable<(string Name, double Value, double Bound)> Run() => [.. Figures(), .. Timelines()];

    private static IEnumerable<(string, double, double)> Figures()
    {
        using var world = new World();
        var assets = new AssetStore(ContentFolder.OfProgram());
        new TemplateLoader(typeof(World).Assembly).AddTo(assets);
        Template Load(string address) => assets.Load<Template>(address).Value!;
        Load("stages/Sample").Create();
        new SceneObject("Camera").Add<Camera>().Transform.Position = new Vector3(0, 3, -20);
        for (var i = 0; i < Count; i++)
        {
            var figure = Load(Hero).Create();
            figure.Transform.Position = new Vector3(i % 10 * 2 - 9, 0, i / 10);
            figure.Get<ClipPlayer>()!.Play("Run", from: (float)i / Count);
        }
        var (time, bytes) = Measure(world);
        yield return ($"{Count} running figures with shadows on a stage, ms a frame", time, 4);
        yield return ("the same, bytes allocated a frame", bytes, 0);
        yield return ("the same, orders to the graphics card", ((WindowlessGraphics)world.Graphics).Calls.Count, 300);
    }

    private static IEnumerable<(string, double, double)> Timelines()
    {
        using var world = new World();
        var timeline = new Timeline();
        for (var i = 0; i < Tracks; i++)
        {
            var track = new ActivationTrack { Name = $"Track {i}" };
            for (var at = 0; at < 3; at++)
            {
                track.Add(new TrackClip { Start = at + i * 0.05, End = at + 0.5 + i * 0.05 });
            }
            timeline.Add(track.Add(new Marker { Time = i * 0.2 }));
        }
        for (var i = 0; i < Count; i++)
        {
            var player = new SceneObject("Player").Add<TimelinePlayer>(
                player => (player.Source, player.Wrap) = (timeline, WrapMode.Loop));
            foreach (var track in timeline.Tracks) player.Bind(track.Name, new SceneObject(track.Name, player.Object));
            player.Play();
        }
        yield return ($"{Count} timelines of {Tracks} tracks, ms a frame", Measure(world).Time, 0.5);
    }

    private static (double Time, long Bytes) Measure(World world)
    {
        const int Stretch = 60;
        void RunStretch()
        {
            for (var i = 0; i < Stretch; i++) world.Step();
        }
        var time = Timing.BestOf(Frames / Stretch, RunStretch) / Stretch;
        var before = GC.GetAllocatedBytesForCurrentThread();
        RunStretch();
        return (time, (GC.GetAllocatedBytesForCurrentThread() - before) / Stretch);
    }
}
