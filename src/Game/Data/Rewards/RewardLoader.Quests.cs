using static VkoUI.UIConstant;

namespace Tarnel.Services;

// What quests give, and the bonuses on their event points. Rates are in ten-thousandths.
public sealed partial class RewardLoader
{
    public static int GetClearTimeRankBonusRate(UserQuestChapter userQuestChapter, QuestTimeRank clearTimeRank) =>
        userQuestChapter.masterQuestTimeRank?.BonusRateOf(clearTimeRank) ?? 0;

    /// <summary>How many of the episode's event points a record stands for.</summary>
    public static (int Normal, int Hard) GetEventPoint(RewardInfo? rewardInfo, UserQuestChapter userQuestChapter) =>
        rewardInfo is not { AssetType: ThumbnailAssetType.POINT } points ? (0, 0)
        : points.RewardItemId == userQuestChapter.masterEpisode.EventPointId ? (points.Quantity, 0)
        : points.RewardItemId == userQuestChapter.masterEpisode.HardEventPointId ? (0, points.Quantity)
        : (0, 0);

    /// <summary>What the rank, and what the party's bonus adds to the points of the clear rewards.</summary>
    public (int RankNormal, int RankHard, int BonusNormal, int BonusHard) GetClearBonusEventPoint(
        UserQuestChapter userQuestChapter, bool isFirstCleared, IEnumerable<long>? clearRewardIds,
        Struct.Reward? reward, int clearTimeRankBonusRate, int epBonusRate)
    {
        var firstClear = isFirstCleared
            ? LoadRewards(userQuestChapter.masterChapter.FirstClearMasterRewardGroupId, reward).FirstOrDefault()
            : null;
        var first = GetEventPoint(firstClear, userQuestChapter);
        var clear = GetEventPoint(LoadQuestClearRewards(clearRewardIds, reward).FirstOrDefault(), userQuestChapter);
        var (normal, hard) = (first.Normal + clear.Normal, first.Hard + clear.Hard);
        return (Ratios.Share(normal, clearTimeRankBonusRate), Ratios.Share(hard, clearTimeRankBonusRate),
            Ratios.Share(normal, epBonusRate), Ratios.Share(hard, epBonusRate));
    }

    /// <summary>What dropped; equal things are added up, equipment excepted.</summary>
    public List<RewardInfo> LoadDropRewards(IEnumerable<long>? dropRewardIds, Struct.Reward? reward)
    {
        var merged = new List<RewardInfo>();
        var drops = (dropRewardIds ?? []).Select(masters.QuestDrop.Find).OfType<MasterQuestDrop>();
        foreach (var info in LoadDrops(drops, reward)) Merge(merged, info);
        return merged;
    }

    /// <summary>What those chests held: the first row of each one's group.</summary>
    public List<RewardInfo> LoadChestRewards(IEnumerable<long> chestIds, Struct.Reward? reward = null) => Load(
        chestIds.Select(masters.TreasureChest.Find).OfType<MasterTreasureChest>()
            .SelectMany(chest => RowsOfGroup(chest.MasterRewardGroupId).Take(1)),
        reward);

    /// <summary>What may drop at present.</summary>
    public List<RewardInfo> LoadQuestDrops(long questDropGroupId, Struct.Reward? reward = null) => LoadDrops(
        masters.QuestDrop.MasterQuestDropGroupIdIndexer[questDropGroupId]
            .Where(drop => releases.IsActive(drop.ReleaseLabel)),
        reward);

    /// <summary>The clear reward as the server takes it for a sale; an empty row where there is none.</summary>
    [Spare] public Struct.Item CreateItemFromReward(UserQuestChapter userQuestChapter, Struct.Reward? reward)
    {
        var rewards = LoadRewards(userQuestChapter.masterChapter.ClearMasterRewardGroupId, reward);
        if (TheClearReward(rewards, userQuestChapter) is not { } info) return new();
        DefaultLogger.Log($"リワード -> {info.RewardItemId}: {info.Name} (x{info.Quantity})");
        return new() { masterItemId = info.RewardItemId, quantity = info.Quantity };
    }

    public string CreateLongNameWithBonusPoint(RewardInfo rewardInfo, QuestTimeRank clearTimeRank, int bonusPoint) =>
        rewardInfo.CreateLongName() + "\n" + messages.GetMessage(
            "Quest.Result.ClearRank.Bonus", CreateClearRankName(clearTimeRank), rewardInfo.Name, bonusPoint);

    public string CreateEpBonusPoint(RewardInfo rewardInfo, int bonusPoint) =>
        "\n" + messages.GetMessage("Quest.Result.EpBonus", rewardInfo.Name, bonusPoint);

    public string CreateClearRankName(QuestTimeRank clearRank) => clearRank switch
    {
        QuestTimeRank.RankC => messages.GetMessage("Quest.ClearRank.c"),
        QuestTimeRank.RankB => messages.GetMessage("Quest.ClearRank.B"),
        QuestTimeRank.RankA => messages.GetMessage("Quest.ClearRank.A"),
        QuestTimeRank.RankS => messages.GetMessage("Quest.ClearRank.S"),
        _ => "",
    };

    // As one list, so that two drops of the same equipment are matched with two pieces of the block.
    private List<RewardInfo> LoadDrops(IEnumerable<MasterQuestDrop> drops, Struct.Reward? reward) =>
        Load(drops.SelectMany(drop => RowsOfGroup(drop.MasterRewardGroupId)), reward);

    private static RewardInfo? TheClearReward(List<RewardInfo> rewards, UserQuestChapter chapter)
    {
        var groupId = chapter.masterChapter.ClearMasterRewardGroupId;
        if (rewards.Count == 0) DefaultLogger.LogError($"指定のクリア報酬グループIDの報酬が得られませんでした：{groupId}");
        if (rewards.Count > 1) DefaultLogger.LogError($"指定のクリア報酬グループIDが複数個マスタに存在します：{groupId}");
        return rewards.FirstOrDefault();
    }
}
