namespace VkoUI;

/// <summary>The gem shop: a page of products for each tab.</summary>
public sealed partial class UIHcShopTopModal : UIModalBase
{
    public enum TabType { GEM = 1, PACK, SUBSCRIPTION, BATTLE_PASS }

    [Part] public readonly XIUIButtonExtends closeButton, packButton, gemButton, subscribeButton, battlePassButton;
    [Part<int>] public readonly XIUIText amount;
    [Part] private readonly XIUILoadAssetImage consumeIcon;
    [Part] private readonly XIUIHcShopProductCellList hcShopProductContainer, gemHcShopProductContainer;
    [Part] private readonly XIUIHcShopProductContents subscribeProductContents, battlePassProductContents;
    [Part] public readonly XIUIButtonExtends specificTransactionButton, fundingPaymentButton, purchaseHistoryButton;
    [Field] private readonly SceneObject _pack, _subscribe, _gem, _battlePass, _emptyMessage;

    private (TabType Type, XIUIButtonExtends Button, SceneObject Page, bool IsEmpty)[] Tabs =>
    [
        (TabType.GEM, gemButton, _gem, entity.gemHcShopProductContainer is null or []),
        (TabType.PACK, packButton, _pack, entity.hcShopProductContainer is null or []),
        (TabType.SUBSCRIPTION, subscribeButton, _subscribe, subscribeProductContents.IsEmpty()),
        (TabType.BATTLE_PASS, battlePassButton, _battlePass, battlePassProductContents.IsEmpty()),
    ];

    /// <summary>What is no tab shows the packs, while there are any.</summary>
    public void SelectTab(TabType type)
    {
        if (!Enum.IsDefined(type)) type = entity.hcShopProductContainer is null or [] ? TabType.GEM : TabType.PACK;
        foreach (var tab in Tabs)
        {
            tab.Button.SetSelected(tab.Page.ActiveSelf = tab.Type == type);
            if (tab.Type == type) _emptyMessage.ActiveSelf = tab.IsEmpty;
        }
    }

    public override void OnSet()
    {
        foreach (var tab in Tabs) tab.Button.OnClick = () => SelectTab(tab.Type);
        SelectTab(TabType.PACK);
    }
}
