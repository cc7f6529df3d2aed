/*
 * Runs what the components of a world have to do in each frame: first starts, the three kinds of
 * hooks, routines and, at the end, destruction. Add enters a component in the list of each hook
 * interface that it implements, and each pass first merges what was added since its last one, then
 * calls the hooks in order. Objects marked by DestroyLater stay listed until RemoveDestroyed, so
 * the passes check each component's state before calling it. A hook that throws is reported for
 * its component, and the pass goes on with the next.
 */
using System.Reflection;

namespace Tarnel.Engine;

/// <summary>Runs the hooks of all components, in execution order, then in order of creation.</summary>
internal sealed class ObjectSteps(World world)
{
    /// <summary>
    /// Shared by all instances, which is why OrderOf locks it; the attribute is looked up by
    /// reflection once per type.
    /// </summary>
    private static readonly Dictionary<Type, int> Orders = [];

    private readonly HookList<IUpdate> _updates = new();
    private readonly HookList<IAfterAnimation> _afterAnimations = new();
    private readonly HookList<ILateUpdate> _lateUpdates = new();
    private readonly List<Component> _unstarted = [];
    private readonly List<Routine> _routines = [];
    private readonly List<object> _destroyed = [];
    private long _lastId;

    public long NextId() => ++_lastId;

    public void Add(Component component)
    {
        _unstarted.Add(component);
        var order = OrderOf(component.GetType());
        _updates.Add(component, order);
        _afterAnimations.Add(component, order);
        _lateUpdates.Add(component, order);
    }

    /// <summary>
    /// A routine stopped and resumed before the next clean-up is still in the list. Without the
    /// flag it would be entered twice and step twice a frame.
    /// </summary>
    public void Add(Routine routine)
    {
        if (routine.IsListed) return;
        routine.IsListed = true;
        _routines.Add(routine);
    }

    public void DestroyLater(object what) => _destroyed.Add(what);

    public void Update()
    {
        StartNew();
        _updates.Merge();
        foreach (var (component, hook, _) in _updates.Items)
        {
            // Checked at the moment of the call, because a hook earlier in this pass may have
            // deactivated or destroyed this component.
            if (!component.IsRunning || !component.HasStarted) continue;
            try
            {
                hook.Update();
            }
            catch (Exception e)
            {
                world.Report(component, "Update", e);
            }
        }
    }

    public void AfterAnimation()
    {
        _afterAnimations.Merge();
        foreach (var (component, hook, _) in _afterAnimations.Items)
        {
            // Unlike the other two passes this one doesn't ask for HasStarted, so a hook can run
            // here before the component's start.
            if (!component.IsRunning) continue;
            try
            {
                hook.AfterAnimation();
            }
            catch (Exception e)
            {
                world.Report(component, "After-animation step", e);
            }
        }
    }

    public void LateUpdate()
    {
        _lateUpdates.Merge();
        foreach (var (component, hook, _) in _lateUpdates.Items)
        {
            if (!component.IsRunning || !component.HasStarted) continue;
            try
            {
                hook.LateUpdate();
            }
            catch (Exception e)
            {
                world.Report(component, "Late update", e);
            }
        }
    }

    public void StepRoutines()
    {
        // The count is taken beforehand: a routine that a step adds goes to the end of the list
        // and is first stepped in the next frame.
        for (int i = 0, count = _routines.Count; i < count; i++)
        {
            var routine = _routines[i];
            if (!routine.IsIdle) routine.Step(routine.Owner.Object.Clock.Delta);
        }
        // Idle routines leave only after the loop, so that its indices hold. Clearing the flag
        // lets a stopped routine be listed again when it resumes.
        _routines.RemoveAll(static r =>
        {
            if (!r.IsIdle) return false;
            r.IsListed = false;
            return true;
        });
    }

    public void RemoveDestroyed()
    {
        if (_destroyed.Count == 0) return;
        // What a destruction destroys in turn goes in the same frame.
        for (var i = 0; i < _destroyed.Count; i++)
        {
            if (_destroyed[i] is SceneObject sceneObject) sceneObject.DestroyNow();
            else ((Component)_destroyed[i]).Object.Remove((Component)_destroyed[i]);
        }
        _destroyed.Clear();
        _updates.RemoveDestroyed();
        _afterAnimations.RemoveDestroyed();
        _lateUpdates.RemoveDestroyed();
    }

    private void StartNew()
    {
        if (_unstarted.Count == 0) return;
        // A start may create more: those start in this frame too.
        for (var i = 0; i < _unstarted.Count; i++)
        {
            // A component that isn't running is passed over but stays in the list, to be tried
            // again each frame until it has started or is destroyed.
            if (_unstarted[i].IsRunning) _unstarted[i].Start();
        }
        _unstarted.RemoveAll(static c => c.HasStarted || c.IsDestroyed);
    }

    private static int OrderOf(Type type)
    {
        lock (Orders)
        {
            if (!Orders.TryGetValue(type, out var order))
            {
                // Types without the attribute get 0, so a negative order runs before them and a
                // positive one after.
                Orders[type] = order = type.GetCustomAttribute<UpdateOrderAttribute>()?.Order ?? 0;
            }
            return order;
        }
    }

    /// <summary>Components with one kind of hook. New ones wait aside, so that a running pass never changes.</summary>
    private sealed class HookList<T> where T : class
    {
        private readonly List<(Component Component, T Hook, int Order)> _new = [];

        public List<(Component Component, T Hook, int Order)> Items { get; private set; } = [];

        public void Add(Component component, int order)
        {
            if (component is T hook) _new.Add((component, hook, order));
        }

        public void Merge()
        {
            if (_new.Count == 0) return;
            // Creation order is nearly always kept: a component first activated late is sorted in by its id.
            Items.AddRange(_new);
            _new.Clear();
            for (var i = 1; i < Items.Count; i++)
            {
                // One neighbour out of order is enough to sort the whole list. With orders 0 and 5
                // listed, a new 0 lands behind the 5 and triggers it.
                if (Compare(Items[i - 1], Items[i]) <= 0) continue;
                Items.Sort(Compare);
                break;
            }
        }

        public void RemoveDestroyed()
        {
            Items.RemoveAll(static i => i.Component.IsDestroyed);
            _new.RemoveAll(static i => i.Component.IsDestroyed);
        }

        private static int Compare((Component Component, T, int Order) a, (Component Component, T, int Order) b)
        {
            var byOrder = a.Order.CompareTo(b.Order);
            // The id settles equal orders, since List.Sort doesn't keep equal items in their
            // sequence.
            return byOrder != 0 ? byOrder : a.Component.Id.CompareTo(b.Component.Id);
        }
    }
}
