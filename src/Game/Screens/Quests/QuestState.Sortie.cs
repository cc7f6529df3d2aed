/*
 * Runs the sortie, where the player picks a party and its extras before the quest starts.
 * QuestSortieIn sets the chapter and the party in focus, fills the view and ends in SelectParty,
 * which also runs after every slide of the carousel. Commands from the party panel arrive in
 * OnPartyFormationCommand, which refreshes the list, opens the supporter modal or leaves for an
 * editing screen. Every way out passes through QuestSortieOut, which saves the party and lets the
 * supporter go. Ranking and abyss sorties share this path and branch on IsRankingEvent and
 * IsAbyssSortie.
 */
using static VkoUI.UIConstant;
using QuestContentType = VkoUI.UIQuestConstant.QuestContentType;

namespace Tarnel;

// The third phase: the party, and what it takes along.
public sealed partial class QuestState
{
    [Field] private readonly StateLink? characterState = null, characterDetailState = null;
    [Field] private readonly StateLink? memoryGemListState = null, memoryGemDetailState = null;
    [Field] private readonly GraphTemplate questSupporterModalState = null!, boostItemModalState = null!;
    [Field] private readonly GraphTemplate autoRepeatSettingsModalState = null!;

    [Inject] private readonly AbyssRepository _abyssRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly RankingPartyRepository _rankingPartyRepository = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;

    private readonly PartyModalsModule _partyModals = new();

    private PartyInfo Party => _userInfo.currentPartyInfo;
    private AutoRepeatInfo AutoRepeat => _userInfo.autoRepeatInfo;
    /// <summary>
    /// Valid only once QuestSortieIn has found the selected chapter.
    /// </summary>
    private UserQuestChapter Chapter => _userQuestChapter!;
    private UserStamina Gauge => _userStatusRepository.GetUserStatus().GetStamina(Episode.StaminaType);
    private ModelAbyss? Abyss => _abyssRepository.GetByMasterEpisodeId(Episode.MasterQuestEpisodeId);
    private bool IsAbyssSortie => Phase == QuestViewType.AbyssSortie;
    private bool IsRankingEvent => RankingEvent is not null;
    /// <summary>
    /// True only for a ranking that doesn't use full parties; outside rankings the pattern fails on
    /// null and gives false.
    /// </summary>
    private bool IsHalfParty => RankingEvent is { IsFullParty: false };

    /// <summary>
    /// Each read asks the repository and builds a new array, so changes to the parties show up at
    /// the next read. In a ranking all are ModelRankingParty, which the cast in FirstPartyId relies
    /// on.
    /// </summary>
    private IParty[] Parties => IsRankingEvent
        ? [.. _rankingPartyRepository.FindByMasterQuestEpisodeId(Episode.MasterQuestEpisodeId)]
        : [.. _partyRepository.GetsSync()];

    private IParty? SelectedParty => Array.Find(Parties, party => party.PartyId == Party.SortiePartyId);

    /// <summary>
    /// Made afresh from the current chapter and episode. The abyss id is 0 outside an abyss sortie,
    /// and also where no abyss belongs to the episode.
    /// </summary>
    private PartyFormationCommand Command => new(IsRankingEvent ? PartyType.Ranking : PartyType.Single)
    {
        RecommendCombatPower = Chapter.RecommendCombatPower,
        IsTrio = IsHalfParty,
        MasterQuestEpisodeId = Episode.MasterQuestEpisodeId,
        MasterAbyssId = IsAbyssSortie ? Abyss?.MasterAbyssId ?? 0 : 0,
    };

    /// <summary>Where that fails, the parties are shown as they were last known.</summary>
    private Task FetchPartiesAsync(CancellationToken visit) => Task.WhenAny(IsRankingEvent
        ? _partyDomainService.RequestRankingPartyGetsAsync(Episode.MasterQuestEpisodeId)
        : _partyDomainService.RequestPartyGetsAsync()).During(visit);

    private void QuestSortieIn()
    {
        // Has to come first: the background, the entity and the party command all read Chapter.
        _userQuestChapter = _userQuestChapterList.Find(IsSelected);
        _userInfo.SelectedRecoverStaminaType = Episode.StaminaType;
        // Cleared before the party list is built, so a supporter from an earlier sortie doesn't
        // appear in it.
        Party.questFriendSupporterInfo.Clear();
        if (IsAbyssSortie) Party.boostItems = [];
        // The entity takes its focused party from the shared record, so the focus is set before
        // CreateSortieEntity runs.
        Focus(FirstPartyId());
        Host.PushBackgroundUI(Chapter.masterChapter.PreviewObjectBg ?? CommonEpisodeBgName);

        var view = Show(_sortie);
        view.partySelection.SetFormationLayout(IsHalfParty ? PartyFormationType.TRIO : PartyFormationType.SEXTET);
        view.Initialize(CreateSortieEntity());
        view.partySelection.AutoFormationButtonEnable = view.BoostItemButtonEnable = !IsAbyssSortie;
        view.SupporterButtonEnable = Chapter.masterChapter.CanUserSupport == 1 && !IsAbyssSortie;
        view.SetScenarioSkip_Enabled(Chapter.IsCleared);
        // The saved wish to skip is shown only for a cleared chapter, but it isn't erased, so it
        // holds again at the next cleared one.
        view.SetScenarioSkipSwitch_Selected(Chapter.IsCleared && _userInfo.isSkippedScenario);
        view.SetBoostItem(Party.EnabledBoostItem);
        SetAutoRepeatButtonEnable();
        UpdateStamina();
        // Comes last because it sets the lock of the play button on a view that must already be
        // filled.
        SelectParty((int)Party.SortiePartyId);
    }

    /// <summary>A ranking's party leaves the choice for quests as it is.</summary>
    private void Focus(long partyId)
    {
        if (IsRankingEvent) Party.SortiePartyId = partyId;
        else Party.selectedIndex = partyId;
    }

    /// <summary>
    /// A ranking starts with the party marked as selected, or else with 1. Quests take the last
    /// choice if it is above 0, or else the party in the user's status.
    /// </summary>
    private long FirstPartyId()
    {
        if (IsRankingEvent)
            return Parties.Cast<ModelRankingParty>().FirstOrDefault(party => party.IsSelected)?.PartyId ?? 1;
        var chosen = Party.selectedIndex > 0
            ? Party.selectedIndex
            : _userStatusRepository.GetUserStatus().userStatus.partyId;
        // Ids are held within 1 and the number of parties: 7 with five parties becomes 5. The
        // inner Max matters when there are none, since Clamp throws if its upper bound is below
        // its lower one.
        return Math.Clamp(chosen, 1, Math.Max(1, Parties.Length));
    }

    private UIQuestSortiePrepView.Entity CreateSortieEntity() => new()
    {
        contentType = IsAbyssSortie ? QuestContentType.ABYSS : QuestContentType.NORMAL,
        heading = XIUIQuestHeading.EntityOf(Chapter),
        hint = Chapter.masterChapter.Tips,
        partySelection =
        {
            partyList = GetPartyEntityList(),
            focusedIndex = (int)Party.SortiePartyId,
            onSlideFinished = SelectParty,
            autoFormationButton = { onClick = Recommend },
        },
        displayHintButton = Quest.IsBossRushEvent && !IsRankingEvent,
        isDisplayEpInfo = !IsRankingEvent && _questBonusRepository.ExistsQuestBonus(Episode.MasterQuestEpisodeId),
        hintButton = { onClick = ShowEnemyHintModalState },
        questDetailsButton = { onClick = () => Open(questDetailModalState) },
        supporterButton = { onClick = ChooseSupporter },
        boostItemButton = { onClick = () => Act(ChooseBoostItemsAsync) },
        autoRepeatButton = { onClick = ShowAutoRepeatSettings },
        playButton = { staminaIcon = QuestTexts.IconOf(Episode.StaminaType), onClick = () => Act(StartAsync) },
        onSwitchAutoRepeatMode = SwitchAutoRepeat,
        onSwitchScenarioSkip = isOn => _userInfo.isSkippedScenario = isOn,
    };

    /// <summary>
    /// The order of the arms matters: a half party is a ModelRankingParty too, so it must be tried
    /// before the general ranking case. Whatever is left is cast to ModelParty.
    /// </summary>
    private XIUIParty.Entity[] GetPartyEntityList() => Array.ConvertAll(Parties, party => party switch
    {
        ModelRankingParty half when IsHalfParty =>
            _partyFormationEntityFactory.CreateRankingHalfPartyEntity(half, Command),
        ModelRankingParty full => _partyFormationEntityFactory.CreateRankingFullPartyEntity(full, Command),
        _ => _partyFormationEntityFactory.CreatePartyEntity((ModelParty)party, Command),
    });

    private void SelectParty(int partyId)
    {
        Focus(partyId);
        // The carousel shows the supporter in every party, so he goes with whichever sets out.
        if (Party.questFriendSupporterInfo.isSupportUserId) Party.questFriendSupporterInfo.selectedIndex = partyId;
        // Leaves the mark on the chosen party alone, and FirstPartyId reads it on the next entry.
        // Ordinary parties are skipped by OfType.
        foreach (var party in Parties.OfType<ModelRankingParty>()) party.IsSelected = party.PartyId == partyId;
        // Worked out again for each choice; only an abyss sortie can be locked by its teams.
        _sortie.View.playButton.isLock = IsAbyssSortie && !CheckAbyssTeams();
    }

    /// <summary>
    /// Called on entry and again about once a second by Tick, as the gauge changes with time. An
    /// abyss sortie shows no cost and sets -1 instead.
    /// </summary>
    private void UpdateStamina()
    {
        var button = _sortie.View.entity.playButton;
        if (IsAbyssSortie) button.afterStamina = -1;
        else button.SetStamina(Gauge, ShownCostOf(Chapter.masterChapter));
        _sortie.View.playButton.Set(button);
    }

    private void Recommend() => World.Messages.Publish(
        Command with { CommandType = CommandType.RecommendParty, PartyId = (int)Party.SortiePartyId });

    /// <summary>
    /// Takes the commands published while the sortie is shown. A refresh or a change of supporter
    /// is dealt with first; after that a command leads to another screen only if no action is
    /// running and the modals' Prepare accepts it.
    /// </summary>
    private void OnPartyFormationCommand(PartyFormationCommand command)
    {
        if (!IsInSortie) return;
        if (command.CommandType == CommandType.RefreshParty) RefreshParties();
        // Whoever takes the supporter's place is chosen where he was.
        if (command is { IsSupportMember: true, CommandType: CommandType.CharacterEdit }) ChooseSupporter();
        if (IsActing || !_partyModals.Prepare(command)) return;
        var link = command.CommandType switch
        {
            CommandType.CharacterEdit => characterState,
            CommandType.MemoryGemEdit => memoryGemListState,
            CommandType.MemoryGemDetail => memoryGemDetailState,
            _ => characterDetailState,
        };
        // The current phase goes along as the one to come back to, so an abyss or tower sortie
        // isn't reopened as an ordinary one.
        Act(visit => LeaveSortieAsync(link, visit, Phase));
    }

    private void RefreshParties()
    {
        _sortie.View.partySelection.Refresh(GetPartyEntityList());
        // Party ids count from 1 and this index from 0, so party 1 is passed as 0.
        _sortie.View.UpdateTotalEpPercentage((int)Party.SortiePartyId - 1);
    }

    private void ChooseSupporter() => Act(async visit =>
    {
        // Kept to be compared by reference after the modal closes: the same object means that
        // nothing was changed, and the refresh is skipped.
        var before = Party.questFriendSupporterInfo.questFriendSupporter;
        var config = new QuestSupporterModal { SelectedPartyIndex = (int)Party.SortiePartyId };
        await OpenWith(questSupporterModalState, config).ClosedAsync(visit);
        if (ReferenceEquals(before, Party.questFriendSupporterInfo.questFriendSupporter)) return;
        RefreshParties();
        // Read before SetAutoRepeatButtonEnable overwrites it; the notice is due only if that call
        // has switched the repeat off.
        var wasOn = AutoRepeat.IsOn;
        SetAutoRepeatButtonEnable();
        if (wasOn && !AutoRepeat.IsOn)
            await TellAsync("Quest.AutoRepeat", Text("Quest.AutoRepeatDisableWithSupport"), visit);
    });

    private async Task ChooseBoostItemsAsync(CancellationToken visit)
    {
        await Open(boostItemModalState).ClosedAsync(visit);
        _sortie.View.SetBoostItem(Party.EnabledBoostItem);
    }

    /// <summary>
    /// Repeating needs a cleared chapter that allows it, no abyss and no supporter.
    /// </summary>
    private void SetAutoRepeatButtonEnable()
    {
        var isEnabled = Chapter is { IsCleared: true, masterChapter.CanAutoRun: 1 } && !IsAbyssSortie
                        && !Party.questFriendSupporterInfo.isSupportUserId;
        _sortie.View.AutoRepeatEnable = isEnabled;
        // Evaluated from the right: the button's status is narrowed by isEnabled, then copied to
        // IsOn and to the switch. A status of true with isEnabled false turns all three off, and
        // they stay off when isEnabled is true again, until the player switches.
        _sortie.View.AutoRepeatSwitchSet = AutoRepeat.IsOn = AutoRepeat.IsAutoButtonStatus &= isEnabled;
    }

    private void SwitchAutoRepeat(bool isOn)
    {
        // Both flags change together, because SetAutoRepeatButtonEnable derives IsOn from the
        // button's status.
        AutoRepeat.IsOn = AutoRepeat.IsAutoButtonStatus = isOn;
        var state = isOn ? _messageRepository.On() : _messageRepository.Off();
        Act(visit => TellAsync("Quest.AutoRepeat", Text("Quest.AutoRepeatSet", state), visit));
    }

    private void ShowAutoRepeatSettings()
    {
        // The header's own button may have chosen the other gauge meanwhile.
        _userInfo.SelectedRecoverStaminaType = Episode.StaminaType;
        // A function is handed over, not a number, so the modal can read the gauge as it stands at
        // that moment.
        OpenWith(autoRepeatSettingsModalState, new AutoRepeatSettingsModalConfig { GetStamina = () => Gauge.Quantity });
    }

    private Task SaveParty() => IsRankingEvent
        ? _partyDomainService.RequestRankingPartySetsAsync()
        : _partyDomainService.SavePartiesAsync((int)Party.SortiePartyId);

    /// <summary>The party in front stays the player's choice; the supporter goes home.</summary>
    private void QuestSortieOut()
    {
        // The save is started but not awaited, so leaving doesn't wait for it. It starts before
        // the supporter is cleared.
        _partyDomainService.LetFinish(SaveParty());
        Party.questFriendSupporterInfo.Clear();
    }

    private void OnTransitionRequest(OutGameTransition jump)
    {
        // Covers jumps that bypass this screen's own links. On the way to Init or Title nothing is
        // saved or cleared.
        if (IsInSortie && jump.index is not (UIIndex.Init or UIIndex.Title)) QuestSortieOut();
    }

    private Task LeaveSortieAsync(StateLink? link, CancellationToken visit, QuestViewType comesBackTo)
    {
        // Done before the link is followed; the phase changes only in the callback handed to
        // LeaveAsync.
        QuestSortieOut();
        return LeaveAsync(link, visit, () => Phase = comesBackTo);
    }

    private async Task BackToChaptersAsync(CancellationToken visit)
    {
        QuestSortieOut();
        _sortie.View.Out();
        // The view must have finished its exit before it is hidden and the chapters appear, or the
        // animation would be cut off.
        await _sortie.View.WaitOutAnimation().During(visit);
        Hide(_sortie);
        QuestSelectionIn();
        await WelcomeToChaptersAsync(visit);
    }
}
