using static Tarnel.CharacterDetailConfig;
using static VkoUI.XIUICharacterThumbnail;

namespace Tarnel;

/// <summary>Chooses whom to equip, and opens that one's hub on its equipment.</summary>
public sealed class EquipmentChangeCharacterCollectionState : CollectionState
{
    [Field] private readonly StateLink backState = null!, characterDetailState = null!;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;

    private readonly ViewModule<UIEquipmentChangeCollectionView> _view = new();
    private CharacterCollectionConfig _config = null!;

    public override void OnUpdateSortKey() => UpdateCharacters();
    public override void OnUpdateSortOrder() => UpdateCharacters();
    public override void OnUpdateFilter(bool isFiltered) => UpdateCharacters();

    protected override IRepository[] Needs => [_characterRepository, _partyRepository, _userStatusRepository];
    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => _view.View.characters;

    protected override void OnStateAwake()
    {
        HandOn(_config = new(this, CharacterCollectionConfig.BaseName));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        UpdateCharacters();
        _view.View.In();
        await UncoverAsync(() => Leave(backState), visit);
    }

    private void UpdateCharacters()
    {
        var members = _partyRepository.GetsSync().SelectMany(party => party.FindCharacterIds()).ToHashSet();
        var listed = _userInfo.IsTutorialPlaying
            ? _characterRepository.FindForEquipmentTutorial(_config.Sort, _config.Filter)
            : _characterRepository.FindWithoutMaterialCharacter(_config.Sort, _config.Filter);
        _view.View.Set(new()
        {
            characters =
                [.. listed.Select((it, index) => ToCellEntity(it, index + 1, members.Contains(it.CharacterId)))],
            beginsWithPupil = _userInfo.IsTutorialPlaying,
            isFiltered = _config.Filter.IsFiltered,
            displaySortKey = _config.Sort.Key,
            displaySortOrder = _config.Sort.Order,
            addButton = { onClick = ExtendLimit },
            sortButton = { onClick = AddSortState },
            filterButton = { onClick = AddFilterState },
        });
        ShowRoom();
    }

    private void ShowRoom()
    {
        var status = _userStatusRepository.GetUserStatus();
        _view.View.ShowRoom(
            _characterRepository.Models.Count, status.GetLimitCharacterHasCount(), status.CanExtendCharacterPossessionCount());
    }

    private XIUICharacterThumbnail.Entity ToCellEntity(ModelCharacter character, int number, bool isMember)
    {
        var cell = character.ToThumbnail(_config.Sort.Key);
        (cell.entityIndex, cell.isLock, cell.isPartyMember) = (number, character.IsLocked, isMember);
        (cell.head, cell.body, cell.arm) =
            (Slot(EquipmentType.Head), Slot(EquipmentType.Body), Slot(EquipmentType.Arm));
        (cell.necklace, cell.ring) = (Slot(EquipmentType.Necklace), Slot(EquipmentType.Ring));
        cell.special = Slot(EquipmentType.Special);
        cell.button.onClick = cell.button.onLongTap = () => TransitionToCharacterDetail(character.CharacterId);
        return cell;

        EquipmentState Slot(EquipmentType type) =>
            character.GetEquipment(type) is null ? EquipmentState.NONE : EquipmentState.EQUIPPED;
    }

    private void TransitionToCharacterDetail(string characterId) => Leave(characterDetailState, () =>
        HandOn(new CharacterDetailConfig
        {
            SelectedCharacterId = characterId,
            SelectedListType = ListType.Collection,
            FirstViewType = ViewType.Equipment,
            OnBackTransitionType = BackType.PreviousState,
        }));

    private void ExtendLimit() => OpenWith(
        possessionLimitExtendModalState,
        new PossessionLimitExtendModalConfig
            { RewardType = RewardType.Character, OnExpandComplete = ShowRoom });
}
