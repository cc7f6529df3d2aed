using static Tarnel.CharacterDetailConfig;
using static VkoUI.UIConstant;
using Purpose = Tarnel.CharacterSelectionConfig.CharacterSelectionType;

namespace Tarnel;

/// <summary>The list of characters. What a tap does depends on the <see cref="CharacterSelectionConfig"/>.</summary>
public sealed class CharacterCollectionState : CollectionState
{
    [Field] private readonly StateLink backState = null!, characterDetailState = null!, limitBreakState = null!;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly PartyRepository _partyRepository = null!;
    [Inject] private readonly SupportPartyRepository _supportPartyRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UserService _userService = null!;
    [Inject] private readonly UITutorialModalPresenter _tutorialModalPresenter = null!;
    [Inject] private readonly CharacterSelectionConfig _config = null!;

    private readonly ViewModule<UICharacterCollectionView> _view = new();
    private CharacterCollectionConfig _collectionConfig = null!;

    private UICharacterCollectionView View => _view.View;
    private ModelSupportParty? SupportParty => _supportPartyRepository.GetSupportParty();

    private bool IsBoundToElement =>
        _config is { SelectionType: Purpose.Support, CurrentSupportAttribute: not UIConstant.AttributeType.NONE };

    public override void OnUpdateSortKey() => UpdateCharacters();
    public override void OnUpdateSortOrder() => UpdateCharacters();
    public override void OnUpdateFilter(bool isFiltered) => UpdateCharacters();

    protected override IRepository[] Needs =>
        [_characterRepository, _partyRepository, _supportPartyRepository, _userStatusRepository];

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList MainList => View.characters;

    protected override void OnStateAwake()
    {
        HandOn(_collectionConfig = new(this, CharacterCollectionConfig.BaseName));
    }

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        _collectionConfig.Filter.EnableAttributeType = !IsBoundToElement;
        if (IsBoundToElement) _collectionConfig.Filter.AttributeTypes = [_config.CurrentSupportAttribute];
        View.Initialize(CreateEntity());
        ShowLimit();
        _readStateService.SetAlreadyReadAllCharacter();
        await UncoverAsync(() => Leave(backState), visit);
        if (_config.SelectionType == Purpose.Refine)
            await _tutorialModalPresenter.ShowIfNeedAsync(MasterTutorialIds.DoneTutorialCharacterRefine, this);
    }

    private void UpdateCharacters()
    {
        View.Set(CreateEntity());
        ShowLimit();
    }

    private UICharacterCollectionView.Entity CreateEntity()
    {
        var members = _config.SelectionType is Purpose.Detail or Purpose.Refine or Purpose.AumraBoardRefine
            ? _partyRepository.GetsSync().SelectMany(party => party.FindCharacterIds()).ToHashSet()
            : [];
        return new()
        {
            screenTitle = _config.SelectionType switch
            {
                Purpose.Refine => UIScreenConstant.Screen.CharacterRefineCollection,
                Purpose.AumraBoardRefine => UIScreenConstant.Screen.CharacterAumraBoardCollection,
                Purpose.Favorite => UIScreenConstant.Screen.FavoriteChange,
                _ => UIScreenConstant.Screen.CharacterCollection,
            },
            characters = [.. FindCharacters().Select((character, index) => CreateCell(character, index + 1, members))],
            displaySortKey = _collectionConfig.Sort.Key,
            displaySortOrder = _collectionConfig.Sort.Order,
            beginsWithPupil = _config.SelectionType == Purpose.Detail && _userInfo.IsTutorialPlaying,
            isFiltered = _collectionConfig.Filter.IsFiltered,
            lockFilterButton = IsBoundToElement,
            addButton = { onClick = ExtendLimit },
            sortButton = { onClick = AddSortState },
            filterButton = { onClick = AddFilterState },
        };
    }

    private ModelCharacter[] FindCharacters()
    {
        var (sort, filter) = (_collectionConfig.Sort, _collectionConfig.Filter);
        return _config.SelectionType switch
        {
            Purpose.Detail when _userInfo.IsTutorialPlaying =>
                _characterRepository.FindForCollectionAumraBoardTutorial(sort),
            Purpose.Detail => _characterRepository.Find(sort, filter),
            Purpose.Refine => _characterRepository.FindWithoutLimitBreakMaterial(sort, filter),
            Purpose.AumraBoardRefine or Purpose.Support =>
                _characterRepository.FindWithoutMaterialCharacter(sort, filter),
            Purpose.Favorite => _characterRepository.FindForFavorite(sort, filter),
            _ => _characterRepository.FindForCollection(sort, filter),
        };
    }

    private XIUICharacterThumbnail.Entity CreateCell(ModelCharacter character, int number, HashSet<string> members)
    {
        var cell = character.ToThumbnail(_collectionConfig.Sort.Key);
        (cell.entityIndex, cell.isLock) = (number, character.IsLocked);
        (cell.isPartyMember, cell.overlay) = (members.Contains(character.CharacterId), OverlayOf(character));
        cell.button.onClick = () => Choose(character, cell.overlay);
        cell.button.onLongTap = () => TransitionCharacterDetail(character.CharacterId, TabType.Detail);
        return cell;
    }

    private ThumbnailOverlay OverlayOf(ModelCharacter character) => _config.SelectionType switch
    {
        Purpose.Refine when character.IsCurrentLvMaxByRarityAndLimitBreak => ThumbnailOverlay.LV_MAX,
        Purpose.AumraBoardRefine when character.IsAllAumraBoardPanelUnlocked() =>
            ThumbnailOverlay.AUMRA_BOARD_ALL_CLEARED,
        Purpose.Support when character.CharacterId == _config.CurrentSupportCharacterId => ThumbnailOverlay.REMOVE,
        Purpose.Support when SupportParty?.IsPartyMember(character.CharacterId) == true => ThumbnailOverlay.CHANGE,
        Purpose.Favorite when character.MasterCharacterId == _config.SelectedMasterCharacterId =>
            ThumbnailOverlay.SELECTED,
        _ => ThumbnailOverlay.NONE,
    };

    private void Choose(ModelCharacter character, ThumbnailOverlay overlay)
    {
        var id = character.CharacterId;
        switch (_config.SelectionType)
        {
            case Purpose.Support:
                Act(visit => ChangeSupporterAsync(overlay == ThumbnailOverlay.REMOVE ? "" : id, visit));
                break;
            case var _ when overlay != ThumbnailOverlay.NONE:
                break;
            case Purpose.Favorite:
                Act(visit => ChangeFavoriteAsync(character.MasterCharacterId, visit));
                break;
            case Purpose.LimitBreak:
                Leave(limitBreakState, () =>
                    HandOn(new TmpCharacterLimitBreakStateConfig { SelectedCharacterId = id }));
                break;
            case var purpose:
                TransitionCharacterDetail(id, purpose switch
                {
                    Purpose.Refine => TabType.Refine,
                    Purpose.AumraBoardRefine => TabType.AumraBoard,
                    _ => TabType.Detail,
                });
                break;
        }
    }

    private void TransitionCharacterDetail(string characterId, TabType tab) => Leave(characterDetailState, () =>
        HandOn(new CharacterDetailConfig { SelectedCharacterId = characterId, FirstSelectedTab = tab }));

    /// <summary>The opener saves the party as it stands in the repository; if that fails, it is put back.</summary>
    private async Task ChangeSupporterAsync(string characterId, CancellationToken visit)
    {
        var slots = SupportParty?.ModelSupportPartySlots ?? [];
        var before = Array.ConvertAll(slots, slot => slot.CharacterId);
        foreach (var slot in slots)
        {
            if (slot.Attribute == (int)_config.CurrentSupportAttribute) slot.SetCharacterId(characterId);
            else if (slot.CharacterId == characterId) slot.SetCharacterId("");
        }
        try
        {
            if (_config.OnChangedSupportCharacter is { } save) await save();
        }
        catch
        {
            foreach (var (slot, id) in slots.Zip(before)) slot.SetCharacterId(id);
            throw;
        }
        await LeaveAsync(backState, visit);
    }

    private async Task ChangeFavoriteAsync(long masterCharacterId, CancellationToken visit)
    {
        await _userService.Update(favoriteMasterCharacterId: masterCharacterId).During(visit);
        await LeaveAsync(backState, visit);
    }

    private void ExtendLimit() => OpenWith(
        possessionLimitExtendModalState,
        new PossessionLimitExtendModalConfig { RewardType = RewardType.Character, OnExpandComplete = ShowLimit });

    /// <summary>All take room, also those that the filter hides.</summary>
    private void ShowLimit()
    {
        var status = _userStatusRepository.GetUserStatus();
        View.characterCount.Set(
            View.entity.characterCount = $"{_characterRepository.Models.Count}/{status.GetLimitCharacterHasCount()}");
        View.addButton.SetEnabled(status.CanExtendCharacterPossessionCount());
    }
}
