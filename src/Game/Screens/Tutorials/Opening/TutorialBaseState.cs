namespace Tarnel;

/// <summary>
/// A scripted step of the opening. The opening's hub begins their graph anew with each pass, so whatever has cut one
/// off, the next pass takes it up.
/// </summary>
public abstract class TutorialBaseState : TutorialStepState
{
    protected override bool IsPassed =>
        SkipPrologueTutorialFlag.IsSkip || _repository.IsReadAllForcedTutorial() || base.IsPassed;
}
