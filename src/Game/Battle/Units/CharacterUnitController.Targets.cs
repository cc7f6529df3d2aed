namespace Tarnel.Battle;

// Whom a character aims at, and which dangers it sees.
public sealed partial class CharacterUnitController
{
    private float _keepTargetTimeRemain;
    private PlayerMode _playerMode;

    /// <summary>The player has tapped its target, which then stays until it falls.</summary>
    public bool IsTargetLocked { get; private set; }

    public void SetKeepTargetTimeRemain(float seconds) => _keepTargetTimeRemain = seconds;

    /// <summary>Takes an enemy that is close, else one ahead, else any; then an obstacle; at last the exit.</summary>
    public void SelectDirectionTarget()
    {
        if (DisableDirectionSupport || IsTargetLocked || _keepTargetTimeRemain > 0) return;
        if (BattleManager.Instance is not { BattleSettings: var settings } battle) return;
        _keepTargetTimeRemain = settings.KeepTargetTime;
        var target = battle.FindEnemyTargetByDistance(Position, settings.NearTargetRange)
            ?? battle.FindEnemyTargetByAngle(Position, DirectionVector, 180)
            ?? battle.FindEnemyTargetByAngle(Position, DirectionVector, 360)
            ?? battle.FindObstacleTarget(Position);
        if (target is not null)
        {
            SetTargetObject(target);
        }
        else if (battle is { IsExplorationQuest: true, MoveAssistEnabled: true, AutoModeEnabled: false })
        {
            ClearTargetObject();
        }
        else if (battle.PriorityClearGimmick is { } exit)
        {
            battle.SetTargetMarkerEnable(null);
            ClearTargetObject();
            SetTargetObject(exit.Object);
        }
    }

    public override void SetTargetObject(UnitController unit)
    {
        base.SetTargetObject(unit);
        if (IsActiveInput && this.IsAlive && TargetController is { IsEnemy: true } or { IsObstacle: true })
        {
            BattleManager.Instance?.SetTargetMarkerEnable(TargetController);
        }
    }

    public override void ClearTargetObject()
    {
        base.ClearTargetObject();
        _keepTargetTimeRemain = 0;
    }

    public void LockTargetObject(UnitController target)
    {
        if (DisableTargetSelectSupport) return;
        if (IsTargetLocked) TargetController?.SetLockMarker(false);
        SetTargetObject(target);
        IsTargetLocked = true;
        target.SetLockMarker(true);
        SoundManager.Instance.PlaySystemSe("BTL_SYS_TARGET_LOCK");
        BattleManager.Instance?.LockTarget(Object, true);
    }

    public void UnlockTargetObject(UnitController? target)
    {
        IsTargetLocked = false;
        target?.SetLockMarker(false);
        BattleManager.Instance?.LockTarget(Object, false);
    }

    public override void AddHit(UnitController receiver)
    {
        base.AddHit(receiver);
        SelectAttackTarget(receiver);
        if (receiver.IsEnemy) BattleManager.Instance?.BattleMode();
    }

    /// <summary>Whom it hits, it goes on attacking, unless that is in vain.</summary>
    public void SelectAttackTarget(UnitController receiver)
    {
        if (DisableTargetSelectSupport || IsTargetLocked || !receiver.IsEnemy || Settings is not { } settings) return;
        if (IsInVain(receiver)) return;
        if (receiver != TargetController) SetTargetObject(receiver);
        _keepTargetTimeRemain = settings.KeepTargetTime;
    }

    private bool IsWorthKeeping(UnitController target) =>
        target is { Object.IsActive: true, IsAlive: true, IgnoreTarget: false }
        && target is not ObstacleUnitController { IsDone: true } && (IsTargetLocked || !IsInVain(target));

    private static bool IsInVain(UnitController target) =>
        target is EnemyUnitController { IsOutOfReach: true } && BattleManager.Instance is { HasEnemyWithinReach: true };

    public void UpdateTarget()
    {
        _keepTargetTimeRemain = Math.Max(_keepTargetTimeRemain - BattleClocks.BattleDeltaTime, 0);
        var target = TargetController;
        if (target is null ? !IsTargetLocked : IsWorthKeeping(target)) return;
        if (IsTargetLocked) UnlockTargetObject(target);
        ClearTargetObject();
        SelectDirectionTarget();
    }

    public void ChangePlayerMode(PlayerMode mode)
    {
        if (mode != _playerMode) DefaultLogger.Log($"[{Object.Name}] PlayerMode: {_playerMode} -> {mode}");
        _playerMode = mode;
        if (mode != PlayerMode.AUTO || IsTargetLocked) return;
        ClearTargetObject();
        SelectDirectionTarget();
    }

    /// <summary>With help from the game, it runs to the exit that it aims at.</summary>
    public bool MoveToClearGimmick()
    {
        if (TargetController is not null || !this.HasTarget()) return false;
        if (BattleManager.Instance is not ({ AutoModeEnabled: true } or { MoveAssistEnabled: true })) return false;
        this.StartAutoRunCommand(new StateCommand(UnitState.Wait), new Vector3(0.1f));
        return true;
    }

    /// <summary>
    /// Who stands beside an enemy in the picture may stand before or behind it, where a blow would pass it by. Without
    /// help in walking, the blow takes the player's character along to its target's line.
    /// </summary>
    public Vector3 FindStepToTarget()
    {
        if (!IsPlayerCharacter || BattleManager.Instance is not { AutoMode: BattleAutoMode.MANUAL }
            || TargetController is not { IsEnemy: true } target || FindStand(target) is not null)
        {
            return default;
        }
        var (gap, reach) = (this.GetTargetDistanceVectorFromDamageCollider(), ReachOf(blow: 1).Z);
        if (gap.X >= ReachOf(blow: 2).X || gap.Z < reach) return default;
        var length = Math.Min(gap.Z - reach, CharacterAttackStateAction.LongestStep);
        var step = Vector3.UnitZ * MathF.CopySign(length, target.Position.Z - Position.Z);
        return IsLedAgainst(step) || this.IsDangerous(Position + step) ? default : step;
    }

    /// <summary>Whether a blow would reach its enemy from here, with the step that it takes into the depth.</summary>
    public bool IsNearEnoughToStrike() => TargetController is { IsEnemy: true }
        && this.IsTargetWithin(ReachOf(blow: 1) + Vector3.UnitZ * CharacterAttackStateAction.LongestStep);

    private Vector3 ReachOf(int blow) =>
        CharacterUnitUtils.GetDistanceThreshold(AIController, this, UnitState.Attack, blow);
}
