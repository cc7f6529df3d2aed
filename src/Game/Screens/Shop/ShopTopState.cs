using Tarnel.ApiSchema.Struct.Enum;
using static VkoUI.ShopTopMenuCircleButtonSetting;

namespace Tarnel;

/// <summary>Leads to the market, or straight to the exchange shop that has been chosen.</summary>
public sealed class ShopState : VkoStateBehaviour
{
    [Field] private readonly StateLink backState = null!, exchangeShopState = null!, shopTopState = null!;
    [Inject] private readonly ShopConfig _config = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        Follow(_config.Type switch
        {
            ShopConfig.TransitionType.Exchange => exchangeShopState,
            ShopConfig.TransitionType.ShopTop => shopTopState,
            _ => backState,
        });
        return Task.CompletedTask;
    }
}

/// <summary>The market, from which every shop is reached.</summary>
public sealed class ShopTopState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!, exchangeShopState = null!;
    [Field] private readonly StateLink characterSellCollectionState = null!, memoryGemSellCollectionState = null!;
    [Field] private readonly GraphTemplate hcShopState = null!, webViewModalState = null!;

    [Inject] private readonly ExchangeShopRepository _exchangeShopRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly ShopNotices _notices = null!;

    private readonly FieldScript _field = FieldScript.Shop();
    private readonly ViewModule<UIShopTopView> _view = new();
    private MenuType _menuType;

    private UIShopTopView View => _view.View;

    protected override IRepository[] Needs => [_exchangeShopRepository, _itemRepository];
    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        if (_readStateService.IsFirst) _notices.MarkAllRead();
        _userInfo.SetShopTop(true);
        View.Initialize(new UIShopTopView.Entity { menuScrollView = CreateMenu(), onFinishedOut = Next });
        View.ResetAnimation();

        Host.PushBackgroundUI(CommonBackground);
        await _field.OpenAsync(Host, visit);
        Host.SetFrontUI(onBack: () => Leave(backState, Forget));
        await uiFade.FadeInAsync(visit);
        if (_notices.TakeForcedPage(ForceDisplayType.ShopTop) is { } page) ShowNotice(webViewModalState, page);
        SoundManager.Instance.PlayShopTopVoice();
        View.StartInAnimation();
    }

    protected override void OnStateEnd()
    {
        _field.Close();
        base.OnStateEnd();
    }

    private void ShowMenu()
    {
        if (_view.HasView) View.StartInAnimation();
    }

    private void Forget()
    {
        _notices.MarkAllRead();
        _userInfo.SetShopTop(false);
    }

    private XIUIShopTopMenu.Entity[] CreateMenu()
    {
        var newLines = _readStateService.FetchExchangeItemIds();
        var ring = new XIUIShopTopMenu.Entity
        {
            menuItemType = XIUIShopTopMenu.MenuItemType.CIRCLE_SELECTOR,
            circleSelector =
            {
                circleItems = [.. Enum.GetValues<MenuType>().Select(type => new UITopMenuCircleItem.Entity
                {
                    circleButton = { itemType = (int)type, button = { onClick = () => Choose(type) } },
                })],
            },
        };
        return [ring, .. _exchangeShopRepository.FindForTop().Select(shop => CreateShopEntry(shop, newLines))];
    }

    private XIUIShopTopMenu.Entity CreateShopEntry(ModelExchangeShop shop, List<long> newLines)
    {
        var currencies = shop.GetExchangeShopItemsByConsumeItemId().Keys;
        var currency = _itemRepository.GetSync(currencies.First());
        var news = shop.ExchangeItems.Count(line => newLines.Contains(line.MasterExchangeItemId));
        return new()
        {
            amountButton =
            {
                label = shop.ShopName,
                displayAmount = currencies.Count == 1,
                icon = currency?.Icon,
                amount = currency?.Quantity ?? 0,
                badge =
                    { badgeValue = news, badgeType = news > 0 ? XIUIBadge.BadgeType.VALUE : XIUIBadge.BadgeType.NONE },
                button = { onClick = () => Enter(shop) },
            },
        };
    }

    private void Choose(MenuType type)
    {
        if (IsActing || View.isAnimation) return;
        _menuType = type;
        // What the header opened meanwhile would lie over the next screen.
        uiFade.LockTouch(true);
        View.StartOutAnimation();
    }

    private void Next()
    {
        uiFade.LockTouch(false);
        if (!IsRunning) return;
        switch (_menuType)
        {
            case MenuType.HC_EXCHANGE_SHOP:
                OpenWith(hcShopState, new HcShopTopStateParam { OnClose = ShowMenu });
                break;
            case MenuType.MEMORY_GEM_SELL: Leave(memoryGemSellCollectionState); break;
            case MenuType.CHARACTER_SELL: Leave(characterSellCollectionState); break;
            default: Enter(_exchangeShopRepository.GetSync(shop => shop.Category == ExchangeShopCategory.Lucre)); break;
        }
    }

    private void Enter(ModelExchangeShop? shop)
    {
        if (shop is not { IsActive: true }) _notices.TellExpired(this);
        else Leave(exchangeShopState, () => _userInfo.SelectExchangeShop(shop.MasterExchangeShopId));
    }
}
