namespace VkoUI;

/// <summary>Shows or hides its own object, or others.</summary>
public class XIUIVisible : XIUIData, IPart<bool>
{
    private bool _isVisible = true;

    /// <summary>Its own object, where neither this nor <see cref="TargetList"/> is given.</summary>
    [Field(Owns = true)] public SceneObject? Target { get; set; }

    [Field] public SceneObject[] TargetList { get; set; } = [];

    /// <summary>Shown while it is hidden.</summary>
    [Field] public SceneObject[] ReverseTargetList { get; set; } = [];

    [Spare] public bool IsVisible { get => _isVisible; set => Set(value); }

    public void Set(bool isVisible)
    {
        if (Get<XIUIVersion>() is { isActive: false }) return;
        _isVisible = isVisible;
        (Target ?? (TargetList.Length == 0 ? Object : null))?.ActiveSelf = isVisible;
        foreach (var target in TargetList) target.ActiveSelf = isVisible;
        foreach (var target in ReverseTargetList) target.ActiveSelf = !isVisible;
    }
}
