namespace Tarnel.Services;

/// <summary>What the player does with quests.</summary>
public sealed class QuestDomainService(
    ServerRequest server, CompositeRepositoryLoader<Response.User.Gets> userGets, QuestChapterRepository chapters,
    UserAbyssRepository abysses, UserInfo userInfo)
{
    private static readonly QuestEpisodeType[] ListedTypes =
    [
        QuestEpisodeType.Main, QuestEpisodeType.Training, QuestEpisodeType.Hard, QuestEpisodeType.Event,
        QuestEpisodeType.EquipmentDungeon,
    ];

    private QuestInfo Quest => userInfo.currentQuestInfo;

    /// <summary>The quest that was running when the game last ended.</summary>
    public async Task<Struct.QuestStatus?> GetResuspendStatus() =>
        (await userGets.GetOrLoadAsync())?.questStatuses?.FirstOrDefault();

    /// <summary>Forgets it until the player's data is fetched anew; the server isn't told.</summary>
    public async Task ClearResuspendStatus() => (await userGets.GetOrLoadAsync())?.questStatuses = [];

    public Task<Response.Quest.Cancel> CancelAsync() =>
        server.PostAsync<Response.Quest.Cancel>("api/quest/cancel", new RequestPayload());

    /// <summary>Makes the shared record ready for a run of the chapter from its first stage.</summary>
    public async Task SetupQuestInfo(long questChapterId)
    {
        if (questChapterId <= 0 || await chapters.Get(questChapterId) is not { } chapter) return;
        var climb = await abysses.LoadAsync() ? abysses.GetByMasterEpisodeId(chapter.MasterQuestEpisodeId) : null;
        var quest = Quest;
        quest.selectedChapterId = questChapterId;
        (quest.selectedChapter, quest.selectedEpisode) = (chapter.masterChapter, chapter.masterEpisode);
        (quest.stages, quest.stories) = (chapter.questStages, [.. chapter.questStories]);
        quest.completeUserQuestMission = chapter.completeUserQuestMission;
        quest.startUserQuestMissions = chapter.questMissions;
        quest.bossDamage = climb?.BossDamage ?? 0;
        quest.firstStageIndex = climb is { IsChallenging: true } ? Math.Max(climb.QuestStage - 1, 0) : 0;
        quest.currentStageIndex = quest.firstStageIndex;
        quest.multiPlayType =
            chapter.masterChapter.MultiPlayerCount == 6 ? MultiPlayType.SIX_MULTI_PLAY : MultiPlayType.THREE_MULTI_PLAY;
        quest.isSkippedScenario = userInfo.isSkippedScenario && chapter is { IsCleared: true, IsStoryType: false };
        quest.Reset();
        foreach (var chest in chapter.questChapter.masterTreasureChestIds ?? [])
            quest.FindOrCreateObstacleData($"TreasureChest_{chest}", ObstacleStatus.Dead);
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
