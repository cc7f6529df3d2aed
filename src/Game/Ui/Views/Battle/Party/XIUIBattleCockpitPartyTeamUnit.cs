/*
 * Shows one member's picture and condition and decides whether the button can be pressed. The
 * condition comes from the entity, while SetWaiting and SetAsked add what the picking of a target
 * demands; all of them end in OnUpdateCondition, which works out the marks and the button afresh.
 * OnCreate wires the feedback to touches and notes when a picture has finished loading.
 */
namespace VkoUI;

/// <summary>The face of one member.</summary>
public sealed partial class XIUIBattleCockpitPartyTeamUnit : BattleWidget
{
    [Part] public readonly XIUIBattleCoickpitPartySubMemberStatus? subMemberStatus;
    [Part] public readonly XIUILoadAssetImage thumbImage;
    [Part<UIConstant.AttributeType>] public readonly XIUIImageChanger attributeType;
    [Part<UIConstant.WeaponType>] public readonly XIUIImageChanger weaponType;
    [Part<XIUIButton.Entity>] public readonly XIUIButton button;
    [Field] private readonly SceneObject _disable, _death, _selectableHighlight;
    [Field] private readonly Image _tapHighlight;
    /// <summary>
    /// The id of the load that finished last. IsLoading compares it with the current one, so a new
    /// picture counts as unfinished although an older one was done.
    /// </summary>
    private string? _settledThumb;
    private bool _isWaiting, _isAsked;

    public enum Condition { ENABLED, DISABLED, DEAD }

    /// <summary>
    /// A place without a picture name counts as empty, whatever its id or condition.
    /// </summary>
    public bool isBlank => string.IsNullOrEmpty(entity.thumbImage);

    /// <summary>Whether its picture has neither come nor failed yet.</summary>
    public bool IsLoading => IsRunning && !isBlank && entity is { condition: not Condition.DISABLED, id: > 0 }
        && _settledThumb != thumbImage.loadId && !thumbImage.image!.Enabled;

    public override void OnSet()
    {
        canvasGroup.Show(!isBlank);
        OnUpdateCondition();
    }

    public void OnUpdateCondition()
    {
        _death.ActiveSelf = entity.condition == Condition.DEAD;
        _disable.ActiveSelf = _isWaiting || entity.condition == Condition.DISABLED;
        // Waiting outweighs all else. Otherwise ENABLED can be pressed, DEAD only while asked, and
        // DISABLED never.
        SetEnabledButton(!_isWaiting
            && (entity.condition == Condition.ENABLED || _isAsked && entity.condition == Condition.DEAD));
    }

    /// <summary>One who waits can't be the target of a command, and looks so while one is picked.</summary>
    public void SetWaiting(bool isWaiting)
    {
        // Kept in a field so that a refill in the middle of a pick doesn't enable the button
        // again.
        _isWaiting = isWaiting;
        OnUpdateCondition();
    }

    public void SetAsked(bool isAsked)
    {
        _isAsked = isAsked;
        OnUpdateCondition();
    }

    public void SetSelectable(bool isSelectable) => _selectableHighlight.ActiveSelf = isSelectable;
    [Spare] public void SetDisabled() => _disable.ActiveSelf = true;
    [Spare] public void SetDeath() => _death.ActiveSelf = true;
    /// <summary>
    /// Holds only until the next OnUpdateCondition, which sets the button by its own rule.
    /// </summary>
    public void SetEnabledButton(bool isEnabled) => button.button.IsEnabled = isEnabled;
    [Spare] public void SetSubStatusVisible(bool isVisible) => subMemberStatus?.SetVisible(isVisible);
    public void PlayUnitInAnimation() => this.PlayClip("UnitIn");
    [Spare] public void PlayUnitOutAnimation() => this.PlayClip("UnitOut");
    public void PlayUnitSwitchAnimation() => this.PlayClip("UnitSwitch");

    protected override void OnCreate()
    {
        // The tap highlight starts invisible. Pressing shows it at once and letting go fades it
        // out.
        _tapHighlight.HoldAlpha(0);
        thumbImage.onComplete = () => _settledThumb = thumbImage.loadId;
        button.button.onDown += () => _tapHighlight.HoldAlpha(1);
        button.button.onUp += () =>
        {
            // The sound of a decision is played only while this member is offered as a target.
            if (_selectableHighlight.ActiveSelf) UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_DECISION);
            _tapHighlight.Fade(1, 0, 1 / 6f, Ease.QuadOut);
        };
    }

    public partial class Entity
    {
        public Condition condition;
        public long id;
    }
}
