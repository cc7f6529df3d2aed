namespace Tarnel.Services;

// The start and the finish of a run.
public sealed partial class QuestDomainService
{
    [Inject] private readonly AbyssCharacterRepository _abyssCharacters = null!;
    [Inject] private readonly MissionRepository _missions = null!;
    [Inject] private readonly UserStatusRepository _status = null!;
    [Inject] private readonly RewardUpdater _rewards = null!;
    [Inject] private readonly FeatureLockService _featureLocks = null!;

    /// <summary>The chapter is the selected one, and its enemies are loaded.</summary>
    /// <param name="isRetry">Claims that the run is free, because the one before was lost or broken off.</param>
    /// <param name="shownPrice">In stamina. Another one is refused, and told. Null where none was shown.</param>
    public async Task<Response.Quest.Start> RequestQuestStartAsync(
        long masterQuestChapterId,
        Struct.QuestEnemy[] enemies,
        UserItem[]? userItems,
        Struct.QuestFriendSupporter? questFriendSupporter,
        bool isRetry,
        int? shownPrice = null)
    {
        var response = await server.PostAsync(new Request.Quest.Start
        {
            masterQuestChapterId = masterQuestChapterId,
            boostItemIds = [.. (userItems ?? []).Where(item => item.Quantity > 0).Select(item => item.MasterId)],
            enemies = enemies,
            friendSupporters = questFriendSupporter is null ? [] : [questFriendSupporter],
            isRetry = isRetry,
            shownPrice = shownPrice,
        });
        await chapters.UpdateDataAsync(response.questChapter);
        await _status.UpdateDataAsync(response.userStatus);
        await items.UpdateDataAsync(response.items);
        await tickets.UpdateDataAsync(response.tickets);
        RenewBoostItems();
        await SetupQuestInfo(Quest.masterQuestChapterId);
        Quest.UpdateQuestEnemies(response.enemies);
        return response;
    }

    public async Task<Response.Quest.Start> RequestQuestRetryAsync(bool isNoStaminaCost, int? shownPrice = null)
    {
        var party = userInfo.currentPartyInfo;
        var response = await RequestQuestStartAsync(
            Quest.masterQuestChapterId, Quest.GetQuestAllEnemies(), [.. party.boostItems],
            party.questFriendSupporterInfo.questFriendSupporter, isNoStaminaCost, shownPrice);
        Quest.RequestRetry();
        return response;
    }

    /// <summary>Without a result, as after a story, the chapter is reported as cleared.</summary>
    public async Task<Response.Quest.Finish> RequestQuestFinishAsync(
        long masterQuestChapterId, BattleResultData? battleResultData)
    {
        var request = battleResultData?.Report<Request.Quest.Finish>() ?? new() { isCleared = true };
        request.masterTreasureChestIds = battleResultData?.TreasureChestIds.ToArray();
        request.rankingScoreDetail = battleResultData?.RankingScoreDetail;
        request.masterQuestChapterId = masterQuestChapterId;
        request.questStage = request.isCleared ? 1 : Quest.currentStageIndex + 1;
        var response = await server.PostAsync(request);
        await chapters.UpdateDataAsync(response.questChapter);
        try
        {
            await StoreGainsAsync(response);
        }
        finally
        {
            // The next clear is no first one: what this one opens would stay shut for good.
            if (request.isCleared) SetClearedQuestChapterAndReleasedQuestEpisode(masterQuestChapterId);
        }
        return response;
    }

    /// <summary>After a first clear, notes the news that the quest screens are to tell.</summary>
    public void SetClearedQuestChapterAndReleasedQuestEpisode(long masterQuestChapterId)
    {
        if (chapters.GetSync(masterQuestChapterId) is not { questChapter.clearCount: 1 } cleared) return;
        Quest.SetClearedQuestChapter(masterQuestChapterId);
        _featureLocks.UpdateQuestClearUnlock(masterQuestChapterId);
        if (cleared.QuestEpisode.questChapters.Count(IsNormal) != cleared.ChapterNumber) return;

        var opened = chapters.GetsSync(chapter => chapter.IsOpenedBy(masterQuestChapterId) && IsNormal(chapter)
            && chapter is { IsUnlocked: true, masterEpisode.EpisodeType: QuestEpisodeType.Main });
        foreach (var episode in opened.Select(chapter => chapter.QuestEpisode))
        {
            var season = episode.MasterQuestSeasonId;
            if (season == QuestInfo.FirstSeasonId) Quest.SetReleasedQuestEpisode(episode.MasterQuestEpisodeId);
            else if (season != cleared.masterEpisode.MasterQuestSeasonId && episode.IsEnableOpenQuestChapter)
                Quest.isNewSeasonReleased = true;
        }

        static bool IsNormal(UserQuestChapter chapter) => chapter.Difficulty == QuestChapterDifficulty.Normal;
    }

    private async Task StoreGainsAsync(Response.Quest.Finish response)
    {
        await _missions.UpdateDataAsync(response.missions);
        await _status.UpdateDataAsync(response.userStatus);
        await _rewards.UpdateDataAsync(response.reward);
        await tickets.UpdateDataAsync(response.tickets);
        if (response.abyss is not { } climb) return;
        await abysses.UpdateDataAsync(climb.abyss);
        await _abyssCharacters.UpdateDataAsync(climb.abyssCharacters);
    }

    /// <summary>The chosen stacks were replaced by smaller ones: a retry must not ask for one that is gone.</summary>
    private void RenewBoostItems()
    {
        var party = userInfo.currentPartyInfo;
        party.boostItems = party.boostItems.ConvertAll(item => items.Models.GetValueOrDefault(item.MasterId, item));
    }
}
