namespace Tarnel.Engine.Tweens;

/// <summary>All tweens of a world. Each belongs to an owner: where that is a scene object or a component, the tween
/// follows its clock and ends with it. Stepping allocates nothing.</summary>
public sealed class TweenSet
{
    // Frames add up in floating point: a tween of 30 frames must end with the 30th.
    private const double Rounding = 1e-6;

    private readonly World _world;
    private readonly List<TweenState> _running = [];
    private readonly Stack<TweenState> _free = [];
    private long _lastId;

    internal TweenSet(World world)
    {
        _world = world;
        world.On(FramePhase.Tweens, Step);
    }

    public int Count => _running.Count;

    /// <summary>Changes a number; the setter gets the owner, so that it need not capture anything.</summary>
    public Tween Run<T>(T owner, float from, float to, float seconds, Action<T, float> set) where T : class =>
        Start(owner, new Vector4(from), new Vector4(to), seconds, set,
            static (object o, Delegate s, in Vector4 value) => ((Action<T, float>)s)((T)o, value.X));

    public Tween Run<T>(T owner, Vector2 from, Vector2 to, float seconds, Action<T, Vector2> set) where T : class =>
        Start(owner, new Vector4(from, 0, 0), new Vector4(to, 0, 0), seconds, set,
            static (object o, Delegate s, in Vector4 value) => ((Action<T, Vector2>)s)((T)o, value.AsVector2()));

    public Tween Run<T>(T owner, Vector3 from, Vector3 to, float seconds, Action<T, Vector3> set) where T : class =>
        Start(owner, new Vector4(from, 0), new Vector4(to, 0), seconds, set,
            static (object o, Delegate s, in Vector4 value) => ((Action<T, Vector3>)s)((T)o, value.AsVector3()));

    public Tween Run<T>(T owner, Color from, Color to, float seconds, Action<T, Color> set) where T : class =>
        Start(owner, new Vector4(from.R, from.G, from.B, from.A), new Vector4(to.R, to.G, to.B, to.A), seconds, set,
            static (object o, Delegate s, in Vector4 value) =>
                ((Action<T, Color>)s)((T)o, new Color(value.X, value.Y, value.Z, value.W)));

    /// <summary>Calls back after some time, unless the owner's tweens are ended before.</summary>
    public Tween Call(object owner, float seconds, Action call) =>
        Start(owner, default, default, seconds, null, null).Then(call);

    public void End(long id, TweenEnd how = TweenEnd.Cancel)
    {
        if (id != 0 && _running.Find(state => state.Id == id) is { } found) End(found, how);
    }

    /// <summary>Ends all tweens of an owner; those of a scene object include those of its components.</summary>
    public void EndOf(object owner, TweenEnd how = TweenEnd.Cancel)
    {
        for (int i = 0, count = _running.Count; i < count; i++)
        {
            if (_running[i].IsOf(owner)) End(_running[i], how);
        }
    }

    public void EndGroup(object group, TweenEnd how = TweenEnd.Cancel)
    {
        for (int i = 0, count = _running.Count; i < count; i++)
        {
            if (group.Equals(_running[i].Group)) End(_running[i], how);
        }
    }

    public void Pause(object owner, bool paused = true)
    {
        foreach (var state in _running)
        {
            if (state.IsOf(owner)) state.Paused = paused;
        }
    }

    internal void End(TweenState state, TweenEnd how)
    {
        if (state.Id == 0) return;
        // First of all, for the callbacks may end the same tweens again.
        state.Id = 0;
        if (how == TweenEnd.Finish) Set(state, state.EndsAtStart ? 0 : 1);
        if (how == TweenEnd.Cancel)
        {
            state.Waiting?.TrySetCanceled();
            return;
        }
        if (state.Completed is { } completed) _world.Guard(state.Owner, "Tween's completion", completed);
        state.Waiting?.TrySetResult();
    }

    private Tween Start(
        object owner, in Vector4 from, in Vector4 to, float seconds, Delegate? setter, TweenSetter? apply)
    {
        if (!_free.TryPop(out var state)) state = new TweenState(this);
        state.Begin(++_lastId, owner, seconds);
        (state.From, state.To, state.Setter, state.Apply) = (from, to, setter, apply);
        state.Clock = state.Object?.Clock ?? _world.Clock;
        _running.Add(state);
        return new Tween(state);
    }

    private void Step()
    {
        // One that is started by another begins with the next frame.
        for (int i = 0, count = _running.Count; i < count; i++)
        {
            var state = _running[i];
            if (state.Id == 0) continue;
            if (state.IsOrphan) End(state, TweenEnd.Cancel);
            else if (!state.Paused) Advance(state);
        }
        RemoveEnded();
    }

    private void Advance(TweenState state)
    {
        state.Elapsed += state.Clock.Delta;
        if (state.Elapsed < -Rounding) return;
        var turn = Math.Floor((state.Elapsed + Rounding) / state.Seconds);
        if (state.Seconds <= 0 || turn >= state.Turns)
        {
            End(state, TweenEnd.Finish);
            return;
        }
        var k = Math.Max(0, (float)(state.Elapsed / state.Seconds - turn));
        var isBack = state.PingPong && turn % 2 == 1;
        if (!Set(state, isBack ? 1 - k : k)) End(state, TweenEnd.Cancel);
    }

    private bool Set(TweenState state, float k)
    {
        try
        {
            state.SetValue(k);
            return true;
        }
        catch (Exception e)
        {
            _world.Report(state.Owner, "Tween", e);
            return false;
        }
    }

    private void RemoveEnded()
    {
        var kept = 0;
        for (var i = 0; i < _running.Count; i++)
        {
            var state = _running[i];
            if (state.Id != 0)
            {
                _running[kept++] = state;
                continue;
            }
            state.Clear();
            _free.Push(state);
        }
        _running.RemoveRange(kept, _running.Count - kept);
    }
}
