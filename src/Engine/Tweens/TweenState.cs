namespace Tarnel.Engine.Tweens;

internal delegate void TweenSetter(object owner, Delegate setter, in Vector4 value);

/// <summary>All of one tween, reused after its end.</summary>
internal sealed class TweenState(TweenSet set)
{
    public readonly TweenSet Set = set;

    /// <summary>0 once it has ended.</summary>
    public long Id;
    public object Owner = null!;
    public SceneObject? Object;
    public Clock Clock = null!;
    public Delegate? Setter;
    public TweenSetter? Apply;
    public Vector4 From;
    public Vector4 To;
    public float Seconds;

    /// <summary>Seconds since the first change began; below 0 during the delay.</summary>
    public double Elapsed;
    public int Turns;
    public bool PingPong;
    public bool Paused;
    public Ease Ease;
    public KeyCurve? Curve;
    public object? Group;
    public Action? Completed;
    public TaskCompletionSource? Waiting;

    public bool IsOrphan => Object is { IsDestroyed: true } || Owner is Component { IsDestroyed: true };

    public bool EndsAtStart => PingPong && Turns % 2 == 0;

    public bool IsOf(object owner) => Owner == owner || (Object is not null && Object == owner);

    public void Begin(long id, object owner, float seconds)
    {
        (Id, Owner, Seconds) = (id, owner, seconds);
        Object = owner as SceneObject ?? (owner as Component)?.Object;
        (Elapsed, Turns, PingPong, Paused, Ease) = (0, 1, false, false, Ease.Linear);
    }

    public void SetValue(float k)
    {
        if (Setter is null) return;
        var shape = Curve?.At(k) ?? Ease.At(k);
        // In this form the ends are met exactly.
        Apply!(Owner, Setter, From * (1 - shape) + To * shape);
    }

    /// <summary>Lets go of everything, so that a tween in reserve keeps nothing alive.</summary>
    public void Clear()
    {
        (Owner, Object, Clock, Setter, Apply) = (null!, null, null!, null, null);
        (Curve, Group, Completed, Waiting) = (null, null, null, null);
    }
}
