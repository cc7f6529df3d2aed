namespace Pelk.Animation;

/// <summary>Scales objects between two sizes as the window grows from square to wide.</summary>
public sealed class AspectScaleFitter : Component, IUpdate
{
    public enum UpdateTiming { Manual, Start, Always }

    [Field] private readonly List<SceneObject> _targets = [];
    [Field] private readonly float _minAspect = 1.333333f, _minAspectScale = 1;
    [Field] private readonly float _maxAspect = 1.778666f, _maxAspectScale = 1;
    [Field] private readonly UpdateTiming _updateTiming = UpdateTiming.Manual;

    /// <param name="value">From 0, the least scale, to 1; below 0 the window's shape decides.</param>
    public void UpdateScales(float value = -1)
    {
        var size = World.Screen.Size;
        var share = value >= 0 ? value : (size.X / size.Y - _minAspect) / (_maxAspect - _minAspect);
        var scale = new Vector3(float.Lerp(_minAspectScale, _maxAspectScale, Math.Clamp(share, 0, 1)));
        foreach (var target in _targets) target.Transform.LocalScale = scale;
    }

    public void Update()
    {
        if (_updateTiming == UpdateTiming.Always) UpdateScales();
    }

    protected override void OnStart()
    {
        if (_updateTiming != UpdateTiming.Manual) UpdateScales();
    }
}
