/*
 * Builds what the result views and the item dialog display out of RewardInfo records. The
 * first-clear, clear and drop methods load their records themselves, while the auto-repeat and
 * dialog methods are handed a finished one. Thumbnails made here report a click through
 * OnClickThumbnail, together with their record. Descriptions, options and sale prices come from
 * the item and equipment stores, awaited for the clear reward and read synchronously for
 * auto-repeat; if a store has no match, the entry keeps its name and picture.
 */
using static VkoUI.UIConstant;

namespace Tarnel.Services;

// The records of the result views and of the dialog that tells about a reward.
public sealed partial class RewardLoader
{
    /// <summary>An empty group gives an empty record.</summary>
    public XIUIQuestResultFirstClearReward.Entity CreateFirstClearRewardEntity(
        UserQuestChapter userQuestChapter, Struct.Reward? reward, bool isFirstCleared)
    {
        // The block of a later clear doesn't hold this reward.
        var groupId = userQuestChapter.masterChapter.FirstClearMasterRewardGroupId;
        var rewards = LoadRewards(groupId, isFirstCleared ? reward : null);
        // Several rows are logged but don't stop the view: the pattern below shows the first. No
        // rows at all leave just the isAcquired flag set.
        if (rewards.Count > 1) DefaultLogger.LogError($"指定の初回クリア報酬グループIDが複数個マスタに存在します：{groupId}");
        return rewards is [var info, ..]
            ? new()
            {
                item = Thumbnail(info), name = info.Name, amount = info.GetDisplayQuantity(),
                isAcquired = !isFirstCleared,
            }
            : new() { isAcquired = !isFirstCleared };
    }

    public async Task<XIUIQuestResultClearReward.Entity> CreateClearRewardEntity(
        UserQuestChapter userQuestChapter, IEnumerable<long>? clearRewardIds, Struct.Reward? reward,
        QuestTimeRank clearTimeRank, int bonusNormalEventPoint, int bonusHardEventPoint,
        int specialBonusNormalEventPoint, int specialBonusHardEventPoint)
    {
        // No reward gives an entity without a rewardItem; TheClearReward has logged it by then.
        if (TheClearReward(LoadQuestClearRewards(clearRewardIds, reward), userQuestChapter) is not { } info)
            return new();

        var entity = new XIUIQuestResultClearRewardItem.Entity { item = Thumbnail(info), name = info.CreateLongName() };
        switch (info.AssetType)
        {
            // The lookup is part of the case, so an item that isn't found matches no case and
            // keeps an empty description. The price covers the whole amount: 3 pieces at 20 give
            // 60, whereas the auto-repeat entry would show 20.
            case ThumbnailAssetType.ITEM when await items.Get(info.RewardItemId) is { } owned:
                (entity.description, entity.saleAmount) = (owned.Description, owned.Price * info.Quantity);
                break;
            case ThumbnailAssetType.EQUIPMENT when await equipment.Get(info.EquipmentId) is { } piece:
                entity.type = XIUIQuestResultClearRewardItem.Type.EQUIPMENT;
                SetUserEquipment(entity, piece);
                break;
            case ThumbnailAssetType.POINT:
                // GetEventPoint fills at most one side of its pair, so one arm decides which two
                // bonuses apply. Points that aren't the episode's event points, such as gold, fall
                // to (0, 0) and get no bonus text.
                var (forRank, forParty) = GetEventPoint(info, userQuestChapter) switch
                {
                    (> 0, _) => (bonusNormalEventPoint, specialBonusNormalEventPoint),
                    (_, > 0) => (bonusHardEventPoint, specialBonusHardEventPoint),
                    _ => (0, 0),
                };
                // CreateLongNameWithBonusPoint already begins with the long name, so the plain
                // name is used only when there is no rank bonus. CreateEpBonusPoint brings its own
                // line break; with both bonuses the text has the name, the rank line and the party
                // line.
                entity.description =
                    (forRank > 0 ? CreateLongNameWithBonusPoint(info, clearTimeRank, forRank) : info.CreateLongName())
                    + (forParty > 0 ? CreateEpBonusPoint(info, forParty) : "");
                break;
        }
        return new() { rewardItem = entity };
    }

    /// <summary>With a bonus rate, event points are followed by an entry for their bonus.</summary>
    /// <param name="chestIds">What lay in chests is told first, and has no bonus.</param>
    public (XIUIQuestResultDropItems.Entity Entity, int BonusNormal, int BonusHard) CreateDropItemsEntity(
        UserQuestChapter userQuestChapter, IEnumerable<long>? dropRewardIds, Struct.Reward? reward, int epBonusRate,
        IEnumerable<long>? chestIds = null)
    {
        var entries = LoadChestRewards(chestIds ?? [], reward)
            .ConvertAll(info => new XIUIQuestResultDropItem.Entity { item = Thumbnail(info), amount = info.Quantity });
        var (bonusNormal, bonusHard) = (0, 0);
        foreach (var info in LoadDropRewards(dropRewardIds, reward))
        {
            entries.Add(new() { item = Thumbnail(info), amount = info.Quantity });
            var (normal, hard) = GetEventPoint(info, userQuestChapter);
            // One side of the pair is 0, so the sum is simply the record's event points. Other
            // drops, and a rate of 0, get no bonus entry.
            if (epBonusRate < 1 || normal + hard <= 0) continue;

            // The rate is in ten-thousandths: 150 points at a rate of 2000 give a bonus of 30.
            var bonus = Ratios.Share(info.Quantity, epBonusRate);
            // Assigning instead of adding relies on LoadDropRewards having merged equal points
            // into one record. If it returned them separately, the totals would hold just the last
            // bonus, though each entry would still be listed.
            if (normal > 0) bonusNormal = bonus;
            else bonusHard = bonus;
            entries.Add(new() { item = Thumbnail(info), amount = bonus, hasBonus = true });
        }
        return (new() { items = [.. entries] }, bonusNormal, bonusHard);
    }

    /// <summary>What can't be sold counts as sold. The price is that of one piece.</summary>
    public XIUIAutoRepeatResultDetailsReward.Entity CreateAutoRepeatClearRewardEntity(RewardInfo rewardInfo)
    {
        var canBeSold = rewardInfo.AssetType is ThumbnailAssetType.ITEM or ThumbnailAssetType.EQUIPMENT;
        var entity = new XIUIAutoRepeatResultDetailsReward.Entity
        {
            rewardItem = Thumbnail(rewardInfo), name = rewardInfo.Name, isSold = rewardInfo.IsSold || !canBeSold,
        };
        switch (rewardInfo.AssetType)
        {
            case ThumbnailAssetType.POINT:
                entity.description = rewardInfo.CreateLongName();
                break;
            // A piece that isn't found leaves the options and price unset, but isSold keeps the
            // value given above.
            case ThumbnailAssetType.EQUIPMENT when equipment.GetSync(rewardInfo.EquipmentId) is { } piece:
                SetUserEquipment(entity, piece);
                break;
            case ThumbnailAssetType.ITEM when items.GetSync(rewardInfo.RewardItemId) is { } owned:
                (entity.description, entity.saleAmount) = (owned.Description, owned.Price);
                break;
        }
        return entity;
    }

    /// <summary>What the dialog is to tell of a reward.</summary>
    public ItemDetailsModalConfig CreateItemDetailsModalEntity(RewardInfo reward, Action? callback, bool showAmount) =>
        new()
        {
            ItemId = reward.RewardItemId,
            MasterEquipmentId = reward.MasterEquipmentId,
            Thumb = reward.Thumb,
            AssetType = reward.AssetType,
            Rarity = reward.Rarity,
            AttributeIcon = reward.Attribute,
            WeaponIcon = reward.WeaponType,
            Name = reward.Title + reward.Name,
            Description = reward.Description,
            RemoveItemDetailsModalState = callback,
            ShowAmount = showAmount,
        };

    /// <summary>
    /// The event is read at the click, not here, so handlers added later are called too. They
    /// receive this very record, not a copy.
    /// </summary>
    private XIUIThumbnail.Entity Thumbnail(RewardInfo info) =>
        info.ToThumbnailEntity(() => OnClickThumbnail?.Invoke(info));

    /// <summary>
    /// Takes the base entity that the clear and auto-repeat entries share, so both show a piece
    /// alike. Sub-options count from 0 in the piece and from 1 in the entity.
    /// </summary>
    private static void SetUserEquipment(XIUISaleReward.Entity entity, ModelEquipment piece)
    {
        (entity.setOption, entity.mainOption) = (piece.CreateSetOptionEntity(), piece.CreateMainOptionEntity());
        (entity.subOption1, entity.subOption2) = (piece.CreateSubOptionEntity(0), piece.CreateSubOptionEntity(1));
        (entity.subOption3, entity.subOption4) = (piece.CreateSubOptionEntity(2), piece.CreateSubOptionEntity(3));
        entity.saleAmount = piece.Price;
    }
}
