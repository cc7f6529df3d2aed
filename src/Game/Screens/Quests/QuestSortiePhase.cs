using static VkoUI.UIConstant;
using QuestContentType = VkoUI.UIQuestConstant.QuestContentType;

namespace Tarnel;

/// <summary>The third phase: the party, and what it takes along.</summary>
public sealed partial class QuestSortiePhase : QuestPhase<UIQuestSortiePrepView>
{
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;
    [Inject] private readonly AbyssRepository _abyssRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly RankingPartyRepository _rankingPartyRepository = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;

    private UserQuestChapter? _userQuestChapter;

    /// <summary>In stamina, as it was last shown.</summary>
    private int _price;

    public override IEnumerable<IRepository> Repositories =>
        [.. base.Repositories, _userStatusRepository, _equipmentRepository];

    public PartyModalsModule PartyModals { get; } = new();

    public bool IsShown => Phase is QuestViewType.Sortie or QuestViewType.TowerSortie or QuestViewType.AbyssSortie;

    /// <summary>Whether the selected chapter may be played now.</summary>
    public bool HasChapter => Screen.Chapters.Any(IsSelected);

    private PartyInfo Party => userInfo.currentPartyInfo;
    private AutoRepeatInfo AutoRepeat => userInfo.autoRepeatInfo;
    private UserQuestChapter Chapter => _userQuestChapter!;
    private UserStamina Gauge => _userStatusRepository.GetUserStatus().GetStamina(Episode.StaminaType);
    private ModelAbyss? Abyss => _abyssRepository.GetByMasterEpisodeId(Episode.MasterQuestEpisodeId);
    private bool IsAbyssSortie => Phase == QuestViewType.AbyssSortie;
    private bool IsRankingEvent => RankingEvent is not null;
    private bool IsHalfParty => RankingEvent is { IsFullParty: false };

    private IParty[] Parties => IsRankingEvent
        ? [.. _rankingPartyRepository.FindByMasterQuestEpisodeId(Episode.MasterQuestEpisodeId)]
        : [.. _partyRepository.GetsSync()];

    private IParty? SelectedParty => Array.Find(Parties, party => party.PartyId == Party.SortiePartyId);

    /// <summary>Who comes to a ranking first finds its parties empty, however many he has elsewhere.</summary>
    private string? Hint => IsRankingEvent && !Parties.Any(CheckTeams)
        ? Text("Quest.Sortie.OwnParties")
        : Chapter.masterChapter.Tips;

    private PartyFormationCommand Command => new(IsRankingEvent ? PartyType.Ranking : PartyType.Single)
    {
        RecommendCombatPower = Chapter.RecommendCombatPower,
        IsTrio = IsHalfParty,
        MasterQuestEpisodeId = Episode.MasterQuestEpisodeId,
        MasterAbyssId = IsAbyssSortie ? Abyss?.MasterAbyssId ?? 0 : 0,
    };

    /// <summary>Where that fails, the parties are shown as they were last known.</summary>
    public Task FetchPartiesAsync(CancellationToken visit) => Task.WhenAny(IsRankingEvent
        ? _partyDomainService.RequestRankingPartyGetsAsync(Episode.MasterQuestEpisodeId)
        : _partyDomainService.RequestPartyGetsAsync()).During(visit);

    public void QuestSortieIn()
    {
        _userQuestChapter = Screen.Chapters.First(IsSelected);
        userInfo.SelectStamina(Episode.StaminaType);
        Party.questFriendSupporterInfo.Clear();
        if (IsAbyssSortie) Party.boostItems = [];
        Focus(FirstPartyId());
        Screen.Host.PushBackgroundUI(Chapter.masterChapter.PreviewObjectBg ?? CommonEpisodeBgName);

        var view = Show();
        view.partySelection.SetFormationLayout(IsHalfParty ? PartyFormationType.TRIO : PartyFormationType.SEXTET);
        view.Initialize(CreateSortieEntity());
        view.partySelection.AutoFormationButtonEnable = view.BoostItemButtonEnable = !IsAbyssSortie;
        view.SupporterButtonEnable = Chapter.masterChapter.CanUserSupport == 1 && !IsAbyssSortie;
        view.SetScenarioSkip_Enabled(Chapter.IsCleared);
        view.SetScenarioSkipSwitch_Selected(Chapter.IsCleared && userInfo.isSkippedScenario);
        view.SetBoostItem(Party.EnabledBoostItem);
        SetAutoRepeatButtonEnable();
        UpdateStamina();
        SelectParty((int)Party.SortiePartyId);
    }

    /// <summary>A ranking's party leaves the choice for quests as it is.</summary>
    private void Focus(long partyId)
    {
        if (IsRankingEvent) Party.SortiePartyId = partyId;
        else Party.selectedIndex = partyId;
    }

    private long FirstPartyId()
    {
        if (IsRankingEvent)
            return Parties.Cast<ModelRankingParty>().FirstOrDefault(party => party.IsSelected)?.PartyId ?? 1;
        var chosen = Party.selectedIndex > 0
            ? Party.selectedIndex
            : _userStatusRepository.GetUserStatus().userStatus.partyId;
        return Math.Clamp(chosen, 1, Math.Max(1, Parties.Length));
    }

    private UIQuestSortiePrepView.Entity CreateSortieEntity() => new()
    {
        contentType = IsAbyssSortie ? QuestContentType.ABYSS : QuestContentType.NORMAL,
        heading = XIUIQuestHeading.EntityOf(Chapter),
        hint = Hint,
        partySelection =
        {
            partyList = GetPartyEntityList(),
            focusedIndex = (int)Party.SortiePartyId,
            onSlideFinished = SelectParty,
            autoFormationButton = { onClick = Recommend },
        },
        displayHintButton = Quest.IsBossRushEvent && !IsRankingEvent,
        isDisplayEpInfo = !IsRankingEvent && _questBonusRepository.ExistsQuestBonus(Episode.MasterQuestEpisodeId),
        hintButton = { onClick = () => ShowEnemyHintModalState(Chapter) },
        questDetailsButton = { onClick = () => Screen.Open(Screen.questDetailModalState) },
        supporterButton = { onClick = ChooseSupporter },
        boostItemButton = { onClick = () => Screen.Act(ChooseBoostItemsAsync) },
        autoRepeatButton = { onClick = ShowAutoRepeatSettings },
        playButton = { staminaIcon = QuestTexts.IconOf(Episode.StaminaType), onClick = () => Screen.Act(StartAsync) },
        onSwitchAutoRepeatMode = SwitchAutoRepeat,
        onSwitchScenarioSkip = userInfo.SkipScenes,
    };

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
        foreach (var party in Parties.OfType<ModelRankingParty>()) party.IsSelected = party.PartyId == partyId;
        View.playButton.isLock = IsAbyssSortie && !CheckAbyssTeams();
    }

    public void UpdateStamina()
    {
        var button = View.entity.playButton;
        _price = campaigns.GetConsumeStamina(Chapter.masterChapter);
        if (IsAbyssSortie) button.afterStamina = -1;
        else button.SetStamina(Gauge, ShownCostOf(Chapter.masterChapter));
        View.playButton.Set(button);
    }

    private void Recommend() => Screen.World.Messages.Publish(
        Command with { CommandType = CommandType.RecommendParty, PartyId = (int)Party.SortiePartyId });

    public void OnPartyFormationCommand(PartyFormationCommand command)
    {
        if (!IsShown) return;
        if (command.CommandType == CommandType.RefreshParty) RefreshParties();
        // Whoever takes the supporter's place is chosen where he was.
        if (command is { IsSupportMember: true, CommandType: CommandType.CharacterEdit }) ChooseSupporter();
        if (Screen.IsActing || !PartyModals.Prepare(command)) return;
        var link = command.CommandType switch
        {
            CommandType.CharacterEdit => Screen.characterState,
            CommandType.MemoryGemEdit => Screen.memoryGemListState,
            CommandType.MemoryGemDetail => Screen.memoryGemDetailState,
            _ => Screen.characterDetailState,
        };
        Screen.Act(visit => Screen.LeaveSortieAsync(link, visit, Phase));
    }

    private void RefreshParties()
    {
        View.partySelection.Refresh(GetPartyEntityList());
        View.SetHint(Hint);
        View.UpdateTotalEpPercentage((int)Party.SortiePartyId - 1);
    }

    private void ChooseSupporter() => Screen.Act(async visit =>
    {
        var before = Party.questFriendSupporterInfo.questFriendSupporter;
        var config = new QuestSupporterModal { SelectedPartyIndex = (int)Party.SortiePartyId };
        await Screen.OpenWith(Screen.questSupporterModalState, config).ClosedAsync(visit);
        if (ReferenceEquals(before, Party.questFriendSupporterInfo.questFriendSupporter)) return;
        RefreshParties();
        var wasOn = AutoRepeat.IsOn;
        SetAutoRepeatButtonEnable();
        if (wasOn && !AutoRepeat.IsOn)
            await TellAsync("Quest.AutoRepeat", Text("Quest.AutoRepeatDisableWithSupport"), visit);
    });

    private async Task ChooseBoostItemsAsync(CancellationToken visit)
    {
        await Screen.OpenWith(Screen.boostItemModalState, new BoostItemModalConfig()).ClosedAsync(visit);
        View.SetBoostItem(Party.EnabledBoostItem);
    }

    private void SetAutoRepeatButtonEnable()
    {
        var isEnabled = Chapter is { IsCleared: true, masterChapter.CanAutoRun: 1 } && !IsAbyssSortie
                        && !Party.questFriendSupporterInfo.isSupportUserId;
        View.AutoRepeatEnable = isEnabled;
        View.AutoRepeatSwitchSet = AutoRepeat.IsOn = AutoRepeat.IsAutoButtonStatus &= isEnabled;
    }

    private void SwitchAutoRepeat(bool isOn)
    {
        AutoRepeat.IsOn = AutoRepeat.IsAutoButtonStatus = isOn;
        var state = isOn ? messages.On() : messages.Off();
        Screen.Act(visit => TellAsync("Quest.AutoRepeat", Text("Quest.AutoRepeatSet", state), visit));
    }

    private void ShowAutoRepeatSettings()
    {
        // The header's own button may have chosen the other gauge meanwhile.
        userInfo.SelectStamina(Episode.StaminaType);
        var config = new AutoRepeatSettingsModalConfig { GetStamina = () => Gauge.Quantity };
        Screen.OpenWith(Screen.autoRepeatSettingsModalState, config).Ended += () =>
        {
            if (IsShown) View.AutoRepeatSwitchSet = AutoRepeat.IsOn;
        };
    }

    private Task SaveParty() => IsRankingEvent
        ? _partyDomainService.RequestRankingPartySetsAsync()
        : _partyDomainService.SavePartiesAsync((int)Party.SortiePartyId);

    /// <summary>The party in front stays the player's choice; the supporter goes home.</summary>
    public void QuestSortieOut()
    {
        _partyDomainService.LetFinish(SaveParty());
        Party.questFriendSupporterInfo.Clear();
    }

    public void OnTransitionRequest(OutGameTransition jump)
    {
        if (IsShown && jump.index is not (UIIndex.Init or UIIndex.Title)) QuestSortieOut();
    }
}
