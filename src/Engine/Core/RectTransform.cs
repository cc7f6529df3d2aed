using Tarnel.Engine.Ui;

namespace Tarnel.Engine;

/// <summary>
/// The place of an object of the user interface: a rectangle held by anchors, which are fractions of the parent's
/// rectangle. Place and size are right whenever they are read, also for hidden objects.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 Half = new(0.5f);

    private Vector2 _anchorMin = Half;
    private Vector2 _anchorMax = Half;
    private Vector2 _pivot = Half;
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);
    private float _z;

    public Vector2 AnchorMin { get => Settled(ref _anchorMin); set => SetSize(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => Settled(ref _anchorMax); set => SetSize(ref _anchorMax, value); }

    /// <summary>
    /// The point of the rectangle that it is placed, turned and scaled by, as a fraction of its size.
    /// </summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value) return;
            _pivot = value;
            NotifyResized();
            Invalidate();
        }
    }

    /// <summary>From the anchors' own pivot point to this one's.</summary>
    public Vector2 AnchoredPosition
    {
        get => Settled(ref _anchoredPosition);
        set
        {
            if (_anchoredPosition == value) return;
            _anchoredPosition = value;
            Invalidate();
        }
    }

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    public Vector2 SizeDelta { get => Settled(ref _sizeDelta); set => SetSize(ref _sizeDelta, value); }

    public Vector2 Size
    {
        get
        {
            Settle();
            return PresentSize;
        }
        set => SizeDelta = _anchorMin == _anchorMax ? value : value - (_anchorMax - _anchorMin) * ParentRect.Size;
    }

    /// <summary>The rectangle in its own space, where the pivot is the origin.</summary>
    public Rect LocalRect
    {
        get
        {
            var size = Size;
            var min = -_pivot * size;
            return new Rect(min.X, min.Y, size.X, size.Y);
        }
    }

    /// <summary>What its content and its layout would like it to measure.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            Settle();
            return new Vector2(LayoutNode.Needs(this, 0).Preferred, LayoutNode.Needs(this, 1).Preferred);
        }
    }

    /// <summary>From the anchored corners inwards: distance of the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    /// <summary>Distance of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * _pivot;
        }
    }

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + AnchoredPosition, _z);
        set
        {
            if (_z != value.Z)
            {
                _z = value.Z;
                Invalidate();
            }
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    private Rect ParentRect => Object.Parent?.Transform is RectTransform parent ? parent.LocalRect : default;

    private Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect;
            return parent.Min + parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
        }
    }

    /// <summary>Fills the parent's rectangle, less these margins: left, bottom, right, top.</summary>
    public void Fill(Vector4 margins = default)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = new Vector2(margins.X, margins.Y);
        OffsetMax = new Vector2(-margins.Z, -margins.W);
    }

    /// <summary>A point of the picture in the rectangle's own space.</summary>
    public Vector2 FromPicture(Vector2 point)
    {
        // A canvas is drawn flat, so two dimensions are enough.
        var m = WorldMatrix;
        var area = m.M11 * m.M22 - m.M12 * m.M21;
        // What is scaled to nothing is nowhere.
        if (area == 0) return new Vector2(float.PositiveInfinity);
        var (x, y) = (point.X - m.M41, point.Y - m.M42);
        return new Vector2(x * m.M22 - y * m.M21, y * m.M11 - x * m.M12) / area;
    }

    /// <summary>Has the layouts that it is part of worked out again, before anything of them is read.</summary>
    public void MarkLayout()
    {
        var top = this;
        Layout?.Group?.Forget();
        while (top.TakesPart && top.Object.Parent?.Transform is RectTransform { Layout.Group: { } group } parent)
        {
            group.Forget();
            top = parent;
        }
        if (top.Layout is { IsEmpty: false } node) Object.World.Layouts.Add(node);
    }

    /// <summary>Its layout components, where it has any.</summary>
    internal LayoutNode? Layout { get; private set; }

    /// <summary>The size as it stands, while layouts are being worked out.</summary>
    internal Vector2 PresentSize { get; private set; } = new(100);

    internal Vector2 PresentParentSize => (Object.Parent?.Transform as RectTransform)?.PresentSize ?? default;

    /// <summary>Whether the layout of its parent counts it in.</summary>
    internal bool TakesPart => Object.ActiveSelf && Layout?.Element is not { Ignore: true };

    /// <summary>Gives it a place, counted from the left or the top, and a size along one axis.</summary>
    internal void Place(int axis, float position, float size)
    {
        StretchAlong(axis, axis, axis);
        ResizeAlong(axis, size);
        var pivot = axis == 0 ? position + size * _pivot.X : -position - size * (1 - _pivot.Y);
        if (_anchoredPosition[axis] == pivot) return;
        _anchoredPosition[axis] = pivot;
        Invalidate();
    }

    internal void StretchAlong(int axis, float from, float to)
    {
        if (_anchorMin[axis] == from && _anchorMax[axis] == to) return;
        (_anchorMin[axis], _anchorMax[axis]) = (from, to);
        Resize();
        Invalidate();
    }

    internal void ResizeAlong(int axis, float size)
    {
        _sizeDelta[axis] = size - (_anchorMax[axis] - _anchorMin[axis]) * PresentParentSize[axis];
        if (Resize()) Invalidate();
    }

    internal override void CopyFrom(Transform other)
    {
        if (other is RectTransform rect)
        {
            (_anchorMin, _anchorMax, _pivot) = (rect._anchorMin, rect._anchorMax, rect._pivot);
            (_anchoredPosition, _sizeDelta, _z) = (rect._anchoredPosition, rect._sizeDelta, rect._z);
            if (Resize()) MarkLayout();
        }
        base.CopyFrom(other);
    }

    internal override void Settle() => Object.World.Layouts.Settle(this);

    internal override void ChildrenChanged()
    {
        if (Layout?.Group is not null) MarkLayout();
    }

    internal override void ParentChanged()
    {
        Resize();
        MarkLayout();
    }

    internal override void ComponentChanged(Component component)
    {
        if (component is LayoutPart)
        {
            Layout ??= new LayoutNode(this);
            Layout.ReadComponents();
        }
        else if (component is not IPreferredSize)
        {
            return;
        }
        MarkLayout();
    }

    private Vector2 Settled(ref Vector2 field)
    {
        Settle();
        return field;
    }

    private void SetSize(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        if (Resize()) MarkLayout();
        Invalidate();
    }

    /// <summary>Brings the size in line with anchors and parent, here and in what is stretched below.</summary>
    private bool Resize()
    {
        var size = (_anchorMax - _anchorMin) * PresentParentSize + _sizeDelta;
        if (size == PresentSize) return false;
        PresentSize = size;
        NotifyResized();
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Transform is RectTransform child && child._anchorMin != child._anchorMax && child.Resize())
            {
                child.MarkLayout();
            }
        }
        return true;
    }

    private void NotifyResized()
    {
        var components = Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is IResized resized) resized.OnResized();
        }
    }
}
