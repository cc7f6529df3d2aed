/*
 * Lays the entities of the other players over a fixed row of panels, matched by index, and lets a
 * panel be highlighted as a target. OnFirstSet decides which panels are active and places their
 * balloons; OnSet then only refills active ones. SetSelectable passes the permission to choose
 * down to the panels, and each panel weighs it against its own disabled and dead marks.
 */
namespace VkoUI;

/// <summary>A small panel for the team of each other player.</summary>
public sealed partial class XIUIBattleCockpitMultiPlayer : BattleWidget
{
    /// <summary>
    /// Kept because SetSelectable does nothing while the row is hidden.
    /// </summary>
    private bool _isShow;

    public enum MultiPlayType { THREE_MULTI_PLAY, SIX_MULTI_PLAY }

    /// <summary>By slot, from the second.</summary>
    public XIUIBattleCockpitMultiPlayerParty[] parties =>
        field ??= [.. Object.GetBelow<XIUIBattleCockpitMultiPlayerParty>()];

    public override void OnSet()
    {
        // Stops at the shorter of the two: with 5 panels and 2 entries, only panels 0 and 1 are
        // filled.
        for (var i = 0; i < Math.Min(parties.Length, entity.parties.Count); i++)
        {
            if (parties[i].Object.ActiveSelf) parties[i].Set(entity.parties[i]);
        }
    }

    public void Show(bool isShow) => canvasGroup.Show(_isShow = isShow);

    public void SetSelectable(bool isSelectable)
    {
        if (!_isShow) return;
        // A team with nobody in play can't be highlighted, even while a target is picked.
        foreach (var party in parties) party.SetSelectable(isSelectable && party.entity.IsPlaying);
    }

    protected override void OnFirstSet()
    {
        for (var i = 0; i < parties.Length; i++)
        {
            parties[i].Object.ActiveSelf = i < entity.parties.Count;
            // This adds to the balloon's position, so it must run once for each panel. In OnSet
            // the balloons would drift further with every refill.
            parties[i].SetStampPosition(i);
        }
    }

    public partial class Entity
    {
        public List<XIUIBattleCockpitMultiPlayerParty.Entity> parties = [];
        [Spare] public MultiPlayType multiPlayType;
    }
}

public sealed partial class XIUIBattleCockpitMultiPlayerParty : XIUICustomBase
{
    /// <summary>
    /// Added for odd indices only: panels 0, 1, 2, 3 shift by 0, 60, 0, 60.
    /// </summary>
    private const float StampShift = 60;

    [Part] public readonly XIUIBattleAdditionalEffectList additionalEffect;
    [Part] public readonly XIUIBattleCockpitStampBalloon stampBalloon;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part<UIConstant.AttributeType>] private readonly XIUIImageChanger attribute;
    [Part<UIConstant.WeaponType>] private readonly XIUIImageChanger weapon;
    [Part<int>] private readonly XIUIText teamNumber;
    [Part<UnitStatus>] private readonly XIUIImageChanger unitStatus1, unitStatus2, unitStatus3;
    [Field] private readonly XIUIButton _button;
    [Field] private readonly Image _hpGauge;
    [Field] private readonly SceneObject _selectableHighlight, _disable, _death;
    private bool _isSelectable;

    public enum UnitStatus { PLAY, DEATH, RESERVE, BLANK, NONE }

    /// <summary>
    /// Without the test, 0 / 0 would give NaN before any health is known. 150 of 600 fills 0.25.
    /// </summary>
    public override void OnSet() => _hpGauge.Fill = entity.maxHp == 0 ? 0 : entity.currentHp / entity.maxHp;

    /// <summary>
    /// The disabled and dead marks are themselves the stored state. Whoever changes one of the
    /// three conditions must call ShowChoice, or the highlight goes stale.
    /// </summary>
    private bool CanBeChosen => _isSelectable && !_disable.ActiveSelf && !_death.ActiveSelf;

    public void SetSelectable(bool isSelectable)
    {
        _isSelectable = isSelectable;
        ShowChoice();
    }

    public void SetEnabled(bool isEnabled)
    {
        _disable.ActiveSelf = !isEnabled;
        ShowChoice();
    }

    public void SetDead(bool isDead)
    {
        _death.ActiveSelf = isDead;
        ShowChoice();
    }

    /// <summary>Every other balloon stands aside, so that neighbours don't cover each other.</summary>
    public void SetStampPosition(int index) =>
        stampBalloon.rectTransform.AnchoredPosition += new System.Numerics.Vector2(index % 2 * StampShift, 0);

    public void ShowStamp(string? stampId) => stampBalloon.ShowStamp(stampId);

    protected override void OnFirstSet() => _button.OnClick = () =>
    {
        // Only the sound depends on whether the panel can be chosen. The click is passed on either
        // way, so its receiver has to judge it.
        if (CanBeChosen) UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
        entity.onClick?.Invoke();
    };

    private void ShowChoice() => _selectableHighlight.ActiveSelf = CanBeChosen;

    public partial class Entity
    {
        public string? stamp;
        public float currentHp, maxHp;
        public Action? onClick;

        /// <summary>The slot of its team.</summary>
        public int index;

        /// <summary>
        /// One member in play is enough: DEATH, PLAY, RESERVE is true, while DEATH, RESERVE, BLANK
        /// is false.
        /// </summary>
        public bool IsPlaying =>
            unitStatus1 == UnitStatus.PLAY || unitStatus2 == UnitStatus.PLAY || unitStatus3 == UnitStatus.PLAY;
    }
}
