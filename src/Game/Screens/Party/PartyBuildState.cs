using static Tarnel.PartyBuildConfig;

namespace Tarnel;

/// <summary>
/// Fills one party of any kind with characters and their memory gems. Every way out saves; where that fails the screen
/// stays as it is, with the edits.
/// </summary>
public sealed partial class PartyBuildState : CollectionState
{
    [Field] private readonly StateLink backState = null!, characterDetailState = null!, memoryGemDetailState = null!;
    [Field] private readonly GraphTemplate characterSortState = null!, characterFilterState = null!;
    [Field] private readonly GraphTemplate memoryGemSortState = null!, memoryGemFilterState = null!;

    [Inject] private readonly PartyBuildConfig _config = null!;
    [Inject] private readonly AbyssRepository _abyssRepository = null!;
    [Inject] private readonly AbyssCharacterRepository _abyssCharacterRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly MultiPartyRepository _multiPartyRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly QuestBonusRepository _questBonusRepository = null!;
    [Inject] private readonly RankingPartyRepository _rankingPartyRepository = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private readonly ViewModule<UIPartyBuildView> _view = new();
    private CharacterCollectionConfig _characterCollectionConfig = null!;
    private MemoryGemListConfig _memoryGemListConfig = null!;
    private bool _characterIsFiltered, _memoryGemIsFiltered;
    private PartyDraft _draft = null!;

    private UIPartyBuildView View => _view.View;
    private bool ShowsGems => _config.FormationType == Formation.MEMORY_GEM;

    public override void OnUpdateSortKey() => Show();
    public override void OnUpdateSortOrder() => Show();

    public override void OnUpdateFilter(bool isFiltered)
    {
        (ShowsGems ? ref _memoryGemIsFiltered : ref _characterIsFiltered) = isFiltered;
        Show();
    }

    protected override IRepository[] Needs =>
    [
        _abyssRepository, _abyssCharacterRepository, _characterRepository, _memoryGemRepository, _messageRepository,
        _multiPartyRepository, _partyRepository, _questBonusRepository, _rankingPartyRepository,
    ];

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => ShowsGems ? View.memoryGems : View.characters;

    protected override void OnStateAwake()
    {
        _characterCollectionConfig = new(this, CharacterCollectionConfig.BaseName);
        _memoryGemListConfig = new(this);
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        HandOn(_characterCollectionConfig);
        HandOn(_memoryGemListConfig);
        LoadDraft();
        Show();
        _view.Handler.FadeIn(0);
        View.In();
        visit.Register(World.Messages.Subscribe<OutGameTransition>(OnTransitionRequest).Dispose);
        await UncoverAsync(() => SaveAndLeave(backState), visit);
        SoundManager.Instance.PlayPartyBuildVoice();
    }

    private void LoadDraft()
    {
        var id = _config.TargetPartyId;
        IParty party = _config.TargetPartyCategory switch
        {
            PartyCategory.Multi => _multiPartyRepository.Require(id),
            PartyCategory.Ranking => _rankingPartyRepository.Require((_config.SelectedQuestEpisodeId, id)),
            _ => _partyRepository.Require(id),
        };
        _draft = new(party, _characterRepository, _memoryGemRepository);
        Select(_config.SelectedSlotId * _draft.TeamSize + (int)_config.SelectedMemberType);

        // Only somebody can carry a gem.
        if (ShowsGems && _draft.SelectedMember is null) Select(0);
    }

    /// <summary>The config keeps the place for the way back from a character's or a gem's own screen.</summary>
    private void Select(int memberId)
    {
        _draft.Selected = memberId;
        var (team, place) = Math.DivRem(_draft.Selected, _draft.TeamSize);
        (_config.SelectedSlotId, _config.SelectedMemberType) = (team, (PartyMemberType)place);
    }

    private void Show()
    {
        var sort = ShowsGems ? _memoryGemListConfig.Sort : _characterCollectionConfig.Sort;
        SetSortModalState(ShowsGems ? memoryGemSortState : characterSortState);
        SetFilterModalState(ShowsGems ? memoryGemFilterState : characterFilterState);
        View.SetFormation(_config.FormationType);
        View.Set(new UIPartyBuildView.Entity
        {
            isMulti = !_draft.Party.IsFullParty,
            partyNumber = _draft.Party.PartyId,
            displaySortKey = sort.Key,
            displaySortOrder = sort.Order,
            isFiltered = ShowsGems ? _memoryGemIsFiltered : _characterIsFiltered,
            teams = CreateTeams(),
            characters = ShowsGems ? [] : CreateCharacterCells(),
            memoryGems = ShowsGems ? CreateMemoryGemCells() : [],
            memoryGemStatus = StatusOf(_draft.GemOf(_draft.SelectedMember)),
            sortButton = { onClick = AddSortState },
            filterButton = { onClick = AddFilterState },
            onFormationTypeChanged = (formation, _) => Act(visit => FormationTypeChanged(formation, visit)),
        });
        View.SelectMember(_draft.Selected);
    }

    private async Task FormationTypeChanged(Formation formation, CancellationToken visit)
    {
        await SaveAsync(visit);
        _config.FormationType = formation;
        LoadDraft();
        Show();
    }

    private Task SaveAsync(CancellationToken visit) => _partyDomainService.SaveAsync(_draft).During(visit);

    private void SaveAndLeave(StateLink link, Action? prepare = null) => Act(async visit =>
    {
        await SaveAsync(visit);
        await LeaveAsync(link, visit, prepare);
    });

    private void OnTransitionRequest(OutGameTransition jump)
    {
        // An error that leads to the title may be that of a save.
        if (!IsActing && jump.index != UIIndex.Init && !ErrorManager.Instance.IsBusy)
            _partyDomainService.LetFinish(_partyDomainService.SaveAsync(_draft));
    }

    private void TransitionCharacterDetail(string characterId) => SaveAndLeave(characterDetailState, () =>
        HandOn(new CharacterDetailConfig
        {
            SelectedListType = CharacterDetailConfig.ListType.Single, SelectedCharacterId = characterId,
        }));

    private void TransitionMemoryGemDetail(string memoryGemId) => SaveAndLeave(
        memoryGemDetailState, () => HandOn(new MemoryGemDetailConfig { MemoryGemId = memoryGemId }));
}
