namespace Tarnel.Battle;

/// <summary>An exit. It opens when the stage's fight is won, and ends the stage once.</summary>
public class StageClearCollisionGimmick : CollisionGimmick
{
    public enum Direction { None, Left, Right, Up, Down, Custom }

    [Field] private readonly bool _priority = false;
    [Field] private readonly Direction _direction = Direction.None;
    [Field] private readonly SceneObject? _arrowObject = null;

    /// <summary>What bars it, with the clips "Open" and "Shut".</summary>
    [Field] private readonly ClipPlayer? _door = null;

    /// <summary>From 1; without one it leads to the stage that is next in order.</summary>
    [Field] public int NextStageNumber { get; set; }

    [Field] public int NextSpawnPointNumber { get; set; }

    /// <summary>Whether a party that walks by itself takes this one of several.</summary>
    public bool IsAutoTarget => _priority;

    public bool IsActive { get; private set; }

    public virtual void SetActiveGimmick() => SetOpen(true);
    public virtual void DeactivateGimmick() => SetOpen(false);

    public override string ToString() =>
        _direction switch
        {
            Direction.Left => "< ", Direction.Right => "> ", Direction.Up => "^ ", Direction.Down => "v ", _ => "",
        }
        + "次のステージへ" + (NextStageNumber > 0 ? $"({NextStageNumber}-{NextSpawnPointNumber}へ)" : "")
        + (_priority ? "(優先)" : "");

    protected override void OnCreate()
    {
        base.OnCreate();
        DeactivateGimmick();
    }

    protected override void OnGimmickEnter(SceneObject actor) { }
    protected override void OnGimmickExit(SceneObject actor) { }

    protected override void OnGimmickStay(SceneObject actor)
    {
        if (!IsActive) return;
        IsActive = false;
        EventDispatcher.I.RaiseEvent(new BattleStageFinishEvent
        {
            IsWin = true, NextStageNumber = NextStageNumber, NextSpawnPointNumber = NextSpawnPointNumber,
        });
    }

    private void SetOpen(bool isOpen)
    {
        if (isOpen != IsActive) _door?.Play(isOpen ? "Open" : "Shut");
        IsActive = isOpen;
        _arrowObject?.ActiveSelf = isOpen && _direction != Direction.None;
    }
}
