using static Tarnel.Services.PartyFormationEntityFactory;

namespace Tarnel;

public sealed class QuestSupporterModal
{
    public int SelectedPartyIndex { get; set; }
}

/// <summary>A tap on a card writes the choice into the shared record, and closes the modal.</summary>
public sealed class QuestSupporterModalState : ModalState<UIQuestSupporterModal>, ICollectionState
{
    private const double SupporterGetInterval = 5;

    [Field] private readonly GraphTemplate sortState = null!, filterState = null!;
    [Inject] private readonly QuestSupporterModal _opener = null!;
    [Inject] private readonly QuestFriendSupporterRepository _supporters = null!;
    [Inject] private readonly CompositeRepositoryLoader<Response.Quest.Supporter.Gets> _offered = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly PartyFormationEntityFactory _entities = null!;

    private readonly QuestSupporterConfig _config;
    private IReadOnlyList<QuestFriendSupporter> _questFriendSupporter = [];
    private SubStateModule? _listModal;
    private Task _update = Task.CompletedTask;

    public QuestSupporterModalState() => _config = new(this, "QuestFriendSupporter");

    private QuestFriendSupporterInfo Choice => _userInfo.currentPartyInfo.questFriendSupporterInfo;
    private LastRequest Last => World.Only<LastRequest>();

    public void RemoveSortState() => RemoveModule(_listModal!);
    public void RemoveFilterState() => RemoveModule(_listModal!);
    public void OnUpdateSortKey() => UpdateSupporterList();
    public void OnUpdateSortOrder() => UpdateSupporterList();

    public void OnUpdateFilter(bool isFiltered)
    {
        view.entity.isFiltered = isFiltered;
        UpdateSupporterList();
    }

    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(LoadOrForgetAsync)];

    protected override void Show() => view.Initialize(Filled(new UIQuestSupporterModal.Entity
    {
        currentSupporter = OwnCard(),
        attributeSelector =
        {
            focusedAttributeType = (UIConstant.AttributeType)Last.Attribute,
            onSelect = attribute => UpdateSupporterList((int)attribute),
        },
        sortButton = { onClick = () => OpenListModal(sortState) },
        filterButton = { onClick = () => OpenListModal(filterState) },
        backButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    }));

    /// <summary>A refusal that is kept would leave the sortie's button without effect until the title.</summary>
    private async Task LoadOrForgetAsync()
    {
        try
        {
            await LoadAsync();
        }
        catch (OperationCanceledException)
        {
            _offered.Reset();
            _supporters.Reset();
            throw;
        }
    }

    private async Task LoadAsync()
    {
        var isFresh = DateTimeService.CurrentUnixTime() - Last.Time <= SupporterGetInterval;
        if (!isFresh || Last.Attribute != Choice.currentAttribute)
        {
            await RequestAsync(Choice.currentAttribute);
            Last.Time = DateTimeService.CurrentUnixTime();
        }

        _questFriendSupporter = await _supporters.GetOrLoadAsync(_config.Sort, _config.Filter) ?? [];
    }

    private async Task RequestAsync(int attribute)
    {
        await _questDomainService.RequestQuestSupporterGetsAsync(attribute);
        Last.Attribute = attribute;
    }

    private void OpenListModal(GraphTemplate graph) => _listModal = OpenWith(graph, _config);

    /// <summary>One after the other, so that the element that was tapped last is the one that stays.</summary>
    private void UpdateSupporterList(int? attribute = null) =>
        (_update = UpdateAsync(_update, attribute)).Forget("The list of supporters");

    private async Task UpdateAsync(Task before, int? attribute)
    {
        await before.Settled();
        if (attribute is not null && IsRunning) await RequestAsync(attribute.Value);
        _questFriendSupporter = await _supporters.GetOrLoadAsync(_config.Sort, _config.Filter) ?? [];
        if (IsRunning) view.Set(Filled(view.entity));
    }

    private UIQuestSupporterModal.Entity Filled(UIQuestSupporterModal.Entity entity)
    {
        (entity.displaySortKey, entity.displaySortOrder) = (_config.Sort.Key, _config.Sort.Order);
        entity.supporterList = [.. _questFriendSupporter.Select(CardOf)];
        return entity;
    }

    private XIUIQuestSupportMember.Entity OwnCard()
    {
        var party = _partyRepository.GetSync(_opener.SelectedPartyIndex);
        var own = _characterRepository.GetSync(party?.GetSupporterFrameCharacterId() ?? "");
        var card = CardOf(
            own, _memoryGemRepository.GetSync(own?.MemoryGemId ?? ""), party?.GetSupporterSlotCombatPower() ?? 0);
        card.userName = _messageRepository.GetMessage("Quest.Supporter.Own");
        card.isSelected = !Choice.isSupportUserId;
        card.button.onClick = () => Choose(null);
        return card;
    }

    private XIUIQuestSupportMember.Entity CardOf(QuestFriendSupporter supporter)
    {
        var row = supporter.questFriendSupporter;
        var card = CardOf(supporter.ModelCharacter, supporter.UserMemoryGems.FirstOrDefault(), supporter.CombatPower);
        (card.userName, card.rank) = (supporter.UserStatus.Name, supporter.UserStatus.Level);
        card.supporterType = UIQuestConstant.SupporterType.FRIEND;
        card.isMaxPlayCount = row.supportCount > 0;
        card.isSelected = Choice.userId == row.userId && Choice.currentAttribute == Last.Attribute;
        // A tap on the chosen one sends him home.
        card.button.onClick = () => Choose(Choice.userId == row.userId ? null : row);
        return card;
    }

    private XIUIQuestSupportMember.Entity CardOf(ModelCharacter? character, ModelMemoryGem? gem, int combatPower)
    {
        var command = new PartyFormationCommand(PartyType.Single) { CombatPower = combatPower };
        return new()
        {
            character = CreateCharacter(character, command),
            memoryGem = CreateCharacterMemoryGem(gem, command),
            equipment = CreateCharacterEquipmentList(character, command),
            status = _entities.CreatePartyCharacterStatusEntity(character, gem),
            isBlank = character is null,
        };
    }

    private void Choose(Struct.QuestFriendSupporter? row)
    {
        (Choice.questFriendSupporter, Choice.selectedIndex) = (row, row is null ? 0 : _opener.SelectedPartyIndex);
        Exit();
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        // Looking through another element takes the chosen one out of the list, where the party looks him up.
        if (!World.IsClosing && Choice.questFriendSupporter is { } chosen)
            _supporters.UpdateDataAsync(chosen).Forget("Keeping the supporter");
    }

    /// <summary>Outlasts the modal: one that is opened again at once shows the same players.</summary>
    private sealed class LastRequest
    {
        public long Time;
        public int Attribute;
    }
}
