namespace Tarnel.Engine;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Yield
{
    private readonly Func<bool>? _condition;
    private readonly object? _on;
    private readonly double _seconds;

    private Yield(double seconds = 0, Func<bool>? condition = null, object? on = null)
    {
        _seconds = seconds;
        _condition = condition;
        _on = on;
    }

    public static Yield NextFrame => default;

    /// <summary>Seconds of the clock that the routine's object follows.</summary>
    public static Yield Seconds(double seconds) => new(seconds);
    public static Yield Until(Func<bool> condition) => new(condition: condition);

    public static implicit operator Yield(Routine routine) => new(on: routine);
    public static implicit operator Yield(Task task) => new(on: task);

    /// <summary>Takes the time that has passed; answers whether the routine goes on.</summary>
    internal bool IsOver(ref double waited, float delta)
    {
        waited += delta;
        if (_condition is not null) return _condition();
        return _on switch
        {
            Routine routine => routine.HasEnded,
            Task task => task.IsCompleted,
            _ => waited >= _seconds - 1e-6,
        };
    }
}

/// <summary>
/// A method that runs in steps, one at most a frame. It runs at once up to its first wait and ends with the
/// deactivation or destruction of its object. Stopped by hand, it can go on later from where it stood.
/// </summary>
public sealed class Routine
{
    private readonly IEnumerator<Yield> _steps;
    private Yield _wait;
    private double _waited;
    private bool _stepping;

    internal Routine(Component owner, IEnumerator<Yield> steps)
    {
        Owner = owner;
        _steps = steps;
    }

    public Component Owner { get; }

    /// <summary>Whether it has run to its end, failed, or ended with its object.</summary>
    public bool HasEnded { get; private set; }
    public bool IsStopped { get; private set; }

    public void Stop() => IsStopped = true;

    public void Resume()
    {
        if (HasEnded || !IsStopped) return;
        IsStopped = false;
        Owner.World.Objects.Add(this);
    }

    /// <summary>Ends it for good.</summary>
    public void End()
    {
        if (HasEnded) return;
        HasEnded = true;
        // A routine that ends itself is disposed when its present step is over.
        if (!_stepping) _steps.Dispose();
    }

    internal bool IsIdle => HasEnded || IsStopped;

    /// <summary>Whether the frame loop has it in its list.</summary>
    internal bool IsListed;

    internal void Step(float delta)
    {
        if (_wait.IsOver(ref _waited, delta)) Advance();
    }

    internal void Advance()
    {
        _stepping = true;
        try
        {
            if (_steps.MoveNext()) _wait = _steps.Current;
            else HasEnded = true;
        }
        catch (Exception e)
        {
            HasEnded = true;
            Owner.World.Report(Owner, "Routine", e);
        }
        _stepping = false;
        _waited = 0;
        if (HasEnded) _steps.Dispose();
    }
}
