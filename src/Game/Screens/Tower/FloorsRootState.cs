namespace Tarnel;

/// <summary>The way into a tower or an abyss: through its story, the first time.</summary>
public abstract class FloorsRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink? storyState = null, topState = null;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] protected readonly ReadStateService _readStateService = null!;
    [Inject] protected readonly UserInfo _userInfo = null!;

    protected abstract bool IsOfItsKind(UserQuestEpisode episode);

    /// <summary>Marks the story as read, so that one that is broken off isn't offered again.</summary>
    /// <returns>Whether it was still unread.</returns>
    protected abstract bool TakeStory(long episodeId);

    protected override IRepository[] Needs => [_questChapterRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        var quest = _userInfo.currentQuestInfo;
        // A jump need not have chosen the episode.
        var episode = _questChapterRepository.GetQuestEpisodesSync()
            .Where(some => IsOfItsKind(some) && some.HasActiveChapter)
            .MaxBy(some => some.MasterQuestEpisodeId == quest.SelectedMasterEpisodeId);
        quest.Select(episode?.masterEpisode);
        var isDue = episode is { IsEnableOpenQuestChapter: true } && TakeStory(episode.MasterQuestEpisodeId);
        Follow(isDue ? storyState : topState);
    }
}

public sealed class TowerRootState : FloorsRootState
{
    protected override bool IsOfItsKind(UserQuestEpisode episode) => episode.IsTower;

    protected override bool TakeStory(long episodeId)
    {
        if (_userInfo.questTowerInfo.IsReadTowerStory(episodeId)) return false;
        _userInfo.questTowerInfo.SetReadTowerStoryEpisodeIds(episodeId);
        return true;
    }
}
