/*
 * Checks colliders alone and in a world: overlaps, bounds, nearest points, contacts and rays. Add
 * makes an object named after its shape, with an Ear if it shall listen. Contacts are worked out
 * when the world steps, so the tests move or switch things first, call Step and compare what the
 * ears wrote to the shared list in that step.
 */
using System.Numerics;
using Tarnel.Engine.Triggers;

namespace Tarnel.Engine.Tests.Triggers;

public sealed class ColliderTests : IDisposable
{
    private readonly World _world = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Each pair is tried just inside and just outside its edge. A box turned by 45 degrees reaches
    /// 0.707 and the other shape 0.5, so they part at 1.207. A lying capsule reaches 1, which gives
    /// 1.5 with a box; at 30 degrees its axis ends 0.25 to the side, which gives 1.25 with an
    /// upright one.
    /// </summary>
    [Theory]
    [InlineData("box", "box", 0, 0.99f, 1.01f)]
    [InlineData("box", "box", 45, 1.2f, 1.22f)]
    [InlineData("box", "ball", 45, 1.2f, 1.22f)]
    [InlineData("ball", "ball", 0, 0.99f, 1.01f)]
    [InlineData("capsule", "box", 90, 1.49f, 1.51f)]
    [InlineData("capsule", "capsule", 30, 1.24f, 1.26f)]
    public void Shapes_touch_up_to_their_true_edges(
        string first, string second, float roll, float touching, float apart)
    {
        var (a, b) = (Add(first), Add(second));
        a.Transform.Rotation = Angles.ToRotation(new Vector3(0, 0, roll));
        // Seen from a slant, so that their bounds along the axes overlap in both cases.
        var slanted = new SceneObject("slanted");
        a.Object.SetParent(slanted);
        b.Object.SetParent(slanted);
        slanted.Transform.Rotation = Angles.ToRotation(new Vector3(20, 40, 10));
        b.Transform.LocalPosition = new Vector3(touching, 0, 0);
        Assert.True(a.Overlaps(b) && b.Overlaps(a));
        b.Transform.LocalPosition = new Vector3(apart, 0, 0);
        Assert.False(a.Overlaps(b) || b.Overlaps(a));
    }

    /// <summary>
    /// The scale of -2 takes the centre from x = 1 to -2 and the width to 2, so the box spans -3 to
    /// -1 with its minimum still below its maximum. A point inside is its own closest point.
    /// </summary>
    [Fact]
    public void A_box_follows_a_mirrored_parent()
    {
        var unit = new SceneObject("unit");
        unit.Transform.LocalScale = new Vector3(-2, 1, 1);
        var box = new SceneObject("reach", unit).Add(new BoxCollider { Center = new Vector3(1, 0.5f, 0) });
        Assert.Equal(new Bounds(new Vector3(-3, 0, -0.5f), new Vector3(-1, 1, 0.5f)), box.Bounds);
        Assert.Equal(new Vector3(-1, 1, 0), box.ClosestPoint(new Vector3(5, 5, 0)));
        Assert.Equal(new Vector3(-2, 0.2f, 0), box.ClosestPoint(new Vector3(-2, 0.2f, 0)));
    }

    /// <summary>
    /// Only the box listens, so each event gives one line. Switching the walker off and on between
    /// two steps counts as leaving and entering. A forbidden pair of layers ends a contact, and so
    /// does destroying the other collider, whose exit is still told in the next step.
    /// </summary>
    [Fact]
    public void A_contact_is_entered_stayed_in_and_left_also_by_going_or_coming_back()
    {
        var zone = Add("box", listens: true);
        var walker = Add("ball", x: 5);
        Assert.Equal("", Step());
        walker.Transform.Position = default;
        Assert.Equal("box enter ball", Step());
        Assert.Equal("box stay ball", Step());
        walker.Enabled = false;
        walker.Enabled = true;
        Assert.Equal("box exit ball, box enter ball", Step());
        _world.Colliders.SetTouching(Layers.Player, Layers.Default, false);
        zone.Object.Layer = Layers.Player;
        Assert.Equal("box exit ball", Step());
        zone.Object.Layer = Layers.Enemy;
        Step();
        walker.Object.DestroyNow();
        Assert.Equal("box exit ball", Step());
        Assert.Equal("", Step());
    }

    /// <summary>
    /// The bullet overlaps both neighbours, as 0.9 is less than 0.5 + 0.5. It switches itself off
    /// on entering the box; the box still hears of that contact, but none with the capsule is made.
    /// Being inactive, the bullet hears no exit.
    /// </summary>
    [Fact]
    public void What_a_contact_switches_off_makes_no_more_in_that_step()
    {
        var bullet = Add("ball", listens: true);
        bullet.Get<Ear>()!.OnEnter = () => bullet.Object.ActiveSelf = false;
        Add("box", x: -0.9f, listens: true);
        Add("capsule", x: 0.9f, listens: true);
        Assert.Equal("ball enter box, box enter ball", Step());
        Assert.Equal("box exit ball", Step());
    }

    /// <summary>
    /// Compares the contacts gathered through enter and exit over 20 frames with a plain test of
    /// all pairs. The fixed seed makes a failure repeatable.
    /// </summary>
    [Fact]
    public void A_crowd_in_motion_has_the_contacts_that_asking_all_pairs_finds()
    {
        var random = new Random(3);
        string[] shapes = ["box", "ball", "capsule"];
        var crowd = Enumerable.Range(0, 60).Select(i => Add(shapes[i % 3], listens: true)).ToList();
        for (var frame = 0; frame < 20; frame++)
        {
            foreach (var one in crowd)
            {
                one.Transform.Position = new Vector3(random.NextSingle(), 0, random.NextSingle()) * 12;
            }
            // Set after the loop so that it stays for this step. A collider without a valid place
            // must not touch anything or disturb the contacts of the rest; it gets a normal
            // position again in the next frame.
            crowd[frame].Transform.Position = new Vector3(float.NaN);
            Step();
            var others = crowd.Where(one => one != crowd[frame]).ToList();
            Assert.All(others, one => Assert.Equal(
                others.Where(other => other != one && one.Overlaps(other)).ToHashSet(), one.Get<Ear>()!.Touching));
        }
    }

    /// <summary>
    /// At a height of 0.3 a ball is 0.4 wide to each side, so the one at 3 is hit at 2.6 with the
    /// normal (-0.8, 0.6). The box at 5 is on a layer not asked for, and the ball at 0, in which
    /// the ray starts, is no hit. The three places go to the nearest, although 11 and 13 lie on the
    /// ray too.
    /// </summary>
    [Fact]
    public void A_ray_finds_the_nearest_on_its_layers_in_order()
    {
        foreach (var x in new[] { 7, 0, 13, 3, 11, 5, 9, -3 })
        {
            Add(x % 3 == 0 ? "ball" : "box", x).Object.Layer = x == 5 ? Layers.Player : Layers.Enemy;
        }
        var ray = new Ray(new Vector3(0, 0.3f, 0), Vector3.UnitX);
        var hits = new RayHit[3];
        Assert.Equal(3, _world.Colliders.Raycast(ray, hits, 100, LayerMask.Of(Layers.Enemy, Layers.Gimmick)));
        Assert.Equal([2.6f, 6.5f, 8.6f], hits.Select(hit => MathF.Round(hit.Distance, 3)));
        Assert.Equal(0, Vector3.Distance(new Vector3(-0.8f, 0.6f, 0), hits[0].Normal), 0.02f);
        Assert.Equal(-Vector3.UnitX, hits[1].Normal);
        // The limit of 2.5 ends just before the first hit at 2.6; the ray at 0.51 passes just
        // above the tops at 0.5.
        Assert.False(_world.Colliders.Raycast(ray, out _, 2.5f, LayerMask.All));
        Assert.False(
            _world.Colliders.Raycast(ray with { Origin = new Vector3(0, 0.51f, 0) }, out _, 100, LayerMask.All));
    }

    private Collider Add(string shape, float x = 0, bool listens = false)
    {
        var made = new SceneObject(shape);
        made.Transform.Position = new Vector3(x, 0, 0);
        if (listens) made.Add(new Ear(_heard));
        return made.Add<Collider>(
            shape switch { "box" => new BoxCollider(), "ball" => new SphereCollider(), _ => new CapsuleCollider() });
    }

    private string Step()
    {
        _heard.Clear();
        _world.Step();
        return string.Join(", ", _heard);
    }

    private sealed class Ear(List<string> heard) : Component, ITriggerEnter, ITriggerStay, ITriggerExit
    {
        public HashSet<Collider> Touching { get; } = [];
        public Action? OnEnter { get; set; }

        /// <summary>
        /// The contact is noted before OnEnter runs, so it is on record even if the action switches
        /// this object off.
        /// </summary>
        public void OnTriggerEnter(Collider other)
        {
            heard.Add($"{Object} enter {other.Object}");
            Touching.Add(other);
            OnEnter?.Invoke();
        }

        public void OnTriggerStay(Collider other) => heard.Add($"{Object} stay {other.Object}");

        public void OnTriggerExit(Collider other)
        {
            heard.Add($"{Object} exit {other.Object}");
            Touching.Remove(other);
        }
    }
}
