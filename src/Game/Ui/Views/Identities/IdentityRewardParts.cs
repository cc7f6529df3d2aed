namespace VkoUI;

/// <summary>The rewards of one level of a bond, side by side.</summary>
public sealed partial class XIUIIdentityDetailsListRewardGroupItem : XIUICustomBase
{
    public enum State { ENABLE, DISABLE }

    [Part<int>] public readonly XIUIText titleText;
    [Part] public readonly XIUIIdentityRewardItemList rewardItems;
    [Part] public readonly XIUIButtonExtends receiveButton;
    [Field] private readonly SceneObject _disable;

    public override void OnSet()
    {
        var isReceived = _disable.ActiveSelf = entity.state == State.DISABLE;
        receiveButton.isLock = isReceived || entity.receiveButtonState == State.DISABLE;
        receiveButton.SetTerm(isReceived ? "Identity.Received" : "Gift.Receive");
    }

    public partial class Entity
    {
        public State state, receiveButtonState;
    }
}

public sealed class XIUIIdentityDetailsListRewardGroupItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIIdentityDetailsListRewardGroupItem.Entity, XIUIIdentityDetailsListRewardGroupItem>;

public sealed partial class XIUIIdentityRewardItem : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail icon;
    [Part] public readonly XIUIText description;
}

public sealed class XIUIIdentityRewardItemList : XIUIDataListBase<XIUIIdentityRewardItem,
    XIUIIdentityRewardItem.Entity>;
