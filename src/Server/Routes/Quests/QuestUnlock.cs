namespace Tarnel.Server.Routes;

/// <summary>
/// Spends a key on opening an episode for its playable time. A key can't be wasted on one that is open.
/// </summary>
sealed class QuestUnlock : Route<Request.Quest.Unlock, Response.Quest.Unlock>
{
    protected override Response.Quest.Unlock Answer(Request.Quest.Unlock request, Call call)
    {
        if (call.Master.QuestEpisode.Find(request.masterQuestEpisodeId)
            is not { EpisodeUnlockType: QuestEpisodeUnlockType.Item } episode)
            throw new Refused(ErrorCode.InvalidInputData, "No key opens this episode");
        QuestChapter[] chapters =
        [
            .. call.Master.QuestChapter.MasterQuestEpisodeIdIndexer[episode.MasterQuestEpisodeId]
                .Select(chapter => new Quest(call, chapter.MasterQuestChapterId).Progress),
        ];
        if (chapters.All(chapter => chapter.expiredAt > call.Now)) return new() { questChapters = chapters };

        var paid = call.Pay(Cost.Item(episode.EpisodeUnlockValue, 1));
        foreach (var chapter in chapters) chapter.expiredAt = call.Now + episode.PlayableTime;
        return new() { questChapters = chapters, items = paid.Items };
    }
}
