/*
 * Looks up single rows and small lists for the parts of a battle that need no record built from
 * several tables. Most getters pass on the row that Find gave, some with a warning when there is
 * none, some silently. The quest lists filter a whole table by the parent's id, and the experience
 * getters search the rows of one level group.
 */
namespace Tarnel.Battle;

public static partial class BattleMaster
{
    /// <summary>
    /// Holds the id of the efficacy group and not the group itself; GetEfficacyGroupData loads
    /// that.
    /// </summary>
    public static ItemData? GetItemData(this MasterManager tables, long id) =>
        tables.MasterBattleItemContainer.Find(id) is not { } row
            ? Warn<ItemData>(nameof(GetItemData), nameof(MasterBattleItem), id)
            : new()
            {
                Id = id, Name = row.Name, Description = row.Description, Icon = row.Icon ?? "",
                EfficacyGroupId = row.MasterEfficacyGroupId,
            };

    /// <summary>
    /// Null for an unknown id, without a log entry; the caller has to check.
    /// </summary>
    [Spare] public static MasterBullet? GetBulletById(this MasterManager tables, long id) =>
        tables.MasterBulletContainer.Find(id);

    /// <summary>
    /// Resolves ids such as a character's DefaultWeaponId, which GetCharacterData stores without
    /// looking the weapon up.
    /// </summary>
    public static MasterWeapon? GetMasterWeapon(this MasterManager tables, long masterWeaponId) =>
        tables.MasterWeaponContainer.Find(masterWeaponId)
        ?? Warn<MasterWeapon>(nameof(GetMasterWeapon), nameof(MasterWeapon), masterWeaponId);

    [Spare] public static MasterTitle? GetMasterTitle(this MasterManager tables, long masterTitleId) =>
        tables.MasterTitleContainer.Find(masterTitleId)
        ?? Warn<MasterTitle>(nameof(GetMasterTitle), nameof(MasterTitle), masterTitleId);

    [Spare] public static MasterQuestEpisode? GetQuestEpisodeData(this MasterManager tables, long id) =>
        tables.MasterQuestEpisodeContainer.Find(id);

    [Spare] public static MasterQuestChapter? GetQuestChapterData(this MasterManager tables, long id) =>
        tables.MasterQuestChapterContainer.Find(id);

    [Spare] public static MasterQuestTimeRank? GetQuestTimeRankData(this MasterManager tables, long id) =>
        tables.MasterQuestTimeRankContainer.Find(id);

    /// <summary>
    /// The quest tables hang together by parent id: season, episode, chapter, story. This and the
    /// next two getters go down one step each. They read through the whole table on every call,
    /// keep its order and give an empty list when nothing matches.
    /// </summary>
    [Spare] public static List<MasterQuestEpisode> GetQuestEpisodes(this MasterManager tables, long seasonId) =>
        [.. tables.MasterQuestEpisodeContainer.DataList.Where(row => row.MasterQuestSeasonId == seasonId)];

    [Spare] public static List<MasterQuestChapter> GetQuestChapters(this MasterManager tables, long episodeId) =>
        [.. tables.MasterQuestChapterContainer.DataList.Where(row => row.MasterQuestEpisodeId == episodeId)];

    [Spare] public static List<MasterQuestStory> GetQuestStories(this MasterManager tables, long chapterId) =>
        [.. tables.MasterQuestStoryContainer.DataList.Where(row => row.MasterQuestChapterId == chapterId)];

    /// <summary>The items that may not be taken into the chapters of that group.</summary>
    public static List<long> GetQuestUnUseMasterItemIdList(this MasterManager tables, int groupId) => groupId < 1
        ? []
        : [.. tables.MasterQuestUnuseItemContainer.MasterQuestUnuseItemGroupIdIndexer[groupId]
            .Select(row => row.IgnoreMasterItemId)];

    /// <summary>-1 for a level that the group doesn't have.</summary>
    [Spare] public static int GetCharacterLevelRequireExp(this MasterManager tables, int groupId, int level) =>
        tables.MasterCharacterLevelContainer.MasterCharacterLevelGroupIdIndexer[groupId]
            .FirstOrDefault(row => row.Level == level)?.RequiredExp ?? -1;

    /// <summary>
    /// As for characters, -1 means that the group has no such level. A RequiredExp of 0 is a real
    /// value, so compare with -1 and not with 0.
    /// </summary>
    [Spare] public static int GetMemoryGemLevelRequireExp(this MasterManager tables, int groupId, int level) =>
        tables.MasterMemoryGemLevelContainer.MasterMemoryGemLevelGroupIdIndexer[groupId]
            .FirstOrDefault(row => row.Level == level)?.RequiredExp ?? -1;

    /// <summary>
    /// Uses Require and not Find, and reads Value at once: there is no fallback number for an id
    /// without a row.
    /// </summary>
    [Spare] public static int GetRecovaryItemStaminaValue(this MasterManager tables, long itemId) =>
        tables.MasterStaminaItemContainer.Require(itemId).Value;
}
