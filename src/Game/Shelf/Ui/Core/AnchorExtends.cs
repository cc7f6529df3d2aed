namespace VkoUI;

/// <summary>Holds its object at one side of a sibling that moves or grows.</summary>
public sealed class AnchorExtends : Component, ILateUpdate
{
    public enum TargetSide { Top, Bottom, Left, Right }

    public enum Mode { WhenEnabled, OnUpdate }

    /// <summary>What is moved in place of its own object.</summary>
    [Field] public RectTransform? rectTransform { get; set; }

    [Field] public RectTransform? target { get; set; }
    [Field] public TargetSide targetSide { get; set; }

    /// <summary>Added to the side: up and to the right above 0.</summary>
    [Field] public float padding { get; set; }

    [Field] public Mode mode { get; set; } = Mode.OnUpdate;

    public void SetAnchorPosition()
    {
        if (target is null) return;
        var axis = targetSide is TargetSide.Left or TargetSide.Right ? 0 : 1;
        var corner = targetSide is TargetSide.Top or TargetSide.Right ? target.LocalRect.Max : target.LocalRect.Min;
        var moved = rectTransform ?? Object.Rect;
        var position = moved.LocalPosition;
        position[axis] = target.LocalPosition[axis] + corner[axis] * target.LocalScale[axis] + padding;
        moved.LocalPosition = position;
    }

    public void LateUpdate()
    {
        if (mode == Mode.OnUpdate) SetAnchorPosition();
    }

    protected override void OnEnable() => SetAnchorPosition();
}
