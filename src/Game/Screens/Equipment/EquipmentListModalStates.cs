namespace Tarnel;

/// <summary>The filter modal of every list of equipment. The filter changes only when the player applies it.</summary>
public sealed class EquipmentFilterModalState : ModalState<UIEquipmentFilterModal>
{
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly Masters _masters = null!;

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
        Info.IsFilterd = view.rarities.IsFiltered || view.equipments.IsFiltered || sets.focusedIndex != 0;
        Info.OnUpdateEquipmentList?.Invoke();
        Exit();
    }
}

public sealed class EquipmentSortModalState : SortModalState<UIEquipmentSortModal, UIEquipmentSortModal.Entity>
{
    protected override void Show()
    {
        var info = _userInfo.selectedEquipmentInfo;
        info.IsPrimarySortOnly = false;
        var sort = new SortConfig(null, info.SortKey, info.SortOrder);
        var entity = new UIEquipmentSortModal.Entity
        {
            title = LocalizeTranslator.Translate("Equipment.Sort"),
            modal = { onClickBackground = Exit },
            closeButton = { onClick = Exit },
        };
        Open(entity, sort, Apply, Apply);

        void Apply()
        {
            (info.SortKey, info.SortOrder) = (sort.Key, sort.Order);
            info.OnUpdateEquipmentList?.Invoke();
        }
    }
}
