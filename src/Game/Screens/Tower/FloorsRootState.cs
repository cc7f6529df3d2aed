namespace Tarnel;

/// <summary>The way into a tower or an abyss: through its story, the first time.</summary>
public abstract class FloorsRootState : VkoStateBehaviour
{
    [Field] private readonly StateLink storyState = null!, topState = null!;
    [Inject] private readonly QuestChapterRepository _questChapterRepository = null!;
    [Inject] protected readonly ReadStateService _readStateService = null!;
    [Inject] private readonly QuestInfo _quest = null!;

    protected abstract bool IsOfItsKind(UserQuestEpisode episode);

    /// <summary>Marks the story as read, so that one that is broken off isn't offered again.</summary>
    /// <returns>Whether it was still unread.</returns>
    protected abstract bool TakeStory(long episodeId);

    protected override IRepository[] Needs => [_questChapterRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await _readStateService.Prepare().During(visit);
        // A jump need not have chosen the episode.
        var episode = _questChapterRepository.GetQuestEpisodesSync()
            .Where(some => IsOfItsKind(some) && some.HasActiveChapter)
            .MaxBy(some => some.MasterQuestEpisodeId == _quest.SelectedMasterEpisodeId);
        _quest.Select(episode?.masterEpisode);
        var isDue = episode is { IsEnableOpenQuestChapter: true } && TakeStory(episode.MasterQuestEpisodeId);
        Follow(isDue ? storyState : topState);
    }
}

public sealed class TowerRootState : FloorsRootState
{
    [Inject] private readonly QuestTowerInfo _towers = null!;

    protected override bool IsOfItsKind(UserQuestEpisode episode) => episode.IsTower;

    protected override bool TakeStory(long episodeId)
    {
        if (_towers.IsReadTowerStory(episodeId)) return false;
        _towers.SetReadTowerStoryEpisodeIds(episodeId);
        return true;
    }
}
