/*
 * Passes gauges, markers, damage numbers and crisis warnings from the battle to the display. The
 * extension methods on BattleManager mostly look up the enemy behind a scene object first and
 * ignore an object that is none; then they call UIBattleController, if there is one. Flags such as
 * StatusVisible are kept on the enemy itself and change even without a display. Numbers of all
 * kinds end in ShowNumber. CrisisAlert stands apart: its Step compares the party's health with the
 * last state and raises an event on a change.
 */
using DamageType = VkoUI.UIBattleConstant.DamageType;
using DyingState = VkoUI.UIBattleCockpitGameStatusView.DyingState;

namespace Tarnel.Battle;

/// <summary>
/// The one way from units to what is shown above them. Without that display all this does nothing.
/// </summary>
public static class BattleHud
{
    private static UIBattleController? Hud => UIBattleController.Instance;

    extension(BattleManager battle)
    {
        // Leaves out enemies without a controller. It is evaluated while a loop runs over it, so
        // the loop's body must not add or remove enemies.
        private IEnumerable<EnemyUnitController> EnemyUnits =>
            battle.Enemies.Select(enemy => enemy.Ctrl).OfType<EnemyUnitController>();

        public void SetupBattleUiForPlayer(BattleTeamData team)
        {
            foreach (var member in team.Members)
            {
                if (member.Ctrl is { } unit) Hud?.SetupStatus(unit.Object);
            }
        }

        public void SetupBattleUiForEnemy(SceneObject? target)
        {
            if (battle.EnemyUnit(target) is { } enemy) Hud?.SetupStatus(enemy.Object);
        }

        /// <summary>Shows the gauges of those that have one from the start.</summary>
        public void SetUpVisibleEnemyStatus(bool visible)
        {
            foreach (var enemy in battle.EnemyUnits)
            {
                // With visible true, an enemy that fails the condition is hidden, not left as it
                // was; with false all are hidden.
                battle.VisibleEnemyStatus(
                    enemy.Object, visible && enemy is { IsSpawnVisibleStatus: true, StatusDisable: false });
            }
        }

        // Unlike SetUpVisibleEnemyStatus this heeds neither IsSpawnVisibleStatus nor
        // StatusDisable.
        public void VisibleEnemyStatusAll(bool visible)
        {
            foreach (var enemy in battle.EnemyUnits) battle.VisibleEnemyStatus(enemy.Object, visible);
        }

        public void VisibleEnemyStatus(SceneObject source, bool visible)
        {
            if (battle.EnemyUnit(source) is not { } enemy) return;
            enemy.StatusVisible = visible;
            Hud?.VisibleStatus(source, visible);
        }

        // Sets the flag only: a gauge already on show stays until one of the visibility methods is
        // called.
        public void DisableEnemyStatus(SceneObject source, bool disable) =>
            battle.EnemyUnit(source)?.StatusDisable = disable;

        public void PlayEnemyHpGaugeAnimation(SceneObject source, bool visible)
        {
            if (battle.EnemyUnit(source) is not { } enemy) return;
            enemy.StatusVisible = visible;
            Hud?.PlayHpGaugeAnimation(source, visible);
        }

        // This and the next four go through HudOfEnemy, so for a source that is no enemy they do
        // nothing.
        public void SkipHpGaugeAnimation(SceneObject source) => battle.HudOfEnemy(source)?.SkipHpGaugeAnimation(source);
        public void ShowSpecialDownGauge(SceneObject source) => battle.HudOfEnemy(source)?.ShowSpecialDownGauge(source);
        public void HideSpecialDownGauge(SceneObject source) => battle.HudOfEnemy(source)?.HideSpecialDownGauge(source);

        public void UpdateSpecialDownGauge(SceneObject source, float value) =>
            battle.HudOfEnemy(source)?.UpdateSpecialDownGauge(source, value);

        public void ShowTimeToBreak(SceneObject source, float left) =>
            battle.HudOfEnemy(source)?.ShowTimeToBreak(source, left);

        public void VisibleEnemyTargetEffectAll(bool visible)
        {
            foreach (var enemy in battle.EnemyUnits)
            {
                enemy.IsVisibleTargetEffect = visible;
                enemy.CheckFirstTarget();
            }
        }

        /// <summary>Shows the marker of this unit, and of no other.</summary>
        public void SetTargetMarkerEnable(UnitController? controller)
        {
            // Null takes the marker from all, since a controller that exists never equals it.
            foreach (var enemy in battle.Enemies) enemy.Ctrl?.SetTargetMarker(enemy.Ctrl == controller);
            foreach (var obstacle in battle.Obstacles) obstacle.Ctrl.SetTargetMarker(obstacle.Ctrl == controller);
        }

        public void LockTarget(SceneObject source, bool isLocked) => Hud?.LockTarget(source, isLocked);

        public void ShowDamageUI(SceneObject source, IDamage damage)
        {
            if (source.Get<EnemyUnitController>() is not { } enemy)
            {
                // Whoever isn't an enemy gets the plain value, without labels for critical or weak
                // hits; it is aside unless the current player was hit.
                ShowNumber(
                    source, DamageType.DAMAGE_TAKEN, damage.DamageValue, damage.HitPosition, !battle.IsPlayer(source));
                return;
            }
            // Compared by team, so a hit by another member of the player's own team isn't aside.
            var isAside = damage.AttackerTeamId != battle.GetTeamId(battle.CurrentPlayer?.Object);
            // A held enemy shows a resisted 0 whatever the damage says, and no weakness animation.
            // Absorbed damage goes on to be shown as a drain.
            if (enemy.IsHeld && !damage.IsAbsorb)
            {
                ShowNumber(source, DamageType.RESIST, 0, damage.HitPosition, isAside);
                return;
            }
            // The first match wins: a critical hit with a label rate of 0.5 reads CRITICAL, not
            // RESIST, and an absorbed critical reads DRAIN. A rate of exactly 1 without either is
            // DEFAULT.
            var type = damage switch
            {
                { IsAbsorb: true } => DamageType.DRAIN,
                { Critical: true } => DamageType.CRITICAL,
                { DamageLabelRate: < 1 } => DamageType.RESIST,
                { DamageLabelRate: > 1 } => DamageType.WEAK,
                _ => DamageType.DEFAULT,
            };
            // Needs the attribute, weapon and category of a Damage; other kinds of IDamage show
            // their number alone.
            if (damage is Damage hit)
                Hud?.PlayWeakDamageAnimation(source, hit.AttributeType, hit.WeaponType,
                    hit.AttackCategory == AttackCategory.Magic);
            // The sign is dropped, as the type already tells a drain from a hit. The colour rate
            // is judged apart from the type, so a critical number can be marked effective too.
            ShowNumber(source, type, Math.Abs(damage.DamageValue), damage.HitPosition, isAside,
                damage.DamageColorLabelRate > 1);
        }

        /// <param name="isAside">It isn't the player who dealt it.</param>
        public void ShowTotalDamageUI(SceneObject source, int totalDamage, Vector3 position, bool isAside) =>
            ShowNumber(source, DamageType.TOTAL, totalDamage, position, isAside);

        public void ShowRecoveryUI(SceneObject source, Vector3 position, int value, bool isHp) => ShowNumber(
            source, isHp ? DamageType.RECOVERY_HP : DamageType.RECOVERY_MP, value, position, !battle.IsPlayer(source));

        // False for every source while there is no current player, so all numbers then count as
        // aside.
        private bool IsPlayer(SceneObject source) => battle.CurrentPlayer?.Object == source;
        private EnemyUnitController? EnemyUnit(SceneObject? source) => battle.FindBattleEnemyData(source)?.Ctrl;
        private UIBattleController? HudOfEnemy(SceneObject source) => battle.EnemyUnit(source) is null ? null : Hud;
    }

    private static void ShowNumber(
        SceneObject source, DamageType type, int value, Vector3 position, bool isAside, bool isEffective = false) =>
        Hud?.PlayDamage(
            source, new() { type = type, value = value, isEffectiveDamage = isEffective, isAside = isAside }, position);
}

/// <summary>Tells the cockpit when somebody is close to falling.</summary>
internal sealed class CrisisAlert(BattleManager battle)
{
    /// <summary>
    /// The state last raised, kept so that Step raises an event on a change and not on each call.
    /// </summary>
    private DyingState _dyingState;

    /// <summary>It looks at each team's main member, whether that is on the field or not.</summary>
    public void Step()
    {
        var (player, state) = (battle.CurrentPlayerData, DyingState.NONE);
        foreach (var team in battle.Party)
        {
            // The dead no longer count as dying, so a member's fall takes back the warning for
            // him.
            if (team.Main is not { IsDead: false, Ctrl: { } unit }) continue;
            // The limit itself counts as a crisis. The flags add up: with the player's character
            // and a companion both at or under it, state holds PC_DYING and NPC_DYING. A main
            // member who isn't the current player counts as NPC_DYING, even in the player's own
            // team.
            if (unit.Parameters.CurrentHpRatio() <= battle.BattleSettings.CrisisAlertRange)
                state |= team.Main == player ? DyingState.PC_DYING : DyingState.NPC_DYING;
        }
        // Also raised on the way back to NONE, which tells listeners that the danger is over.
        if (state != _dyingState) BattleManager.Raise(new BattleDyingOverlayEvent { State = _dyingState = state });
    }
}
