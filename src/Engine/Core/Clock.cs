namespace Tarnel.Engine;

/// <summary>
/// A named flow of time. Clocks form a tree: pausing or scaling one does the same to all below it, from that moment
/// on, also for the rest of the present frame.
/// </summary>
public sealed class Clock
{
    private readonly List<Clock> _children = [];
    private float _frame;

    public Clock(string name, Clock? parent = null)
    {
        (Name, Parent) = (name, parent);
        parent?._children.Add(this);
        (_frame, Rate) = (parent?._frame ?? 0, parent?.Rate ?? 1);
    }

    /// <summary>Raised when its <see cref="Rate"/> has changed, through itself or a clock above it.</summary>
    public event Action? Changed;

    public string Name { get; }
    public Clock? Parent { get; private set; }
    public IReadOnlyList<Clock> Children => _children;

    public bool Paused
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public float Scale
    {
        get;
        set
        {
            field = float.IsFinite(value) && value >= 0
                ? value
                : throw new ArgumentOutOfRangeException(nameof(value), value, $"Clock {Name}: a scale is 0 or more");
            Refresh();
        }
    } = 1;

    /// <summary>How fast it runs, with all clocks above it; 0 while one of them is paused.</summary>
    public float Rate { get; private set; }

    /// <summary>Seconds that passed on this clock since it was made, counted at the beginning of each frame.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds that the present frame lasts on this clock.</summary>
    public float Delta => _frame * Rate;

    /// <summary>The clock of that name below this one, made on first use.</summary>
    public Clock Child(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name) return child;
        }
        return new Clock(name, this);
    }

    /// <summary>Takes it out of its tree; it and all below it stand still for good.</summary>
    public void Remove()
    {
        Parent?._children.Remove(this);
        (Parent, Changed) = (null, null);
        Advance(0);
    }

    internal void Advance(float frame)
    {
        _frame = frame;
        Time += Delta;
        foreach (var child in _children) child.Advance(frame);
    }

    private void Refresh()
    {
        var rate = Paused ? 0 : Scale * (Parent?.Rate ?? 1);
        if (rate == Rate) return;
        Rate = rate;
        for (var i = 0; i < _children.Count; i++) _children[i].Refresh();
        Changed?.Invoke();
    }
}
