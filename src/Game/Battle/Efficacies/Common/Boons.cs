/*
 * Gives units four helpful effects that hook into a common efficacy's life in different ways.
 * Super armour only handles its visuals and sound here, on entry, on damage and at its end. Charge
 * points come through the timer of IntervalEfficacy, while combo time and the lent passive skill
 * are handed over once in OnEnter. Charge and combo go through BattleManager.Instance and do
 * nothing when there is no battle.
 */
namespace Tarnel.Battle;

/// <summary>Its unit doesn't flinch.</summary>
public sealed class SuperArmorEfficacy(CommonEfficacyData data) : CommonEfficacy(data)
{
    public const long BeginEffectId = 10500000000067;
    public const long DamageEffectId = 10500000000068;
    public const long EndEffectId = 10500000000069;
    public const long UnitMatEffectId = 10600000000003;

    private const float EffectTime = 2;

    public override void OnEnter()
    {
        Controller.PlayVfx(BeginEffectId);
        Controller.PlaySe("BTL_SYS_EFFECT_BUFF", true);
        Controller.ChangeColorProperty(UnitMatEffectId);
    }

    public override void OnDamage() => Flash(DamageEffectId);

    public override void OnExit()
    {
        // The opening effect has no reserved end, so it must be destroyed here; the short flashes
        // are set to go after EffectTime.
        Controller.DestroyVfx(BeginEffectId);
        Flash(EndEffectId);
    }

    private void Flash(long effectId)
    {
        Controller.PlayVfx(effectId);
        Controller.ReserveDestroyVfx(effectId, EffectTime);
    }
}

/// <summary>Adds a share of a full special's gauge.</summary>
public sealed class AddChargePointEfficacy(CommonEfficacyData data) : IntervalEfficacy(data, delayFlag: 2)
{
    public bool IsSubBonus => Flag(3);

    public static void Recovery(UnitController unit, int chargePoint, bool isSubBonus) =>
        BattleManager.Instance?.ChargePoint(unit, chargePoint, isSubBonus);

    protected override void Work(bool isFirst, bool paused)
    {
        if (BattleManager.Instance is not { } battle) return;
        // The share is of the gauge's maximum, not of its present filling: a tenth of Ratios.Whole
        // on a maximum of 1000 gives 100.
        var points = Ratios.Share(battle.BattleSettings.MaxChargePoint, Data.IntValues[0]);
        Recovery(Controller, points, IsSubBonus);
        Updated(points, IsSubBonus);
    }
}

/// <summary>Its value is the seconds that each of its unit's hits adds to the combo's time.</summary>
public sealed class ComboTimerUpEfficacy(CommonEfficacyData data) : CommonEfficacy(data)
{
    public override float Value => Data.FloatValues[0];

    public override void OnEnter() => BattleManager.Instance?.Combo.AddComboTimer(Value);
}

/// <summary>Lends a passive skill. At its end only its own unit gives that back.</summary>
public sealed class PassiveSkillEfficacy(CommonEfficacyData data) : CommonEfficacy(data)
{
    public EfficacyTarget EfficacyTarget => (EfficacyTarget)Data.IntValues[0];
    public long PassiveSkillId => Data.LongValues[0];

    public override void OnEnter()
    {
        // Only a character can lend the skill, and the targets are narrowed to characters because
        // the skill is reached through CharacterUnitController.
        if (!Controller.IsCharacter) return;
        foreach (var character in Controller.GetTargets(EfficacyTarget, -1).OfType<CharacterUnitController>())
            character.PassiveSkillController?.AddReserve(PassiveSkillId, true);
    }

    public override void OnExit() =>
        (Controller as CharacterUnitController)?.PassiveSkillController?.RemoveReserve(PassiveSkillId);
}
