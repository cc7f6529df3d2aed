/*
 * Four modals of the lottery screens. The two confirming ones only tell their base which buttons
 * and which modal of the entity to wire. The two others build a whole entity in Show from an
 * injected config or parameter, and their buttons do nothing but exit. The exchange modal reports
 * points that the service has already settled, so it only reads and sends nothing.
 */
namespace Tarnel;

public sealed class LotteryDrawConfirmModalState()
    : QuestionModalState<UILotteryDrawConfirmModal, UILotteryDrawConfirmModal.Entity>(
        it => (it.okButton, it.cancelButton, it.modal));

public sealed class LotteryGemPurchaseConfirmModalState()
    : QuestionModalState<UILotteryGemPurchaseConfirmModal, UILotteryGemPurchaseConfirmModal.Entity>(
        it => (it.purchaseButton, it.cancelButton, it.modal));

public sealed class LotteryBonusItemReceiveModalState : RewardListModalState<UILotteryBonusItemReceiveModal>
{
    [Inject] private readonly LotteryBonusItemReceiveModalConfig _config = null!;

    /// <summary>
    /// A null reward list gives an empty modal, not a failure. Background and ok button close
    /// alike, both by way of the config's callback.
    /// </summary>
    protected override void Show() => view.Initialize(new UILotteryBonusItemReceiveModal.Entity
    {
        bonusItems = [.. (_config.RewardInfoList ?? []).Select(reward => new XIUILotteryBonusItemReceiveCell.Entity
            { name = reward.Name, amount = reward.Quantity, thumb = ThumbnailOf(reward) })],
        modal = { onClickBackground = ExitAfter(_config.CallbackOnClose) },
        okButton = { onClick = ExitAfter(_config.CallbackOnClose) },
    });
}

/// <param name="LotteryPointItemList">Each with the points that it had.</param>
public sealed record LotteryPointExchangeModalParam(
    IReadOnlyList<(MasterLotteryPointItem Item, int Points)> LotteryPointItemList);

public sealed class LotteryPointExchangeModalState : ModalState<UILotteryPointExchangeModal>
{
    [Inject] private readonly LotteryPointExchangeModalParam _param = null!;
    [Inject] private readonly PointRepository _pointRepository = null!;
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly Masters _masters = null!;

    /// <summary>
    /// Show reads rewards without waiting, so the loader's master data has to be loaded by this
    /// module first.
    /// </summary>
    protected override IStateModule[] Modules => [.. base.Modules, new LoadTaskModule(_rewardLoader.LoadMasterData)];

    protected override void Show()
    {
        // One line for each reward: an item whose group holds two rewards gives two lines with the
        // same points, one with an empty group gives none.
        var lines = _param.LotteryPointItemList.SelectMany(
            closed => _rewardLoader.LoadRewards(closed.Item.AutoExchangeMasterRewardGroupId),
            (closed, reward) => (closed.Item, closed.Points, Reward: reward)).ToList();
        // The last line is the sample for icon and wallet. Without a line there is nothing to
        // tell, so the view is hidden and the modal exits.
        if (lines is not [.., var (_, _, sample)])
        {
            view.Object.ActiveSelf = false;
            Exit();
            return;
        }
        var wallet = _pointRepository.GetSync(sample.RewardItemId);
        view.Initialize(new UILotteryPointExchangeModal.Entity
        {
            cells = [.. lines.Select(line => CreateCell(line.Item, line.Points, line.Reward))],
            itemIcon = sample.Thumb,
            itemCurrentAmount = wallet?.BeforeQuantity ?? 0,
            itemAfterAmount = wallet?.CurrentQuantity ?? 0,
            modal = { onClickBackground = Exit },
            okButton = { onClick = Exit },
        });
    }

    /// <summary>
    /// The rate is divided out before the quantity is applied, so in whole numbers a remainder is
    /// lost: 250 points at a rate of 100 with a quantity of 3 give 2 * 3 = 6. A rate of 0 gives 0
    /// and avoids the division.
    /// </summary>
    private XIUILotteryPointExchangeCell.Entity CreateCell(
        MasterLotteryPointItem item, int points, RewardInfo reward) =>
        new()
        {
            banner = _masters.LotteryShop.Find(item.MasterLotteryShopId)?.GlobalMenuBannerPath,
            exchangePoint = points,
            itemIcon = reward.Thumb,
            itemName = reward.Name,
            itemAmount = item.AutoExchangeRate == 0 ? 0 : points / item.AutoExchangeRate * reward.Quantity,
        };
}
