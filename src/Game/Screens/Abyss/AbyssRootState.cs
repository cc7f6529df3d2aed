/*
 * Picks out abyss episodes and lets one story play for all of them, marked read when taken.
 */
namespace Tarnel;

public sealed class AbyssRootState : FloorsRootState
{
    protected override bool IsOfItsKind(UserQuestEpisode episode) => episode.IsAbyss;

    protected override bool TakeStory(long episodeId)
    {
        if (_readStateService.GetAlreadyAbyssAdvRead()) return false;
        _readStateService.SetAlreadyAbyssAdvRead();
        return true;
    }
}
