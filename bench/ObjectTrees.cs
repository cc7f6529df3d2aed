/*
 * Times the making of a view from its template and the animation of 40 figures, and counts the
 * bytes that one round of animation allocates. Written answers the store's requests with XML built
 * in memory, and the TemplateLoader turns that into templates. The figures are created and set
 * running once, and Advance then moves them both for the timing and for the count.
 */
using System.Text;
using Tarnel.Engine;
using Tarnel.Engine.Clips;
using Tarnel.Engine.Content;
using Tarnel.Engine.Documents;
using static Tarnel.Bench.Timing;

namespace Tarnel.Bench;

/// <summary>Making objects from templates and moving them by clips.</summary>
internal static class ObjectTrees
{
    private const int Figures = 40;
    private const int Nodes = 25;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        var store = new AssetStore(new Written());
        new TemplateLoader(typeof(World).Assembly).AddTo(store);

        var view = store.Load<Template>("view").Value!;
        // Each view is destroyed within its round, so that a thousand of them don't pile up in the
        // world.
        yield return ("a view of 200 parts made again, ms", BestOf(1000, () => view.Create().DestroyNow()), 2);

        var players = Enumerable.Range(0, Figures)
            .Select(_ => store.Load<Template>("figure").Value!.Create().Get<ClipPlayer>()!).ToArray();
        foreach (var player in players) player.Play("Run");
        world.Step();
        yield return ("40 figures of 25 nodes animated, ms", BestOf(4000, () => Advance(players)), 0.5);
        // Counted after the 4,000 timed rounds, so that what is allocated only on first use is no
        // longer in it. The counter is this thread's own, and the bound of 0 leaves room for no
        // allocation.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Advance(players);
        yield return ("bytes allocated for them a frame", GC.GetAllocatedBytesForCurrentThread() - before, 0);
    }

    private static void Advance(ClipPlayer[] players)
    {
        // A foreach over an array makes no enumerator object, so the loop itself adds nothing to
        // the count.
        foreach (var player in players) player.Advance(World.FrameTime);
    }

    /// <summary>
    /// The figure is a single chain: 25 opening tags followed by 25 closing ones put n1 inside n0,
    /// n2 inside n1 and so on. An address other than the two gives a failed task.
    /// </summary>
    private sealed class Written : IContentSource
    {
        public Task<byte[]> ReadAsync(string address, CancellationToken cancellation = default) => address switch
        {
            "view.xml" => Text($"<Object>{string.Concat(Enumerable.Range(0, 100).Select(Picture))}</Object>"),
            "figure.xml" => Text($"""
                <Object space="true">
                  {string.Concat(Enumerable.Range(0, Nodes).Select(i => $"<Object name=\"n{i}\" at=\"0 {i} 0\">"))}
                  {string.Concat(Enumerable.Repeat("</Object>", Nodes))}
                  <clip name="Run" loop="true">
                  {string.Concat(Enumerable.Range(0, Nodes).Select(Swing))}
                  </clip>
                </Object>
                """),
            _ => Task.FromException<byte[]>(new FileNotFoundException(address)),
        };

        /// <summary>
        /// Each picture holds one inner object, so the hundred of them make the 200 parts.
        /// </summary>
        private static string Picture(int index) =>
            $"""<Image name="p{index}"><Object name="inner" CanvasGroup.alpha="1"/></Image>""";

        /// <summary>
        /// A part is named by its whole path from the figure's root, so depth 2 gives "n0/n1/n2".
        /// The first and last rotations are equal, which lets the loop close without a jump.
        /// </summary>
        private static string Swing(int depth)
        {
            var path = string.Join('/', Enumerable.Range(0, depth + 1).Select(node => $"n{node}"));
            return $"""<part name="{path}" rotation="0: 0 0 -20, 0.4: 10 0 20, 0.8: 0 0 -20"/>""";
        }

        private static Task<byte[]> Text(string text) => Task.FromResult(Encoding.UTF8.GetBytes(text));
    }
}
