namespace Tarnel;

/// <summary>Loads what the village needs after everything was unloaded. A failure leads to the title.</summary>
public sealed class SetupAfterUnloadAllState : TarnelStateBehaviour
{
    [Field] public StateLink? nextState { get; init; }

    [Inject] private readonly UserStatusRepository _userStatusRepository = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;
    [Inject] private readonly UserStartupStatusRepository _userStartupStatusRepository = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;

    protected override async Task OnStateBeginAsync(CancellationToken token)
    {
        try
        {
            await SetupAsync().WaitAsync(token);
            Follow(nextState);
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested && !World.IsClosing)
        {
            // A call that was refused has a dialog that leads nowhere.
            World.Messages.Publish(new OutGameTransition(UIIndex.Title));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            ErrorManager.Instance.HandleClientError(ClientError.NotFoundModel, e);
        }
    }

    private async Task SetupAsync()
    {
        await Task.WhenAll(
        [
            container.Resolve<LanguageSourceHandler>().InitializeIfNeedAsync(),
            LoadRepositoryModule.LoadAsync(_userStatusRepository),
            LoadRepositoryModule.LoadAsync(_tutorialRepository),
            .. container.ResolveAll<IRunResource>().Select(resource => resource.PrepareAsync()),
        ]);
        if (SkipPrologueTutorialFlag.IsSkip && _userStartupStatusRepository.GetForcedTutorial())
        {
            await _tutorialFlagManager.ReadAllTutorial();
            _userStartupStatusRepository.SetForcedTutorial(false);
        }
        SoundManager.LoadOrInstantiate();
    }
}
