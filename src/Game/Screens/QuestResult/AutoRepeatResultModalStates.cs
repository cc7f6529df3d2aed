using static VkoUI.UIConstant;

namespace Tarnel;

/// <summary>Says that a series is running. Its cancel makes this run the last; the result takes it away.</summary>
public sealed class QuestResultAutoRepeatModalState : ModalState<UIQuestResultAutoRepeatModal>
{
    [Inject] private readonly AutoRepeatResultModalConfig _config = null!;

    protected override void Show() =>
        view.Initialize(new() { isLast = _userInfo.autoRepeatInfo.IsLast, cancelButton = { onClick = MakeLast } });

    private void MakeLast()
    {
        view.entity.isLast = true;
        view.Set(view.entity);
        _config.OnRemoveQuestResultAutoRepeat?.Invoke();
    }
}

/// <summary>Sums up a series that has ended.</summary>
public sealed class AutoRepeatResultModalState : ModalState<UIAutoRepeatResultModal>
{
    [Field] private readonly GraphTemplate detailsModalState = null!;

    [Inject] private readonly RewardLoader _rewardLoader = null!;

    /// <summary>
    /// Equipment first, one entry for each kind and rarity; a bonus follows the points that it adds to.
    /// </summary>
    public static List<RewardInfo> SummaryAutoRepeatReward(
        IReadOnlyList<AutoRepeatRun> runs, MasterQuestEpisode episode)
    {
        var all = runs.SelectMany(run => run.ClearRewards.Concat(run.Drops))
            .GroupBy(it => it.AssetType == ThumbnailAssetType.EQUIPMENT
                ? (it.AssetType, it.MasterEquipmentId, it.Rarity)
                : (it.AssetType, it.RewardItemId, 0))
            .Select(same => WithQuantity(same.First(), same.Sum(it => it.Quantity)))
            .ToLookup(it => it.AssetType == ThumbnailAssetType.EQUIPMENT);
        return
        [
            .. all[true].OrderBy(it => it.MasterEquipmentId).ThenByDescending(it => it.Rarity),
            .. all[false].OrderBy(it => it.RewardItemId).SelectMany(WithBonus),
        ];

        RewardInfo[] WithBonus(RewardInfo reward)
        {
            var bonus = reward.RewardItemId == episode.EventPointId ? runs.Sum(run => run.BonusNormalEventPoint)
                : reward.RewardItemId == episode.HardEventPointId ? runs.Sum(run => run.BonusHardEventPoint)
                : 0;
            return bonus > 0 ? [reward, WithQuantity(reward, bonus, isBonus: true)] : [reward];
        }
    }

    protected override void Show()
    {
        var runs = _userInfo.currentQuestInfo.AutoRepeatRuns;
        var rewards = SummaryAutoRepeatReward(runs, _userInfo.currentQuestInfo.selectedEpisode!);
        view.Initialize(new()
        {
            repeatCount = runs.Count,
            failedCount = runs.Count(run => !run.IsCleared),
            recoveryStaminaCount = _userInfo.AutoRepeatRecoverItemInfo.RecoveryItemCount,
            endedBy = _userInfo.autoRepeatInfo.EndedBy is [_, ..] label ? _messageRepository.GetMessage(label) : "",
            totalLucreAmount = runs.Sum(run => run.Gold) + rewards.Where(it => it.Gold).Sum(it => it.Quantity),
            rewards = [.. rewards.Select(CreateRewardCellEntity)],
            detailsButton = { onClick = () => Open(detailsModalState) },
            okButton = { onClick = Exit },
            modal = { onClickBackground = Exit },
        });
    }

    private XIUIQuestResultDropItem.Entity CreateRewardCellEntity(RewardInfo reward) => new()
    {
        amount = reward.Quantity,
        hasBonus = reward.IsBonus,
        item = reward.ToThumbnailEntity(() => _rewardLoader.OnClickThumbnail?.Invoke(reward)),
    };

    private static RewardInfo WithQuantity(RewardInfo reward, int quantity, bool isBonus = false)
    {
        var copy = reward.Clone();
        (copy.Quantity, copy.IsBonus) = (quantity, isBonus);
        return copy;
    }
}

/// <summary>The runs of a series one by one, each with its clear reward, which can be sold from here.</summary>
public sealed class AutoRepeatResultDetailsModalState : ModalState<UIAutoRepeatResultDetailsModal>
{
    [Inject] private readonly RewardLoader _rewardLoader = null!;
    [Inject] private readonly RewardSale _sale = null!;

    private List<AutoRepeatRun> Runs => _userInfo.currentQuestInfo.AutoRepeatRuns;

    protected override void Show()
    {
        XIUIAutoRepeatResultDetailsLogCell.Entity[] logs = [.. Runs.Select(ConvertToLog)];
        view.Initialize(new() { logs = logs, closeButton = { onClick = Exit }, modal = { onClickBackground = Exit } });
        AddDisposableList(World.Messages.Subscribe<SoldRewardItemEvent>(sold =>
        {
            foreach (var (run, log) in Runs.Zip(logs))
                log.clearReward.isSold |= run.ClearRewards.Contains(sold.RewardInfo);
            view.logs.Refresh();
        }));
    }

    private XIUIAutoRepeatResultDetailsLogCell.Entity ConvertToLog(AutoRepeatRun run, int index)
    {
        var log = new XIUIAutoRepeatResultDetailsLogCell.Entity
        {
            time = QuestResultRecords.ClockText(run.ClearTime),
            repeatCount = [index + 1, Runs.Count],
            resultType = run.IsCleared
                ? XIUIAutoRepeatResultDetailsLogCell.ResultType.WIN
                : XIUIAutoRepeatResultDetailsLogCell.ResultType.FAILED,
        };
        if (run.ClearRewards is not [var reward, ..]) return log;
        log.clearReward = _rewardLoader.CreateAutoRepeatClearRewardEntity(reward);
        log.clearReward.name = reward.CreateLongName();

        // All of it is sold, not one piece.
        if (reward.AssetType == ThumbnailAssetType.ITEM) log.clearReward.saleAmount *= reward.Quantity;
        _sale.Offer(reward, log.clearReward, this);
        return log;
    }
}
