/*
 * Ends ailments once, in OnEnter: RecoveryAilmentAll clears them all, and RecoveryAilment
 * overrides only Cure to end one type, so both share the same effect, colour and sound.
 */
namespace Tarnel.Battle;

public class RecoveryAilmentAll(CommonEfficacyData data) : CommonEfficacy(data)
{
    public const long EffectId = 10500000000026;

    public override void OnEnter()
    {
        Cure(Controller.AilmentEfficacyController);
        // Shown whether or not there was an ailment to cure.
        Controller.PlayVfx(EffectId);
        Controller.ChangeColorProperty(RecoveryUnitMatEffectId);
        SoundManager.Instance.PlaySystemSe("BTL_SYS_EFFECT_RECOVERY");
    }

    protected virtual void Cure(AilmentEfficacyController ailments) => ailments.Clear();
}

public sealed class RecoveryAilment(CommonEfficacyData data, EfficacyAilmentType recoveryType)
    : RecoveryAilmentAll(data)
{
    protected override void Cure(AilmentEfficacyController ailments) => ailments.RemoveEfficacyByType(recoveryType);
}
