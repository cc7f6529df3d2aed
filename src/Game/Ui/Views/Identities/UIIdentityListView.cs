namespace VkoUI;

/// <summary>The people whom the player has met, beside the card of the chosen one.</summary>
public sealed partial class UIIdentityListView : UIClassBase
{
    [Part] public readonly XIUILoadCardEffectRender cardImage;
    [Part] public readonly XIUIButtonExtends identityRewardButton, personDetailsButton, allReceiveButton;
    [Part] public readonly XIUIIdentityListItemVirtualScrollView items;
    [Field] private readonly UIPartsSlideInOut _cardImageInOut;

    public override void OnSet()
    {
        if (entity.focusItemIndex >= 0) items.SetFocus(entity.focusItemIndex);
        identityRewardButton.isLock = personDetailsButton.isLock = entity.items is null or [];
        UpdateLockAllReceiveButton(entity.isLockAllReceiveButton);
    }

    public void UpdateItemAt(int index) =>
        items.listItems.FirstOrDefault(cell => cell.dataIndex == index)?.item.Set(entity.items![index]);

    public void DoCardImageAnimation() => _cardImageInOut.In();
    public void UpdateLockAllReceiveButton(bool isLocked) => allReceiveButton.isLock = isLocked;

    public partial class Entity
    {
        public int focusItemIndex = -1;
        public bool isLockAllReceiveButton;
    }
}

public sealed partial class XIUIIdentityListItem : XIUICustomBase
{
    [Part<int>] public readonly XIUIText identityLv, identityPointNum;
    [Part] public readonly XIUIMaskGage identityPointGauge;
    [Part] public readonly XIUIText nameText;
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIButtonExtends button;
    [Part] public readonly XIUIBadge badge;
    [Field] private readonly SceneObject _newBadge;

    public override void OnSet()
    {
        _newBadge.ActiveSelf =
            entity is { isNew: true, badge: { badgeType: not XIUIBadge.BadgeType.EXCLAMATION_MARK, badgeValue: 0 } };
        button.SetSelected(entity.isSelected);
        button.SetButtonEnabled(!entity.isClickDisable);
    }

    public partial class Entity
    {
        public bool isNew, isSelected, isClickDisable;
    }
}

public sealed class XIUIIdentityListItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIIdentityListItem.Entity, XIUIIdentityListItem>;
