using System.Runtime.InteropServices;

namespace Tarnel.Engine.Ui;

/// <summary>Lays its children out side by side, from left to right.</summary>
public sealed class HorizontalGroup : RowGroup
{
    private protected override int Along => 0;
}

/// <summary>Lays its children out below each other, from top to bottom.</summary>
public sealed class VerticalGroup : RowGroup
{
    private protected override int Along => 1;
}

/// <summary>Children in a row or a column.</summary>
public abstract class RowGroup : LayoutGroup
{
    private readonly List<LayoutNeeds>[] _members = [[], []];
    private float _spacing;
    private bool _reverse;
    private bool _controlWidth;
    private bool _controlHeight;
    private bool _expandWidth;
    private bool _expandHeight;

    [Field] public float Spacing { get => _spacing; set => Set(ref _spacing, value); }

    /// <summary>Begins with the last child.</summary>
    [Field] public bool Reverse { get => _reverse; set => Set(ref _reverse, value); }

    /// <summary>Whether it sets the children's widths, after what they need; else they keep their own.</summary>
    [Field] public bool ControlWidth { get => _controlWidth; set => Set(ref _controlWidth, value); }
    [Field] public bool ControlHeight { get => _controlHeight; set => Set(ref _controlHeight, value); }

    /// <summary>Whether all children share in the width that is left over.</summary>
    [Field] public bool ExpandWidth { get => _expandWidth; set => Set(ref _expandWidth, value); }
    [Field] public bool ExpandHeight { get => _expandHeight; set => Set(ref _expandHeight, value); }

    /// <summary>The axis that the children follow each other on.</summary>
    private protected abstract int Along { get; }

    protected override LayoutNeeds Measure(int axis)
    {
        var members = _members[axis];
        members.Clear();
        var total = default(LayoutNeeds);
        foreach (var member in Members)
        {
            var needs = MeasureMember(member, axis);
            members.Add(needs);
            total = axis != Along ? LayoutNeeds.Max(total, needs) : new LayoutNeeds(
                total.Minimum + needs.Minimum, total.Preferred + needs.Preferred, total.Flexible + needs.Flexible);
        }
        var extra = PaddingAlong(axis);
        if (axis == Along) extra += _spacing * Math.Max(0, Members.Count - 1);
        return total with { Minimum = total.Minimum + extra, Preferred = total.Preferred + extra };
    }

    protected override void Arrange(int axis, float size, LayoutNeeds needs)
    {
        if (axis == Along) ArrangeAlong(axis, size, needs);
        else ArrangeAcross(axis, size - PaddingAlong(axis));
    }

    private void ArrangeAlong(int axis, float size, LayoutNeeds needs)
    {
        var position = PaddingBefore(axis);
        var surplus = size - needs.Preferred;
        var perShare = surplus > 0 && needs.Flexible > 0 ? surplus / needs.Flexible : 0;
        if (needs.Flexible == 0) position += Math.Max(0, surplus) * AlignmentAlong(axis);
        // Too little room shrinks all from what they prefer towards what they need.
        var shrinkable = needs.Preferred - needs.Minimum;
        var fullness = shrinkable > 0 ? Math.Clamp((size - needs.Minimum) / shrinkable, 0, 1) : 0;

        var members = CollectionsMarshal.AsSpan(_members[axis]);
        for (var i = 0; i < members.Length; i++)
        {
            var index = _reverse ? members.Length - 1 - i : i;
            var (minimum, preferred, flexible) = members[index];
            var room = minimum + (preferred - minimum) * fullness + flexible * perShare;
            Place(Members[index], axis, position, room);
            position += room + _spacing;
        }
    }

    private void ArrangeAcross(int axis, float room)
    {
        var members = CollectionsMarshal.AsSpan(_members[axis]);
        for (var i = 0; i < members.Length; i++)
        {
            var (minimum, preferred, flexible) = members[i];
            var taken = Math.Max(minimum, flexible > 0 ? room : Math.Min(room, preferred));
            Place(Members[i], axis, PaddingBefore(axis) + (room - taken) * AlignmentAlong(axis), taken);
        }
    }

    private void Place(RectTransform member, int axis, float position, float room)
    {
        var size = Controls(axis) ? room : member.PresentSize[axis];
        member.Place(axis, position + (room - size) * AlignmentAlong(axis), size);
    }

    private LayoutNeeds MeasureMember(RectTransform member, int axis)
    {
        LayoutNeeds needs;
        if (Controls(axis))
        {
            needs = LayoutNode.Needs(member, axis);
        }
        else
        {
            member.Layout?.Fitter?.Fit(member, axis);
            needs = LayoutNeeds.Fixed(member.PresentSize[axis]);
        }
        return Expands(axis) ? needs with { Flexible = Math.Max(1, needs.Flexible) } : needs;
    }

    private bool Controls(int axis) => axis == 0 ? _controlWidth : _controlHeight;
    private bool Expands(int axis) => axis == 0 ? _expandWidth : _expandHeight;
}
