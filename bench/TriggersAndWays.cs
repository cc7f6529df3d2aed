/*
 * Times world steps with moving trigger volumes and a search for the next corner on a floor with
 * obstacles, and yields each figure as a name, a value and a bound. Run is an iterator, so a
 * measurement starts only when its figure is asked for; the time for 200 volumes is kept as the
 * divisor of the later one for 800. Both helpers build a world of their own, and fix the seed so
 * that each run measures the same layout.
 */
using System.Numerics;
using Tarnel.Engine;
using Tarnel.Engine.Triggers;
using Tarnel.Engine.Ways;

namespace Tarnel.Bench;

/// <summary>What a battle pays each frame for its volumes, and for each walker that looks for a way.</summary>
internal static class TriggersAndWays
{
    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        var (few, bytes) = MoveVolumes(200);
        yield return ("frame with 200 moving volumes, ms", few, 0.3);
        yield return ("bytes allocated in that frame", bytes, 0);
        // Among all pairs it would be 16.
        yield return ("800 volumes, as far apart, against 200", MoveVolumes(800).Milliseconds / few, 7);
        yield return ("next corner across 40 obstacles, ms", FindWays(), 0.3);
    }

    private static (double Milliseconds, long Bytes) MoveVolumes(int count)
    {
        using var world = new World();
        var random = new Random(1);
        // Each touches one or two others.
        var side = MathF.Sqrt(count) * 2;
        // The side is about 28 for 200 volumes and 57 for 800, which leaves 4 square units for
        // each, so only the count differs between the two figures.
        for (var i = 0; i < count; i++)
        {
            var volume = new SceneObject("volume");
            volume.Add<Collider>(
                i % 2 == 0 ? new BoxCollider { Size = new Vector3(1.2f) } : new SphereCollider { Radius = 0.7f });
            volume.Add(
                new Circling(new Vector3(random.NextSingle(), 0, random.NextSingle()) * side, random.NextSingle() * 6));
        }
        var best = Timing.BestOf(3000, () => world.Step(draw: false));
        // Counted over one more step after the timed ones, so that what is allocated only at first
        // doesn't show. The counter sees this thread alone.
        var before = GC.GetAllocatedBytesForCurrentThread();
        world.Step(draw: false);
        return (best, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private static double FindWays()
    {
        using var world = new World();
        var random = new Random(1);
        var floor = new SceneObject("floor").Add(
            new WalkableFloor { Outline = [new(0, 0), new(40, 0), new(40, 20), new(0, 20)] });
        for (var i = 0; i < 40; i++)
        {
            // Even obstacles get a radius of 0, odd ones 0.8.
            var obstacle = new SceneObject("obstacle").Add(
                new FloorObstacle { Radius = i % 2 * 0.8f, Size = new Vector2(2, 1) });
            // x runs from 3 to 37, so every centre stays at least 2 from the start at x = 1 and
            // the goal at x = 39.
            obstacle.Transform.Position = new Vector3(3 + random.NextSingle() * 34, 0, random.NextSingle() * 20);
        }
        return Timing.BestOf(3000, () => floor.NextCorner(new Vector3(1, 0, 2), new Vector3(39, 0, 18)));
    }

    private sealed class Circling(Vector3 middle, float angle) : Component, IUpdate, ITriggerStay
    {
        private float _angle = angle;

        public void Update()
        {
            // At 0.03 a frame a full turn takes about 209 frames, so the timed steps see many
            // different contacts.
            Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _angle += 0.03f);
            Transform.LocalPosition = middle + Transform.Forward;
        }

        public void OnTriggerStay(Collider other) { }
    }
}
