namespace Tarnel.Battle;

// Damage without a contact, and the totals of a ranking battle.
public sealed partial class BattleManager
{
    public bool IsRankingBattle { get; set; }
    public bool IsRankingScoreBossOnly { get; set; }
    public int TotalPlayerTakenDamage { get; private set; }
    public int TotalPlayerDealtDamage { get; private set; }

    /// <summary>What a point of damage weighs in the score, in ten-thousandths.</summary>
    public int TotalPlayerTakenDamageRate { get; set; } = Ratios.Whole;
    public int TotalPlayerDealtDamageRate { get; set; } = Ratios.Whole;

    public void AddTotalPlayerTakenDamage(int damage) => TotalPlayerTakenDamage = Sum(TotalPlayerTakenDamage, damage);
    public void AddTotalPlayerDealtDamage(int damage) => TotalPlayerDealtDamage = Sum(TotalPlayerDealtDamage, damage);
    public int CalcPlayerTakenDamage(int damage) => Ratios.Share(damage, TotalPlayerTakenDamageRate);
    public int CalcPlayerDealtDamage(int damage) => Ratios.Share(damage, TotalPlayerDealtDamageRate);

    public int GetRankingScore() =>
        Math.Max(0, CalcPlayerDealtDamage(TotalPlayerDealtDamage) - CalcPlayerTakenDamage(TotalPlayerTakenDamage));

    /// <summary>An attack that hits wherever its victim stands. It is resolved in the victim's next step.</summary>
    public void ForceAttackAddDamage(AttackTrigger attackTrigger, UnitController damageUnit)
    {
        var (attacker, tables) = (attackTrigger.UnitController, BattleMaster.Instance);
        var damageId = damageUnit.DamageTrigger?.MasterDamageId ?? 0;
        if (attacker.IsHitted(damageUnit) || damageUnit.IsRegisteredHitDamageCollection(attackTrigger, damageId))
            return;
        if (tables.MasterDamageContainer.Find(damageId) is not { } damageRow) return;
        if (tables.MasterAttackContainer.Find(attackTrigger.MasterAttackId) is not { } attackRow) return;
        var source = attacker.OwnerOrSelf;
        var damage = new Damage(
            attackRow, damageRow, attacker, source, damageUnit, attackTrigger.AttributeType, attacker.HitEffectType,
            damageUnit.Position, false, attacker.Direction, 0);
        damageUnit.AddHitDamageCollection(attackTrigger, damage);
        source.AddAttackCollection(damageUnit, damage);
    }

    /// <summary>For tests and tools: takes health from a unit, past all rules.</summary>
    public void OnTestDamage(SceneObject? targetObj, int damage)
    {
        if (targetObj?.Get<UnitController>() is not { } unit) return;
        unit.Parameters.OnDamage(damage);
        ShowDamageUI(targetObj, new InstantDamage(damage, unit.Position));
        if (FindBattleTeamData(targetObj) is not { } team) return;
        Raise(new BattleDamageEvent { SlotId = team.SlotId });
        CheckPartyStatus(team);
    }

    /// <summary>Gives the other living enemies of a group the health of this one.</summary>
    public void SyncHp(UnitController source, long groupId)
    {
        if (groupId <= 0) return;
        foreach (var enemy in Enemies)
        {
            if (enemy is not { StageEnemyData: { IsAppeared: true } placed, Ctrl: { IsAlive: true } other }) continue;
            if (placed.enemySyncGroupId != groupId || other == source) continue;
            other.Parameters.Current.StatusData.Hp = source.Parameters.CurrentHp;
            SkipHpGaugeAnimation(other.Object);
        }
    }

    private static int Sum(int total, int damage) => int.CreateSaturating((long)total + damage);
}
