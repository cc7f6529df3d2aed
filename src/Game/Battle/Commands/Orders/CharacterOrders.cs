using System.Numerics;

namespace Tarnel.Battle;

public sealed class CharacterSingleAttackCommandAction() : StateCommandAction(UnitState.Attack);

/// <summary>The whole chain of blows.</summary>
public sealed class CharacterSequentialAttackCommandAction() : StateCommandAction(UnitState.Attack)
{
    protected override void Order()
    {
        Controller.IsForceChain = true;
        base.Order();
    }

    protected override void OnEnd() => Controller.IsForceChain = false;
}

public sealed class CharacterSpecialAttackCommandAction : CommandAction<CharacterUnitController>
{
    // It may have lost its points, or its leave, on the way to the target.
    protected override void Order()
    {
        if (AiController?.IsEnough(ActionLabel.SpecialAttack) != false) Controller.DoSpecial();
        else AiLogger.Log($"{AiController.Tag}[{GetType().Name}] SkipCommand is not Enough ActionLabel.SpecialAttack");
    }
}

/// <summary>The party's element attack, if three specials have filled the field.</summary>
public sealed class CharacterElementAttackCommandAction : CommandAction<CharacterUnitController>
{
    protected override void Order() => Controller.TryUseMagicSpecial();
}

public sealed class CharacterUseSkillCommandAction : CommandAction<CharacterUnitController>
{
    [Field] public int SkillSlotId { get; set; }

    protected override void Order()
    {
        if (!Controller.CanPayFor(SkillSlotId)) return;
        var needsAlly = Controller.GetSkillData(SkillSlotId)?.EfficacyGroupData?.NeedsSelect() == true;
        var ally = Controller.AllyTargetController ?? Controller;
        Controller.TryUseSkill(SkillSlotId, needsAlly ? BattleManager.Instance?.GetTeamId(ally.Object) ?? 0 : 0);
    }
}

public sealed class CharacterSwitchToBuddyCommandAction : CommandAction<CharacterUnitController>
{
    protected override void Watch()
    {
        if (Controller.BattleTeamData is { } team
            && BattleManager.Instance!.CheckCanMemberSwitch(team.SlotId, out var next))
        {
            EventDispatcher.I.RaiseEvent(new BattleAIBuddySwitchEvent { SlotId = team.SlotId, TargetType = next });
        }
        Finish();
    }
}

/// <summary>Waits a moment, or until the attack that its target has announced is over.</summary>
public sealed class CharacterWaitPredictionCommandAction : CommandAction<CharacterUnitController>
{
    private const float WAIT_TIME_MAX = 0.5f;

    private EnemyUnitController? _enemy;
    private string? _animationId;

    protected override void Order()
    {
        ForceIdle();
        _enemy = Controller.IsTargetAttackAnimeContinuous();
        _animationId = _enemy?.TimelineAnimator.CurrentAnimation?.Id;
        AiLogger.Log($"{AiController?.Tag}WaitPrediction START T:({_enemy?.Object.Name}) A:({_animationId})");
    }

    protected override void Watch()
    {
        var goesOn = _enemy.Exists()
            && _enemy is { IsAlive: true, IsDown: false, TimelineAnimator: { IsPaused: false } animator }
            && animator.CurrentAnimation?.Id == _animationId;
        if (goesOn && Elapsed < WAIT_TIME_MAX) return;
        AiLogger.Log($"{AiController?.Tag}WaitPrediction END T:({Elapsed:F}) {(goesOn ? "" : "It is over")}");
        Finish();
    }
}

/// <summary>Keeps near the player's character until there is something to fight.</summary>
public sealed class CharacterFollowLeaderCommandAction : CommandAction<CharacterUnitController>
{
    private const float FindInterval = 1f / 12, OffsetInterval = 0.15f;

    private Vector3 _offset;
    private bool _isRunning;

    [Field] public float IdleDistance { get; set; }

    /// <summary>Each follower stops at a place of its own, this far around the leader.</summary>
    [Field] public float OffsetRange { get; set; }

    protected override void Order()
    {
        FindEnemy();
        DrawOffset();
    }

    protected override void Watch()
    {
        if (Every(FindInterval)) FindEnemy();
        if (AiController is not { IsPause: false } ai
            || BattleManager.Instance is not { CurrentPlayer: { } leader } battle
            || battle is { AutoModeEnabled: true, IsBattleMode: true }
            || ai.IsTerritoryInvasion(Controller.TargetController))
        {
            Finish();
            return;
        }
        var distance = Vector3.Distance(leader.Position + _offset, Controller.Position);
        // One who has stopped lets the leader get a little ahead, or it would start and stop in every other frame.
        var wasRunning = _isRunning;
        _isRunning = distance > IdleDistance * (wasRunning ? 1 : 1.5f);
        if (_isRunning) MoveTo(isRun: true, leader.Position + _offset);
        else if (wasRunning && Every(OffsetInterval)) DrawOffset();
    }

    private void FindEnemy()
    {
        if (BattleManager.Instance is { IsWin: false }) AiController?.FindTarget();
    }

    private void DrawOffset() => _offset =
        new Vector3(BattleRandom.Range(-OffsetRange, OffsetRange), 0, BattleRandom.Range(-OffsetRange, OffsetRange));
}
