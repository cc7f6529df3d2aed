/*
 * Lets an animation change the numbers of the battle: efficacies, weaknesses, health, hate, boss
 * order and damage. The receivers check that the unit is of the kind they serve, then hand the
 * work to it or to the BattleManager. Damage rate, health and boss priority wait for the unit's
 * next step, while efficacies, hate and the forced attack are dealt with in the timeline's frame.
 * In a room, the health sync and the forced attack are left to the master client.
 */
namespace Tarnel.Battle;

public sealed class EfficacyGroupSignal : FrameSignal<EfficacyGroupReceiver>
{
    [Refers(Referent.EfficacyLabel)] public string EfficacyLabel { get; set; } = "";
    [Refers(Referent.EfficacyGroup)] public long EfficacyGroupId { get; set; }
}

public sealed class EfficacyGroupReceiver : FrameReceiver<EfficacyGroupSignal>
{
    /// <summary>
    /// Label and id are resolved to one group for this unit, and AddEfficacyGroup drops a result of
    /// 0. Without a unit the lookup isn't made at all.
    /// </summary>
    protected override void Receive(EfficacyGroupSignal signal) =>
        Unit?.AddEfficacyGroup(UnitLabels.Efficacy(Unit, signal.EfficacyLabel, signal.EfficacyGroupId));
}

/// <summary>The moment at which the skill, the special attack or the item that is being used does its good.</summary>
public sealed class SkillEfficacySignal : FrameSignal<SkillEfficacyReceiver>;

public sealed class SkillEfficacyReceiver : FrameReceiver<SkillEfficacySignal>
{
    protected override void Receive(SkillEfficacySignal signal) =>
        (Unit as CharacterUnitController)?.ApplySkillEfficacy();
}

/// <inheritdoc cref="SkillEfficacySignal"/>
public sealed class SpecialAttackEfficacySignal : FrameSignal<SpecialAttackEfficacyReceiver>;

public sealed class SpecialAttackEfficacyReceiver : FrameReceiver<SpecialAttackEfficacySignal>
{
    protected override void Receive(SpecialAttackEfficacySignal signal) =>
        (Unit as CharacterUnitController)?.ApplySpecialAttackEfficacy();
}

/// <inheritdoc cref="SkillEfficacySignal"/>
public sealed class ItemEfficacySignal : FrameSignal<ItemEfficacyReceiver>;

public sealed class ItemEfficacyReceiver : FrameReceiver<ItemEfficacySignal>
{
    protected override void Receive(ItemEfficacySignal signal) =>
        (Unit as CharacterUnitController)?.ApplyItemEfficacy();
}

/// <summary>Gives an enemy other weaknesses.</summary>
public sealed class EnemyDamageRateSignal : FrameSignal<EnemyDamageRateReceiver>
{
    [Refers(Referent.DamageRate)] public long EnemyDamageRateId { get; set; }
}

public sealed class EnemyDamageRateReceiver : DeferredReceiver<EnemyDamageRateSignal>
{
    protected override void Exec(EnemyDamageRateSignal signal, UnitController unit)
    {
        // An id of 0, as in a marker left unset, keeps the present weaknesses.
        if (unit is not EnemyUnitController enemy || signal.EnemyDamageRateId <= 0) return;
        enemy.SetDamageRate(signal.EnemyDamageRateId);
        // Set up again only once the new rate is in place.
        BattleManager.Instance?.SetupBattleUiForEnemy(enemy.Object);
    }
}

/// <summary>Gives the living enemies of a group the health of this one.</summary>
public sealed class HpSyncSignal : FrameSignal<HpSyncReceiver>
{
    [Field] public long TargetGroupId { get; set; }
}

public sealed class HpSyncReceiver : DeferredReceiver<HpSyncSignal>
{
    /// <summary>
    /// Asked when the marker is passed, not in the step: only the machine that rules the living
    /// unit queues the work.
    /// </summary>
    protected override bool Accepts => Decides;

    protected override void Exec(HpSyncSignal signal, UnitController unit)
    {
        if (unit.IsEnemy) BattleManager.Instance?.SyncHp(unit, signal.TargetGroupId);
    }
}

/// <summary>An enemy's grudge against all teams lessens or ends; the kinds for one team do nothing here.</summary>
public sealed class HateEventSignal : FrameSignal<HateEventReceiver>
{
    [Field] public AIData.HateEventType HateEventType { get; set; }
}

public sealed class HateEventReceiver : FrameReceiver<HateEventSignal>
{
    protected override void Receive(HateEventSignal signal)
    {
        if (Unit is not EnemyUnitController enemy || BattleManager.Instance is not { } battle) return;
        // RESET_ALL clears here and leaves at the next line. DOWN_ALL goes on to the loop, which
        // takes HateDownAmount off for each team that isn't dead.
        if (signal.HateEventType == AIData.HateEventType.RESET_ALL) enemy.ClearAllHateAmountList();
        if (signal.HateEventType != AIData.HateEventType.DOWN_ALL) return;
        foreach (var team in battle.Party.Where(team => !team.IsTeamDead))
            enemy.DownHateAmount(team.TeamId, battle.BattleSettings.HateDownAmount);
    }
}

/// <summary>Of several bosses, the one with the lowest priority comes first.</summary>
public sealed class ChangeBossPrioritySignal : FrameSignal<ChangeBossPriorityReceiver>
{
    [Field] public int ChangePriority { get; set; }
}

public sealed class ChangeBossPriorityReceiver : DeferredReceiver<ChangeBossPrioritySignal>
{
    protected override void Exec(ChangeBossPrioritySignal signal, UnitController unit)
    {
        if (BattleManager.Instance is not { } battle || battle.FindBattleEnemyData(unit.Object) is not { } own) return;
        // Must be read before the priority changes, or there would be nothing to compare with.
        var before = battle.GetFirstPriorityBoss();
        // Added, not set. With bosses at 1 and 2, a change of -2 on the second makes it 0 and puts
        // it first, so both target effects are reset; a change of +1 makes it 3, the first stays
        // first, and nothing is reset.
        own.Ctrl!.CurrentBossPriority += signal.ChangePriority;
        if (before is null || battle.GetFirstPriorityBoss() is not { } after || after == before) return;
        before.Ctrl?.ResetTargetEffect();
        after.Ctrl?.ResetTargetEffect();
    }
}

/// <summary>An enemy's attack that hits every character on the field, wherever it stands.</summary>
public sealed class ForceAttackSignal : FrameSignal<ForceAttackReceiver>
{
    [Refers(Referent.AttackLabel)] public string AttackLabel { get; set; } = "";
    [Refers(Referent.Attack)] public long MasterAttackId { get; set; }
    [Field] public AttributeType AttributeType { get; set; }
}

public sealed class ForceAttackReceiver : FrameReceiver<ForceAttackSignal>
{
    /// <summary>
    /// Made at first use as a child of this object and then used again, so its fields hold the
    /// latest signal.
    /// </summary>
    private AttackTrigger Trigger => field ??= new SceneObject("ForceAttack", Object).Add<AttackTrigger>();

    protected override void Receive(ForceAttackSignal signal)
    {
        if (Unit is null || BattleManager.Instance is not { } battle) return;
        if (!Unit.IsEnemy)
        {
            // The warning says that this can't be used from anything but an enemy.
            DefaultLogger.LogWarning("Enemy以外からは使用できません");
            return;
        }
        (Trigger.AttackLabel, Trigger.MasterAttackId, Trigger.AttributeType) =
            (signal.AttackLabel, signal.MasterAttackId, signal.AttributeType);
        // Called only after the fields are filled, so that it finds this signal's label and id and
        // not those of the one before.
        Trigger.ReplaceAttackId();
        if (Roomnet.InRoom)
        {
            // The master alone sends the attack, so a room doesn't get it once from each player.
            // In a room the damage loop below isn't reached on any machine.
            if (Roomnet.IsMasterClient) RaiseEventSender.SendBattleForceAttack(Trigger);
            return;
        }
        foreach (var team in battle.Party)
        {
            // One member per team at most: those who aren't active are passed over, and so is an
            // active one who has fallen.
            if (team.ActiveMember?.Ctrl is { IsAlive: true } member) battle.ForceAttackAddDamage(Trigger, member);
        }
    }
}
