/*
 * Answers questions about a unit by reading its parts afresh at each call: the motion flags in its
 * Status, its parameters, its state and its queued commands. Nothing is stored here, so the
 * setters write straight into the unit, and the flags are shared with whatever else sets that
 * Status. Parts that a unit may lack, such as triggers or efficacy controllers, give a neutral
 * answer when they are absent.
 */
namespace Tarnel.Battle;

/// <summary>What is true of a unit at this moment, and small things that one tells it.</summary>
public static class UnitTraits
{
    extension(UnitController unit)
    {
        public float TimeScale => unit.Clock.Rate;
        public Collider? CollisionCollider => unit.CollisionTrigger?.Collider;
        public int Layer => unit.DamageTrigger?.Object.Layer ?? 0;

        // Two sources are joined on reading, but only the flag is written. Setting false therefore
        // still reads true while a SuperArmor efficacy lasts.
        public bool SuperArmor
        {
            get => unit.Status.IsSuperArmor || unit.CommonEfficacyController?.HasEfficacy(EfficacyCommonType.SuperArmor) == true;
            set => unit.Status.IsSuperArmor = value;
        }

        public bool UseGravity { get => unit.Status.UseGravity; set => unit.Status.UseGravity = value; }
        public bool DisableMove { get => unit.Status.DisableMove; set => unit.Status.DisableMove = value; }
        public bool IsForceMove { get => unit.Status.IsForceMove; set => unit.Status.IsForceMove = value; }
        public bool IsForceChain { get => unit.Status.IsForceChain; set => unit.Status.IsForceChain = value; }
        public bool IsTurn => unit.Status.IsTurn;

        // A unit without parameters counts as alive, so it can never be dead; with them, 0 HP is
        // already dead.
        public bool IsAlive => !unit.HasParameters || unit.Parameters.CurrentHp > 0;
        public bool IsDead => !unit.IsAlive;
        public bool IsBoss => unit.HasParameters && unit.Parameters.IsBoss;
        // True between the loss of the last HP and the entry into the Dead state, so it turns
        // false once that state is set.
        public bool ShouldDead => unit.IsDead && unit.UnitState is not (UnitState.Invalid or UnitState.Dead);
        // Holds once the remaining durability is below 1: 0 counts, 1 does not.
        public bool IsKnockBack => unit.Parameters.Current.DurabilityData.Knockback < 1;
        public bool IsDown => unit.Parameters.Current.DurabilityData.Down < 1;
        public bool IsLyingDown => unit.UnitState == UnitState.Down && unit.DownAnimClipIndex is 4 or 5;
        // Waiting commands make a unit busy even in an idle state, unless its action is forced;
        // then the queue is ignored.
        public bool IsIdle => unit.IsIdleState && (unit.IsForceAction || unit.StateCommands.Count == 0);

        /// <summary>In a state that only its own end, or a hit, may end.</summary>
        public bool IsHelpless => unit.IsDead || unit.UnitState is UnitState.Down or UnitState.Stun or UnitState.Sleep
            or UnitState.Blackout or UnitState.Stone or UnitState.Appear or UnitState.Change;

        /// <summary>Who is credited with what it does: a bullet's owner, else the unit itself.</summary>
        public UnitController OwnerOrSelf => unit is BulletController { Owner: { } owner } ? owner : unit;

        /// <summary>What the messages of a room call it by: its team, or its place among the enemies.</summary>
        public int SenderId => BattleManager.Instance is not { } battle ? 0
            : unit.IsCharacter ? battle.GetTeamId(unit.Object)
            : unit.IsEnemy ? battle.GetEnemyId(unit.Object)
            : 0;

        // Queued and running commands are both dropped, so neither is left to carry on once the
        // unit waits.
        public void SetIdleState()
        {
            unit.ClearStateCommands();
            unit.ClearCurrentStateCommand();
            unit.SetUnitState(UnitState.Wait);
        }
        public void SetDamageId(long id) => unit.DamageTrigger?.MasterDamageId = id;
        public void ResetDamageId() => unit.SetDamageId(0);
        public bool IsAilment(EfficacyAilmentType type) => unit.AilmentEfficacyController?.HasEfficacy(type) == true;
        // Falls back to the unit's own position when it has no collision collider.
        public Vector3 GetCenter() => unit.CollisionCollider?.Bounds.Center ?? unit.Position;
        [Spare] public void DumpAI() => unit.AIController?.DumpInfo();

        public void SetSyncParameters(int hp, int mp, UnitDurabilityData durability, bool isSuicide) =>
            unit.Parameters.SyncParamaters(hp, mp, durability, isSuicide);

        public void SetAttackAttributeTypes(AttributeType attribute)
        {
            foreach (var trigger in unit.AttackTriggers) trigger.AttributeType = attribute;
        }

        public void ClearAttackTriggers()
        {
            foreach (var trigger in unit.AttackTriggers) trigger.SetActive(false);
        }
    }
}
