namespace Tarnel.Battle;

/// <summary>Whom a mind is after, and whether that one is near enough.</summary>
public sealed class AITargets(AIController mind)
{
    private readonly List<UnitController> _living = [];
    private AITarget _target;
    private AIRange? _range;
    private (int TeamId, float Since) _mostHated;

    public void Prepare(AITarget target, AIRange? range) => (_target, _range) = (target, range);

    /// <summary>The kind of target of the running or the next entry, else that of the mode.</summary>
    public AITarget GetAITarget()
    {
        var entry = mind.Entry ?? (mind.Queued.TryPeek(out var next) ? next : null);
        return entry?.Data.Target is { } own and not (AITarget.NONE or AITarget.REFRESH_TARGET) ? own : ModeTarget;
    }

    public void FindTarget()
    {
        var (kind, opponents) = (GetAITarget(), Living(enemies: !mind.Unit.IsEnemy));
        if (opponents.Count == 0) return;
        ChangeTarget(kind switch
        {
            AITarget.COMBAT_RANDOM => opponents[BattleRandom.Range(0, opponents.Count)],
            AITarget.COMBAT_FAR => Nearest(opponents, farthest: true),
            // Before it is hit it hates nobody, and would stand there for as long as the party left it alone.
            AITarget.COMBAT_MOST_HATE when mind.Unit.GetMostHateAmountTeamId() is > 0 and var team =>
                BattleManager.Instance!.GetActiveMemberFromTeamId(team),
            _ => Nearest(opponents),
        });
    }

    /// <summary>Whom the player has locked on to stays.</summary>
    public void ChangeTarget(UnitController? target)
    {
        if (target is null || target == mind.Unit.TargetController || mind.Character is { IsTargetLocked: true }) return;
        AiLogger.Log($"{mind.Tag}[ChangeTarget] {mind.Unit.TargetController?.Object.Name} -> {target.Object.Name}");
        mind.Unit.SetTargetObject(target);
        if (mind.Unit.IsBoss) CheckBestTankAchievement(target);
    }

    /// <summary>Whether the running entry can act on a target; also true once its chase has taken too long.</summary>
    public bool IsTerritoryInvasion(UnitController? target)
    {
        if (mind.Entry is not { Data: var data } entry) return false;
        if (data.TimeLimitSec > 0 && entry.ElapsedTime >= data.TimeLimitSec)
        {
            AiLogger.Log($"{mind.Tag} TerritoryInvasion is force break. limit:{data.TimeLimitSec:F}");
            return true;
        }
        if (target is null) return false;
        var (size, way) = (GetActionTriggerSize(), target.Position - mind.Unit.Position);
        if (data.ActionTriggerAnchor == AIData.Anchor.CENTER)
        {
            var gap = mind.Unit.GetTargetDistanceVectorFromDamageCollider(target);
            // One who stands inside a large target has no gap, and may still be far from its middle.
            if (target.DamageTrigger is null) gap = Vector3.Abs(way);
            return gap.X < size.X && gap.Z < size.Z;
        }
        var ahead = way.X * mind.Unit.DirectionVector.X * (data.ActionTriggerAnchor == AIData.Anchor.FRONT ? 1 : -1);
        return ahead > 0 && ahead <= size.X && MathF.Abs(way.Z) < size.Z;
    }

    /// <summary>A character's own range for the action goes before what the entry says.</summary>
    public Vector3 GetActionTriggerSize() => mind.CurrentData is not { } data ? default
        : (GetRange(data.Action) is var own && own != Vector2.Zero ? own : data.ActionTriggerSize).AtHeight();

    public Vector2 GetRange(ActionLabel label) => label switch
    {
        >= ActionLabel.Attack_1 and <= ActionLabel.Attack_3 =>
            GetRange(UnitState.Attack, label - ActionLabel.Attack_1 + 1),
        >= ActionLabel.Skill_1 and <= ActionLabel.Skill_3 =>
            GetRange(UnitState.UseSkill, label - ActionLabel.Skill_1 + 1),
        ActionLabel.SpecialAttack => GetRange(UnitState.Special, 1),
        _ => default,
    };

    public Vector2 GetRange(UnitState state, int level) => FindRange(state, level)?.Size ?? default;
    public bool HasRange(UnitState state) => FindRange(state, null) is not null;

    private AITarget ModeTarget => mind.ModeCache is null ? AITarget.NONE
        : _target != AITarget.NONE ? _target
        : mind.ModeCache.Mode.Target;

    private AIRangeData? FindRange(UnitState state, int? level)
    {
        for (var i = 0; i < _range?.Ranges.Count; i++)
        {
            if (_range.Ranges[i] is var range && range.UnitState == state && range.TypeId == (level ?? range.TypeId))
            {
                return range;
            }
        }
        return null;
    }

    /// <summary>Those of one side who are on the field. The list serves until the next call.</summary>
    public List<UnitController> Living(bool enemies)
    {
        _living.Clear();
        if (BattleManager.Instance is not { } battle) return _living;
        if (enemies)
        {
            foreach (var enemy in battle.Enemies)
            {
                if (enemy is { CurrentHp: > 0, Ctrl: { IgnoreTarget: false } unit }) _living.Add(unit);
            }
            return _living;
        }
        foreach (var team in battle.Party)
        {
            if (team.ActiveMember is { CurrentHp: > 0, Ctrl: { } unit }) _living.Add(unit);
        }
        return _living;
    }

    /// <summary>Of several that are as near, the last.</summary>
    private UnitController? Nearest(List<UnitController> units, bool farthest = false)
    {
        var (best, least) = (default(UnitController), float.MaxValue);
        foreach (var unit in units)
        {
            var distance = Vector3.DistanceSquared(unit.Position, mind.Unit.Position) * (farthest ? -1 : 1);
            if (distance <= least) (best, least) = (unit, distance);
        }
        return best;
    }

    public void CheckTarget()
    {
        if (mind.DisableCheckTarget || ModeTarget == AITarget.NONE || BattleManager.Instance is not { } battle) return;
        if (battle.IsWin)
        {
            if (!mind.Unit.IsPlayerCharacter) ChangeTarget(battle.CurrentPlayer);
            return;
        }
        // The player steers, and the way there minds whom he runs against. In auto mode the strategy must choose.
        if (mind.Character is { IsActiveInput: true } && !mind.AutoModeEnabled) return;
        var isPushing = mind.Unit.CollidingUnitController is not null;
        mind.Unit.CollidingUnitController = null;
        if (isPushing && GetAITarget() != AITarget.COMBAT_MOST_HATE) mind.ElapsedJamTime += BattleClocks.BattleDeltaTime;
        if (mind.Unit.TargetController is not { } target)
        {
            FindTarget();
        }
        else if (mind.Character is not null && target.IsDead)
        {
            mind.HardInterrupt();
            mind.ForceEndState();
        }
        else
        {
            KeepTargetFit(battle, target);
        }
    }

    private void KeepTargetFit(BattleManager battle, UnitController target)
    {
        switch (GetAITarget())
        {
            case AITarget.COMBAT_MOST_HATE
                when target is CharacterUnitController { BattleTeamData: { IsTeamDead: false } team }:
                ChangeTarget(team.ActiveMember.Ctrl);
                return;
            case AITarget.COMBAT_SAME
                when battle.CurrentPlayer?.TargetController is { IsEnemy: true, IsAlive: true } same:
                ChangeTarget(same);
                return;
            case AITarget.COMBAT_ANOTHER when IsTakenByOther(battle, target):
                ChangeTarget(NearestEnemy(battle, bossOnly: false));
                break;
            case AITarget.COMBAT_BOSS:
                ChangeTarget(NearestEnemy(battle, bossOnly: true));
                break;
        }
        var isGone = mind.Unit.TargetController is not { IsAlive: true, Object.IsActive: true } kept
            || kept.IsEnemy == mind.Unit.IsEnemy || kept.IsObstacle;
        if (isGone) FindTarget();
        // Partners who are about to take the places of the fallen don't count as nobody.
        if (isGone && battle.Party.TrueForAll(static team => team.IsTeamDead)) mind.ModeCache?.HasSeenNobody = true;
    }

    /// <summary>The nearest boss, or else the nearest enemy that none of the others is after.</summary>
    private UnitController? NearestEnemy(BattleManager battle, bool bossOnly)
    {
        var enemies = Living(enemies: true);
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            if (bossOnly ? !enemies[i].IsBoss : IsTakenByOther(battle, enemies[i])) enemies.RemoveAt(i);
        }
        return Nearest(enemies);
    }

    private bool IsTakenByOther(BattleManager battle, UnitController enemy)
    {
        foreach (var team in battle.Party)
        {
            if (team.ActiveMember.Ctrl is { IsAlive: true } other && other != mind.Unit && other.TargetController == enemy)
            {
                return true;
            }
        }
        return false;
    }

    public void OnDefeatBossCheckBestTankAchievement(BattleDefeatBossCheckBestTankAchievement _) =>
        CheckBestTankAchievement(null);

    /// <summary>In a room, each team is credited with the seconds for which it kept a boss busy.</summary>
    private void CheckBestTankAchievement(UnitController? target)
    {
        if (!Roomnet.InRoom || mind.DisableCheckTarget) return;
        if ((target is null ? 0 : (target as CharacterUnitController)?.BattleTeamData?.TeamId) is not { } teamId)
        {
            return;
        }
        if (teamId == _mostHated.TeamId) return;
        var now = BattleManager.Instance?.ElapsedTime ?? 0;
        if (_mostHated.TeamId != 0 && (int)MathF.Ceiling(now - _mostHated.Since) is > 0 and var seconds)
        {
            RaiseEventSender.SendAchievementEvent(_mostHated.TeamId, Achievement.BestTank, seconds);
        }
        _mostHated = (teamId, now);
    }
}
