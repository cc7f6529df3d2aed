namespace Pelk.Animation;

/// <summary>Holds one effect of a field at something that it follows, and ties its bind points.</summary>
public sealed class FadvFxManager : Component, ILateUpdate
{
    [Field] private readonly Template? _vfxTemplate = null;

    /// <summary>
    /// What the bind points hold on to, in their order; further ones hold on to the effect's own place.
    /// </summary>
    [Field] private readonly List<Transform> _attachPoints = [];

    [Field] private readonly Transform? _followObject = null;

    /// <summary>The first that is shown stands in while the followed object is hidden.</summary>
    [Field] private readonly List<SceneObject> _subFollowObjects = [];

    [Field] private readonly bool _positionAffectByRotation = false, _isFollowRotation = false;
    [Field] private readonly bool _addKVFXMarkerReceiver = true;
    [Field] private readonly Vector3 _vfxScale = Vector3.One;

    private SceneObject? _instance;

    [Field] public Vector3 additionalPosition { get; set; }
    [Field] public Vector3 additionalRotation { get; set; }

    public void UpdateBinder()
    {
        if (_instance is null || KVFXInstance.In(_instance) is not { } effect) return;
        foreach (var (index, point) in effect.BindPoints.Index())
            point.Target = _attachPoints.ElementAtOrDefault(index) ?? _instance.Transform;
    }

    public void DestroyChildren()
    {
        _instance?.Destroy();
        _instance = null;
    }

    public void LateUpdate()
    {
        if (_instance?.Transform is not { } place) return;
        var followed = _followObject is { Object.IsActive: false }
            ? _subFollowObjects.Find(static each => each.ActiveSelf)?.Transform ?? _followObject
            : _followObject ?? Transform;
        var rotation = (_isFollowRotation ? followed : Transform).Rotation * Angles.ToRotation(additionalRotation);
        var offset = _positionAffectByRotation ? Vector3.Transform(additionalPosition, rotation) : additionalPosition;
        (place.Position, place.Rotation, place.LocalScale) = (followed.Position + offset, rotation, _vfxScale);
    }

    protected override void OnCreate()
    {
        _instance = _vfxTemplate?.Create(Object);
        if (_addKVFXMarkerReceiver) _instance?.GetOrAdd<KVFXMarkerReceiver>();
        UpdateBinder();
    }
}

/// <summary>Beside an effect that travels: keeps the child "Bullet" between the children "Start" and "Goal".</summary>
public sealed class FadvBulletBinderManager : Component, ILateUpdate
{
    [Field] private readonly Vector3 _bulletStartAddPosition = default, _bulletGoalAddPosition = default;

    private Transform? _start, _bullet, _goal;

    /// <summary>From 0 at the start to 1 at the goal.</summary>
    [Field] public float value { get; set; }

    public void LateUpdate()
    {
        if (_start is null || _bullet is null || _goal is null) return;
        var effect = Get<FadvFxManager>();
        var (from, to) = (_start.LocalPosition + _bulletStartAddPosition, _goal.LocalPosition + _bulletGoalAddPosition);
        _bullet.LocalPosition =
            Vector3.Lerp(from, to, Math.Clamp(value, 0, 1)) + (effect?.additionalPosition ?? default);
        _bullet.LocalRotation = Angles.ToRotation(effect?.additionalRotation ?? default);
    }

    protected override void OnCreate() => (_start, _bullet, _goal) =
        (Object.Find("Start")?.Transform, Object.Find("Bullet")?.Transform, Object.Find("Goal")?.Transform);
}

/// <summary>Keeps one picture at the origin of its object, whatever a clip does to it.</summary>
public sealed class FadvSpriteManager : Component, IUpdate
{
    [Field] private readonly Template? _spriteTemplate = null;

    private SceneObject? _instance;

    public void DestroyChildren()
    {
        _instance?.Destroy();
        (_instance, Object.Name) = (null, "FadvSprite");
    }

    public void Update()
    {
        if (_instance is not null) TransformUtils.Init(_instance.Transform);
    }

    protected override void OnCreate() => _instance = _spriteTemplate?.Create(Object);
}
