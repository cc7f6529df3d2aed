namespace Tarnel.Battle;

/// <summary>A part of a body that can be hit. Its damage row says from which side, and how hard.</summary>
public sealed class DamageTrigger : UnitControllerTrigger, ITriggerEnter, ITriggerStay, IDebugVolume
{
    /// <summary>A slot of the unit's label row, which gives the id; empty where the id is fixed.</summary>
    [Field] public string DamageLabel { get; set; } = "";

    /// <summary>With 0 nothing hits it.</summary>
    [Field] public long MasterDamageId { get; set; }

    [Field] public bool IsMain { get; set; }
    DebugVolumeKind IDebugVolume.Kind => DebugVolumeKind.Damage;

    public static bool CheckDamageDirection(MasterDamage row, Direction attacker, Direction receiver) =>
        row.DirectionType switch
        {
            DamageDirectionType.Normal => true,
            DamageDirectionType.Back => attacker == receiver,
            DamageDirectionType.Front => attacker != receiver,
            _ => false,
        };

    /// <summary>In percent: a tenth of a character's luck, and its bonus in hundredths.</summary>
    public static float CriticalChance(UnitController source)
    {
        if (!source.IsCharacter) return 0;
        var luck =
            MathF.Floor(source.Parameters.Buffed(source.Parameters.Origin.StatusData.Luck, EfficacyStatusType.Luck));
        var bonus = source.StatusEfficacyController.EfficacyValue(
            EfficacyStatusType.CriticalRateUp, EfficacyValueType.Direct);
        return luck / 10 + bonus / 100;
    }

    public void ReplaceDamageId() => MasterDamageId = UnitLabels.Damage(UnitController, DamageLabel, MasterDamageId);
    public void OnTriggerEnter(Collider other) => Damage(other);
    public void OnTriggerStay(Collider other) => Damage(other);

    /// <summary>Queues the hit of an attack that touches it, unless that has hit this unit already.</summary>
    public void Damage(Collider other)
    {
        if (other.Get<AttackTrigger>() is not { UnitController: { } attacker } attack) return;
        var (unit, source) = (UnitController, attacker.OwnerOrSelf);
        if (unit is not { HasParameters: true, UnitState: not UnitState.Dead } || !source.HasParameters
            || !AreOpponents(source, unit.OwnerOrSelf)
            || attacker.IsHitted(unit) || unit.IsRegisteredHitDamageCollection(attack, MasterDamageId))
        {
            return;
        }
        var tables = BattleMaster.Instance;
        if (tables.MasterDamageContainer.Find(MasterDamageId) is not { } damageRow
            || !CheckDamageDirection(damageRow, attacker.Direction, unit.Direction)
            || tables.MasterAttackContainer.Find(attack.MasterAttackId) is not { } attackRow)
        {
            return;
        }
        var battle = BattleManager.Instance;
        var isCritical = battle is not null && source.IsCharacter
            && BattleRandom.Range(0f, 100f) < CriticalChance(source);
        var place = (other.ClosestPoint(Collider.Bounds.Center) + Collider.ClosestPoint(other.Bounds.Center)) / 2;
        var damage = new Damage(attackRow, damageRow, attacker, source, unit, attack.AttributeType,
            attacker.HitEffectType, place, isCritical, attacker.Direction,
            attack.IsPlayerAttack && battle is not null ? battle.Combo.ComboCount + 1 : 0);
        unit.AddHitDamageCollection(attack, damage);
        source.AddAttackCollection(unit, damage);
    }

    /// <summary>Characters hit all but characters, and enemies only characters.</summary>
    private static bool AreOpponents(UnitController source, UnitController unit) =>
        source.IsCharacter ? !unit.IsCharacter : source.IsEnemy && unit.IsCharacter;
}

/// <summary>Stays in the middle of its unit's main damage box, for bullets to aim at.</summary>
public sealed class DamageColliderCenter : Component, ILateUpdate
{
    private DamageTrigger? _trigger;

    public void LateUpdate()
    {
        if (_trigger is { Collider: var box }) Transform.Position = box.Transform.ToWorld(box.Center);
    }

    protected override void OnCreate()
    {
        for (var at = Object; at is not null; at = at.Parent)
        {
            if (at.Get<DamageTrigger>() is { IsMain: true } main) _trigger = main;
        }
    }
}
