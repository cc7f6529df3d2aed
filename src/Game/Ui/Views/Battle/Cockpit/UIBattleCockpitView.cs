using static VkoUI.UIBattleConstant;

namespace VkoUI;

/// <summary>All that the player presses in a battle.</summary>
public sealed partial class UIBattleCockpitView : BattleHudView
{
    [Part] public readonly XIUIBattleCockpitStampButton stampButton;
    [Part<XIUIButton.Entity>] public readonly XIUIButton specialAttackButton;
    [Part] public readonly XIUIBattleCockpitRingCommand commandMenu;
    [Part] public readonly XIUIBattleCockpitAumraField aumraField;
    [Part] public readonly XIUIBattleCockpitMessageBar messageBar;
    [Part] public readonly XIUIBattleCockpitPartyCollection partyCollection;
    [Part] public readonly XIUIBattleCockpitMultiPlayer multiPlayer;
    [Part] public readonly XIUIBattleCockpitParty party;
    [Part] public readonly XIUIBattleCockpitStampWindow stampWindow;
    [Part] public readonly XIUIBattleTouchCover touchCover;
    [Part] public readonly XIUIBattleCockpitUsePCSelection pcSelection;
    [Part] public readonly XIUIButtonExtends trialBackButton;
    [Part] public readonly XIUITutorialData tutorialData;
    [Field] private readonly BattleCockpitTrialMode _trial;
    private bool _isChargedSP, _isSpAttackLocked;

    /// <summary>Ends when the picture of every shown member has come, or has failed to.</summary>
    public Task WaitLoad(CancellationToken cancellation = default) => Wait.Until(
        () => IsDestroyed || party.Teams.All(team => team.Units.All(unit => !unit.IsLoading)), cancellation);

    /// <summary>
    /// Keeps the stamps usable while the rest is faded out. Of the player's own team only the face stays that they
    /// come from: the verdict's banner lies over the others.
    /// </summary>
    public void StampMode(bool enable)
    {
        partyCollection.canvasGroup.IgnoresParents = stampWindow.canvasGroup.IgnoresParents =
            stampButton.canvasGroup.IgnoresParents = enable;
        party.team1.ShowOnlyFace(enable);
    }

    public void ShowStampWindow(bool isShow)
    {
        if (isShow) stampWindow.In();
        else stampWindow.Out();
    }

    public void UpdateSpecialButtonEnabled() => specialAttackButton.isLock = _isSpAttackLocked || !_isChargedSP;

    public void SetSpecialAttackButtonLock(bool isLocked)
    {
        _isSpAttackLocked = isLocked;
        UpdateSpecialButtonEnabled();
    }

    public void SetTrialMode(bool isTrial)
    {
        aumraField.button.isLock = isTrial;
        _trial.SetTrialMode(isTrial);
    }

    protected override void OnFirstSet()
    {
        var isMulti = entity.gameMode == GameMode.MULTI;
        partyCollection.SetFormationLayout(isMulti ? PartyFormation.TRIO : PartyFormation.SEXTET);
        partyCollection.ShowMultiPlayer(entity.gameMode);
        stampButton.Object.ActiveSelf = isMulti;
        stampWindow.SetOnOutAnimationCallback(() => stampButton.SetSelect(false));
        stampButton.SetOnClickCallback(() => ShowStampWindow(stampButton.entity.isSelected));
        party.team1.status.SetOnChargedSkillCallback(OnCharged);
        OnCharged(entity.party.team1.status.isChargedSP);
    }

    private void OnCharged(bool isCharged)
    {
        _isChargedSP = isCharged;
        UpdateSpecialButtonEnabled();
    }

    public partial class Entity
    {
        public GameMode gameMode;

        public void Reset() => aumraField.Reset();
    }
}

/// <summary>What says that a battle is only a trial, with the way back.</summary>
public sealed class BattleCockpitTrialMode : Component
{
    public void SetTrialMode(bool isTrial)
    {
        Object.GetOrAdd<CanvasGroup>().Show(isTrial);
        this.PlayClip(isTrial ? "trial" : "Default");
    }
}

/// <summary>Has the button on its object give way when it is pressed.</summary>
public sealed class BattleCockpitButtonExtends : Component
{
    private VkoUIButton Button => Object.GetOrAdd<VkoUIButton>();

    [Spare] public void SetLock(bool isLocked) => Button.IsEnabled = !isLocked;

    protected override void OnCreate()
    {
        Button.onDown += () => this.PlayClip("press");
        Button.onUp += () => this.PlayClip("release");
    }
}

/// <summary>The glow of the attack button while a blow is charged.</summary>
public sealed class BattleCockpitAttackButtonEffect : Component
{
    public void OnCharged(bool isCharged)
    {
        Object.ActiveSelf = isCharged;
        if (isCharged) this.PlayClip("Appear");
    }
}
