namespace VkoUI;

/// <summary>
/// Counts from one value to another, a step a frame. Its owner steps it, so it rests while that is hidden.
/// </summary>
public sealed class CounterAnimation
{
    private double _shown;
    private double _from;
    private double _to;
    private long _lastFrame;

    /// <summary>Seconds that the whole count takes, unless the speed's limits say otherwise.</summary>
    [Field] public float Duration { get; set; } = 0.5f;

    [Field] public float minNumParSec { get; set; } = 3;
    [Field] public float maxNumParSec { get; set; } = float.MaxValue;
    [Field] public bool ignoreTimescale { get; set; }

    public bool IsCounting { get; private set; }

    /// <summary>No single step upwards goes beyond it.</summary>
    internal double NextStop { get; set; } = double.MaxValue;

    /// <summary>Begins a count in place of the running one, with its first step.</summary>
    internal void Animation<T>(T owner, double from, double to) where T : Component, ICounted
    {
        (_shown, _from, _to, IsCounting) = (from, from, to, true);
        owner.ShowCount(from);
        _lastFrame = -1;
        Step(owner);
    }

    internal void Stop() => IsCounting = false;

    internal void Step<T>(T owner) where T : Component, ICounted
    {
        if (!IsCounting || _lastFrame == owner.World.Frame) return;
        _lastFrame = owner.World.Frame;
        if (_shown == _to)
        {
            IsCounting = false;
            owner.onComplete?.Invoke();
            return;
        }

        var wanted = Duration > 0 ? Math.Abs(_to - _from) / Duration : double.MaxValue;
        var speed = Math.Max(Math.Min(wanted, maxNumParSec), minNumParSec);
        var step = speed * (ignoreTimescale ? owner.World.RealClock : owner.Object.Clock).Delta;
        _shown = _to > _from ? Math.Min(Math.Min(_shown + step, NextStop), _to) : Math.Max(_shown - step, _to);
        owner.ShowCount(_shown);
    }
}

/// <summary>An effect that a <see cref="CounterAnimation"/> counts for.</summary>
internal interface ICounted : IAnimationPlayer
{
    void ShowCount(double value);
}
