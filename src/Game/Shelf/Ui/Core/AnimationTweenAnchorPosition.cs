namespace VkoUI;

/// <summary>Puts its object on a way through other objects, by a number that clips move.</summary>
public sealed class AnimationTweenAnchorPosition : Component, ILateUpdate
{
    private TravelPath? _path;

    /// <summary>0 is the first point, 1 the second. A smooth way is travelled at an even pace instead.</summary>
    [Field] public float Value { get; set; }

    [Field] public bool IsSmooth { get; set; }
    [Field] public RectTransform[] positionList { get; set; } = [];

    /// <summary>Lays the smooth way through the points as they stand now.</summary>
    public void UpdateSpline()
    {
        // In the parent's space, so that the way moves with the view.
        var parent = Object.Parent!;
        _path ??= new SceneObject("path", parent).Add<TravelPath>();
        _path.Waypoints = [.. positionList.Select(point => parent.Transform.ToLocal(point.Position))];
    }

    public void LateUpdate()
    {
        var last = positionList.Length - 1;
        if (last < 1) return;
        var value = Math.Clamp(Value, 0, last);
        if (IsSmooth)
        {
            if (_path is null) UpdateSpline();
            Transform.Position = _path!.PositionAt(value / last, PathUnits.Share);
            return;
        }
        var i = Math.Min((int)value, last - 1);
        Transform.Position = Vector3.Lerp(positionList[i].Position, positionList[i + 1].Position, value - i);
    }

    protected override void OnDestroy() => _path?.Object.Destroy();
}
