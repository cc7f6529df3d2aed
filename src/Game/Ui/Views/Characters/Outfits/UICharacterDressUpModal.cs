/*
 * Lets one weapon or costume be picked from a list and previewed. SetFocus stores the choice in
 * the isSelected flags of the records, redraws the cells and scrolls; UpdateButtonState reads
 * those flags to decide whether the change button is open. On the first set the worn item is
 * focused while the button stays locked, until UpdateButtonState or ChangedButtonState is called
 * again.
 */
namespace VkoUI;

/// <summary>A list of things to try on, beside the figure that wears the chosen one.</summary>
public abstract partial class UICharacterDressUpModal : UIModalBase
{
    [Part] public readonly XIUICharacterDressUpItemCellVirtualScrollView items;
    [Part] public readonly XIUIButtonExtends changeButton, backButton;

    /// <summary>Marks a record, and no other, and scrolls to it.</summary>
    public void SetFocus(int entityIndex)
    {
        // An index of -1 equals no position, so it clears the marks. They are written before
        // Refresh because the cells take their check mark from the records.
        foreach (var (index, cell) in items.dataList.Index()) cell.isSelected = index == entityIndex;
        items.Refresh();
        items.SetFocus(entityIndex);
    }

    /// <summary>
    /// UpdateButtonState and OnFirstSet both go through this method, so an override such as the one
    /// for costumes also follows the state at opening.
    /// </summary>
    public virtual void ChangedButtonState(bool isChangeable) => changeButton.isLock = !isChangeable;
    public void UpdateButtonState() => ChangedButtonState(items.dataList.Any(cell => cell.isSelected));

    protected override void OnFirstSet()
    {
        SetFocus(entity.selectedItemIndex);
        // The item marked here is the one already worn, so there is nothing to change yet.
        // UpdateButtonState would open the button, since it asks only whether a record is marked.
        ChangedButtonState(false);
    }

    public partial class Entity
    {
        /// <summary>What is worn when it opens; -1 for nothing of the list.</summary>
        public int selectedItemIndex = -1;
    }
}

public sealed partial class UICharacterWeaponChangeModal : UICharacterDressUpModal
{
    [Part] public readonly XIUICharacterWeaponPreviewPanel preview;

    [Field] private readonly SceneObject _emptyMessage;

    /// <summary>
    /// A null list and an empty one both bring up the message.
    /// </summary>
    public override void OnSet() => _emptyMessage.ActiveSelf = entity.items is null or [];
}

public sealed partial class UICharacterCostumeChangeModal : UICharacterDressUpModal
{
    [Part] public readonly XIUICharacterCostumePreviewPanel preview;

    [Field] private readonly string _enableButtonLabel = "", _disableButtonLabel = "";

    public override void ChangedButtonState(bool isChangeable)
    {
        base.ChangedButtonState(isChangeable);
        // The label changes together with the lock, so a locked button can carry words of its own.
        changeButton.SetTerm(isChangeable ? _enableButtonLabel : _disableButtonLabel);
    }
}

public partial class XIUICharacterCostumePreviewPanel : XIUICustomBase
{
    [Part] public readonly XIUIText name, description;
    [Part] public readonly XIUILoadSceneObjectRender unitPreview;

    /// <summary>
    /// Starts the animation named in the first record only; a name that arrives with a later record
    /// is not played from here.
    /// </summary>
    protected override void OnFirstSet() => unitPreview.PlayAnimation(entity.unitAnimationName ?? "");

    public partial class Entity
    {
        public string? unitAnimationName;
    }
}

/// <summary>The same with the status that the weapon raises, if any.</summary>
public sealed partial class XIUICharacterWeaponPreviewPanel : XIUICharacterCostumePreviewPanel
{
    [Part] public readonly XIUIText parameterValue;

    [Field] private readonly UIStatusParameter _parameter;

    public override void OnSet()
    {
        // A weapon that raises nothing hides the line. Both calls run on each set, so the status
        // of the weapon shown before does not linger.
        _parameter.SetActive(entity.statusType != UIConstant.StatusType.NONE);
        _parameter.SetStatus(entity.statusType);
    }

    public new partial class Entity
    {
        public UIConstant.StatusType statusType;
    }
}

/// <summary>A weapon or a costume, with the face of another character who has it now.</summary>
public sealed partial class XIUICharacterDressUpItemCell : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail item;
    [Part] public readonly XIUILoadAssetImage equippingCharacter;

    [Field] private readonly SceneObject _equipping, _checkBox;

    /// <summary>
    /// The inner assignment passes the same value to the check box and to the thumbnail, which
    /// keeps the two in step.
    /// </summary>
    public void SetSelected(bool isSelected) => item.SetSelected(_checkBox.ActiveSelf = isSelected);
    /// <summary>
    /// A null or empty picture name means that no other character has the item, and hides the
    /// badge.
    /// </summary>
    public void SetEquippingCharacter() => _equipping.ActiveSelf = !string.IsNullOrEmpty(entity.equippingCharacter);

    public override void OnSet()
    {
        SetEquippingCharacter();
        SetSelected(entity.isSelected);
    }

    public partial class Entity
    {
        public int entityIndex;
        public bool isSelected;
    }
}

public sealed class XIUICharacterDressUpItemCellVirtualScrollView
    : XIUIVirtualScrollView<XIUICharacterDressUpItemCell.Entity, XIUICharacterDressUpItemCell>;
