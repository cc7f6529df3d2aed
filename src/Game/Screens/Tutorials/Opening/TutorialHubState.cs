namespace Tarnel;

/// <summary>Every pass through the opening comes here, and goes on with the first step that is unread.</summary>
public sealed class TutorialHubState : GuardedState
{
    public sealed class StateLinkEntity
    {
        [Field] public long tutorialId { get; init; }
        [Field] public StateLink? stateLink { get; init; }

        /// <summary>Leads through the screens that the link opens.</summary>
        [Field] public string script { get; init; } = "";

        /// <summary>A chapter whose clear has done this step, also where the mark was lost.</summary>
        [Field] public long doneByChapter { get; init; }
    }

    [Field] private readonly List<StateLinkEntity> steps = [];
    [Field] private readonly StateLink? clearedState = null;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly QuestChapterRepository _chapters = null!;
    [Inject] private readonly TutorialScriptPlayer _player = null!;
    [Inject] private readonly UserInfo _userInfo = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        _player.Stop();
        await uiFade.CoverAsync(visit, 0);
        foreach (var step in steps.Where(step => !_tutorialRepository.IsRead(step.tutorialId)))
        {
            if (step.doneByChapter != 0 && _chapters.IsClearedChapter(step.doneByChapter))
            {
                await _tutorialRepository.ReadAsync(step.tutorialId).During(visit);
                continue;
            }
            TutorialLogger.Log($"[{Graph.Current?.Name}] {step.tutorialId}を実行");
            _userInfo.IsTutorialPlaying = true;
            if (step.script != "") _player.PlayAsync(step.script).Forget("The opening's tutorial");
            Follow(step.stateLink);
            return;
        }
        Follow(clearedState);
    }
}
