/*
 * Times a world step over 5000 components with an empty Update, and a plain loop over the very
 * same components, so that the difference is what the engine adds to the calls.
 */
using Tarnel.Engine;

namespace Tarnel.Bench;

/// <summary>What a frame costs when its components have nothing to do.</summary>
internal static class UpdateLoop
{
    private const int Count = 5000;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var world = new World();
        var parent = new SceneObject("parent");
        for (var i = 0; i < Count; i++) new SceneObject("child", parent).Add<Idle>();
        var plain = parent.GetBelow<IUpdate>().ToArray();

        // In turns, until both are compiled for good.
        var (frame, loop) = (double.MaxValue, double.MaxValue);
        // Each of the 200 rounds times both, five runs apiece, and keeps the lowest so far. The
        // start at double.MaxValue lets the first round replace it.
        for (var i = 0; i < 200; i++)
        {
            frame = Math.Min(frame, Timing.BestOf(5, () => world.Step()));
            loop = Math.Min(loop, Timing.BestOf(5, () =>
            {
                // Calls through the interface, from an array collected beforehand, so that the
                // search below the parent isn't timed.
                foreach (var component in plain) component.Update();
            }));
        }
        yield return ($"frame with {Count} empty updates, ms", frame, 0.5);
        yield return ($"the same {Count} calls in a plain loop, ms", loop, 0.5);
    }

    private sealed class Idle : Component, IUpdate
    {
        public void Update() { }
    }
}
