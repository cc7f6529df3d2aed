namespace Tarnel.Engine;

/// <summary>A named flow of time. Clocks form a tree: pausing or scaling one does the same to all below it.</summary>
public sealed class Clock
{
    private readonly List<Clock> _children = [];
    private float _scale = 1;

    public Clock(string name, Clock? parent = null)
    {
        Name = name;
        Parent = parent;
        parent?._children.Add(this);
    }

    public string Name { get; }
    public Clock? Parent { get; }
    public bool Paused { get; set; }

    /// <summary>Seconds that passed on this clock since it was made.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds that the present frame lasts on this clock.</summary>
    public float Delta { get; private set; }

    public float Scale
    {
        get => _scale;
        set => _scale = float.IsFinite(value) && value >= 0
            ? value
            : throw new ArgumentOutOfRangeException(nameof(value), value, $"Clock {Name}: a scale is 0 or more");
    }

    /// <summary>The clock of that name below this one, made on first use.</summary>
    public Clock Child(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name) return child;
        }
        return new Clock(name, this);
    }

    internal void Advance(float delta)
    {
        Delta = Paused ? 0 : delta * _scale;
        Time += Delta;
        foreach (var child in _children) child.Advance(Delta);
    }
}
