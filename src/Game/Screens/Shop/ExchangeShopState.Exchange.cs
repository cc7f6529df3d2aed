using static VkoUI.UIConstant;

namespace Tarnel;

// From the count to the goods.
public sealed partial class ExchangeShopState
{
    [Field] private readonly GraphTemplate itemExchangeModalState = null!, itemExchangeConfirmModalState = null!;

    [Inject] private readonly CharacterRepository _characterRepository = null!;
    [Inject] private readonly MemoryGemRepository _memoryGemRepository = null!;
    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly DefineValueRepository _defineValueRepository = null!;
    [Inject] private readonly ExchangeShopService _exchangeShopService = null!;
    [Inject] private readonly BagRoom _room = null!;

    private bool Expired(ModelExchangeItem line)
    {
        var isOpen = line.IsActive && _exchangeShop!.IsActive;
        if (!isOpen) _notices.TellExpired(this);
        return !isOpen;
    }

    private void BeginExchange(ModelExchangeItem line)
    {
        if (IsActing || Expired(line)) return;
        var (reward, held, price) = (RewardOf(line), Held(line.ExchangeConsumeItemId), line.ExchangeConsumeAmount);
        var affordable = Math.Min(price >= 1 ? held / price : 1, ExchangeRules.MostAtOnce);
        var most = line.IsUnlimited ? affordable : Math.Min(affordable, line.RemainingCount);
        var currency = _rewardLoader.CreateReward(
            line.ExchangeConsumeType == ExchangeConsumeType.Item ? RewardType.Item : RewardType.Point,
            line.ExchangeConsumeItemId, 0);
        var entity = new UIItemExchangeModal.Entity
        {
            itemName = reward is { Title.Length: > 0 } ? $"{reward.Title}\n{reward.CreateLongName()}"
                : reward?.CreateLongName(),
            item = reward?.ToThumbnailEntity(() => ShowDetail(reward)) ?? new(),
            itemDetails = reward?.AssetType == ThumbnailAssetType.ITEM
                ? _itemRepository.GetSync(reward.RewardItemId)?.Description : reward?.Description,
            exchangeItemName = currency?.Name,
            exchangeItem = currency?.ToThumbnailEntity(() => ShowDetail(currency)) ?? new(),
            exchangeRate = price,
            slider = { minValue = Math.Min(most, 1), maxValue = most },
        };
        var param =
            new ItemExchangeModalParam(entity, price, held, reward?.Quantity ?? 0, Owned(reward), RoomFor(reward));
        param.OnExchange = () => ShowItemExchangeConfirmModal(line, param);
        OpenWith(itemExchangeModalState, param);
    }

    private int Owned(RewardInfo? reward) => reward?.AssetType switch
    {
        ThumbnailAssetType.ITEM or ThumbnailAssetType.POINT => Held(reward.RewardItemId),
        ThumbnailAssetType.CHARACTER =>
            _characterRepository.GetsSync(one => one.MasterCharacterId == reward.RewardItemId).Count(),
        ThumbnailAssetType.MEMORY_GEM =>
            _memoryGemRepository.GetsSync(one => one.MasterMemoryGemId == reward.RewardItemId).Count(),
        ThumbnailAssetType.EQUIPMENT => _equipmentRepository.GetEquipmentCount(reward.MasterEquipmentId),
        _ => 0,
    };

    private long RoomFor(RewardInfo? reward) => reward is null ? 0 : _room.For(
        reward.AssetType == ThumbnailAssetType.EQUIPMENT ? RewardType.Equipment : reward.RewardType,
        reward.RewardItemId);

    private void ShowItemExchangeConfirmModal(ModelExchangeItem line, ItemExchangeModalParam param)
    {
        var chosen = param.Entity;
        var entity = new UIItemExchangeConfirmModal.Entity
        {
            beforeExchangeItem = chosen.exchangeItem,
            beforeTotal = chosen.beforeExchangeItemCount,
            beforeExchangeTotal = chosen.afterExchangeItemCount,
            afterExchangeItem = chosen.item,
            afterTotal = chosen.beforeItemCount,
            afterExchangeTotal = chosen.afterItemCount,
            question = param.NoRoomNote ?? _messageRepository.GetMessage("Shop.AskExchange"),
        };
        OpenWith(itemExchangeConfirmModalState, new ItemExchangeConfirmModalParam(
            entity, OnCancel: () => OpenWith(itemExchangeModalState, param),
            OnExchange: () => Act(visit => Exchange(line, (int)chosen.slider.value, visit))));
    }

    private async Task Exchange(ModelExchangeItem line, int exchangeCount, CancellationToken visit)
    {
        if (Expired(line)) return;
        await _exchangeShopService.ExchangeAsync(line.MasterExchangeItemId, exchangeCount).During(visit);
        Refresh();
        UISoundPlayer.Play("SYS_SHOP_BUY");
        if (TellLeftovers() is null) Alert("General.Confirm", "Shop.ExchangeComplete");
    }
}
