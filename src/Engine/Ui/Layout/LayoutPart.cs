namespace Tarnel.Engine.Ui;

/// <summary>A component that has a say in the place or size of rectangles. An object has one of each kind.</summary>
public abstract class LayoutPart : Component
{
    /// <summary>Stores a setting and has the layout that it belongs to worked out again.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        // Settings are also written before the component has its object.
        Object?.Rect.MarkLayout();
    }
}

/// <summary>A component that gives its own rectangle its size.</summary>
public abstract class LayoutFitter : LayoutPart
{
    /// <summary>Sets the size along an axis, 0 or 1; the width is final when the height is asked for.</summary>
    internal abstract void Fit(RectTransform rect, int axis);
}

/// <summary>Says what an object needs in a layout, over what its content says.</summary>
public sealed class LayoutElement : LayoutPart
{
    private static readonly Vector2 Unset = new(-1);

    private Vector2 _minimum = Unset;
    private Vector2 _preferred = Unset;
    private Vector2 _flexible = Unset;
    private bool _ignore;

    /// <summary>Width and height that it doesn't go below; parts under 0 leave the word to the content.</summary>
    [Field] public Vector2 Minimum { get => _minimum; set => Set(ref _minimum, value); }
    [Field] public Vector2 Preferred { get => _preferred; set => Set(ref _preferred, value); }

    /// <summary>Its share, next to its siblings', of room that is left over.</summary>
    [Field] public Vector2 Flexible { get => _flexible; set => Set(ref _flexible, value); }

    /// <summary>Leaves it out of its parent's layout.</summary>
    [Field] public bool Ignore { get => _ignore; set => Set(ref _ignore, value); }

    internal LayoutNeeds Apply(LayoutNeeds needs, int axis) => new(
        _minimum[axis] >= 0 ? _minimum[axis] : needs.Minimum,
        _preferred[axis] >= 0 ? _preferred[axis] : needs.Preferred,
        _flexible[axis] >= 0 ? _flexible[axis] : needs.Flexible);
}
