namespace Tarnel.Engine.Ui;

/// <summary>Gives the children of its object their places, and their sizes where it is told to.</summary>
public abstract class LayoutGroup : LayoutPart
{
    private readonly LayoutNeeds[] _needs = new LayoutNeeds[2];
    private readonly bool[] _measured = new bool[2];
    private readonly bool[] _arranged = new bool[2];
    private readonly float[] _arrangedSize = new float[2];
    private float _measuredWidth;

    private Vector4 _padding;
    private Vector2 _alignment = Vector2.UnitY;

    /// <summary>Room that stays free inside the rectangle: left, bottom, right, top.</summary>
    [Field] public Vector4 Padding { get => _padding; set => Set(ref _padding, value); }

    /// <summary>Where the children stand when there is room left over: (0, 1) is the upper left.</summary>
    [Field] public Vector2 Alignment { get => _alignment; set => Set(ref _alignment, value); }

    /// <summary>The children that take part, in their order.</summary>
    protected List<RectTransform> Members { get; } = [];

    internal LayoutNeeds Needs(int axis)
    {
        // A height holds for the width that it was asked for.
        var width = Object.Rect.PresentSize.X;
        if (_measured[axis] && (axis == 0 || width == _measuredWidth)) return _needs[axis];
        if (!_measured[0]) ReadMembers();
        _needs[axis] = Measure(axis);
        _measured[axis] = true;
        _arranged[axis] = false;
        if (axis == 1) _measuredWidth = width;
        return _needs[axis];
    }

    internal void Arrange(int axis)
    {
        var needs = Needs(axis);
        var size = Object.Rect.PresentSize[axis];
        if (_arranged[axis] && _arrangedSize[axis] == size) return;
        _arranged[axis] = true;
        _arrangedSize[axis] = size;
        Arrange(axis, size, needs);
        foreach (var member in Members) member.Layout?.Group?.Arrange(axis);
    }

    internal void Forget()
    {
        _measured[0] = _measured[1] = false;
        _arranged[0] = _arranged[1] = false;
    }

    protected abstract LayoutNeeds Measure(int axis);

    /// <summary>Places the children along an axis of a rectangle of that size.</summary>
    protected abstract void Arrange(int axis, float size, LayoutNeeds needs);

    /// <summary>The padding of both sides together.</summary>
    protected float PaddingAlong(int axis) => axis == 0 ? _padding.X + _padding.Z : _padding.Y + _padding.W;

    /// <summary>The padding of the side from which places count: left, or top.</summary>
    protected float PaddingBefore(int axis) => axis == 0 ? _padding.X : _padding.W;

    /// <summary>How much of the room left over comes before the children.</summary>
    protected float AlignmentAlong(int axis) => axis == 0 ? _alignment.X : 1 - _alignment.Y;

    private void ReadMembers()
    {
        Members.Clear();
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Transform is RectTransform { TakesPart: true } rect) Members.Add(rect);
        }
    }
}
