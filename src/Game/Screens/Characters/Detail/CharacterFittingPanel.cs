using static Tarnel.CharacterDetailConfig;
using static VkoUI.UICharacterDetailsView;
using static VkoUI.UIConstant;
using Slot = Tarnel.Master.EquipmentType;

namespace Tarnel;

/// <summary>
/// The panel on which equipment is tried on. Only its button sends anything; leaving it asks, and drops what was tried.
/// </summary>
public sealed class CharacterFittingPanel : CharacterDetailPart
{
    [Field] private readonly GraphTemplate equipmentDetailModalState = null!, equipmentChangeConfirmModalState = null!;
    [Field] private readonly GraphTemplate equipmentFilterModalState = null!, equipmentSortModalState = null!;
    [Field] private readonly GraphTemplate blacksmithEquipmentModalState = null!;

    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly FeatureLockService _featureLockService = null!;
    [Inject] private readonly SelectedEquipmentInfo _gear = null!;

    private readonly ViewModule<UIEquipmentChangeView> _equipmentChange = new();
    private Slot _selectedSlot = Slot.Head;

    private UIEquipmentChangeView Fitting => _equipmentChange.View;

    /// <summary>The chosen slot alone is no filter, only what the player has set besides.</summary>
    private bool IsFiltered =>
        _gear.MasterEquipmentFilterId != 0
        || _gear.FilterRarity.Lacks(UIConstant.Rarity.RARITY_1, UIConstant.Rarity.RARITY_5)
        || !_gear.FilterEquipmentType.SequenceEqual([(UIConstant.EquipmentType)_selectedSlot]);

    public override IStateModule[] Views => [_equipmentChange];

    public override void OnStateEnd() => _gear.OnUpdateDetail = _gear.OnUpdateEquipmentList = _gear.OnUpdateState = null;

    public void OnClickSlot(Slot slot)
    {
        if (_featureLockService.IsEquipmentChangeLocked()) Screen.TellEquipmentOpening();
        else if (Selected.GetEquipment(slot) is { } piece)
        {
            (_gear.EquipmentId, _gear.OnUpdateDetail) = (piece.EquipmentId, Screen.Refresh);
            Screen.Open(equipmentDetailModalState);
        }
        else Screen.UnlessInAbyss(() => ShowEquipmentChangeView(slot));
    }

    public void ShowEquipmentChangeView(Slot slot)
    {
        if (Screen.IsActing) return;
        (_gear.MasterEquipmentFilterId, _gear.FilterSetOptionIndex) = (0, 0);
        _gear.OnUpdateEquipmentList = UpdateEquipmentChange;
        SetTemporaryModelEquipment();
        UpdateEquipmentChangeInfo(slot);
        Fitting.ShowEquipmentStatus();
        Screen.SetVisibleCard(false);
        Screen.ShowDetails(false, Transition.EQUIPMENT_CHANGE_VIEW);
        _equipmentChange.Handler.MoveFront();
        SetVisibleEquipmentChange(true);
        Screen.View = ViewType.Equipment;
    }

    /// <summary>What was tried on comes off.</summary>
    public void Hide()
    {
        SetVisibleEquipmentChange(false);
        SetTemporaryModelEquipment();
    }

    private void SetVisibleEquipmentChange(bool isVisible)
    {
        if (isVisible) _equipmentChange.Handler.FadeIn(0);
        Fitting.SetTouchEnable(isVisible);
        if (isVisible) Fitting.PlayInAnimation();
        else Fitting.PlayOutAnimation();
    }

    /// <summary>What is tried on becomes what is worn.</summary>
    private void SetTemporaryModelEquipment()
    {
        Selected.ClearTemporaryModelEquipment();
        foreach (var piece in Selected.ModelEquipments) Selected.SetTemporaryModelEquipment(piece);
    }

    private void UpdateEquipmentChangeInfo(Slot slot)
    {
        _gear.EquipmentId = Selected.GetTemporaryModelEquipment(_selectedSlot = slot)?.EquipmentId ?? "";
        _gear.FilterEquipmentType = [(UIConstant.EquipmentType)slot];
        _gear.FilterRarity = Filters.AllButNone<UIConstant.Rarity>();
        UpdateEquipmentChange();
        Fitting.equipments.SetFocus(0);
    }

    private void UpdateEquipmentChange()
    {
        Fitting.Set(CreateEquipmentChangeEntity(Selected));
        Fitting.SetEquipButtonEnabled(Selected.IsEquipmentsDirty());
    }

    private UIEquipmentChangeView.Entity CreateEquipmentChangeEntity(ModelCharacter character)
    {
        var shown = _equipmentRepository.GetSync(_gear.EquipmentId ?? "");
        var offered = _equipmentRepository.GetsSync(
            _gear.SortOrder, _gear.SortKey, _gear.FilterRarity, _gear.FilterEquipmentType, _gear.MasterEquipmentFilterId,
            false);
        return new()
        {
            equipmentStatus = shown is null ? new() : CreateEquipmentStatusEntity(character, shown),
            characterStatus = CreateCharacterStatusEntity(character),
            equippedItems =
            {
                head = Tried(Slot.Head), body = Tried(Slot.Body), arm = Tried(Slot.Arm),
                necklace = Tried(Slot.Necklace),
                ring = Tried(Slot.Ring), special = Tried(Slot.Special),
                selectedEquipmentType = (UIConstant.EquipmentType)_selectedSlot,
            },
            equipments =
                [.. offered.Values.Select((piece, index) => CreateEquipmentThumbnailEntity(character, piece, index))],
            canRefine = shown is not null && blacksmithEquipmentModalState is not null,
            isFiltered = IsFiltered,
            wearer = _messageRepository.GetMessage("Growth.Gear.Whose", character.Name),
            wearerFace = character.Thumbnail,
            displaySortKey = _gear.SortKey,
            displaySortOrder = _gear.SortOrder,
            equipButton = { onClick = OnApplySelectedEquipment },
            refineButton = { onClick = OpenBlacksmith },
            sortButton = { onClick = () => Screen.Open(equipmentSortModalState) },
            filterButton = { onClick = () => Screen.Open(equipmentFilterModalState) },
        };

        XIUIEquipmentChangeEquippedItem.Entity Tried(Slot slot)
        {
            var piece = character.GetTemporaryModelEquipment(slot);
            return new()
            {
                isBlank = piece is null,
                equipment = piece is null ? new() : EquipmentUtils.CreateThumbnailEntity(piece),
                playSE = Screen.View == ViewType.Equipment, onClick = () => UpdateEquipmentChangeInfo(slot),
            };
        }
    }

    private static XIUIEquipmentChangeEquipmentStatus.Entity CreateEquipmentStatusEntity(
        ModelCharacter character, ModelEquipment piece) => new()
    {
        equipmentType = (int)piece.EquipmentType,
        equipmentName = piece.Name,
        rarity = piece.CurrentRarity,
        thumb = piece.IconPath,
        level = piece.CurrentLevel,
        maxLevel = piece.CurrentMaxLevel,
        mainOption = EquipmentRecords.CreateMainOptionEntity(piece),
        subOptions = EquipmentRecords.CreateSubOptionEntities(piece),
        setOption =
        {
            description = piece.GetSeriesDescription(), seriesName = piece.SeriesName,
            seriesEquippedCount = character.GetEquipmentSetSeriesCount(piece),
        },
    };

    private XIUIEquipmentChangeCharacterStatus.Entity CreateCharacterStatusEntity(ModelCharacter character)
    {
        var it = new XIUIEquipmentChangeCharacterStatus.Entity
        {
            character = character.ToThumbnail(SortKey.SORT_BY_LEVEL),
            characterName = character.Name,
            protectorSetOption =
                CreateChangeSetOptionEntity(character, character.GetTemporaryModelEquipmentProtectionSetSeries()),
            accessorySetOption =
                CreateChangeSetOptionEntity(character, character.GetTemporaryModelEquipmentAccessorySetSeries()),
        };
        (it.hp, it.mp, it.physicalAttack, it.physicalDefence, it.magicAttack, it.magicDefence, it.luck) =
            SevenStatuses.Of(CreateLine);
        return it;

        XIUIEquipmentStatusParameter.Entity CreateLine(Tarnel.Master.StatusType type)
        {
            var worn = StatusBreakdown.Of(character, GemOf(character), type);
            var (now, after) = (worn.Total, worn.WithTriedOn(character, type).Total);
            return new()
            {
                value = now, changeValue = after == now ? 0 : after, isParameterUp = after > now,
                isParameterDown = after < now,
            };
        }
    }

    private XIUIEquipmentChangeSetOption.Entity CreateChangeSetOptionEntity(
        ModelCharacter character, MasterEquipmentSeries? series) => new()
    {
        playSE = Screen.View == ViewType.Equipment,
        seriesName = series?.Name,
        efficacyType = GameUIUtils.ConvertToAdditionalEffectType(series?.EfficacyType),
        efficacyValue = character.TemporaryModelEquipments.Find(
            piece => piece.MasterEquipmentSeries == series)?.GetSeriesDescription(),
    };

    private XIUIEquipmentThumbnail.Entity CreateEquipmentThumbnailEntity(
        ModelCharacter character, ModelEquipment piece, int index)
    {
        var cell = EquipmentUtils.CreateThumbnailEntity(_gear.SortKey, piece, index);
        var wearer = _characterRepository.GetSync(piece.CharacterId);
        cell.equippingCharacter = wearer?.Thumbnail;
        cell.isSelected = character.IsEquippedTemporaryModelEquipment(piece.EquipmentId);
        (cell.overlay, cell.disabledLabel) =
            wearer?.IsSortieAbyss == true ? (ThumbnailOverlay.DISABLED, _messageRepository.GetMessage("Abyss.Used"))
            : character.IsSortieAbyss ? (ThumbnailOverlay.DISABLED, "")
            : !cell.isSelected ? (ThumbnailOverlay.NONE, "")
            : (wearer == character ? ThumbnailOverlay.REMOVE : ThumbnailOverlay.SELECTED, "");
        if (cell.overlay != ThumbnailOverlay.DISABLED)
            cell.button.onClick = () => OnUpdateThumbnailButtonClicked(piece);
        return cell;
    }

    /// <summary>The piece goes on, or comes off where it is tried on already.</summary>
    private void OnUpdateThumbnailButtonClicked(ModelEquipment piece)
    {
        if (Screen.IsActing) return;
        _gear.EquipmentId = piece.EquipmentId;
        Selected.SetTemporaryModelEquipment(piece);
        Fitting.equipments.KeepPlace(UpdateEquipmentChange);
    }

    private void OnApplySelectedEquipment()
    {
        var pieces =
            Selected.TemporaryModelEquipments.ConvertAll(piece => _equipmentRepository.Require(piece.EquipmentId));
        var taken = pieces.FindAll(piece => piece.CharacterId != "" && piece.CharacterId != Selected.CharacterId);
        _gear.ClearChangeEquipmentDictionary();
        taken.ForEach(piece => _gear.ChangeEquipmentDictionary[piece.EquipmentType] = piece.EquipmentId);
        _gear.OnUpdateState = () => Screen.Act(async visit =>
        {
            await _characterDomainService
                .RequestCharacterEquipAsync(Selected.CharacterId, [.. pieces.Select(piece => piece.EquipmentId)])
                .During(visit);
            ShowWornEquipment();
        });
        if (taken is []) _gear.OnUpdateState();
        else Screen.Open(equipmentChangeConfirmModalState);
    }

    private void ShowWornEquipment()
    {
        Screen.Refresh();
        SetTemporaryModelEquipment();
        Fitting.equipments.KeepPlace(UpdateEquipmentChange);
    }

    private void OpenBlacksmith()
    {
        // The list on his second tab has a filter of its own.
        var (rarities, set, setIndex) = (_gear.FilterRarity, _gear.MasterEquipmentFilterId, _gear.FilterSetOptionIndex);
        var order = _gear.Order;
        _gear.ClearFilter();
        Screen.OpenWith(blacksmithEquipmentModalState, new BlacksmithEquipmentModalConfig
        {
            SelectedEquipmentId = _gear.EquipmentId, SelectedCharacterId = Selected.CharacterId,
            OnClose = OnCloseEquipmentModal,
        });

        void OnCloseEquipmentModal(bool shouldRefreshView)
        {
            _gear.OnUpdateEquipmentList = UpdateEquipmentChange;
            _gear.FilterEquipmentType = [(UIConstant.EquipmentType)_selectedSlot];
            (_gear.FilterRarity, _gear.MasterEquipmentFilterId, _gear.FilterSetOptionIndex) = (rarities, set, setIndex);
            if (shouldRefreshView) ShowAfterSmith();
            if (_gear.Order != order) Fitting.equipments.SetFocus(0);
        }
    }

    /// <summary>What was tried on stays so, as he has left it.</summary>
    private void ShowAfterSmith()
    {
        var tried = Selected.TemporaryModelEquipments.ConvertAll(piece => piece.EquipmentId);
        Screen.Refresh();
        Selected.ClearTemporaryModelEquipment();
        foreach (var id in tried) Selected.SetTemporaryModelEquipment(_equipmentRepository.GetSync(id));
        Fitting.equipments.KeepPlace(UpdateEquipmentChange);
    }
}
