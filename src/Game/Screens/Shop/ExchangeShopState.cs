using static VkoUI.UIConstant;

namespace Tarnel;

/// <summary>The exchange shop that its opener has selected.</summary>
public sealed partial class ExchangeShopState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly StateLink characterDetailPreviewState = null!, memoryGemDetailPreviewState = null!;
    [Field] private readonly GraphTemplate itemDetailsModalState = null!;

    [Inject] private readonly ExchangeShopRepository _exchangeShopRepository = null!;
    [Inject] private readonly ItemRepository _itemRepository = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly ShopNotices _notices = null!;

    private readonly ViewModule<UIExchangeShopView> _view = new();
    private ModelExchangeShop? _exchangeShop;
    private long[] _currencies = [];

    /// <summary>Of the two currencies, the one whose lines are shown.</summary>
    private int _tab;

    private UIExchangeShopView View => _view.View;

    protected override IRepository[] Needs =>
    [
        _exchangeShopRepository, _itemRepository, _defineValueRepository, _characterRepository, _memoryGemRepository,
        _equipmentRepository, .. _room.Repositories,
    ];

    protected override IStateModule[] Modules => [_view];
    protected override IScrolledList? MainList => _view.HasView ? View.itemScrollView : null;

    protected override async Task RunAsync(CancellationToken visit)
    {
        SoundManager.Instance.PlayShopBGM();
        await Task.WhenAll(_rewardLoader.LoadMasterData(), _readStateService.Prepare()).During(visit);
        if (_readStateService.IsFirst) _notices.MarkAllRead();
        _exchangeShop = _exchangeShopRepository.GetSync(_userInfo.SelectedExchangeShopId);
        if (_exchangeShop is { IsActive: true }) View.Initialize(CreateViewEntity(_exchangeShop));
        await UncoverAsync(() => Leave(backState), visit);
        if (!_view.HasView) _notices.TellExpired(this);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        if (_exchangeShop is { } shop && !World.IsClosing)
            _readStateService.SetAlreadyReadExchangeShop(shop.MasterExchangeShopId);
    }

    private UIExchangeShopView.Entity CreateViewEntity(ModelExchangeShop shop)
    {
        _currencies = [.. shop.GetExchangeShopItemsByConsumeItemId().Keys];
        var (first, last) = (_itemRepository.GetSync(_currencies[0]), _itemRepository.GetSync(_currencies[^1]));
        var isTab = shop.UseTab > 1 && _currencies.Length > 1;
        return new()
        {
            screenTitle = shop.ShopName,
            isTab = isTab,
            focusedTabIndex = _tab,
            displayPossessionAmount = isTab || _currencies.Length == 1,
            label1 = first?.Name, icon1 = first?.Icon, possessionIcon1 = first?.Icon,
            label2 = last?.Name, icon2 = last?.Icon, possessionIcon2 = last?.Icon,
            possessionAmount1 = Held(_currencies[0]),
            possessionAmount2 = Held(_currencies[^1]),
            tabButton1 = { onClick = () => TabChange(0) },
            tabButton2 = { onClick = () => TabChange(1) },
            itemScrollView = CreateCells(isTab ? _tab : null),
        };
    }

    // Wallets are mirrored among the items.
    private int Held(long itemOrPointId) => _itemRepository.GetSync(itemOrPointId)?.Quantity ?? 0;

    private void TabChange(int focusIndex)
    {
        View.entity.focusedTabIndex = _tab = focusIndex;
        View.SetFocusedTab();
        View.itemScrollView.Set(CreateCells(focusIndex));
    }

    private void Refresh()
    {
        View.possessionAmount1.Set(Held(_currencies[0]));
        View.possessionAmount2.Set(Held(_currencies[^1]));
        View.itemScrollView.Rebuild(CreateCells(View.entity.isTab ? _tab : null));
    }

    private XIUIExchangeShopItemCell.Entity[] CreateCells(int? tab) =>
    [
        .. _exchangeShop!.ExchangeItems
            .Where(line => tab is not { } index || line.ExchangeConsumeItemId == _currencies[index])
            .Select(ToItemEntity),
    ];

    private XIUIExchangeShopItemCell.Entity ToItemEntity(ModelExchangeItem line)
    {
        var reward = RewardOf(line);
        var before = _exchangeShop!.ExchangeItems
            .Find(other => other.MasterExchangeItemId == line.UnlockTargetExchangeItemId && other.CanExchange);
        var cell = new XIUIExchangeShopItemCell.Entity
        {
            itemName = reward?.Title + reward?.CreateLongName(),
            item = reward?.ToThumbnailEntity(() => ShowDetail(reward)) ?? new(),
            exchangeExpires = GetLeftTimeText(line),
            exchangeLimitCountText = GetRemainingCountText(line),
            isNew = _readStateService.ExistNewExchangeItem(line.MasterExchangeItemId),
            isLock = !line.CanExchange || before is not null,
            exchangeCondition = !line.CanExchange ? _messageRepository.GetMessage("Shop.NoRemainExchangeCount")
                : before is null ? ""
                : _messageRepository.GetMessage(
                    "Shop.UnlockExchangeCondition", RewardOf(before)?.CreateLongName(), before.ExchangeLimitCount),
            exchangeButton =
            {
                amount = line.ExchangeConsumeAmount,
                isEnoughAmount = Held(line.ExchangeConsumeItemId) >= line.ExchangeConsumeAmount,
                iconAssetPath = _itemRepository.GetSync(line.ExchangeConsumeItemId)?.Icon ?? "",
                onClick = () => BeginExchange(line),
            },
        };
        _readStateService.SetAlreadyReadExchangeItem(line.MasterExchangeItemId);
        return cell;
    }

    private RewardInfo? RewardOf(ModelExchangeItem line) =>
        _rewardLoader.LoadRewards(line.MasterRewardGroupId).FirstOrDefault();

    private string GetLeftTimeText(ModelExchangeItem line)
    {
        var (label, count, isReset) = line.GetLeftTimeDisplayData();
        return label == "" ? "" : _messageRepository.GetMessage(
            isReset ? "Shop.ExchangeLeftTime" : "Other.LeftTime", _messageRepository.GetMessage(label, count));
    }

    private string GetRemainingCountText(ModelExchangeItem line) => _messageRepository.GetMessage(
        line.IsUnlimited ? "Shop.ExchangeCountUnlimited"
        : line.ExchangeResetType == ExchangeResetType.None ? "Shop.RemainExchangeCount"
        : $"Shop.RemainExchangeCount{line.ExchangeResetType}",
        line.RemainingCount);

    private void ShowDetail(RewardInfo reward)
    {
        var id = reward.RewardItemId;
        switch (reward.AssetType)
        {
            case ThumbnailAssetType.CHARACTER:
                Leave(characterDetailPreviewState, () =>
                    HandOn(new CharacterDetailPreviewConfig { SelectedMasterCharacterId = id }));
                break;
            case ThumbnailAssetType.MEMORY_GEM:
                Leave(memoryGemDetailPreviewState, () =>
                    HandOn(new MemoryGemDetailPreviewConfig { SelectedMasterMemoryGemId = id }));
                break;
            default:
                OpenWith(itemDetailsModalState, _rewardLoader.CreateItemDetailsModalEntity(reward, null, true));
                break;
        }
    }
}
