/*
 * Tests finding ways, casting and looking for nearest points on a walkable floor, in a yard that
 * is loaded from markup for each test. The floor lies at height 1, and its obstacles are widened
 * by the clearance while its outline is not. Most checks have places worked out by hand; one walks
 * at random among clutter with Slide, which moves as a unit would and checks after each step that
 * it is still on the floor.
 */
using System.Numerics;
using Tarnel.Engine.Documents;
using Tarnel.Engine.Tests.Documents;
using Tarnel.Engine.Ways;

namespace Tarnel.Engine.Tests.Ways;

public sealed class WalkableFloorTests : IDisposable
{
    // A yard with a notch at its upper side; a wall and a gate cut it in two.
    private const string Yard = """
        <Object space="true" at="0 1 0">
          <WalkableFloor outline="0 0, 0 10, 3 10, 3 6, 5 6, 5 10, 20 10, 20 0" clearance="0.5"/>
          <FloorObstacle name="wall" at="10 0 2" size="1 8"/>
          <FloorObstacle name="gate" at="10 0 8" size="5 1" rotation="0 90 0" active="false"/>
          <FloorObstacle name="well" at="16 0 5" radius="1"/>
        </Object>
        """;

    private readonly World _world = new();
    private readonly List<Vector3> _way = [];
    private readonly SceneObject _yard;
    private readonly WalkableFloor _floor;

    public WalkableFloorTests()
    {
        _yard = new TestContent { ["yard.xml"] = Yard }.Store().Load<Template>("yard").Value!.Create();
        // Creating the yard has made its floor the current one; _world is already there, since
        // field initializers run before this body.
        _floor = WalkableFloor.Current!;
    }

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData(1, 9, 2, 1, "")]
    [InlineData(1, 9, 7, 9, "3 6, 5 6")]
    [InlineData(7, 1, 13, 1, "9 6.5, 11 6.5")]
    [InlineData(1, 9, 12, 0.5f, "3 6, 5 6, 9 6.5, 11 6.5")]
    public void The_shortest_way_turns_at_corners_that_jut_out(float x, float z, float toX, float toZ, string turns)
    {
        Assert.True(_floor.FindWay(new Vector3(x, 7, z), new Vector3(toX, 0, toZ), _way));
        // Only the turns are compared, without start and goal. The wall ends at x 9.5 and 10.5 and
        // z 6, so a clearance of 0.5 puts its corners at 9 6.5 and 11 6.5.
        Assert.Equal(turns, string.Join(", ", _way[1..^1].Select(corner => $"{corner.X:0.#} {corner.Z:0.#}")));
        Assert.Equal((new Vector3(x, 1, z), new Vector3(toX, 1, toZ)), (_way[0], _way[^1]));
    }

    [Fact]
    public void A_shut_gate_ends_the_way_before_it_until_it_is_moved_aside()
    {
        var gate = _yard.Find("gate")!;
        var (from, to) = (new Vector3(1, 1, 9), new Vector3(13, 1, 9));
        Assert.True(_floor.FindWay(from, to, _way));
        gate.ActiveSelf = true;
        Assert.False(_floor.FindWay(from, to, _way));
        // A way that fails still leads as far as it can, here to the near side of the gate: 10
        // less half its width and the clearance.
        Assert.Equal(9, _way[^1].X, 0.05f);
        // The gate then starts at z 8 with its clearance, which opens a gap above the wall's 6.5.
        gate.Transform.LocalPosition += new Vector3(0, 0, 3);
        Assert.True(_floor.FindWay(from, to, _way));
    }

    [Fact]
    public void Casts_and_nearest_points_end_on_edges_that_face_the_floor()
    {
        Assert.True(_floor.Cast(new Vector3(7, 0, 1), new Vector3(13, 0, 7), out var hit));
        Assert.Equal((new Vector3(9, 1, 3), -Vector3.UnitX), (hit.Position, hit.Normal));
        // Going along an edge is no hit, but a step of 0.1 into it is.
        Assert.False(_floor.Cast(hit.Position, new Vector3(9, 0, 9), out _));
        Assert.True(_floor.Cast(hit.Position, new Vector3(9.1f, 0, 3), out _));
        Assert.True(_floor.FindClosestEdge(new Vector3(6, 0, 1), out hit));
        Assert.Equal(new FloorHit(new Vector3(6, 1, 0), Vector3.UnitZ, 1), hit);
        Assert.False(_floor.FindNearest(new Vector3(23, 0, 4), 2.9f, out _));
        Assert.True(_floor.FindNearest(new Vector3(23, 0, 4), 3.1f, out var nearest));
        Assert.Equal(new Vector3(20, 1, 4), nearest);
        // The well's radius of 1 grows to 1.5, so it covers z up to 6.5.
        Assert.False(_floor.Contains(new Vector3(16, 1, 6.4f)));
        Assert.Equal(new Vector3(20, 1, 10), _floor.Corners.Aggregate(Vector3.Max));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Among_clutter_a_walker_arrives_wherever_a_way_leads_and_never_slips_off(int seed)
    {
        var random = new Random(seed);
        for (var i = 0; i < 14; i++)
        {
            var clutter = new SceneObject("clutter").Add(
                new FloorObstacle { Radius = i % 2 * 0.4f, Size = new Vector2(2, 0.3f) });
            (clutter.Transform.Position, clutter.Transform.Rotation) =
                (Anywhere(), (Anywhere() - Anywhere()).ToRotation());
        }
        for (var trip = 0; trip < 40; trip++)
        {
            // A random point may lie in the notch or in clutter, so the start is first brought
            // onto the floor. The goal is not, and the walk below heads for the end of the way
            // found.
            _floor.FindNearest(Anywhere(), 100, out var at);
            var goal = Anywhere();
            var arrives = _floor.FindWay(at, goal, _way);
            Assert.All(_way.Zip(_way.Skip(1)), leg => Assert.False(_floor.Cast(leg.First, leg.Second, out _)));
            Assert.Equal(arrives, _floor.FindWay(goal, at, []));
            for (var step = 0; arrives && Vector3.Distance(at, _way[^1]) > 0.1f; step++)
            {
                at = Slide(at, (_floor.NextCorner(at, goal) - at).Normalized() * 0.1f);
                Assert.True(step < 800, $"Stuck at {at} on the way to {goal}");
            }
            // Pushes on blindly for up to 20 units, so that the walker is pressed against edges
            // and into corners.
            var heading = (Anywhere() - Anywhere()).Normalized();
            for (var step = 0; step < 100; step++) at = Slide(at, heading * 0.2f);
        }

        Vector3 Anywhere() => new(random.NextSingle() * 20, 0, random.NextSingle() * 10);
    }

    [Fact]
    public void Asking_for_the_next_corner_allocates_nothing()
    {
        var (from, to) = (new Vector3(1, 0, 9), new Vector3(19, 0, 5));
        // The first call may set up what later ones reuse, so only the second is measured.
        _floor.NextCorner(from, to);
        var before = GC.GetAllocatedBytesForCurrentThread();
        _floor.NextCorner(from, to);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Theory]
    [InlineData("0 0, 4 4", "a.xml:1: outline: an outline has at least three corners")]
    [InlineData("0 0, 4 4, 4 0, 0 4", "a.xml:1: outline: the outline crosses itself between <0, 0> and <4, 4>")]
    public void A_faulty_outline_is_told_with_its_line(string outline, string fault)
    {
        var content = new TestContent { ["a.xml"] = $"""<WalkableFloor space="true" outline="{outline}"/>""" };
        Assert.Equal(fault, content.Store().Load<Template>("a").Error?.Message);
    }

    /// <summary>Up to an edge and then along it, as units move.</summary>
    private Vector3 Slide(Vector3 at, Vector3 step)
    {
        if (_floor.Cast(at, at + step, out var hit))
        {
            // What is left of the step loses its part into the edge and gains 0.001 away from it.
            // With the normal (-1, 0, 0), a rest of (0.06, 0, 0.08) becomes (-0.001, 0, 0.08). The
            // second cast may stop at another edge, and its hit is the result.
            var left = at + step - hit.Position;
            _floor.Cast(
                hit.Position, hit.Position + left - hit.Normal * (Vector3.Dot(left, hit.Normal) - 0.001f), out hit);
        }
        Assert.True(_floor.Contains(hit.Position), $"From {at} by {step} off the floor at {hit.Position}");
        return hit.Position;
    }
}
