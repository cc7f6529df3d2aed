namespace Tarnel;

/// <summary>Closes the opening when the prize of its draw has been kept.</summary>
public sealed class TutorialEndState : VkoStateBehaviour
{
    [Field] private readonly StateLink _next = null!;

    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly TutorialGraphs _graphs = null!;
    [Inject] private readonly TutorialScreens _tutorials = null!;
    [Inject] private readonly UIInfo _screens = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        _graphs.End("TutorialUI");
        await _tutorialFlagManager.SaveFlag12().During(visit);
        _startup.SetForcedTutorial(false);
        _tutorials.SetPlaying(false);

        // First the village: cards and news wait until he comes back to it.
        _screens.GoTo(UIIndex.SkipLoginBonusHome);
        Follow(_next);
    }
}
