namespace Tarnel;

/// <summary>The player's items, to read about, to sell and to use.</summary>
public sealed class ItemCollectionState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!, lotteryState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!, itemSellConfirmModalState = null!;
    [Field] private readonly GraphTemplate recoverStaminaState = null!;

    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly LotteryShopRepository _lotteryShopRepository = null!;
    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly ItemService _itemService = null!;
    [Inject] private readonly PartyDomainService _partyDomainService = null!;

    private readonly ViewModule<UIItemCollectionView> _view = new();
    private ItemTabCategory _itemCategory = ItemTabCategory.Battle;
    private SubStateModule? _details;

    protected override IRepository[] Needs =>
        [_defineValueRepository, _itemRepository, _lotteryShopRepository, _userStatusRepository];

    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        if (_userInfo.ItemCollectionTab != ItemTabCategory.None) _itemCategory = _userInfo.ItemCollectionTab;
        _userInfo.SelectItemTab(ItemTabCategory.None);
        OnClickTab(_itemCategory);
        _view.View.In();
        await UncoverAsync(() => Leave(backState), visit);
    }

    private static ItemTabCategory TabOf(UserItem item) => item.ItemCategory switch
    {
        ItemCategory.Battle => ItemTabCategory.Battle,
        ItemCategory.CharacterExp or ItemCategory.MemoryGemExp or ItemCategory.AumraBoard or ItemCategory.EquipmentExp
            or ItemCategory.CharacterAwake or ItemCategory.StatusWater => ItemTabCategory.Boost,
        ItemCategory.LotteryTicket => ItemTabCategory.Ticket,
        _ => item.IsItemCollection ? ItemTabCategory.Etc : ItemTabCategory.None,
    };

    private void OnClickTab(ItemTabCategory tab) => _view.View.Set(new()
    {
        selectedTab = (int)(_itemCategory = tab),
        cells = [.. _itemRepository.GetsSync(item => item.Quantity > 0 && TabOf(item) == tab).Select(CreateCell)],
        tabBattleButton = { onClick = () => OnClickTab(ItemTabCategory.Battle) },
        tabRefineButton = { onClick = () => OnClickTab(ItemTabCategory.Boost) },
        tabTicketButton = { onClick = () => OnClickTab(ItemTabCategory.Ticket) },
        tabEtcButton = { onClick = () => OnClickTab(ItemTabCategory.Etc) },
    });

    private void Redraw()
    {
        if (IsRunning && _view.HasView) _view.View.cells.KeepPlace(() => OnClickTab(_itemCategory));
    }

    private XIUIItemCollectionCell.Entity CreateCell(UserItem item) => new()
    {
        id = item.MasterId,
        possessionNumText = item.AmountDisplay(_defineValueRepository.GetInt("ITEM_THUMBNAIL_MAX_DISPLAY_AMOUNT")),
        thumbnail = { thumb = item.Icon, assetType = AssetTypeOf(item), button = { onClick = () => Describe(item) } },
    };

    private static UIConstant.ThumbnailAssetType AssetTypeOf(UserItem item) =>
        item.Master is MasterPoint ? UIConstant.ThumbnailAssetType.POINT : UIConstant.ThumbnailAssetType.ITEM;

    private void Describe(UserItem item) => _details = OpenWith(itemDetailsModalState, new ItemDetailsModalConfig
    {
        ItemId = item.MasterId,
        AssetType = AssetTypeOf(item),
        LayoutType = item.ItemCategory is ItemCategory.LotteryTicket or ItemCategory.StaminaRecovery
            ? ItemDetailsLayout.CloseAndUseBtn
            : item.Price != 0 ? ItemDetailsLayout.CloseAndSellBtn : ItemDetailsLayout.CloseBtnOnly,
        OnSellButtonItemDetailModalState = () => ItemDetailOnItemSell(item.MasterId),
        OnUseButtonItemDetailModalState = OnUsed,
    });

    private void RemoveItemDetailsModalState() => RemoveModule(_details!);

    private void ItemDetailOnItemSell(long itemId)
    {
        RemoveItemDetailsModalState();
        OpenWith(itemSellConfirmModalState, new ItemSellConfirmModalConfig
        {
            ItemId = itemId, OnSellButtonItemSellConfirmModalState = count => SellAsync(itemId, count, token),
        });
    }

    private void OnUsed(UserItem item)
    {
        if (item.Master is MasterStaminaItem stamina) RecoverWith(item, stamina.StaminaType);
        else if (item.ItemCategory == ItemCategory.LotteryTicket) DrawWith(item);
    }

    private void DrawWith(UserItem ticket)
    {
        RemoveItemDetailsModalState();
        if (_lotteryShopRepository.GetSync(shop => shop.CanUseLotteryTicketItem(ticket.MasterId)) is { } taker)
            _userInfo.currentLotteryInfo.OpenAt(taker.MasterLotteryShopId);
        Leave(lotteryState);
    }

    private void RecoverWith(UserItem item, StaminaType kind)
    {
        _userInfo.SelectStamina(kind);
        var gauge = _userStatusRepository.GetUserStatus().GetStamina(kind);
        if (gauge.Quantity >= gauge.MaxQuantity)
        {
            Alert("Quest.StaminaRecoverTitle", "Quest.UnableStaminaRecover", "General.Close");
            return;
        }
        RemoveItemDetailsModalState();
        OpenWith(recoverStaminaState, item).Ended += Redraw;
    }

    private async Task SellAsync(long itemId, int count, CancellationToken visit)
    {
        await _itemService.RequestItemSellAsync(new() { masterItemId = itemId, quantity = count }).During(visit);
        Redraw();
        var left = _itemRepository.Require(itemId);
        var party = _userInfo.currentPartyInfo;
        party.boostItems = [.. party.boostItems.Select(boost => boost.MasterId == itemId ? left : boost)];
        if (left is { ItemCategory: ItemCategory.Battle, Quantity: < 1 })
            await _partyDomainService.RemoveBattleItemsAsync(itemId).During(visit);
    }
}
