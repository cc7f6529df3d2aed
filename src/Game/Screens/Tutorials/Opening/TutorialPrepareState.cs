namespace Tarnel;

/// <summary>
/// Decides once a run whether the opening is played, and has the tutorials watch the screens from then on.
/// </summary>
public sealed class TutorialPrepareState : VkoStateBehaviour
{
    [Field] private readonly StateLink _exit = null!, _next = null!;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly TutorialScreens _screens = null!;

    protected override Task RunAsync(CancellationToken visit)
    {
        _screens.Watch();
        _tutorialRepository.Prepared = true;
        Follow(_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial12) ? _exit : _next);
        return Task.CompletedTask;
    }
}
