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
        if (AiController?.Means.IsEnough(ActionLabel.SpecialAttack) != false) Controller.DoSpecial();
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
    private const float FindInterval = 1f / 12, PlaceInterval = 0.25f;

    /// <summary>Between two who follow: so much lies between them along the stage, and half as much in its depth.</summary>
    private const float Elbow = 0.85f;

    /// <summary>Who has stopped lets the leader get so many times farther ahead before it runs again.</summary>
    private const float Patience = 2.5f;

    private Vector3 _offset;
    private bool _isRunning;

    [Field] public float IdleDistance { get; set; }

    /// <summary>How far from the leader the first of them stops, on the side on which it is.</summary>
    [Field] public float OffsetRange { get; set; }

    protected override void Order()
    {
        FindEnemy();
        ChoosePlace();
    }

    protected override void Watch()
    {
        if (Every(FindInterval)) FindEnemy();
        if (AiController is not { IsPause: false } ai
            || BattleManager.Instance is not { CurrentPlayer: { } leader } battle
            || battle is { AutoModeEnabled: true, IsBattleMode: true }
            || ai.Targets.IsTerritoryInvasion(Controller.TargetController))
        {
            Finish();
            return;
        }
        var distance = Vector3.Distance(leader.Position + _offset, Controller.Position);
        var wasRunning = _isRunning;
        _isRunning = distance > IdleDistance * (wasRunning ? 1 : Patience);
        if (_isRunning && (!wasRunning || Every(PlaceInterval))) ChoosePlace();
        ai.Places.PlaceByLeader = _isRunning ? _offset : null;
        if (_isRunning) MoveTo(isRun: true, leader.Position + _offset);
    }

    protected override void OnEnd() => AiController?.Places.PlaceByLeader = null;

    private void FindEnemy()
    {
        if (BattleManager.Instance is { IsWin: false }) AiController?.Targets.FindTarget();
    }

    /// <summary>
    /// The first in the row beside the leader where nobody else stands or runs to; where there is none, it waits.
    /// </summary>
    private void ChoosePlace()
    {
        if (BattleManager.Instance is not { CurrentPlayer: { } leader } battle) return;
        var taken = battle.Party.Select(team => team.ActiveMember)
            .Where(member => member.Ctrl is { IsAlive: true } other && other != leader && other != Controller)
            .Select(member => member.AICtrl?.Places.PlaceByLeader ?? member.Ctrl!.Position - leader.Position).ToList();
        _offset = PlacesBeside(leader, taken.Count + 1).FirstOrDefault(
            place => !taken.Exists(other => MathF.Abs(other.X - place.X) < Elbow / 2),
            Controller.Position - leader.Position);
    }

    /// <summary>On its own side up to the wall, then on the other; who runs has nobody before him.</summary>
    private IEnumerable<Vector3> PlacesBeside(UnitController leader, int count)
    {
        var side = SideOf(Controller, leader);
        int[] sides = leader.UnitState == UnitState.Move ? [side] : [side, -side];
        foreach (var at in sides)
        {
            for (var rank = 0; rank < count; rank++)
            {
                var place = leader.Position
                    + new Vector3(at * (OffsetRange + rank * Elbow), 0, (rank % 2 == 0 ? 1 : -1) * Elbow / 2);
                var floor = StageManager.Instance?.GetNearestPosition(place) ?? place;
                if (MathF.Abs(floor.X - place.X) > Elbow / 2) break;
                if (Controller.Shuns(floor)) continue;
                yield return (floor - leader.Position) with { Y = 0 };
            }
        }
    }

    /// <summary>Behind a leader who runs.</summary>
    private static int SideOf(UnitController unit, UnitController leader) => leader.UnitState == UnitState.Move
        ? -MathF.Sign(leader.DirectionVector.X)
        : unit.Position.X < leader.Position.X ? -1 : 1;
}
