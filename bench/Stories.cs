/*
 * Measures what the villagers' scripts cost in a frame, how soon a scene begins and how far the
 * heap grows over many scenes. It all happens in one world, so the order counts: the village is
 * measured with its scripts running, then with them paused, and the difference is their cost.
 * After that Play runs scenes, first for their start and then, through HeapAfter, for what they
 * leave behind.
 */
using System.Diagnostics;
using Tarnel.Engine;

namespace Tarnel.Bench;

/// <summary>What the scripts of the village cost, how soon a scene begins, and whether scenes leave anything.</summary>
internal static class Stories
{
    private const string Novel = "adventure_1_1_1", InTheField = "adventure_1_0_1";
    private const int Frames = 200, Villagers = 8, Scenes = 50;

    private static LuaScriptManager Scripts => LuaScriptManager.Instance;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        using var thread = world.OwnThread();
        using var game = new BenchBattle(() => world.Step(draw: false));
        var cover = world.Scenes.All<RootState>().Single().uiFader;

        // Waits until enough villagers have a running script, then lets 600 frames pass so that
        // their start isn't measured.
        game.Until(() => Talkers().Count >= Villagers);
        game.Run(600);
        var with = Cost();
        // Nothing here resumes them, so the scenes below are timed with these scripts paused.
        Talkers().ForEach(script => script.PauseScript());
        var without = Cost();
        // Noise can make the paused village the dearer one, so a difference below zero counts as
        // 0. 1.9 ms with scripts and 1.7 ms without give 0.2.
        List<(string, double, double)> figures =
        [
            ("scripts of eight villagers, ms a frame", Math.Max(0, with.Time - without.Time), 0.3),
            ("bytes that they allocate in a frame", Math.Max(0, with.Bytes - without.Bytes), 0),
            ("start of a scene with portraits (s)", Enumerable.Range(0, 3).Min(_ => Play(Novel, isPaced: true)), 0.3),
            ("start of a scene in the field (s)", Enumerable.Range(0, 3).Min(_ => Play(InTheField, isPaced: true)),
                0.3),
        ];
        // Ten scenes come first, so that what is loaded once and kept is already in the starting
        // figure and not taken for growth.
        var before = HeapAfter(10);
        figures.Add(($"growth of the heap over {Scenes} scenes, KiB", (HeapAfter(Scenes) - before) / 1024.0, 256));
        return figures;

        List<LuaScript> Talkers() =>
        [
            .. world.Scenes.All<Fadv.FadvNpcHolder>().Where(npc => npc.IsRunning)
                .Select(npc => Scripts.FindScript(npc.luaScriptName)).OfType<LuaScript>(),
        ];

        (double Time, double Bytes) Cost() =>
            (Timing.BestOf(20, () => game.Run(Frames)) / Frames, Enumerable.Range(0, 5).Min(_ => Allocated()));

        // Bytes for each frame, of this thread alone.
        double Allocated()
        {
            var start = GC.GetAllocatedBytesForCurrentThread();
            game.Run(Frames);
            return (GC.GetAllocatedBytesForCurrentThread() - start) / (double)Frames;
        }

        long HeapAfter(int scenes)
        {
            // Each fifth scene is in the field: 10 of 50.
            for (var i = 0; i < scenes; i++) Play(i % 5 == 0 ? InTheField : Novel, isPaced: false);
            // A full collection first, so that garbage doesn't count as growth.
            return GC.GetTotalMemory(forceFullCollection: true);
        }

        // Gives the seconds until its picture begins to fade in, then lets it run a while and skips it.
        double Play(string name, bool isPaced)
        {
            var watch = Stopwatch.StartNew();
            var scene = StoryScene.PlayAsync(name, cover, CancellationToken.None);
            // Runs frames until the current script reports DoFuncUpdate, or the scene is over
            // before it does.
            for (var frame = 1; Scripts.CurrentPlayingScript?.DoFuncUpdate != true && !scene.IsCompleted; frame++)
            {
                game.Run(1);
                // Holds each frame to its real length, so that loading beside the frames gets the
                // time it would have in play. Frame 3 isn't left before three frame times have
                // passed; a slow frame adds no wait.
                if (isPaced) SpinWait.SpinUntil(() => watch.Elapsed.TotalSeconds >= frame * World.FrameTime);
            }
            var seconds = watch.Elapsed.TotalSeconds;
            game.Run(120);
            // Skipped and then awaited, so that the next scene doesn't start while this one still
            // runs.
            Scripts.SkipAllScript();
            game.Until(() => scene.IsCompleted);
            return seconds;
        }
    }
}
