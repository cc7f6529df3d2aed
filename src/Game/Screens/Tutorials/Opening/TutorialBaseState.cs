namespace Tarnel;

/// <summary>
/// A scripted step of the opening. The opening's hub begins their graph anew with each pass, so whatever has cut one
/// off, the next pass takes it up. Its script runs on the screen that has the key; a step of a battle runs its own.
/// </summary>
public abstract class TutorialBaseState(MasterTutorialIds target, TutorialEventKey key = default, string script = "")
    : TutorialStepState(target)
{
    protected override bool IsPassed =>
        SkipPrologueTutorialFlag.IsSkip || _repository.IsReadAllForcedTutorial() || base.IsPassed;

    protected override async Task PrepareLuaUIScriptAsync(CancellationToken visit)
    {
        await WaitForScreenAsync(key, visit);
        await PlayAsync(script, visit);
    }
}
