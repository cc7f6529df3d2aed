/*
 * Shows one team's members and gauges and plays the changes of who leads. The team holds no new
 * data itself: in a switch it raises onUpdateTeam, and the owner refills it. SwitchMainUnit
 * changes the fighter within the team, while ChangeTeam only animates the arrival of another,
 * whose refill the caller has asked for before.
 */
namespace VkoUI;

/// <summary>One team: who fights, with gauges, and who waits.</summary>
public sealed partial class XIUIBattleCockpitPartyTeam : BattleWidget
{
    public const string ChangeSe = "BTL_SYS_QUEST_CHANGE";

    [Part] public readonly XIUIBattleCockpitPartyTeamStatus status;
    [Part] public readonly XIUIBattleCockpitStampBalloon? stampBalloon;
    [Part] public readonly XIUIBattleCockpitPartyTeamUnit? sub2;
    [Part] public readonly XIUIBattleCockpitPartyTeamUnit sub, main;

    public Action? onChangeMainUnitCallback { get; set; }

    /// <summary>
    /// Leaves out sub2 where the layout has none, so that callers can loop without a test for null.
    /// </summary>
    public IEnumerable<XIUIBattleCockpitPartyTeamUnit> Units => sub2 is null ? [main, sub] : [main, sub, sub2];

    /// <summary>An entry without a team would only hide the field.</summary>
    public override void OnSet()
    {
        status.Show(!entity.isBlank);
        // A team whose main member has no picture is hidden as well, even if it isn't marked
        // blank.
        canvasGroup.Show(!entity.isBlank && !main.isBlank);
    }

    public void ShowOnlyFace(bool isAlone)
    {
        status.Show(!isAlone && !entity.isBlank);
        // Showing the others again still leaves out blank places.
        foreach (var waiting in Units.Where(unit => unit != main)) waiting.canvasGroup.Show(!isAlone && !waiting.isBlank);
    }

    public void SwitchMainUnit(int targetMemberId)
    {
        UISoundPlayer.Play(ChangeSe);
        // Any id other than SUB1 means sub2. If that is missing, the switch ends here, with the
        // sound already played.
        if (((UIConstant.UnitType)targetMemberId == UIConstant.UnitType.SUB1 ? sub : sub2) is not { } cell) return;
        PlayAnimation("SwitchMainTeam");
        cell.PlayUnitSwitchAnimation();
        // The refill is asked for before the callback, so that its receiver finds the new main
        // member if the owner fills the team at once.
        OnUpdateTeam();
        onChangeMainUnitCallback?.Invoke();
    }

    [Spare] public void ForcedSwitchToMainUnit() => SwitchMainUnit((int)UIConstant.UnitType.SUB1);

    public void ChangeTeam()
    {
        PlayAnimation("MainTeamIn");
        sub.PlayUnitInAnimation();
        onChangeMainUnitCallback?.Invoke();
    }

    public void PlayAnimation(string name) => this.PlayClip(name);
    public void OnUpdateTeam() => entity.onUpdateTeam?.Invoke();
    public void ShowStamp(string? stampId) => stampBalloon?.ShowStamp(stampId);

    /// <summary>One who has fallen takes the click as well, to say so.</summary>
    public void SetSelectable(bool isSelectable)
    {
        // The highlight is for a living main member only, while SetAsked goes out for a fallen one
        // too and keeps the button enabled.
        main.SetSelectable(isSelectable && main.entity.condition == XIUIBattleCockpitPartyTeamUnit.Condition.ENABLED);
        main.SetAsked(isSelectable);
    }

    [Spare] public void SetNoticeLabel(bool isVisible)
    {
        status.additionalEffect.SetVisible(!isVisible);
        if (isVisible) status.additionalEffect.Pause();
        else status.additionalEffect.Resume();
    }

    public partial class Entity
    {
        public string? stamp;
        public int slotId;

        /// <summary>Raised in the middle of a switch, for its owner to fill it anew.</summary>
        public Action? onUpdateTeam;

        public bool isBlank;
    }
}
