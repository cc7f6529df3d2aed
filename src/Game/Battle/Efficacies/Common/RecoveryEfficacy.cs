/*
 * Restores a unit's HP or MP, on entry unless delayed, and then at intervals. IntervalEfficacy
 * calls Work, which settles what is shown and calls Recover; that gets the number from Amount,
 * applies it with the static Recovery and reports it with Updated. For one that lies in a place,
 * OnEnterTrigger and OnExitTrigger switch the repeated turns on and off.
 */
namespace Tarnel.Battle;

/// <summary>Fills a gauge by a share of the giver's status, or of the gauge itself, and a fixed amount.</summary>
public abstract class RecoveryEfficacy(CommonEfficacyData data, UnitController? sender)
    : IntervalEfficacy(data, delayFlag: 6), ITriggerEfficacy
{
    // Single precision would make 143 of 110 × 1.3 only by luck.
    private const double Tolerance = 1e-4;

    /// <summary>
    /// True while the unit is outside the place; it matters only when IsPlacementEfficacy is true.
    /// </summary>
    private bool _isExitTrigger;

    public UnitController? Sender { get; private set; } = sender;
    public bool IsPlacementEfficacy => Flag(5);
    public bool IsCalcByReceiverMax => Flag(7);
    public bool IsCalcByDefeatUnitCount => Flag(8);

    private int Rate => Data.IntValues[0];
    private int Direct => Data.IntValues[1];

    /// <summary>
    /// A null sender keeps the earlier one, so the giver isn't lost on entering again.
    /// </summary>
    public void OnEnterTrigger(UnitController? sender) => (_isExitTrigger, Sender) = (false, sender ?? Sender);
    public void OnExitTrigger() => _isExitTrigger = true;

    public override void OnStay(bool paused)
    {
        // Outside the place the interval timer stands still and later goes on from where it
        // stopped. Elapsed still grows, because the controller ages the efficacy itself.
        if (!IsPlacementEfficacy || !_isExitTrigger) base.OnStay(paused);
    }

    protected static void Show(UnitController unit, long effectId, int amount, bool isHp, bool effect, bool se,
        bool number)
    {
        // Only the display is left out for an inactive object; the callers fill the gauge before
        // this.
        if (!unit.Object.IsActive) return;
        if (effect)
        {
            unit.PlayVfx(effectId);
            unit.ChangeColorProperty(RecoveryUnitMatEffectId);
        }
        if (se) SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_HEAL");
        if (number) BattleManager.Instance?.ShowRecoveryUI(unit.Object, unit.Position, amount, isHp);
    }

    protected abstract void Recover(bool effect, bool se, bool number);

    /// <summary>
    /// The first turn follows flags 2 to 4 of the row; later turns show only the number, and not
    /// even that while the unit is off the field.
    /// </summary>
    protected sealed override void Work(bool isFirst, bool paused) =>
        Recover(isFirst && Flag(2), isFirst && Flag(3), isFirst ? Flag(4) : !paused);

    protected int Amount(UnitController? giver, int maximum, EfficacyStatusType given, EfficacyStatusType received)
    {
        var times = IsCalcByDefeatUnitCount ? Controller.DefeatUnitCount : 1;
        // Reckoned by the receiver's maximum, the amount takes no bonus from giver or receiver.
        if (IsCalcByReceiverMax) return (Direct + Ratios.Share(maximum, Rate)) * times;
        // With no giver there is no status to read, so the receiver's maximum serves as the base.
        if (giver is null) return Direct + Ratios.Share(maximum, Rate);

        var value = giver.Adjusted(giver switch
        {
            CharacterUnitController character => character.RecoveryStatusType,
            EnemyUnitController enemy => enemy.RecoveryStatusType,
            _ => StatusType.None,
        });
        // Factors become additions, so that bonuses add up instead of multiplying: 1.2 and 1.1
        // give 1 + 0.2 + 0.1 = 1.3. The giver is asked for the first type and the receiver for the
        // second.
        var giving = giver.StatusEfficacyController.EfficacyValue(given, EfficacyValueType.Ratio) - 1;
        var taking = Controller.StatusEfficacyController.EfficacyValue(received, EfficacyValueType.Ratio) - 1;
        var basis = (double)value * Rate / Ratios.Whole + Direct;
        var amount = basis * (1 + giving + taking);
        if (DamageLogger.GetLogger().Enabled) Explain(giver, value, basis, giving, taking, amount);
        // A giver's value of 200 at half of Ratios.Whole, plus 10 fixed, makes a basis of 110, and
        // a factor of 1.3 makes 143 of it. Rounding down comes before the multiplication, so a
        // count of two gives 286.
        return (int)Math.Floor(amount + Tolerance) * times;
    }

    private void Explain(UnitController giver, float value, double basis, float giving, float taking, double amount)
    {
        var gauge = CommonType == EfficacyCommonType.RecoveryHp ? "HP" : "MP";
        DamageLogger.Log($"{gauge}回復：与回復者 = {giver.Object.Name}, 被回復者 = {Controller.Object.Name}");
        DamageLogger.LogFormat(
            "与回復者の値 = {0}, 基礎回復倍率 = {1}, 固定値回復量 = {2}", value, Rate / (float)Ratios.Whole, Direct);
        DamageLogger.LogFormat("基礎回復量　= {0} = 与回復者の値 × 基礎回復倍率 + 固定値回復量", basis);
        DamageLogger.LogFormat("与回復量倍率 = {0}, 被回復量倍率= {1}", giving, taking);
        DamageLogger.LogFormat("回復量補正A　= {0} = 与回復量倍率 + 被回復量倍率", giving + taking);
        DamageLogger.LogFormat("回復量　= {0} = 基礎回復量 × (1 + 回復量補正A)", amount);
    }
}

public sealed class RecoveryHpEfficacy(CommonEfficacyData data, UnitController? sender) : RecoveryEfficacy(data, sender)
{
    public const long EffectId = 10500000000024;

    /// <summary>Gives an amount that was worked out elsewhere.</summary>
    public static void Recovery(UnitController unit, int hp, bool effect, bool se, bool number, UnitController? sender)
    {
        unit.Parameters.OnRecoverHp(hp);
        Show(unit, EffectId, hp, isHp: true, effect, se, number);
        // Healing oneself doesn't count, nor does a giver whose team isn't in slot 1; a bullet
        // counts as its owner.
        if (hp > 0 && unit.IsCharacter && sender.Acting() != unit && sender.OwnTeamInRoom() is { } team)
            RaiseEventSender.SendAchievementEvent(team.TeamId, Achievement.BestHealer, hp);
    }

    protected override void Recover(bool effect, bool se, bool number)
    {
        if (Controller.IsDead) return;
        // A giver of another kind becomes null, which makes Amount fall back on the receiver's
        // maximum.
        var giver = Sender.Acting() is { IsCharacter: true } or { IsEnemy: true } ? Sender.Acting() : null;
        var hp = Amount(
            giver, Controller.Parameters.MaxHp, EfficacyStatusType.RecoveryHPUp, EfficacyStatusType.GivenRecoveryHPUp);
        Recovery(Controller, hp, effect, se, number, Sender);
        Updated(hp, effect, se, number, Sender);
    }
}

public sealed class RecoveryMpEfficacy(CommonEfficacyData data, UnitController? sender) : RecoveryEfficacy(data, sender)
{
    public const long EffectId = 10500000000025;

    /// <inheritdoc cref="RecoveryHpEfficacy.Recovery"/>
    public static void Recovery(UnitController unit, int mp, bool effect, bool se, bool number)
    {
        unit.Parameters.OnRecoverMp(mp);
        Show(unit, EffectId, mp, isHp: false, effect, se, number);
    }

    protected override void Recover(bool effect, bool se, bool number)
    {
        // Acting makes a bullet's gift depend on its owner's status, since Adjusted gives 0 for
        // the bullet itself.
        var mp = Amount(
            Sender.Acting(), Controller.Parameters.MaxMp, EfficacyStatusType.RecoveryMPUp,
            EfficacyStatusType.GivenRecoveryMPUp);
        Recovery(Controller, mp, effect, se, number);
        Updated(mp, effect, se, number);
    }
}
