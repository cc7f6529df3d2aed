/*
 * Turns damage dealt into healing. On each step on the field, OnStay adds up the hits in
 * Controller.AttackCollection whose victim passes Counts, takes a share of the sum and heals once.
 * Nothing here empties that collection, so a hit that stays in it for another step is counted
 * again.
 */
namespace Tarnel.Battle;

/// <summary>Heals by a share of the damage that the unit deals, to all or to one element or kind of enemy.</summary>
public sealed class RecoveryHPByAttackEfficacy(CommonEfficacyData data) : CommonEfficacy(data)
{
    public AttributeType TargetAttributeType => (AttributeType)Data.IntValues[1];
    public EnemyType TargetEnemyType => (EnemyType)Data.IntValues[2];

    /// <summary>0 or less for no limit.</summary>
    public int MaxRecoveryValue => Data.IntValues[3];

    public static void Recovery(UnitController unit, int hp)
    {
        unit.Parameters.OnRecoverHp(hp);
        BattleManager.Instance?.ShowRecoveryUI(unit.Object, unit.Position, hp, true);
    }

    public override void OnStay(bool paused)
    {
        if (Controller.DisableParametersUpdate || Controller.IsDead) return;
        var dealt = 0;
        foreach (var (victim, damages) in Controller.AttackCollection)
        {
            if (!Counts(victim)) continue;
            foreach (var damage in damages) dealt += damage.DamageValue;
        }
        if (dealt < 1) return;
        var most = MaxRecoveryValue > 0 ? MaxRecoveryValue : int.MaxValue;
        // The limit applies to the step's sum, not to single hits: hits of 300 and 500 at a tenth
        // of Ratios.Whole make 80, and a limit of 50 cuts that to 50.
        var hp = Math.Min(Ratios.Share(dealt, Data.IntValues[0]), most);
        Recovery(Controller, hp);
        Updated(hp);
    }

    /// <summary>
    /// The attribute is tested only on character victims and the enemy type only on enemies; None
    /// lets all of that kind through.
    /// </summary>
    private bool Counts(UnitController victim) => victim switch
    {
        CharacterUnitController =>
            TargetAttributeType == AttributeType.None || TargetAttributeType == victim.AttributeType,
        EnemyUnitController enemy => TargetEnemyType == EnemyType.None || TargetEnemyType == enemy.EnemyType,
        _ => true,
    };
}
