/*
 * Carries gauges, target markers and numbers from the battle's units to the display, and raises an
 * event when main members run low on HP. Callers name a scene object; the gauge calls look it up
 * with EnemyUnit and drop whatever isn't a listed enemy. Damage, totals and recoveries differ only
 * in type and flags, and meet in ShowNumber. A gauge's visibility is also kept on the enemy, so
 * StatusVisible changes even where there is no display. The low-HP check needs no display either:
 * it compares with _dyingState and raises its event on a change.
 */
using System.Numerics;
using DamageType = VkoUI.UIBattleConstant.DamageType;
using DyingState = VkoUI.UIBattleCockpitGameStatusView.DyingState;

namespace Tarnel.Battle;

// The one way from units to what is shown above them. Without that display all this does nothing.
public sealed partial class BattleManager
{
    /// <summary>
    /// The state last raised. UpdateCrisisAlert compares with it, so an unchanged state isn't
    /// raised again.
    /// </summary>
    private DyingState _dyingState;

    public bool IsUpdateCrisisAlert { get; set; }

    private static UIBattleController? Hud => UIBattleController.Instance;
    /// <summary>
    /// OfType also drops enemies whose Ctrl is still null, so the loops below need no check.
    /// </summary>
    private IEnumerable<EnemyUnitController> EnemyUnits => Enemies.Select(e => e.Ctrl).OfType<EnemyUnitController>();

    public void SetupBattleUiForPlayer(BattleTeamData team)
    {
        foreach (var member in team.Members)
        {
            if (member.Ctrl is { } unit) Hud?.SetupStatus(unit.Object);
        }
    }

    public void SetupBattleUiForEnemy(SceneObject? target)
    {
        if (EnemyUnit(target) is { } enemy) Hud?.SetupStatus(enemy.Object);
    }

    /// <summary>Shows the gauges of those that have one from the start.</summary>
    public void SetUpVisibleEnemyStatus(bool visible)
    {
        // Hiding reaches all of them; showing passes over those without IsSpawnVisibleStatus or
        // with StatusDisable. VisibleEnemyStatusAll heeds neither flag.
        foreach (var enemy in EnemyUnits)
            VisibleEnemyStatus(enemy.Object, visible && enemy is { IsSpawnVisibleStatus: true, StatusDisable: false });
    }

    public void VisibleEnemyStatusAll(bool visible)
    {
        foreach (var enemy in EnemyUnits) VisibleEnemyStatus(enemy.Object, visible);
    }

    public void VisibleEnemyStatus(SceneObject source, bool visible)
    {
        if (EnemyUnit(source) is not { } enemy) return;
        enemy.StatusVisible = visible;
        Hud?.VisibleStatus(source, visible);
    }

    /// <summary>
    /// Sets the flag and leaves the display as it is. SetUpVisibleEnemyStatus reads it,
    /// VisibleEnemyStatus doesn't.
    /// </summary>
    public void DisableEnemyStatus(SceneObject source, bool disable) => EnemyUnit(source)?.StatusDisable = disable;

    public void PlayEnemyHpGaugeAnimation(SceneObject source, bool visible)
    {
        if (EnemyUnit(source) is not { } enemy) return;
        enemy.StatusVisible = visible;
        Hud?.PlayHpGaugeAnimation(source, visible);
    }

    public void SkipHpGaugeAnimation(SceneObject source) => HudOfEnemy(source)?.SkipHpGaugeAnimation(source);
    public void ShowSpecialDownGauge(SceneObject source) => HudOfEnemy(source)?.ShowSpecialDownGauge(source);
    public void HideSpecialDownGauge(SceneObject source) => HudOfEnemy(source)?.HideSpecialDownGauge(source);

    public void UpdateSpecialDownGauge(SceneObject source, float value) =>
        HudOfEnemy(source)?.UpdateSpecialDownGauge(source, value);

    public void VisibleEnemyTargetEffectAll(bool visible)
    {
        foreach (var enemy in EnemyUnits)
        {
            enemy.IsVisibleTargetEffect = visible;
            enemy.CheckFirstTarget();
        }
    }

    /// <summary>Only that one shows its marker.</summary>
    public void SetTargetMarkerEnable(UnitController? controller)
    {
        // Null turns every marker off: a unit that exists never equals it, and an enemy without a
        // Ctrl is skipped.
        foreach (var enemy in Enemies) enemy.Ctrl?.SetTargetMarker(enemy.Ctrl == controller);
        foreach (var obstacle in Obstacles) obstacle.Ctrl.SetTargetMarker(obstacle.Ctrl == controller);
    }

    public void LockTarget(SceneObject source, bool isLocked) => Hud?.LockTarget(source, isLocked);

    public void ShowDamageUI(SceneObject source, IDamage damage)
    {
        if (Hud is not { } hud) return;
        // Whatever has no enemy controller counts as the one who suffers: the value goes out with
        // its sign, and no critical or weakness is told. The number stands aside unless the
        // current player was hit.
        if (source.Get<EnemyUnitController>() is null)
        {
            ShowNumber(source, DamageType.DAMAGE_TAKEN, damage.DamageValue, damage.HitPosition, !IsPlayer(source));
            return;
        }
        // The first match wins, so absorbing hides a critical, and a critical hides the rate. A
        // critical at rate 1.5 is CRITICAL, not WEAK; a rate of exactly 1 without either is
        // DEFAULT.
        var type = damage switch
        {
            { IsAbsorb: true } => DamageType.DRAIN,
            { Critical: true } => DamageType.CRITICAL,
            { DamageLabelRate: < 1 } => DamageType.RESIST,
            { DamageLabelRate: > 1 } => DamageType.WEAK,
            _ => DamageType.DEFAULT,
        };
        if (damage is Damage hit)
            hud.PlayWeakDamageAnimation(source, hit.AttributeType, hit.WeaponType,
                hit.AttackCategory == AttackCategory.Magic);
        // The type tells an absorbed hit apart, so the sign is dropped: -120 is shown as 120. The
        // effective flag comes from the colour rate, not the label rate, so a critical can carry
        // it too.
        ShowNumber(source, type, Math.Abs(damage.DamageValue), damage.HitPosition,
            damage.AttackerTeamId != GetTeamId(CurrentPlayer?.Object), damage.DamageColorLabelRate > 1);
    }

    /// <param name="isAside">It isn't the player who dealt it.</param>
    public void ShowTotalDamageUI(SceneObject source, int totalDamage, Vector3 position, bool isAside) =>
        ShowNumber(source, DamageType.TOTAL, totalDamage, position, isAside);

    public void ShowRecoveryUI(SceneObject source, Vector3 position, int value, bool isHp) =>
        ShowNumber(source, isHp ? DamageType.RECOVERY_HP : DamageType.RECOVERY_MP, value, position, !IsPlayer(source));

    private static void ShowNumber(
        SceneObject source, DamageType type, int value, Vector3 position, bool isAside, bool isEffective = false) =>
        Hud?.PlayDamage(
            source, new() { type = type, value = value, isEffectiveDamage = isEffective, isAside = isAside }, position);

    private bool IsPlayer(SceneObject source) => CurrentPlayer?.Object == source;

    private EnemyUnitController? EnemyUnit(SceneObject? source) => FindBattleEnemyData(source)?.Ctrl;
    /// <summary>
    /// Null for a source that isn't an enemy as well as for a missing display, so the one-line
    /// gauge calls need a single check.
    /// </summary>
    private UIBattleController? HudOfEnemy(SceneObject source) => EnemyUnit(source) is null ? null : Hud;

    /// <summary>It looks at each team's main member, whether that is on the field or not.</summary>
    private void UpdateCrisisAlert()
    {
        var (player, state) = (CurrentPlayerData, DyingState.NONE);
        foreach (var team in Party)
        {
            // A main member who is dead or has no unit adds no flag, so a death can clear the
            // alert.
            if (team.Main is not { IsDead: false, Ctrl: { } unit }) continue;
            // The limit itself counts as low. The flags add up over the teams, so both can be set
            // at once.
            if (unit.Parameters.CurrentHpRatio() <= BattleSettings.CrisisAlertRange)
                state |= team.Main == player ? DyingState.PC_DYING : DyingState.NPC_DYING;
        }
        if (state != _dyingState) Raise(new BattleDyingOverlayEvent { State = _dyingState = state });
    }
}
