/*
 * Holds the modals around equipment: a confirmation, the details of a piece, a filter and a sort
 * choice. They mostly pass their entity on to parts; the details modal does more, as it fills
 * fields by hand and reports changes of the lock. That report goes out through the entity's
 * callback, so the modal itself stores no lock state beyond that of _itemLock.
 */
namespace VkoUI;

/// <summary>Asks before pieces are taken from those who wear them.</summary>
public sealed partial class UIEquipmentChangeConfirmModal : UIModalBase
{
    [Part] public readonly XIUIText confirmMessage;
    [Part] public readonly XIUIEquipmentChangeConfirmSelectItemList selectedItems;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
}

public sealed partial class XIUIEquipmentChangeConfirmSelectItem : XIUICustomBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipment;
    [Part<UIConstant.EquipmentType>] public readonly XIUIImageChanger equipmentType;
}

/// <summary>
/// Closes the generic list over the item and its entity, so that it can be used as a part.
/// </summary>
public sealed class XIUIEquipmentChangeConfirmSelectItemList
    : XIUIDataListBase<XIUIEquipmentChangeConfirmSelectItem, XIUIEquipmentChangeConfirmSelectItem.Entity>;

public sealed partial class UIEquipmentDetailsModal : UIModalBase
{
    [Part] public readonly XIUIImageChanger equipmentType;
    [Part] public readonly XIUIText name, setOption;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part<int>] public readonly XIUIText level, exp;
    [Part] public readonly XIUIMaskGage expGauge;
    [Part] public readonly XIUIEquipmentStatusSkillOption mainOption;
    [Part] public readonly XIUIEquipmentStatusSkillOptionList subOptions;
    [Part] public readonly XIUIButtonExtends closeButton;

    /// <summary>
    /// Gets the rarity both as maximum and as number, so no star stays unfilled: rarity 3 shows 3
    /// of 3.
    /// </summary>
    [Field] private readonly UIRarityStar _rarityStar;
    [Field] private readonly UIItemLock _itemLock;
    [Field] private readonly XIUIImageChanger _rarityBg;
    [Field] private readonly TextLabel _seriesName;

    public override void OnSet()
    {
        // Takes the state from the entity at each set, over whatever the player has switched in
        // the meantime. The entity's isLock is not written back here, so a caller that sets the
        // same entity again must have updated it.
        _itemLock.isLocked = entity.isLock;
        (_rarityStar.maxNum, _rarityStar.num) = (entity.rarity, entity.rarity);
        _rarityBg.Set(entity.rarity);
        // The label is made from the type and the series name together, which is why materialName
        // alone is not shown.
        _seriesName.Text = EquipmentUtils.SeriesLabel(entity.equipmentType, entity.materialName);
    }

    protected override void OnFirstSet()
    {
        _itemLock.Init();
        // Hooked up here and not in OnSet, which runs for each entity. The lambda looks up entity
        // when the lock changes, so the callback of the current entity is called; a null one is
        // skipped. It is passed the new state.
        _itemLock.SetOnLockStateChanged(() => entity.onLockStateChanged?.Invoke(_itemLock.isLocked));
    }

    public partial class Entity
    {
        /// <summary>The name of its series.</summary>
        public string materialName = "";
        public int rarity, maxLevel;
        public bool isLock;
        public Action<bool>? onLockStateChanged;
    }
}

public sealed partial class UIEquipmentFilterModal : UIFilterModal
{
    [Part] public readonly XIUIFilterEquipmentTypeListExtends equipments;
    [Part] public readonly XIUIPullDown setOptions;

    /// <summary>
    /// Covers the type boxes beside those of the base. The pull-down for sets is not touched here,
    /// so clearing the boxes leaves its choice standing.
    /// </summary>
    public override void SetCheck(bool isChecked)
    {
        base.SetCheck(isChecked);
        equipments.SetCheck(isChecked);
    }
}

public sealed partial class UIEquipmentSortModal : UIClassBase
{
    [Part] public readonly XIUISortModalAdapter equipmentSort;
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUITextExtends title;
    [Part] public readonly XIUIButtonExtends closeButton;

    /// <summary>
    /// The entity is a UISortModalEntity, so the adapter can take it as it is.
    /// </summary>
    public override void OnSet() => equipmentSort.OnSetSortModalEntity(entity);

    public partial class Entity : UISortModalEntity;
}
