/*
 * Takes the chapter that belongs to a tutorial step and brings the player to it under the cover.
 * Depending on _opensList, it either selects the chapter's episode and shows a quest view, or
 * prepares the chapter itself in StartAsync. Both ways work on the shared quest info in UserInfo
 * and end by following the same link.
 */
namespace Tarnel;

/// <summary>Starts the chapter of a step of the opening, or opens the quest screen at its episode.</summary>
public sealed class TutorialQuestState : VkoStateBehaviour
{
    [Field] private readonly long _masterTutorialId = 0;
    [Field] private readonly StateLink _nextState = null!;

    /// <summary>Whether the player chooses the chapter himself, beginning at <see cref="_view"/>.</summary>
    [Field] private readonly bool _opensList = false;
    [Field] private readonly QuestViewType _view = QuestViewType.QuestChapterSelect;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        var chapter = _masters.QuestChapter.Require(_tutorialRepository.QuestChapterId(_masterTutorialId));
        var (quest, party) = (_userInfo.currentQuestInfo, _userInfo.currentPartyInfo);
        // Raises the index to at least 1: 0 becomes 1, while 3 stays 3.
        party.selectedIndex = Math.Max(1, party.selectedIndex);
        await uiFade.CoverAsync(visit);
        if (_opensList)
        {
            quest.Select(_masters.QuestEpisode.Require(chapter.MasterQuestEpisodeId));
            quest.Show(_view);
        }
        else
        {
            await StartAsync(chapter, quest, visit);
        }
        Follow(_nextState);
    }

    private async Task StartAsync(MasterQuestChapter chapter, QuestInfo quest, CancellationToken visit)
    {
        // What is left of the previous scene and its finish is cleared before the new chapter is
        // set up.
        _userInfo.EndScene();
        quest.ClearFinish();
        await _questDomainService.SetupQuestInfo(chapter.MasterQuestChapterId).During(visit);
        // Read only after SetupQuestInfo has been awaited, so that the root gets the path
        // belonging to this chapter.
        Object.GetAbove<RootState>()!.nextScenePath = quest.nextScenePath;
        // Other chapter types need neither enemies nor a start request.
        if (chapter.ChapterType != QuestChapterType.Battle) return;
        // The enemies must be loaded first, because the start request below sends them.
        await quest.LoadQuestEnemiesAsync().During(visit);
        await _questDomainService
            .RequestQuestStartAsync(chapter.MasterQuestChapterId, quest.GetQuestAllEnemies(), null, null, false)
            .During(visit);
        // A win still held for this chapter is taken up by the quest.
        if (UnreportedWin.Of(chapter.MasterQuestChapterId) is { } won) quest.TakeUp(won);
    }
}
