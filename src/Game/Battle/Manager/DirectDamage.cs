/*
 * Deals damage or sets health where no collision reports a hit. A forced attack only enters a
 * damage record with both sides, whereas the test damage and the health shared within a group
 * change the numbers at once.
 */
namespace Tarnel.Battle;

/// <summary>Damage without a contact.</summary>
public static class DirectDamage
{
    extension(BattleManager battle)
    {
        /// <summary>An attack that hits wherever its victim stands. It is resolved in the victim's next step.</summary>
        public void ForceAttackAddDamage(AttackTrigger attackTrigger, UnitController damageUnit)
        {
            var (attacker, tables) = (attackTrigger.UnitController, BattleMaster.Instance);
            // A unit without a damage trigger goes on with id 0, and is dropped below if the table
            // has no such row.
            var damageId = damageUnit.DamageTrigger?.MasterDamageId ?? 0;
            // A victim that this attacker has already hit, or that already holds this attack, is
            // left alone, so repeated calls don't stack the damage.
            if (attacker.IsHitted(damageUnit) || damageUnit.IsRegisteredHitDamageCollection(attackTrigger, damageId))
                return;
            if (tables.MasterDamageContainer.Find(damageId) is not { } damageRow) return;
            if (tables.MasterAttackContainer.Find(attackTrigger.MasterAttackId) is not { } attackRow) return;
            // The record names both the unit that struck and its owner. The attack is entered with
            // the owner, or with the unit itself if it has none.
            var source = attacker.OwnerOrSelf;
            var damage = new Damage(
                attackRow, damageRow, attacker, source, damageUnit, attackTrigger.AttributeType,
                attacker.HitEffectType, damageUnit.Position, false, attacker.Direction, 0);
            damageUnit.AddHitDamageCollection(attackTrigger, damage);
            source.AddAttackCollection(damageUnit, damage);
        }

        /// <summary>For tests and tools: takes health from a unit, past all rules.</summary>
        [Spare] public void OnTestDamage(SceneObject? targetObj, int damage)
        {
            if (targetObj?.Get<UnitController>() is not { } unit) return;
            unit.Parameters.OnDamage(damage);
            battle.ShowDamageUI(targetObj, new InstantDamage(damage, unit.Position));
            // Health and the shown number come first for whichever unit is hit; only one that
            // belongs to a team goes on to the event and the party check, which needs the lowered
            // health.
            if (battle.FindBattleTeamData(targetObj) is not { } team) return;
            BattleManager.Raise(new BattleDamageEvent { SlotId = team.SlotId });
            battle.CheckPartyStatus(team);
        }

        /// <summary>Gives the other living enemies of a group the health of this one.</summary>
        public void SyncHp(UnitController source, long groupId)
        {
            // Zero or less means no group; otherwise all ungrouped enemies with id 0 would share
            // their health.
            if (groupId <= 0) return;
            foreach (var enemy in battle.Enemies)
            {
                // The dead are passed over, so that copied health doesn't revive them.
                if (enemy is not { StageEnemyData.IsAppeared: true, Ctrl: { IsAlive: true } other }) continue;
                if (enemy.StageEnemyData.enemySyncGroupId != groupId || other == source) continue;
                // The number itself is copied, not a share: a source at 300 sets the others to
                // 300, whatever their full health.
                other.Parameters.Current.StatusData.Hp = source.Parameters.CurrentHp;
                battle.SkipHpGaugeAnimation(other.Object);
            }
        }
    }
}
