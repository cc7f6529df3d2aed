using static Tarnel.Fadv.FieldObjcetEvent;

namespace Tarnel.Fadv;

/// <summary>
/// Beside the holder of a walkable field: keeps the player still while one talk or one question is open.
/// </summary>
public sealed class FadvFieldObjectHolder : Component
{
    /// <summary>Under the views of the screen.</summary>
    private const int BalloonOrder = 1;

    [Field] private readonly Template? _balloon = null;

    private Canvas? _canvas;

    public static FadvFieldObjectHolder? Instance => FadvHolder.Instance?.Get<FadvFieldObjectHolder>();

    public bool IsLockNovelTalk { get; private set; }

    public void LockNovelTalk() => Lock(true);
    public void UnlockNovelTalk() => Lock(false);

    public void OnTransitionEvent(TransitionType transitionType)
    {
        if (transitionType != TransitionType.NONE)
            EventDispatcher.I.RaiseEvent(new FieldObjcetEvent(EventType.TRANSITION, transitionType));
    }

    /// <summary>The origin where nothing leads to that screen.</summary>
    public Vector3 GetSpawnPosition(TransitionType transitionType) => Object.GetBelow<FadvFieldObject>()
        .FirstOrDefault(door => door.IsRunning && door.transitionType == transitionType)?.SpawnPosition ?? default;

    internal XIUIFieldBalloon? CreateBalloon(string owner)
    {
        _canvas ??= CanvasContainer.CreateCanvas("FieldCanvas", sortingOrder: BalloonOrder);
        var made = _balloon?.Create(_canvas.Object, balloon => balloon.Name = "Balloon_" + owner);
        made?.Rect.Pivot = new Vector2(0.5f, 0);
        return made?.Get<XIUIFieldBalloon>();
    }

    protected override void OnCreate() => EventDispatcher.I.AddEventListener<FieldObjcetEvent>(OnFieldObjectEvent);

    protected override void OnDestroy()
    {
        EventDispatcher.I.RemoveEventListener<FieldObjcetEvent>(OnFieldObjectEvent);
        if (_canvas.Exists()) _canvas.Object.Destroy();
    }

    private void OnFieldObjectEvent(FieldObjcetEvent e)
    {
        if (e.eventType == EventType.EXIT) UnlockNovelTalk();
    }

    private void Lock(bool isLocked) => Get<FadvHolder>()?.AllowPlayerInput(!(IsLockNovelTalk = isLocked));
}
