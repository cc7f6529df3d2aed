namespace Tarnel.Services;

/// <summary>What the player does with quests.</summary>
public sealed partial class QuestDomainService(
    ServerRequest server,
    CompositeRepositoryLoader<Response.User.Gets> userGets,
    QuestChapterRepository chapters,
    UserAbyssRepository abysses,
    QuestFriendSupporterRepository supporters,
    UserQuestEpisodeTicketRepository tickets,
    ItemRepository items,
    GemUpdater gems,
    UserRewardRepository drops,
    EnemyLoader enemyLoader,
    UserInfo userInfo)
{
    private static readonly QuestEpisodeType[] ListedTypes =
    [
        QuestEpisodeType.Main, QuestEpisodeType.Training, QuestEpisodeType.Hard, QuestEpisodeType.Event,
        QuestEpisodeType.EquipmentDungeon,
    ];

    private QuestInfo Quest => userInfo.currentQuestInfo;

    /// <summary>The quest that was running when the game last ended, alone or in a room.</summary>
    public async Task<Struct.QuestStatus?> GetResuspendStatus()
    {
        var own = await userGets.GetOrLoadAsync();
        var status = own?.questStatuses?.FirstOrDefault() ?? own?.multiQuestStatuses?.FirstOrDefault();
        if (status?.friendSupporters is [_, ..] lent) await supporters.UpdateDataAsync(lent);
        return status;
    }

    /// <summary>Forgets it until the player's data is fetched anew; the server isn't told.</summary>
    public async Task ClearResuspendStatus()
    {
        if (await userGets.GetOrLoadAsync() is { } own) own.questStatuses = own.multiQuestStatuses = [];
    }

    public Task<Response.Quest.Cancel> CancelAsync() =>
        server.PostAsync(new Request.Quest.Cancel());

    /// <summary>Buys the fallen party back on its feet.</summary>
    public async Task<Response.Quest.Continue> ContinueAsync()
    {
        var response = await server.PostAsync(new Request.Quest.Continue());
        await gems.UpdateDataAsync(response.gem);
        return response;
    }

    /// <summary>Buys more plays; the server takes the episode's item, or gems for want of it.</summary>
    public async Task EpisodeTicketCharge(long masterQuestEpisodeId)
    {
        var response = await server.PostAsync(
            new Request.Quest.EpisodeTicket.Charge { masterQuestEpisodeId = masterQuestEpisodeId });
        await tickets.UpdateDataAsync(response.ticket);
        if (response.item is { masterItemId: > 0 } item) await items.UpdateDataAsync(item);
        await gems.UpdateDataAsync(response.gem);
    }

    public async Task EpisodeItemUnLock(long masterQuestEpisodeId)
    {
        var response = await server.PostAsync(new Request.Quest.Unlock { masterQuestEpisodeId = masterQuestEpisodeId });
        await chapters.UpdateDataAsync(response.questChapters);
        await items.UpdateDataAsync(response.items);
    }

    /// <param name="attribute">An element; 0 for those whom players offer for any.</param>
    public async Task RequestQuestSupporterGetsAsync(int attribute)
    {
        var response = await server.PostAsync(new Request.Quest.Supporter.Gets { attribute = attribute });
        await supporters.UpdateDataWithWipeAsync(response.supporters ?? []);
    }

    public Task<UserQuestChapter?> GetChapter(long masterQuestChapterId) => chapters.Get(masterQuestChapterId);

    public long[] GetDropItemMasterRewardGroupIds(long[] capturedQuestDropIds) =>
        Array.ConvertAll(capturedQuestDropIds, drops.GetMasterRewardGroupId);

    public async Task<string[]> GetChapterEnemyPreviewPath(UserQuestChapter chapter) =>
        enemyLoader.GetPreview(await enemyLoader.LoadStageEnemies(chapter)).Paths;

    [Spare] public async Task<string[]> GetEpisodeEnemyPreviewPath(UserQuestEpisode episode)
    {
        var battles = episode.questChapters.Where(chapter => chapter.IsBattleType);
        return [.. (await Task.WhenAll(battles.Select(GetChapterEnemyPreviewPath))).SelectMany(paths => paths)];
    }

    /// <summary>Makes the shared record ready for a run of the chapter from its first stage.</summary>
    public async Task SetupQuestInfo(long questChapterId)
    {
        if (questChapterId <= 0 || await chapters.Get(questChapterId) is not { } chapter) return;
        var climb = await abysses.LoadAsync() ? abysses.GetByMasterEpisodeId(chapter.MasterQuestEpisodeId) : null;
        Quest.SetUp(chapter, climb, userInfo.isSkippedScenario && chapter is { IsCleared: true, IsStoryType: false });
    }

    /// <summary>The chapters that count when the player looks at an episode: those that can be played alone.</summary>
    public IEnumerable<UserQuestChapter> GetConfirmQuestChapters(long masterQuestEpisodeId) => ActiveEpisodes()
        .Where(episode => episode.MasterQuestEpisodeId == masterQuestEpisodeId).SelectMany(SoloChapters);

    /// <summary>Whether an open episode has other chapters than when the player last looked.</summary>
    public bool IsUnConfirmQuest() => ListedTypes.Any(IsUnConfirmQuest);

    /// <summary>A type that the player has never looked at has no news: it is noted as it is.</summary>
    public bool IsUnConfirmQuest(QuestEpisodeType questEpisodeType)
    {
        var episodes = ActiveEpisodes().Where(episode => episode.EpisodeType == questEpisodeType).ToList();
        if (episodes.TrueForAll(episode => Seen(episode) == 0))
        {
            foreach (var episode in episodes)
                Quest.SetConfirmedQuestEpisode(episode.MasterQuestEpisodeId, SoloChapters(episode).Count());
        }
        return episodes.Exists(episode => episode.IsUnlocked && Seen(episode) != SoloChapters(episode).Count());

        int Seen(UserQuestEpisode episode) => Quest.GetConfirmedQuestCount(episode.MasterQuestEpisodeId);
    }

    private static IEnumerable<UserQuestChapter> SoloChapters(UserQuestEpisode episode) =>
        episode.questChapters.Where(chapter => chapter.Allows(PlayModeType.Solo));

    private IEnumerable<UserQuestEpisode> ActiveEpisodes() =>
        chapters.GetQuestEpisodesSync().Where(episode => episode.HasActiveChapter);
}
