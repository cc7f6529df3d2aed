namespace Tarnel;

/// <summary>
/// Decides once a run whether the opening is played, and has the features' tutorials watch from then on.
/// </summary>
public sealed class TutorialPrepareState : VkoStateBehaviour
{
    [Field] private readonly StateLink? _exit = null, _next = null;

    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly FeatureTutorials _features = null!;

    protected override void OnLoadComplete()
    {
        _features.Watch();
        _tutorialRepository.Prepared = true;
        Follow(_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial12) ? _exit : _next);
    }
}
