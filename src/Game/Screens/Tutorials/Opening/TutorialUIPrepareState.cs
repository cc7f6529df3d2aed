namespace Tarnel;

/// <summary>
/// Every pass through the opening comes here under the cover. It settles what was done but not marked, and begins the
/// steps that explain the screens anew, so that none of them can be left waiting for something that has passed.
/// </summary>
public sealed class TutorialUIPrepareState : VkoStateBehaviour
{
    private const string Steps = "TutorialUI";

    [Field] private readonly StateLink m_next = null!;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly QuestChapterRepository _chapters = null!;
    [Inject] private readonly TutorialGraphs _graphs = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        _graphs.End(Steps);
        await uiFade.CoverAsync(visit, 0);
        foreach (var step in (MasterTutorialIds[])[MasterTutorialIds.DoneTutorial07, MasterTutorialIds.DoneTutorial08])
        {
            var story = _tutorialRepository.QuestChapterId(step);
            if (_chapters.IsClearedChapter(story)) await _tutorialRepository.ReadAsync(step).During(visit);
        }
        await _graphs.StartAsync(Steps).During(visit);
        Follow(m_next);
    }
}
