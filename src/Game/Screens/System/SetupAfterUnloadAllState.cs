namespace Tarnel;

/// <summary>Loads what the village needs after everything was unloaded. A failure leads to the title.</summary>
public sealed class SetupAfterUnloadAllState : VkoStateBehaviour
{
    [Field] public StateLink nextState = null!;

    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly UserStartupStatusRepository _userStartupStatusRepository = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;

    protected override IRepository[] Needs => [_userStatusRepository, _tutorialRepository];

    protected override async Task RunAsync(CancellationToken visit)
    {
        await Task.WhenAll(
        [
            container.Resolve<LanguageSourceHandler>().InitializeIfNeedAsync(),
            .. container.ResolveAll<IRunResource>().Select(resource => resource.PrepareAsync()),
        ]).During(visit);
        if (SkipPrologueTutorialFlag.IsSkip && _userStartupStatusRepository.GetForcedTutorial())
        {
            await _tutorialFlagManager.ReadAllTutorial().During(visit);
            _userStartupStatusRepository.SetForcedTutorial(false);
        }
        SoundManager.LoadOrInstantiate();
        Follow(nextState);
    }
}
