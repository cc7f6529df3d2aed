/*
 * Shows the health alert and the charge of the special attack, and reports when that charge
 * becomes full or is lost. OnSet compares the entity with what is on screen, so the callback hears
 * of changes and not of every refill. The main gauges and the small ones of waiting members both
 * start from CreateSpGauge, which gives them the same steps.
 */
namespace VkoUI;

/// <summary>The gauges of the member who fights.</summary>
public sealed partial class XIUIBattleCockpitPartyTeamStatus : BattleWidget
{
    /// <summary>The gauge of the special attack has so many parts.</summary>
    public const int SpSteps = 5;

    [Part] public readonly XIUIBattleAdditionalEffectList additionalEffect;
    [Part] public readonly XIUIGage hpGauge, mpGauge;
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIGage spGauge;
    [Part] public readonly XIUIText? hpValue, mpValue, spValue;
    [Field] private readonly SceneObject _alert, _spCharged;

    /// <summary>The ring of the special attack's button, which fills with it.</summary>
    [Field] private readonly Image? _specialCharge;

    private Action<bool>? _onChargedSkillCallback;

    /// <summary>
    /// Changes only the opacity, so the object stays active while it can't be seen.
    /// </summary>
    public void Show(bool isShow) => canvasGroup.Alpha = isShow ? 1 : 0;

    public void SetOnChargedSkillCallback(Action<bool>? callback) => _onChargedSkillCallback = callback;

    public override void OnSet()
    {
        _alert.ActiveSelf = entity.isAlertHP;
        // Brings the charge, which runs from 0 to SpSteps, to a fill from 0 to 1. Layouts without
        // the ring skip it.
        _specialCharge?.Fill = entity.spGauge.from / SpSteps;
        // The mark on screen serves as the memory of the last state. What must be refreshed at
        // every set belongs above this return.
        if (_spCharged.ActiveSelf == entity.isChargedSP) return;
        _spCharged.ActiveSelf = entity.isChargedSP;
        _onChargedSkillCallback?.Invoke(entity.isChargedSP);
    }

    /// <summary>
    /// The parts end at 1, 2, 3, 4 and 5. Each call builds a new object, so no two gauges share
    /// their values.
    /// </summary>
    internal static CountupGageDataComponent.Entity CreateSpGauge() =>
        new() { to = SpSteps, maxList = [.. Enumerable.Range(1, SpSteps).Select(step => (float)step)] };

    public partial class Entity
    {
        public CountupGageDataComponent.Entity spGauge = CreateSpGauge();
        public string? hpValue = "", mpValue = "", spValue = Wording.Culture.Percent(0);
        public bool isAlertHP, isChargedSP;

        public void Reset()
        {
            additionalEffect.Reset();
            // A maximum of 1 with a value of 1 leaves both gauges full, and never with a maximum
            // of 0.
            hpGauge.value = hpGauge.max = mpGauge.value = mpGauge.max = 1;
            (spGauge.from, hpValue, mpValue, isAlertHP, isChargedSP) = (0, "", "", false, false);
            // Written in the percent format of the current culture, as in the field's initial
            // value, and not left empty like the other two.
            spValue = Wording.Culture.Percent(0);
        }
    }
}

/// <summary>The small gauges of a member who waits.</summary>
public sealed partial class XIUIBattleCoickpitPartySubMemberStatus : BattleWidget
{
    [Part] public readonly XIUIGage hpGauge, mpGauge;
    [Part<CountupGageDataComponent.Entity>] public readonly XIUIGage spGauge;
    [Field] private readonly SceneObject _spCharged;

    public void SetVisible(bool isVisible) => canvasGroup.Alpha = isVisible ? 1 : 0;

    public override void OnSet() => _spCharged.ActiveSelf = entity.isChargedSp;

    public partial class Entity
    {
        public CountupGageDataComponent.Entity spGauge = XIUIBattleCockpitPartyTeamStatus.CreateSpGauge();
        public bool isChargedSp;
    }
}
