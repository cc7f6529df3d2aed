/*
 * Shows the player's battle items in a scrolling list, either as a view or as a modal, which share
 * the same base. A new record makes the base choose between the empty message and the notes and
 * lock the set button if there is nothing to set. Each cell draws itself from its own record,
 * whose slot number and assigned flag are changed together.
 */
namespace VkoUI;

/// <summary>The battle items that the player owns, of which a party takes up to three.</summary>
public abstract partial class UIItemEditBase : UIClassBase
{
    [Part] public readonly XIUIItemEditBattleItemVirtualScrollView battleItems;
    [Part] public readonly XIUIButtonExtends setButton;
    [Part] public readonly XIUIText notes;

    [Field] private readonly SceneObject _emptyMessage;

    public override void OnSet()
    {
        // A missing list counts the same as one without entries.
        var isEmpty = entity.battleItems is null or [];
        _emptyMessage.ActiveSelf = setButton.isLock = isEmpty;
        notes.SetActive(!isEmpty);
    }
}

public sealed partial class UIItemEditView : UIItemEditBase;

public sealed partial class UIItemEditModal : UIItemEditBase
{
    [Part] public readonly XIUIModalWindow modal;
}

public sealed class XIUIItemEditBattleItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIItemEditBattleItem.Entity, XIUIItemEditBattleItem>;

public sealed partial class XIUIItemEditBattleItem : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail item;
    [Part] public readonly XIUIText name, amount;
    [Part<int>] public readonly XIUITextExtends itemCount;
    [Part<int>] public readonly XIUIText slotIndex;

    [Field] private readonly SceneObject _chosen;

    public override void OnSet()
    {
        itemCount.SetColor(entity.isAssigned ? XIUITextExtends.ColorType.DEFAULT : XIUITextExtends.ColorType.DEFAULT2);
        _chosen.ActiveSelf = entity.isAssigned;
    }

    public partial class Entity
    {
        /// <summary>
        /// Follows slotIndex through AssignSlotAt: index 2 gives 2 and true, 0 gives 0 and false.
        /// It changes the record alone; colour and chosen mark follow when the cell's OnSet runs.
        /// </summary>
        public bool isAssigned;
        public long masterBattleItemId;

        /// <param name="index">Counted from 1; 0 is none.</param>
        public void AssignSlotAt(int index) => (slotIndex, isAssigned) = (index, index > 0);

        public void UnAssignSlot() => AssignSlotAt(0);
    }
}
