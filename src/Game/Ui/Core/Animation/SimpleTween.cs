namespace VkoUI;

/// <summary>A simple tween of a target between two values.</summary>
public abstract class SimpleTween<TTarget, TValue> : SimpleTweenBase where TTarget : class where TValue : notnull
{
    [Field] public TTarget? Target { get; set; }
    [Field] public TValue From { get; set; } = default!;
    [Field] public TValue To { get; set; } = default!;

    /// <summary>Where on its curve it is, for those that have a second one.</summary>
    protected float CurvePosition { get; private set; }

    /// <param name="target">Without one, it keeps the one that it has.</param>
    public void Play(TValue from, TValue to, float duration, TTarget? target = null, float rate = 0)
    {
        (From, To, Duration, Target) = (from, to, duration, target ?? Target);
        Play(rate);
    }

    [Spare] public void PlayReverse(TValue from, TValue to, float duration, TTarget? target = null, float rate = 0)
    {
        (From, To, Duration, Target) = (from, to, duration, target ?? Target);
        PlayReverse(rate);
    }

    /// <param name="share">Beyond 0 to 1 where the curve overshoots.</param>
    protected abstract void Apply(TTarget target, float share);

    protected sealed override void OnPlaying(float curvePos)
    {
        CurvePosition = curvePos;
        if (Target is null or Component { IsDestroyed: true } or Transform { Object.IsDestroyed: true })
        {
            IsPlaying = false;
        }
        else Apply(Target, AnimationCurve.At(curvePos));
    }
}

public sealed class SimpleTweenLocalPosition : SimpleTween<Transform, Vector3>
{
    private Vector3 _startPosition;

    /// <summary>Whether the values count from where this component's own object stood when it was created.</summary>
    [Field] public bool IsRelativePosition { get; set; } = true;

    protected override void OnCreate() => _startPosition = Transform.LocalPosition;

    protected override void Apply(Transform target, float share) =>
        target.LocalPosition = Vector3.Lerp(From, To, share) + (IsRelativePosition ? _startPosition : default);
}

public sealed class SimpleTweenScale : SimpleTween<Transform, Vector3>
{
    protected override void Apply(Transform target, float share) => target.LocalScale = Vector3.Lerp(From, To, share);
}
