namespace Tarnel;

/// <summary>The present box: what waits in it, and the dialogs of a receipt one after the other.</summary>
public sealed class PresentBoxTopState : OutGameScreenState
{
    [Field] private readonly StateLink backState = null!;
    [Field] private readonly GraphTemplate presentBoxReceiptModalState = null!, presentBoxAllReceiptModalState = null!;
    [Field] private readonly GraphTemplate presentBoxEquipmentReceiptModalState = null!;
    [Field] private readonly GraphTemplate possessionLimitExtendModalState = null!, itemDetailsModalState = null!;

    [Inject] private readonly EquipmentRepository _equipmentRepository = null!;
    [Inject] private readonly UserGiftRepository _userGiftRepository = null!;
    [Inject] private readonly GiftService _giftService = null!;
    [Inject] private readonly BagRoom _room = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;

    private readonly ViewModule<UIPresentBoxTopVIew> _view = new();

    protected override IRepository[] Needs => [_userGiftRepository, .. _room.Repositories];

    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _rewardLoader.LoadMasterData().During(visit);
        _view.View.Initialize(CreateEntity());
        await UncoverAsync(() => Leave(backState), visit, "Common/background_home");
    }

    private UIPresentBoxTopVIew.Entity CreateEntity()
    {
        UserGift[] gifts = [.. _userGiftRepository.GetsSync()];
        return new()
        {
            itemTotal = gifts.Length,
            scrollView = [.. gifts.Select(CreateGiftItemCellEntity)],
            collectiveReceiptButton = { onClick = () => Act(visit => RequestReceive(gifts, visit)) },
        };
    }

    private XIUIPresentItemCell.Entity CreateGiftItemCellEntity(UserGift gift) => new()
    {
        itemeName = gift.Name,
        amount = gift.Count,
        detail = gift.Reason,
        receiptPeriod = gift.RemainDays < 0
            ? _messageRepository.GetMessage("Other.Giftbox.Indefinite")
            : _messageRepository.GetMessage("Other.LeftDays", gift.RemainDays),
        reward = ToReward(gift, 0).ToThumbnailEntity(() => OpenWith(
            itemDetailsModalState,
            _rewardLoader.CreateItemDetailsModalEntity(ToReward(gift, gift.Count), null, false))),
        receiptButton = { onClick = () => Act(visit => RequestReceive([gift], visit)) },
    };

    private static RewardInfo ToReward(UserGift gift, int quantity) => new()
    {
        RewardType = gift.Type, RewardItemId = gift.ItemId, MasterEquipmentId = gift.MasterEquipmentId,
        AssetType = gift.ThumbnailAssetType(), Thumb = gift.IconPath, Quantity = quantity,
        Name = gift.Name, Title = gift.Title, Description = gift.Description,
        Rarity = (int)gift.Rarity, Attribute = (int)gift.Attribute,
    };

    private async Task RequestReceive(UserGift[] gifts, CancellationToken visit)
    {
        var requested = FindReceivableGifts(gifts);
        var heldBack = gifts.Except(requested).ToList();
        if (requested.Count == 0)
        {
            await ShowReceiveFailedModal(heldBack, isOnlyOne: gifts.Length == 1, visit);
            return;
        }
        var answer = await _giftService.RequestGiftReceiveAsync([.. requested.Select(gift => gift.GiftId)])
            .During(visit);
        _view.View.scrollView.KeepPlace(() => _view.View.Set(CreateEntity()));
        var isFailed = heldBack.Count > 0 || answer.reward?.gifts is [_, ..];
        var rewards = _rewardLoader.CreateRewardInfoFromGift(answer)
            .ToLookup(reward => reward.AssetType == UIConstant.ThumbnailAssetType.EQUIPMENT);
        foreach (var reward in rewards[true])
        {
            if (_equipmentRepository.GetSync(reward.EquipmentId) is { } piece)
                await ShowAsync(presentBoxEquipmentReceiptModalState, new() { equipment = piece }, visit);
        }
        List<RewardInfo> others = [.. rewards[false]];
        if (others.Count > 1)
            await ShowAsync(presentBoxAllReceiptModalState, new() { PresentBoxs = others, IsFailed = isFailed }, visit);
        if (others.Count == 1) await ShowAsync(presentBoxReceiptModalState, new() { PresentBoxs = others }, visit);
        if (others.Count <= 1 && isFailed) await ShowReceiveFailedModal(heldBack, isOnlyOne: false, visit);
    }

    /// <summary>One that doesn't fit takes no room, so a later, smaller one may still go.</summary>
    private List<UserGift> FindReceivableGifts(UserGift[] gifts)
    {
        Dictionary<(RewardType, long), long> room = [];
        return [.. gifts.Where(gift =>
        {
            var kind = (gift.Type, gift.Type == RewardType.Item ? gift.ItemId : 0);
            var left = (room.TryGetValue(kind, out var known) ? known : RoomFor(gift)) - gift.Count;
            if (left >= 0) room[kind] = left;
            return left >= 0;
        })];
    }

    /// <summary>For equipment the server decides.</summary>
    private long RoomFor(UserGift gift) => gift.IsEquipment ? long.MaxValue : _room.For(gift.Type, gift.ItemId);

    private async Task ShowReceiveFailedModal(List<UserGift> heldBack, bool isOnlyOne, CancellationToken visit)
    {
        if (isOnlyOne)
        {
            var info = new PresentBoxInfo { PresentBox = ToReward(heldBack[0], heldBack[0].Count), IsFailed = true };
            await ShowAsync(presentBoxReceiptModalState, info, visit);
        }
        else await Alert("Gift.ReceiveFailed", "Gift.ReceiveFailedWithOverLimitDescription").ClosedAsync(visit);
        if (heldBack.Find(gift => gift.IsExpansion) is { Type: var type })
            OpenWith(possessionLimitExtendModalState, new PossessionLimitExtendModalConfig { RewardType = type });
    }

    private Task ShowAsync(GraphTemplate modal, PresentBoxInfo info, CancellationToken visit) =>
        OpenWith(modal, new PresentBoxConfig { PresentBoxInfo = info }).ClosedAsync(visit);
}
