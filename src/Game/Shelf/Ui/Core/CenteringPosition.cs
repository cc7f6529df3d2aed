namespace VkoUI;

/// <summary>Works out where the members of a row stand when it is centred.</summary>
public sealed class CenteringPosition : Component
{
    /// <summary>What the row is centred in, in place of its own object.</summary>
    [Field] public RectTransform? parent { get; set; }

    /// <summary>The gap between two members.</summary>
    [Field] public float span { get; set; }

    /// <summary>The x of a member's pivot, from the left edge.</summary>
    public float GetCenterdPosition(IReadOnlyList<RectTransform> children, int index)
    {
        var total = children.Sum(child => child.Size.X + span) - span;
        var before = children.Take(index).Sum(child => child.Size.X + span);
        return ((parent ?? Object.Rect).Size.X - total) / 2 + before - children[index].LocalRect.X;
    }
}
