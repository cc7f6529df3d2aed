/*
 * Routes the opening by comparing a configured list of steps with what the repository holds as
 * read, and follows exactly one link per run.
 */
namespace Tarnel;

/// <summary>Goes on with the first step that is unread.</summary>
public sealed class TutorialHubState : VkoStateBehaviour
{
    public sealed class StateLinkEntity
    {
        [Field] public long tutorialId { get; init; }
        [Field] public StateLink stateLink = null!;
    }

    [Field] private readonly List<StateLinkEntity> m_stateLinkEntities = [];
    [Field] private readonly StateLink m_tutorialClearedStateLink = null!;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly TutorialScreens _tutorials = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        // List order decides: with the first entry read and the next two unread, the second is
        // taken. Skipping the prologue gives null, as does a list read throughout.
        var step = SkipPrologueTutorialFlag.IsSkip
            ? null
            : m_stateLinkEntities.Find(step => !_tutorialRepository.IsRead(step.tutorialId));
        if (step is not null)
        {
            TutorialLogger.Log($"[{Graph.Current?.Name}] {step.tutorialId}を実行");
            // While this is set, TutorialScreens.Offer begins no feature tutorial.
            _tutorials.SetPlaying(true);
        }
        // Null leads to the cleared link.
        Follow(step?.stateLink ?? m_tutorialClearedStateLink);
        return Task.CompletedTask;
    }
}
