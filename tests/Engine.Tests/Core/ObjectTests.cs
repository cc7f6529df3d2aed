/*
 * Checks the life of scene objects and their components: the order of hooks, updates and
 * destruction, failures within a frame, rectangle layout and changes of parent. Most tests put a
 * Probe on an object, step the world and compare the calls it noted. The layout and parent tests
 * need no step, as places are right as soon as they are read.
 */
using System.Numerics;

namespace Tarnel.Engine.Tests.Core;

public sealed class ObjectTests : IDisposable
{
    private readonly World _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void HooksRunInOrderAndOnlyWhileActive()
    {
        var parent = new SceneObject("parent") { ActiveSelf = false };
        var probe = new SceneObject("child", parent).Add<Probe>();
        _world.Step();
        // Even "create" waits until the parents are active too.
        Assert.Empty(probe.Calls);

        parent.ActiveSelf = true;
        // Create and enable run inside the assignment; start waits for the next frame.
        Assert.Equal(["create", "enable"], probe.Calls);
        _world.Step();
        Assert.Equal(["create", "enable", "start", "update", "late"], probe.Calls);

        probe.Calls.Clear();
        probe.Enabled = false;
        _world.Step();
        probe.Enabled = true;
        probe.Object.Destroy();
        // Destroy only marks the object: it still gets the update and late update of the coming
        // frame, and is gone after them.
        Assert.True(probe.Exists());
        _world.Step();
        Assert.Equal(["disable", "enable", "update", "late", "disable", "destroy"], probe.Calls);
        Assert.False(probe.Exists());
        Assert.True(probe.Object.Lifetime.IsCancellationRequested);
    }

    [Fact]
    public void LowerUpdateOrderRunsFirstThenOlderFirst()
    {
        var order = new List<string>();
        var holder = new SceneObject("holder");
        holder.Add<Probe>(p => p.OnUpdate = () => order.Add("second"));
        holder.Add<Probe>(p => p.OnUpdate = () => order.Add("third"));
        // Added last but run first, because its order of -1 outranks age.
        holder.Add<EarlyProbe>(p => p.OnUpdate = () => order.Add("first"));
        _world.Step();
        Assert.Equal(["first", "second", "third"], order);
    }

    [Fact]
    public void DestroyedInItsOwnUpdateItFinishesSafelyAndOthersGoOn()
    {
        var holder = new SceneObject("holder");
        var finished = false;
        var first = holder.Add<Probe>(p => p.OnUpdate = () =>
        {
            p.Object.DestroyNow();
            finished = true;
        });
        var other = new SceneObject("other").Add<Probe>();
        _world.Step();
        Assert.True(finished);
        Assert.Contains("update", other.Calls);
        Assert.Equal("destroy", first.Calls[^1]);

        using var log = Log.Capture();
        // Using a destroyed object is logged and does not throw.
        holder.ActiveSelf = true;
        Assert.Contains("destroyed", Assert.Single(log.Lines).Text);
    }

    [Fact]
    public void AFailingComponentIsReportedOnceAndTheFrameGoesOn()
    {
        new SceneObject("bad", new SceneObject("root")).Add<Probe>(p => p.OnUpdate = () => throw new("boom"));
        var other = new SceneObject("other").Add<Probe>();
        using var log = Log.Capture();
        _world.Step();
        _world.Step();
        // Two frames ran, yet there is one report, which names the object by its path.
        Assert.Equal("Update of root/bad:Probe: boom", Assert.Single(log.Errors));
        Assert.Equal(2, other.Calls.Count(c => c == "update"));
    }

    [Fact]
    public void RectanglesFollowTheirAnchorsAlsoWhenHidden()
    {
        var root = SceneObject.CreateRect("root");
        root.Rect.Size = new Vector2(1000, 500);
        var hidden = SceneObject.CreateRect("hidden", root);
        hidden.ActiveSelf = false;
        hidden.Rect.Fill(new Vector4(10, 20, 30, 40));
        // The margins take 10 + 30 from the width and 20 + 40 from the height. The centre moves by
        // half their difference: (10 - 30) / 2 and (20 - 40) / 2.
        Assert.Equal(new Vector2(960, 440), hidden.Rect.Size);
        Assert.Equal(new Vector3(-10, -10, 0), hidden.Rect.Position);

        var corner = SceneObject.CreateRect("corner", hidden);
        (corner.Rect.AnchorMin, corner.Rect.AnchorMax, corner.Rect.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        // The upper corner of the parent is its centre plus half its size: -10 + 480 and -10 +
        // 220.
        Assert.Equal(new Vector3(470, 210, 0), corner.Rect.Position);

        root.Rect.Size = new Vector2(2000, 500);
        Assert.Equal(new Vector2(1960, 440), hidden.Rect.Size);
        Assert.Equal(new Vector3(970, 210, 0), corner.Rect.Position);
    }

    [Fact]
    public void MovingToAnotherParentCanKeepThePlaceInTheWorld()
    {
        var turned = new SceneObject("turned");
        turned.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1);
        turned.Transform.LocalScale = new Vector3(2);
        var moved = new SceneObject("moved");
        moved.Transform.LocalPosition = new Vector3(1, 2, 3);
        moved.SetParent(turned, keepWorldPlace: true);
        // The parent's turn and scale must be undone in the local values, which leaves a rounding
        // error, hence the tolerance.
        Assert.True(Vector3.Distance(new Vector3(1, 2, 3), moved.Transform.Position) < 1e-5);
        // An object cannot go under its own child, as that would close a circle.
        Assert.Throws<InvalidOperationException>(() => turned.SetParent(moved));
    }

    private class Probe : Component, IUpdate, ILateUpdate
    {
        public List<string> Calls { get; } = [];
        public Action? OnUpdate { get; set; }

        protected override void OnCreate() => Calls.Add("create");
        protected override void OnEnable() => Calls.Add("enable");
        protected override void OnStart() => Calls.Add("start");
        protected override void OnDisable() => Calls.Add("disable");
        protected override void OnDestroy() => Calls.Add("destroy");
        public void LateUpdate() => Calls.Add("late");

        public void Update()
        {
            // Noted before the callback, so that "destroy" comes after "update" when the callback
            // destroys the object.
            Calls.Add("update");
            OnUpdate?.Invoke();
        }
    }

    [UpdateOrder(-1)]
    private sealed class EarlyProbe : Probe;
}
