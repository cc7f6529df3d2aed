/*
 * Turns master table enums, and in one case a sort key, into the enums of views, without any
 * state. Where both sides share their numbers it casts; where they differ it maps by name or by
 * distance. Two ways of meeting an unexpected value exist side by side: the quest conversions that
 * go through Known throw, while those for hard quests, statuses, thumbnails and titles fall back
 * to a fixed member.
 */
using System.Runtime.CompilerServices;
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>Turns values of the master tables into those that views show.</summary>
public static class UIConstantConverter
{
    /// <summary>
    /// The cast holds because each Difficulty takes its number from the table. Known only asks
    /// whether the table has the value, not whether the view does.
    /// </summary>
    public static UIQuestConstant.Difficulty ConvertToDifficulty(QuestChapterDifficulty difficulty) =>
        (UIQuestConstant.Difficulty)Known(difficulty);

    /// <summary>
    /// TowerDifficulty takes its numbers from Difficulty, which has them from the table, so the
    /// same cast fits.
    /// </summary>
    public static UITowerQuestConstant.TowerDifficulty ConvertToTowerDifficulty(QuestChapterDifficulty difficulty) =>
        (UITowerQuestConstant.TowerDifficulty)Known(difficulty);

    /// <summary>
    /// Mapped by name, so the table's numbers do not matter. A defined rank other than these four
    /// gives NONE; an undefined one throws before the switch.
    /// </summary>
    public static UIQuestConstant.ClearRank ConvertToClearRank(QuestTimeRank rank) => Known(rank) switch
    {
        QuestTimeRank.RankS => UIQuestConstant.ClearRank.S,
        QuestTimeRank.RankA => UIQuestConstant.ClearRank.A,
        QuestTimeRank.RankB => UIQuestConstant.ClearRank.B,
        QuestTimeRank.RankC => UIQuestConstant.ClearRank.C,
        _ => UIQuestConstant.ClearRank.NONE,
    };

    /// <summary>
    /// Works by number: both ClearRank enums list NONE, S, A, B, C, so S is 1 in each. Change them
    /// together.
    /// </summary>
    public static UITowerQuestConstant.ClearRank ConvertToTowerClearRank(QuestTimeRank rank) =>
        (UITowerQuestConstant.ClearRank)ConvertToClearRank(rank);

    /// <summary>
    /// Only the first three table members are mapped by name. The rest are cast, so their numbers
    /// must agree with the places in the view's enum, which are not taken from the table.
    /// </summary>
    public static UIQuestConstant.QuestEpisodeType ConvertToQuestEpisodeType(QuestEpisodeType questEpisodeType) =>
        Known(questEpisodeType) switch
        {
            QuestEpisodeType.Tutorial or QuestEpisodeType.LotteryTrial => UIQuestConstant.QuestEpisodeType.NONE,
            QuestEpisodeType.EquipmentDungeon => UIQuestConstant.QuestEpisodeType.TRAINING,
            var same => (UIQuestConstant.QuestEpisodeType)same,
        };

    public static UIQuestConstant.QuestChapterCategory ConvertToQuestChapterCategory(
        QuestChapterCategory questChapterCategory) => (UIQuestConstant.QuestChapterCategory)Known(questChapterCategory);

    /// <summary>Hard quests that are neither tower nor abyss are shown as events.</summary>
    public static UIQuestConstant.QuestHardType ConvertToQuestHardType(QuestHardType questHardType) =>
        questHardType == QuestHardType.Default
            ? UIQuestConstant.QuestHardType.EVENT
            : UIQuestConstant.QuestHardType.DEFAULT;

    /// <summary>
    /// Values above Luck have no counterpart and become NONE. Up to Luck the number is kept, so
    /// both table enums must count alike that far.
    /// </summary>
    public static UIConstant.StatusType ConvertToStatusType(EfficacyStatusType efficacyType) =>
        efficacyType <= EfficacyStatusType.Luck ? (UIConstant.StatusType)efficacyType : UIConstant.StatusType.NONE;

    /// <summary>
    /// SORT_BY_MAGIC_ATTACK, for one, is 4 after SORT_BY_HP, and HP + 4 is MAGIC_ATTACK, as long as
    /// the table numbers its statuses without gaps. Keys outside the run, such as SORT_BY_RARITY,
    /// give LEVEL.
    /// </summary>
    public static UIConstant.StatusType ConvertToStatusType(SortKey sortKey) =>
        sortKey is >= SortKey.SORT_BY_HP and <= SortKey.SORT_BY_LUCK
            ? UIConstant.StatusType.HP + (sortKey - SortKey.SORT_BY_HP)
            : UIConstant.StatusType.LEVEL;

    /// <summary>
    /// All three kinds of equipment reward share one thumbnail type, and whatever has no case is
    /// shown as an item instead of throwing.
    /// </summary>
    public static ThumbnailAssetType ConvertToThumbnailAssetType(RewardType rewardType) => rewardType switch
    {
        RewardType.Gem => ThumbnailAssetType.GEM,
        RewardType.Character => ThumbnailAssetType.CHARACTER,
        RewardType.MemoryGem => ThumbnailAssetType.MEMORY_GEM,
        RewardType.Equipment or RewardType.LotteryEquipment or RewardType.FixedEquipment =>
            ThumbnailAssetType.EQUIPMENT,
        RewardType.Weapon => ThumbnailAssetType.WEAPON,
        RewardType.Costume => ThumbnailAssetType.COSTUME,
        RewardType.Point => ThumbnailAssetType.POINT,
        _ => ThumbnailAssetType.ITEM,
    };

    /// <summary>
    /// Shifts the rank past NONE: SILVER is rank 1, and BRONZE + 1 is SILVER. An undefined value
    /// ends as BRONZE, not as NONE.
    /// </summary>
    public static UIConstant.TitleTrophyType ConvertToTitleTrophyType(Tarnel.Master.TitleTrophyType titleTrophyType) =>
        UIConstant.TitleTrophyType.BRONZE + (int)ConvertToTitleRank(titleTrophyType);

    /// <summary>
    /// Cast by number, so TitleRank must keep the table's order.
    /// </summary>
    public static TitleRank ConvertToTitleRank(Tarnel.Master.TitleTrophyType titleTrophyType) =>
        Enum.IsDefined(titleTrophyType) ? (TitleRank)titleTrophyType : TitleRank.BRONZE;

    /// <summary>
    /// The compiler fills in name with the text of the argument, so the exception names the
    /// caller's parameter, such as "difficulty", and not "value".
    /// </summary>
    private static T Known<T>(T value, [CallerArgumentExpression(nameof(value))] string name = "")
        where T : struct, Enum =>
        Enum.IsDefined(value) ? value : throw new ArgumentOutOfRangeException(name, value, null);
}
