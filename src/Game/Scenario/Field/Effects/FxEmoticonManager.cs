namespace Tarnel.Fadv;

/// <summary>
/// Keeps a sign over somebody's head, turned to the camera and on the side on which it began. Its pivot is mirrored for
/// that, and its parts are mirrored back, so that they can be read.
/// </summary>
public sealed class FxEmoticonManager : Component, ILateUpdate
{
    public enum Direct { Right, Left }

    private const int Behind = 6, InFront = 7;

    [Field] private readonly Transform? _selfBinder = null, _sideEmoteBinder = null, _centerEmoteBinder = null;

    /// <summary>The point that it follows; the head of the person above it, unless the document names one.</summary>
    [Field] private Transform? _topBinder;

    /// <summary>Beside a portrait it follows nothing.</summary>
    [Field] private readonly bool _isADV = false;

    [Field] private readonly bool _isAutoDirection = true, _isFollowTopBinder = true, _autoAdjustSize = true;
    [Field] private readonly Direct _direction = Direct.Right;
    [Field] private readonly float _scale = 1;

    /// <summary>
    /// From and to: the sizes of a camera without perspective, and the scale and the height at those.
    /// </summary>
    [Field] private readonly Vector2 _adjustSizes = new(1, 2), _adjustScales = new(0.6f, 1),
        _adjustHeights = new(-0.2f, 0);

    private KVFXInstance? _emoticonKVFX;
    private FadvPerson? _person;
    private Direct _startDirect;
    private float _zoom = 1;
    private bool _isStop = true;

    [Field] public SceneObject? EmoticonInstance { get; private set; }

    public void Setup(FadvPerson? person)
    {
        if (_isADV || (_person = person) is null) return;
        Object.SetParent(person!.Object);
        _topBinder ??= person.Actor?.Object.FindDeep("Face")?.Transform;
        EmoticonInstance?.Name = person.Object.Name + "_Emoticon";
    }

    public void Play(int trigger, bool inFront)
    {
        if (FindEffect() is not { } effect) return;
        effect.Object.ActiveSelf = true;
        effect.DrawLayer = inFront ? InFront : Behind;
        effect.Play();
        effect.KickTrigger(trigger);
    }

    /// <summary>False where it has no such sign.</summary>
    public bool Play(string sign)
    {
        var trigger = Array.IndexOf(FindEffect()?.TriggerName ?? [], sign);
        if (trigger > 0) Play(trigger, inFront: true);
        return trigger > 0;
    }

    public void LateUpdate()
    {
        if (_selfBinder is not { } pivot) return;
        if (_isADV)
        {
            _topBinder?.LocalScale = new Vector3(_scale);
            pivot.LocalScale = new Vector3(Transform.LocalScale.X > 0 ? 1 : -1, 1, 1) * _scale;
            return;
        }
        if (FindEffect() is not { IsPlaying: true } || _topBinder is null)
        {
            _isStop = true;
            return;
        }
        if (_isStop) Begin();
        _isStop = false;
        if (_isFollowTopBinder) Transform.Position = _topBinder.Position;
        if (World.Cameras.Main is { } camera) Transform.Rotation = camera.Transform.Rotation;
        var mirror = new Vector3(_startDirect == Direct.Left ? -1 : 1, 1, 1);
        _sideEmoteBinder?.LocalScale = mirror;
        _centerEmoteBinder?.LocalScale = mirror;
        pivot.LocalScale =
            mirror * _scale * (_autoAdjustSize ? float.Lerp(_adjustScales.X, _adjustScales.Y, _zoom) : 1);
        if (_autoAdjustSize)
            pivot.LocalPosition =
                pivot.LocalPosition with { Y = float.Lerp(_adjustHeights.X, _adjustHeights.Y, _zoom) };
    }

    private KVFXInstance? FindEffect() =>
        _emoticonKVFX ??= EmoticonInstance is null ? null : KVFXInstance.In(EmoticonInstance);

    /// <summary>It keeps the side to which they look now, and the size for this picture.</summary>
    private void Begin()
    {
        _startDirect = _isAutoDirection && _person is { } person
            ? MathF.Sin(float.DegreesToRadians(person.Facing)) < 0 ? Direct.Left : Direct.Right
            : _direction;
        if (World.Cameras.Main is { IsOrthographic: true, OrthographicSize: var size })
            _zoom = Math.Clamp((size - _adjustSizes.X) / (_adjustSizes.Y - _adjustSizes.X), 0, 1);
    }
}
