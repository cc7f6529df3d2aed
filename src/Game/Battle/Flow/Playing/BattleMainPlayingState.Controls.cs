using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

// What each control of the cockpit does.
public sealed partial class BattleMainPlayingState
{
    private const int StampCellsMaxNumber = 5;

    [Inject] private readonly MultiStampRepository _multiStampRepository = null!;
    [Inject] private readonly MultiChatSettingService _multiChatSettingService = null!;

    private bool _hasOpponents = true;

    /// <summary>There for as long as the attack button is held.</summary>
    private TarnelInput? _tarnelInput;

    private async Task WireControlsAsync(CancellationToken visit)
    {
        var cockpit = Cockpit.entity;
        WireParty(cockpit.party);
        WireRing(cockpit.commandMenu);
        cockpit.specialAttackButton.onClick = Live(OnClickSpecialAttack);
        cockpit.aumraField.button.onClick = Live(OnClickAumraField);
        cockpit.touchCover.area.onClick = Live(Commands.OnClickTouchCover);
        cockpit.trialBackButton.onClick = Live(() => LeaveTrialAsync(token).Forget("Leaving the trial"));
        Status.entity.menuButton.onClick = Live(OnClickMenuButton);
        Status.entity.autoButton.onClick = Live(OnClickAutoButton);
        Status.Set(Status.entity);
        if (!IsMulti) return;
        foreach (var (i, entry) in cockpit.multiPlayer.parties.Index()) entry.onClick = Live(() => Commands.ChooseTarget(i + 2));
        await _multiStampRepository.LoadAsync().During(visit);
        _multiChatSettingService.LoadMultiStampPriority();
        cockpit.stampWindow.tables =
            [.. _multiStampRepository.FindOwnedStamps(needsPrioritySort: true).Chunk(StampCellsMaxNumber)
                .Select(TableOf)];
    }

    /// <summary>The cockpit outlasts this state, and keeps its actions.</summary>
    private Action Live(Action action) => () =>
    {
        if (IsLive) action();
    };

    private void WireParty(XIUIBattleCockpitParty.Entity party)
    {
        party.team1.onUpdateTeam = Live(Display.NotePartyChange);
        party.team1.main.button.onClick = Live(Party.OnClickPrimary);
        party.team1.sub.button.onClick = Live(() => Party.OnClickSecondary(ActiveType.InActive1));
        party.team1.sub2.button.onClick = Live(() => Party.OnClickSecondary(ActiveType.InActive2));
        foreach (var (record, panel)
            in new[] { (party.team2, Cockpit.party.team2), (party.team3, Cockpit.party.team3) })
        {
            record.onUpdateTeam = Live(() => Party.OnPartychange(record.slotId));
            record.main.button.onClick = Live(() => Party.OnClickPartyChange(panel));
        }
    }

    private void WireRing(XIUIBattleCockpitRingCommand.Entity ring)
    {
        ring.renderCamera = Root.uiCanvas.Camera;
        ring.command1.onExecuteActionCommand = type => Commands.OnClickCommandSlot(type, 1, execute: true);
        ring.command2.onExecuteActionCommand = type => Commands.OnClickCommandSlot(type, 2, execute: true);
        ring.command3.onExecuteActionCommand = type => Commands.OnClickCommandSlot(type, 3, execute: true);
        ring.onTapedCommandSwitchButton = Commands.OnSwitchPage;
        ring.onTapedDetailsSlots = (type, i) => Commands.OnClickCommandSlot(type, i + 1, execute: false);
        ring.onTapedSelectDetailsSlots = (type, i) =>
        {
            Cockpit.commandMenu.CloseCommandDetails();
            Commands.OnClickCommandSlot(type, i + 1, execute: true);
        };
        ring.onLongTapedCommandSlots = (type, i) =>
        {
            if (Commands.OnClickCommandSlot(type, i + 1, execute: false)) Cockpit.commandMenu.OpenCommandDetails();
        };
        ring.onTapedAttackButton = Live(OnTapAttack);
        ring.onLonTapedAttackButton = Live(() => _tarnelInput ??= new() { IsButtonAction = true });
        ring.onLonTapedEndAttackButton = () => _tarnelInput = null;
    }

    private static bool IsAutoLocked => Tutorial is not null;

    /// <summary>
    /// An open menu or offer allows no second one either, but that is no lock to be shown: they cover the button. Only
    /// the offer in co-op doesn't.
    /// </summary>
    private bool IsMenuLocked => _continueOffer is null ? Battle.DisablePauseMenuOpen && _menu is null : IsMulti;

    internal bool TakesCommands => Player.PlayerInputClient.Enabled && Tutorial is not { IsButtonDisable: true };

    private void OnTapAttack()
    {
        // What is read holds the fight, and this button lies above the cover that would end it.
        if (Cockpit.touchCover.IsShown) Commands.OnClickTouchCover();
        if (!TakesCommands || Tutorial is { IsAttackButtonDisable: true }) return;
        Player.OnTapAction(new() { IsButtonAction = true });
        Lessons.Tell(BattleMoment.AttackTapped);
    }

    private void HoldAttack()
    {
        if (_tarnelInput is null || !TakesCommands) return;
        _tarnelInput.ElapseTime += World.FrameTime;
        Player.OnLongTapAction(_tarnelInput);
    }

    private void OnClickSpecialAttack()
    {
        if (TakesCommands && Battle.CanSpecial(Player.Object)) Player.DoSpecial();
    }

    private void OnClickAumraField()
    {
        if (Player.PlayerInputClient.Enabled && Tutorial?.ElementAttackMax is null) Player.TryUseMagicSpecial();
    }

    internal void SetLockAction(bool isLocked)
    {
        Cockpit.commandMenu.SetLock(isLocked);
        Cockpit.SetSpecialAttackButtonLock(isLocked || !_hasOpponents);
        Cockpit.aumraField.SetOfNoUse(!_hasOpponents);
    }

    /// <summary>Descriptions wait for the end of a lesson, and what strikes for somebody to be struck.</summary>
    private void WatchRing()
    {
        Cockpit.commandMenu.isLongTapEnabled = Tutorial is null && !Lessons.Lock(BattleControl.LongTapSlot);
        if (Battle.HasOpponents == _hasOpponents) return;
        _hasOpponents = !_hasOpponents;
        Display.NoteStatusChange();
        SetLockAction(Player.AilmentEfficacyController.HasDisableActionEfficacy());
    }

    /// <summary>The opening's battles can't be left, and nobody plays them for the player.</summary>
    private void WatchLocks()
    {
        if (Status.menuButton.uiButton is { } menu && menu.IsTouchableLock != IsMenuLocked)
            menu.IsTouchableLock = IsMenuLocked;
        if (Status.autoButton.isLock != IsAutoLocked) Status.autoButton.SetLock(IsAutoLocked);
    }

    private void TellOfLock()
    {
        if (_continueOffer is null) BattleMessageEvent.TellNews("Mission.MissionChallengeFeatureLockedBody");
    }

    private void OnClickMenuButton()
    {
        if (IsMenuLocked) TellOfLock();
        else OpenMenuModal();
    }

    private void OnClickAutoButton()
    {
        if (IsAutoLocked) TellOfLock();
        else if (Quest.AutoRepeatPlay == AutoRepeatPlayCondition.Ongoing) AskToEndAutoRepeat();
        else SetAutoMode(Battle.AutoMode switch
        {
            BattleAutoMode.MANUAL => BattleAutoMode.SEMI_AUTO,
            BattleAutoMode.SEMI_AUTO when Battle.CanAutoPlay => BattleAutoMode.AUTO,
            _ => BattleAutoMode.MANUAL,
        });
    }

    private void SetAutoMode(BattleAutoMode mode)
    {
        Battle.AutoMode = Quest.AutoMode = mode;
        OnCheckPlayerMode();
    }

    internal void OnCheckPlayerMode() => Battle.ChangePlayerMode((CharacterUnitController.PlayerMode)Battle.AutoMode);

    private XIUIBattleCockpitStampTable.Entity TableOf(ModelMultiStamp[] stamps) => new()
    {
        cells = [.. stamps.Select(stamp => new XIUIBattleCockpitStampCell.Entity
        {
            stamp = stamp.ImagePath, onClick = () => SendStamp(stamp),
        })],
    };

    private void SendStamp(ModelMultiStamp stamp)
    {
        if (_multiChatSettingService.MultiStampEnabled && int.TryParse(stamp.ImagePath, out var iconId))
            RaiseEventSender.SendChatIconEvent(iconId, Roomnet.ActorNumber);
        BattleCache.Instance.UiBattleCockpitView?.party.team1.ShowStamp(stamp.ImagePath);
        userInfo.currentMultiInfo.AddStampCount(stamp.MasterMultiStampId);
    }
}
