using static Tarnel.Battle.UnitController;

namespace Tarnel.Battle;

/// <summary>What a blow does to whom it strikes, and who is credited with it.</summary>
public static class UnitHits
{
    extension(UnitController unit)
    {
        /// <summary>The dead hit nobody, unless their death is their attack.</summary>
        public void AddHitDamageCollection(AttackTrigger attack, Damage damage)
        {
            var owner = damage.AttackSource;
            if (unit.IsInitialized && (owner.IsAlive || owner.Parameters.IsSuicide)) unit.HitDamageCollection.Add(attack, damage);
        }

        public bool IsRegisteredHitDamageCollection(AttackTrigger attack, long masterDamageId) =>
            unit.HitDamageCollection.Has(attack, masterDamageId);

        public void AddAttackCollection(UnitController hitUnit, Damage damage)
        {
            if (unit.IsInitialized && unit.IsAlive) unit.AttackCollection.Add(hitUnit, damage);
        }

        public bool IsHit() => unit.HitCount > 0;
        public void ClearHitDamageCollection() => unit.HitDamageCollection.Clear();
        public void ClearAttackCollection() => unit.AttackCollection.Clear();
        public void ClearDamage() => unit.DamageCollection.Clear();
        public void AddDefeatUnit(UnitController fallen) => unit.DefeatUnitList.Add(fallen);
        [Spare] public bool HasDefeatUnit() => unit.DefeatUnitList.Count > 0;
        public void ClearDefeatUnit() => unit.DefeatUnitList.Clear();
        public void ResetDurabilityForDead() => unit.Parameters.ResetCurrentZeroDurability();
        public void ResetDurabilityForDown() => unit.Parameters.ResetDurabilityForDown();
        public void ResetDurabilityForKnockback() => unit.Parameters.ResetDurabilityForKnockback();
        public void ResetKnockBackDurability() => unit.Parameters.ResetCurrentKnockBackDurability();

        /// <summary>Takes what the unit's owner has reported, unchecked and unseen.</summary>
        public bool AddDamageDirectly(IDamage damage)
        {
            if (!unit.IsInitialized) return false;
            unit.DamageCollection.Add(damage);
            unit.CommonEfficacyController?.OnDamage();
            return true;
        }

        public void AddDamageTotal(UnitController target, IDamage damage)
        {
            foreach (var totalizer in unit.DamageTotalizers) totalizer.AddDamage(unit, target, damage);
        }

        public void ClearDamageTotalizers()
        {
            foreach (var totalizer in unit.DamageTotalizers) totalizer.RemoveAttacker(unit);
            unit.DamageTotalizers.Clear();
        }

        /// <summary>Takes the strongest hit of each attack that has touched it.</summary>
        public void UpdateHitDamageCollection()
        {
            for (var i = 0; i < unit.HitDamageCollection.Count; i++)
            {
                var damages = unit.HitDamageCollection[i].Damages;
                // Whatever reads a value later, when HP has fallen, must get the one that was applied.
                foreach (var damage in damages) damage.Fix();
                var best = damages[0];
                foreach (var damage in damages)
                {
                    if ((damage.DamageValue, damage.DamageRatio).CompareTo((best.DamageValue, best.DamageRatio)) > 0)
                    {
                        best = damage;
                    }
                }
                if (best.Attacker.Exists() && best.AttackSource.Exists() && unit.AddDamage(best)) unit.OnHitTaken(best);
            }
        }

        public void RegisterAttackerDefeatList(UnitController? attacker)
        {
            if (attacker is null) return;
            attacker.AddDefeatUnit(unit);
            if (Roomnet.InRoom && unit.IsEnemy && !unit.IsBoss && attacker is CharacterUnitController { BattleTeamData: { } team })
            {
                RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.MinionHunter, 1);
            }
        }

        /// <summary>Queues what ailments, empty durabilities and death ask for; the commands' ranks decide.</summary>
        internal void QueueReactions()
        {
            if (unit.DisableParametersUpdate || !unit.HasParameters) return;
            unit.QueueAilment(EfficacyAilmentType.Stun, UnitState.Stun);
            unit.QueueAilment(EfficacyAilmentType.Sleep, UnitState.Sleep);
            unit.QueueAilment(EfficacyAilmentType.Blackout, UnitState.Blackout);
            var (x, y, direction) = (unit.Parameters.ImpactX, unit.Parameters.ImpactY, unit.Parameters.ImpactDirection);
            if (unit.IsDown)
            {
                unit.ResetDurabilityForDown();
                unit.AddStateCommand(UnitState.Down, false, x, y, direction);
            }
            if (unit.IsKnockBack)
            {
                unit.ResetDurabilityForKnockback();
                unit.AddStateCommand(UnitState.KnockBack, false, x, 0, direction);
            }
            if (!unit.ShouldDead) return;
            // A forced action would keep the command waiting for as long as its AI likes.
            unit.ExitForceAction();
            unit.AddStateCommand(UnitState.Dead, unit.Parameters.IsSuicide, x, y, direction);
        }

        internal bool IsInCrisis => Settings is { } settings && unit.Parameters.CurrentHpRatio() <= settings.CrisisAlertRange;

        private void QueueAilment(EfficacyAilmentType ailment, UnitState state)
        {
            if (unit.UnitState != state && unit.IsAilment(ailment)) unit.AddStateCommand(state);
        }

        private void OnHitTaken(Damage damage)
        {
            var (attack, attacker, owner) = (damage.MasterAttack, damage.Attacker, damage.AttackSource);
            (unit.HitStopTime, attacker.HitStopTime) = unit.IsDown
                ? (attack.DownTargetHitstopTime, attack.DownSourceHitstopTime)
                : (attack.TargetHitstopTime, attack.SourceHitstopTime);
            // Blow upon blow doesn't keep it from what ends this part of its fight.
            var isHeld = unit is EnemyUnitController { IsHeld: true };
            if (isHeld) unit.HitStopTime = 0;
            if (BattleManager.Instance is { } battle)
            {
                unit.CountCombo(battle, owner);
                // A rock that doesn't break would fill the gauge for nothing.
                if (!unit.IsObstacle) battle.ChargePoint(owner, attack.ChargePoint, subBonus: true);
            }
            // A bullet may end with this hit, and would then no longer feed its totals or have a sound.
            if (!damage.IsAttackSourceDisableAttack && !isHeld) attacker.AddDamageTotal(unit, damage);
            if (damage.HitSeCueName is { Length: > 0 } cue)
            {
                if (attacker.PlaySe(cue, false) is { } blow) blow.systemVolume *= unit.PartVolume;
                // A body is only heard under the player's heavier blows. Of several who are struck at once, one is.
                if (damage is { IsAttackSourceControlled: true, Weight: > HitEffectType.NORMAL } && attacker.HitCount == 0
                    && unit.BodySeCueName != "")
                {
                    unit.PlaySe(unit.BodySeCueName, false);
                }
            }
            attacker.AddHit(unit);
            var drained = attack.DrainHpRatio / 100 * damage.DamageValue / 100;
            if (attack.DrainHpRatioUpperLimit > 0) drained = Math.Min(drained, attack.DrainHpRatioUpperLimit);
            if (drained <= 0 || owner.DisableParametersUpdate || owner.IsDead) return;
            owner.Parameters.OnRecoverHp(drained);
            owner.ShowRecoveryHp(drained, showEffect: false, playSe: false, showNumberUI: true);
            owner.OnRecoveryHp?.Invoke(drained, false, false, true);
        }

        private void CountCombo(BattleManager battle, UnitController owner)
        {
            if (AttackTrigger.CountsForLocalCombo(owner))
            {
                var efficacies = owner.CommonEfficacyController;
                var isLonger = efficacies?.HasEfficacy(EfficacyCommonType.ComboTimerUp) == true;
                var longer = isLonger ? efficacies!.EfficacyValue(EfficacyCommonType.ComboTimerUp) : 0;
                battle.Combo.DoCombo(longer, isLocal: true);
            }
            else if (owner.IsEnemy && !unit.SuperArmor && (unit.IsPlayerCharacter || !battle.Combo.JudgeComboEndControlledOnly))
            {
                battle.Combo.EndCombo(isLocal: true);
            }
        }

        internal void AimImpact(IDamage damage)
        {
            var way = ImpactDirection(
                damage.ImpactType, unit.Position, damage.AttackerPosition, damage.AttackerDirection, damage.Position);
            unit.Parameters.ImpactDirection = new Vector3(way.X, 1, way.Z / DepthSpeed);
        }

        internal void OnDefeated()
        {
            for (var i = 0; i < unit.DamageCollection.Count; i++)
                unit.RegisterAttackerDefeatList(SenderOf(unit.DamageCollection[i]));
        }

        public int DefeatUnitCount => unit.DefeatUnitList.Count;
        public bool IsHitStop => unit.HitStopTime > 0;
        public bool IsTouching => unit.CollisionCollection.Count > 0;

        /// <param name="time">In seconds; below 0 until it is reset.</param>
        public void SetInvincible(float time)
        {
            (unit.IsInvincible, unit.InvincibleTimeRemain) = (true, time);
            unit.PlayInvincibleEffect();
        }

        public void ResetInvincible()
        {
            unit.IsInvincible = false;
            unit.StopInvincibleEffect();
        }

        /// <summary>Applies the frame's damage to durabilities and HP.</summary>
        public void UpdateParameters()
        {
            if (unit.DisableParametersUpdate) return;
            unit.IsDamage = unit.GetCrisis = unit.GetBigDamage = unit.GetDown = false;
            if (unit.DamageCollection.Count == 0) return;
            var (wasAlive, wasInCrisis) = (unit.IsAlive, unit.IsInCrisis);
            var (total, mostX, mostY) = (0, 0, 0);
            for (var i = 0; i < unit.DamageCollection.Count; i++)
            {
                var damage = unit.DamageCollection[i];
                if (!unit.SuperArmor || damage.IgnoreSuperArmor) unit.Stagger(damage);
                unit.AimImpact(damage);
                (mostX, mostY) = (Math.Max(mostX, damage.DownImpactX), Math.Max(mostY, damage.DownImpactY));
                if (damage is Damage hit && BattleManager.Instance is { Ranking.IsRankingBattle: true }
                    && Math.Min(hit.DamageValue, unit.Parameters.CurrentHp - unit.HeldHp - total) is > 0 and var dealt)
                {
                    unit.ApplyRankingScore(dealt, hit.IsAttackSourceBoss);
                }
                total += damage.DamageValue;
            }
            unit.IsDamage = total > 0;
            unit.ApplyDamage(total);
            if (unit.IsDead)
            {
                (unit.Parameters.ImpactX, unit.Parameters.ImpactY) = (mostX, mostY);
                if (wasAlive) unit.OnDefeated();
                return;
            }
            unit.GetCrisis = !wasInCrisis && unit.IsInCrisis;
            unit.GetBigDamage = unit.GetDown && Settings is { } settings && unit.Parameters.IsBigDamage(total, settings.BigDamageRange);
        }

        private void Stagger(IDamage damage)
        {
            var pools = unit.Parameters.Current.DurabilityData;
            if (!damage.IsAilment && unit.AilmentEfficacyController?.RemoveEfficacyOnDamage() == true)
            {
                pools.Knockback = 0;
            }
            else if (pools.Knockback > 0)
            {
                pools.Knockback -= damage is Damage { AttackSource.Parameters: { } source }
                    ? (int)MathF.Floor(source.Buffed(damage.KnockBackDamage, EfficacyStatusType.KnockBackDamageUp))
                    : damage.KnockBackDamage;
            }
            if (unit.IsKnockBack) unit.Parameters.ImpactX = damage.KnockBackImpactX;
            if (unit.IsDown || damage.DownDamage == 0) return;
            pools.Down -= damage.DownDamage;
            if (!unit.IsDown) return;
            if (!unit.InDownState) unit.GetDown = unit.InDownState = true;
            (unit.Parameters.ImpactX, unit.Parameters.ImpactY) = (damage.DownImpactX, damage.DownImpactY);
        }

        internal void UpdateHitStop()
        {
            unit.HitStopTime = Math.Max(unit.HitStopTime - BattleClocks.BattleDeltaTime, 0);
            unit.Clock.Paused = unit.IsHitStop;
        }

        internal void UpdateInvincible()
        {
            if (!unit.IsInvincible || unit.InvincibleTimeRemain < 0) return;
            unit.InvincibleTimeRemain -= BattleClocks.BattleDeltaTime;
            if (unit.InvincibleTimeRemain <= 0) unit.ResetInvincible();
        }
    }

    /// <summary>In a tutorial's battle only what the player does counts.</summary>
    internal static bool DoesHarm(IDamage damage) =>
        BattleManager.Instance is not ({ IsTutorialBattle: true } or { IsTutorialNoDamage: true })
        || damage is Damage { IsAttackSourceControlled: true };

    /// <summary>Who caused a damage, here or in another player's game.</summary>
    internal static UnitController? SenderOf(IDamage damage) => damage switch
    {
        Damage hit => hit.AttackSource,
        InstantDamage => null,
        _ => BattleManager.Instance?.FindSender(damage.SenderUnitType, damage.SenderId),
    };
}
