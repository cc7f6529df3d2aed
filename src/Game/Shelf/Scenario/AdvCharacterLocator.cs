namespace Tarnel;

/// <summary>Named places beside a portrait, at which balloons can stand.</summary>
public sealed class AdvCharacterLocator : Component
{
    [Field] private readonly SceneObject? _balloonPointRoot = null;

    /// <summary>Whether they stay at the head, however tall the figure is.</summary>
    [Field] private readonly bool _balloonHeightLock = true;

    /// <summary>Its own object where there is no such place.</summary>
    public SceneObject GetBalloonPoint(string name) => _balloonPointRoot?.Find(name) ?? Object;

    public void UpdateLocator(AdvCharacterRenderer? renderer)
    {
        if (renderer is null || !_balloonHeightLock || _balloonPointRoot?.Transform is not { } root) return;
        root.LocalPosition = root.LocalPosition with { Y = renderer.HeightOffset };
    }

    protected override void OnCreate() => _balloonPointRoot?.ActiveSelf = false;
}
