/*
 * Works out from its data how much one status goes up or down and whether that counts as a buff or
 * a debuff, and shows it on its unit. Status and direction together choose the effect and material
 * ids, so two efficacies of the same kind share one visual. The entry, pause, resume and exit
 * methods pass those ids to the controller.
 */
namespace Tarnel.Battle;

/// <summary>Raises or lowers one status.</summary>
public sealed class StatusEfficacy(StatusEfficacyData data) : Efficacy(data.Id, data.Duration), IStatusEfficacy
{
    // Those of a debuff follow directly.
    public override EfficacyCategory EfficacyCategory => EfficacyCategory.Status;
    public bool EnableEffect => data.EnableEffect;
    public bool EnableIcon => data.EnableIcon;
    public bool EnableSound => data.EnableSound;
    public EfficacyStatusType StatusType => data.Type;
    public EfficacyValueType ValueType => data.ValueType;
    public int GroupId => data.GroupId;
    public int SlotId => data.SlotId;

    /// <summary>What it adds: an amount, or ten-thousandths above the whole.</summary>
    public int ValueInt => ValueType == EfficacyValueType.Direct ? data.Value : data.Value - Ratios.Whole;
    /// <summary>
    /// A ratio is held as a whole: data of 12000 gives a ValueInt of 2000 and a Value of 0.2.
    /// </summary>
    public override float Value => ValueType == EfficacyValueType.Direct ? ValueInt : ValueInt * 0.0001f;

    /// <summary>
    /// Zero counts as a buff, and so do the two cuts even when their value is negative.
    /// </summary>
    public EfficacyBufType BufType =>
        ValueInt >= 0 || StatusType is EfficacyStatusType.AllDamageCut or EfficacyStatusType.UseMPCut
            ? EfficacyBufType.Buf
            : EfficacyBufType.Debuf;

    public long EffectId => BattleManager.Instance?.BattleSettings.StatusEffectId(StatusType, BufType) ?? 0;

    public long UnitMatEffectId =>
        BattleManager.Instance?.BattleSettings.StatusUnitMaterialId(StatusType, BufType) ?? 0;

    public override void OnEnter()
    {
        if (EnableEffect)
        {
            // Destroyed first, so that one already playing under the shared id starts afresh.
            Controller.DestroyVfx(EffectId);
            Controller.ReplayVfx(EffectId);
            Controller.ChangeColorProperty(UnitMatEffectId);
        }
        if (EnableSound)
            Controller.PlaySe(BufType == EfficacyBufType.Debuf ? "BTL_SYS_EFFECT_DEBUFF" : "BTL_SYS_EFFECT_BUFF", true);
    }

    public override void OnExit()
    {
        if (EnableEffect) Controller.DestroyVfx(EffectId);
    }

    public override void OnPause()
    {
        if (EnableEffect) Controller.StopVfx(EffectId);
    }

    public override void OnResume()
    {
        if (EnableEffect) Controller.ReplayVfx(EffectId);
    }
}
