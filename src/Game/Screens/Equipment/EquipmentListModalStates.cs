namespace Tarnel;

/// <summary>The filter modal of every list of equipment. The filter changes only when the player applies it.</summary>
public sealed class EquipmentFilterModalState : ModalState<UIEquipmentFilterModal>
{
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    private SelectedEquipmentInfo Info => _userInfo.selectedEquipmentInfo;

    protected override void Show() => view.Initialize(new UIEquipmentFilterModal.Entity
    {
        rarities = view.rarities.CreateEntities(Info.FilterRarity.Contains),
        equipments = view.equipments.CreateEntities(Info.FilterEquipmentType.Contains),
        setOptions = CreatePullDownSetOptionFilterEntity(),
        allSelectButton = { onClick = view.AllSelect },
        resetButton = { onClick = view.Reset },
        applyButton = { onClick = Apply },
        cancelButton = { onClick = Exit },
        modal = { onClickBackground = Exit },
    });

    private XIUIPullDown.Entity CreatePullDownSetOptionFilterEntity()
    {
        var owned = _equipmentRepository.GetsSync().DistinctBy(piece => piece.MasterEquipmentFilterId)
            .OrderBy(piece => piece.MasterEquipmentFilterId);
        XIUIPullDownOptionCell.Entity[] options =
        [
            new() { text = _masters.EquipmentFilter.DataList[0].Message },
            .. owned.Select((piece, index) => new XIUIPullDownOptionCell.Entity
            {
                text = piece.GetFilterMessage(), entityId = index + 1,
                masterEquipmentFilterId = piece.MasterEquipmentFilterId,
            }),
        ];

        // By its id: a sale may have shortened the list since it was chosen.
        var chosen = Array.FindIndex(options, option => option.masterEquipmentFilterId == Info.MasterEquipmentFilterId);
        var entity = new XIUIPullDown.Entity { options = options, focusedIndex = Math.Max(0, chosen) };
        entity.onValueChanged = index => entity.focusedIndex = index;
        return entity;
    }

    private void Apply()
    {
        var sets = view.entity.setOptions;
        (Info.FilterRarity, Info.FilterEquipmentType) =
            ([.. view.rarities.FilteredList], [.. view.equipments.FilteredList]);
        Info.FilterSetOptionIndex = sets.focusedIndex;
        Info.MasterEquipmentFilterId = sets.options![sets.focusedIndex].masterEquipmentFilterId;
        Info.IsFilterd = view.rarities.IsFiltering || view.equipments.IsFiltering || sets.focusedIndex != 0;
        Info.OnUpdateEquipmentList?.Invoke();
        Exit();
    }
}

/// <summary>The sort modal of every list of equipment. Each choice applies at once, and it stays open.</summary>
public sealed class EquipmentSortModalState : ModalState<UIEquipmentSortModal>
{
    [Inject] private readonly UserInfo _userInfo = null!;

    private SelectedEquipmentInfo Info => _userInfo.selectedEquipmentInfo;

    protected override void Show()
    {
        Info.IsPrimarySortOnly = false;
        view.Initialize(new UIEquipmentSortModal.Entity
        {
            title = LocalizeTranslator.Translate("Equipment.Sort"),
            selectedSortKey = Info.SortKey,
            selectedSortOrder = Info.SortOrder,
            onSelectSortKey = key => Choose(key, Info.SortOrder),
            onSelectSortOrder = order => Choose(Info.SortKey, order),
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
        });
    }

    private void Choose(UIConstant.SortKey key, UIConstant.SortOrder order)
    {
        (Info.SortKey, Info.SortOrder) = (view.entity.selectedSortKey, view.entity.selectedSortOrder) = (key, order);
        view.Set(view.entity);
        Info.OnUpdateEquipmentList?.Invoke();
    }
}
