using static Tarnel.CharacterDetailConfig;

namespace Tarnel;

/// <summary>Whom the player lends to others. The lists make each change, and it is saved at once.</summary>
public sealed class SupportFormationTopState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!, characterDetailState = null!, characterListState = null!;
    [Field] private readonly StateLink memoryGemDetailState = null!, memoryGemListState = null!;
    [Field] private readonly GraphTemplate setOptionDetailModalState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly SupportPartyRepository _supportPartyRepository = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly MemoryGemDomainService _memoryGemService = null!;
    [Inject] private readonly SupportPartyService _supportPartyService = null!;
    [Inject] private readonly PartyFormationEntityFactory _partyFormationEntityFactory = null!;

    private readonly ViewModule<UISupportFormationView> _view = new();

    /// <summary>What he saw of everybody when he left for another screen.</summary>
    private XIUIMemberBase.DisplayPanelType _panel;

    private ModelSupportParty? Party => _supportPartyRepository.GetSupportParty();

    protected override IRepository[] Needs => [_characterRepository, _memoryGemRepository, _supportPartyRepository];
    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _featureLockService.Prepare().During(visit);
        // Combat powers are the server's, and change with all that the player does on the screens ahead.
        await _supportPartyService.RequestSupportPartyGetsAsync().During(visit);
        _view.View.Initialize(new()
        {
            all = Member(0), earth = Member(1), wind = Member(2), water = Member(3), fire = Member(4),
            dark = Member(5), light = Member(6), moon = Member(7), wood = Member(8),
        });
        for (; _panel > 0; _panel--) _view.View.toggleButton.OnClick!();
        await UncoverAsync(() => Leave(backState), visit);

        XIUISupportMember.Entity Member(int attribute) =>
            FillSupportMemberEntity(Party?.GetSupportPartySlotFromType(attribute), (UIConstant.AttributeType)attribute);
    }

    private XIUISupportMember.Entity FillSupportMemberEntity(ModelSupportPartySlot? slot, UIConstant.AttributeType type)
    {
        var id = slot?.CharacterId ?? "";
        var character = _characterRepository.GetSync(id);
        var gem = _memoryGemRepository.GetSync(character?.MemoryGemId ?? "");
        var command = new PartyFormationCommand(PartyType.Single) { CombatPower = slot?.CombatPower ?? 0 };
        var member = new XIUISupportMember.Entity
        {
            characterId = id,
            memoryGemId = gem?.MemoryGemId ?? "",
            isBlank = character is null,
            isMemoryGemBlank = gem is null,
            character = PartyFormationEntityFactory.CreateCharacter(character, command),
            memoryGem = PartyFormationEntityFactory.CreateCharacterMemoryGem(gem, command),
            equipment = PartyFormationEntityFactory.CreateCharacterEquipmentList(character, command),
            status = _partyFormationEntityFactory.CreatePartyCharacterStatusEntity(character, gem),
        };
        member.equipment.isLockEquipButton |= _featureLockService.IsLocked(MasterTutorialIds.DoneTutorialEquipmentEnd);
        BindButtons(member, type);
        return member;
    }

    private void BindButtons(XIUISupportMember.Entity member, UIConstant.AttributeType type)
    {
        var (id, gemId) = (member.characterId, member.memoryGemId);
        member.addMemberButton = new(() => ChooseCharacter(id, type));
        member.character.button =
            ActionEntityFactory.Create(
                member.addMemberButton.onClick, onLongTap: () => ShowCharacter(id, ViewType.Detail));
        member.memoryGem.button =
            ActionEntityFactory.Create(() => ChooseMemoryGem(gemId, id), onLongTap: () => ShowMemoryGem(gemId));
        member.equipment.equipButton = new(() => ShowCharacter(id, ViewType.Equipment));
        member.equipment.setOptionDetailsButton =
            new(() => OpenWith(setOptionDetailModalState, new SetOptionDetailsModal { CharacterId = id }));
        foreach (var piece in member.equipment.Pieces)
            piece.equipmentThumb.button = member.equipment.isLockEquipButton ? new() : member.equipment.equipButton;
    }

    private void Visit<TConfig>(StateLink link, TConfig config) where TConfig : class => Leave(link, () =>
    {
        _panel = _view.View.Object.GetBelow<XIUISupportMember>().Max(member => member.displayPanel);
        HandOn(config);
    });

    private void ChooseCharacter(string characterId, UIConstant.AttributeType type) =>
        Visit(characterListState, new CharacterSelectionConfig
        {
            SelectionType = CharacterSelectionConfig.CharacterSelectionType.Support,
            CurrentSupportCharacterId = characterId,
            CurrentSupportAttribute = type,
            OnChangedSupportCharacter =
                () => _supportPartyService.RequestSupportPartySetsAsync(Party!.CreateUserData()),
        });

    private void ChooseMemoryGem(string memoryGemId, string characterId) =>
        Visit(memoryGemListState, new MemoryGemSelectionConfig
        {
            SelectionType = MemoryGemSelectionConfig.MemoryGemSelectionType.Support,
            CurrentSupportCharacterId = characterId,
            CurrentSupportMemoryGemId = memoryGemId,
            OnChangedSupportMemoryGem = chosenId => ChangeMemoryGemAsync(characterId, memoryGemId, chosenId),
        });

    /// <summary>Its own gem is taken off; one that another carries is had in exchange.</summary>
    private async Task ChangeMemoryGemAsync(string characterId, string currentId, string chosenId)
    {
        if (_memoryGemRepository.GetSync(chosenId) is not { } chosen) return;
        var wanted = new Dictionary<string, ModelMemoryGem?> { [characterId] = chosenId == currentId ? null : chosen };
        if (chosen.EquippingCharacterId != "")
            wanted.TryAdd(chosen.EquippingCharacterId, _memoryGemRepository.GetSync(currentId));
        await _memoryGemService.RequestMemoryGemEquipAsync(wanted);
    }

    private void ShowCharacter(string characterId, ViewType first) =>
        Visit(characterDetailState, new CharacterDetailConfig
        {
            SelectedListType = first == ViewType.Detail ? ListType.Optional : ListType.Single,
            FirstViewType = first,
            SelectedCharacterId = characterId,
            OptionalCharacterIds = Party?.FindCharacterIds(),
        });

    private void ShowMemoryGem(string memoryGemId)
    {
        if (memoryGemId == "") return;
        Visit(memoryGemDetailState, new MemoryGemDetailConfig { MemoryGemId = memoryGemId });
    }
}
