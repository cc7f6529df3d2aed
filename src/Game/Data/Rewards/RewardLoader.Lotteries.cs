/*
 * Builds the records for gifts and for equipment lotteries, whose outcome isn't fixed by the row.
 * With a reward block, the server's results are matched to the pieces or reward rows that were
 * drawn; without one, a group is listed as a preview of what it may give. The lottery methods
 * return nothing and deliver through Append and SetReward, while CreateRewardInfoFromGift starts
 * the list with BeginList and returns it.
 */
using static VkoUI.UIConstant;

namespace Tarnel.Services;

// Equipment that the server draws, and gifts.
public sealed partial class RewardLoader
{
    /// <summary>What was taken out of the present box; equal things are added up, equipment excepted.</summary>
    public List<RewardInfo> CreateRewardInfoFromGift(Response.Gift.Receive receive)
    {
        BeginList();
        var reward = receive.reward;
        foreach (var gift in receive.gifts ?? [])
        {
            // An unknown type reaches Create, which returns null, and the gift leaves no record.
            // The same happens to a lottery gift when Take has no result for it.
            var type = (RewardType)gift.rewardType;
            if (type is RewardType.Talk or RewardType.Stamina or RewardType.EventStamina) continue;

            // The server sends one result for each such gift, in their order.
            if (type == RewardType.LotteryEquipment && Take(reward?.lotteryEquipmentRewards, _ => true) is { } result)
                SetLotteryEquipmentGroup(result, reward!);
            else if (Create(type, gift.itemId, gift.itemCount, reward) is { } info) Merge(_rewardInfoList, info);
        }
        // This is the loader's own list, not a copy.
        return _rewardInfoList;
    }

    /// <summary>The first equipment that a row may give, whose picture stands for its series.</summary>
    public MasterEquipment? SelectSeriesEquipment(MasterLotteryEquipment row) =>
        masters.LotteryEquipmentSeries
            .MasterLotteryEquipmentSeriesGroupIdIndexer[row.MasterLotteryEquipmentSeriesGroupId]
            .SelectMany(series => masters.Equipment.DataList
                .Where(piece => piece.MasterEquipmentSeriesId == series.MasterEquipmentSeriesId))
            .FirstOrDefault(piece => row.IsAll || Gives(row, piece.EquipmentType));

    /// <summary>
    /// SelectSeriesEquipment asks this only when IsAll is false. A row with just IsRing set passes
    /// over a head piece and takes the first ring.
    /// </summary>
    private static bool Gives(MasterLotteryEquipment row, Master.EquipmentType slot) => slot switch
    {
        Master.EquipmentType.Head => row.IsHead,
        Master.EquipmentType.Body => row.IsBody,
        Master.EquipmentType.Arm => row.IsArm,
        Master.EquipmentType.Necklace => row.IsNecklace,
        Master.EquipmentType.Ring => row.IsRing,
        Master.EquipmentType.Special => row.IsSpecial,
        _ => false,
    };

    /// <summary>What the server drew for a row.</summary>
    private void SetLotteryEquipment(long masterRewardId, int quantity, Struct.Reward reward)
    {
        var result = Take(reward.lotteryEquipmentRewards, entry => entry.masterRewardId == masterRewardId);
        // Only the first drawn id counts, and a missing or empty list leads on to the reward rows.
        // If there is an id but the block lacks its piece, the rows aren't tried.
        if (result?.userEquipmentIds is [var equipmentId, ..])
        {
            var piece = CreateDrawnPiece(equipmentId, reward);
            piece?.Quantity = quantity;
            Append(piece);
        }
        else if (result?.masterRewardIds is [var rowId, ..] && masters.Reward.Find(rowId) is { } row)
        {
            SetReward(row, reward);
        }
    }

    /// <summary>What a group may give.</summary>
    private void SetLotteryEquipment(long groupId, int quantity)
    {
        // These sets keep repeats out of the preview: Add returns false for a known id, so the
        // case fails. Series groups 7, 7 and 9 give two records.
        var (rewardIds, seriesIds) = (new HashSet<long>(), new HashSet<long>());
        foreach (var row in masters.LotteryEquipment.MasterLotteryEquipmentGroupIdIndexer[groupId])
        {
            switch (row.LotteryEquipmentType)
            {
                case LotteryEquipmentType.Reward when rewardIds.Add(row.MasterRewardId):
                    // The null block marks a preview, so Expect logs nothing for it.
                    if (masters.Reward.Find(row.MasterRewardId) is { } other) SetReward(other, null);
                    break;
                case LotteryEquipmentType.EquipmentSeriesGroup
                    when seriesIds.Add(row.MasterLotteryEquipmentSeriesGroupId):
                    var series = CreateSeriesPreview(row);
                    series?.Quantity = quantity;
                    Append(series);
                    break;
            }
        }
    }

    private RewardInfo? CreateSeriesPreview(MasterLotteryEquipment row)
    {
        // A group with both a name and a picture is shown as an item of its own. If either is
        // empty, the series name is used with the picture of the first piece that the row can
        // give.
        if (masters.LotteryEquipmentGroup.Find(row.MasterLotteryEquipmentGroupId)
            is { Name.Length: > 0, IconPath.Length: > 0 } group)
        {
            var info = Named(ThumbnailAssetType.ITEM, group.Name, group.IconPath);
            info.Description = group.MissionItemDetailDescription;
            return info;
        }
        return masters.LotteryEquipmentSeriesGroup.Find(row.MasterLotteryEquipmentSeriesGroupId) is { } series
            ? Named(ThumbnailAssetType.EQUIPMENT, series.SeriesName, SelectSeriesEquipment(row)?.IconPath)
            : null;
    }

    private void SetLotteryEquipmentGroup(Struct.LotteryEquipmentReward result, Struct.Reward reward)
    {
        // The sequence is lazy and ends at the first id without a record: if the second of three
        // ids isn't in the block, only the first piece is appended.
        var pieces = (result.userEquipmentIds ?? []).Select(id => CreateDrawnPiece(id, reward));
        foreach (var piece in pieces.TakeWhile(piece => piece is not null)) Append(piece);

        // Reward rows follow the pieces and stop likewise at the first id that the master doesn't
        // know.
        var rows = (result.masterRewardIds ?? []).Select(masters.Reward.Find);
        foreach (var row in rows.TakeWhile(row => row is not null)) SetReward(row!, reward);
    }

    /// <summary>
    /// Finds the piece by its server id, so no choice between equal pieces is needed.
    /// CreateEquipmentReward leaves such drawn pieces out when it takes its own, which keeps one
    /// piece from being claimed by two records.
    /// </summary>
    private RewardInfo? CreateDrawnPiece(string equipmentId, Struct.Reward reward) =>
        reward.equipments?.FirstOrDefault(entry => entry.equipmentId == equipmentId) is { } given
            ? CreatePiece(given.masterEquipmentId, given.rarity, equipmentId)
            : null;
}
