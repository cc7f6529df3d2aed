namespace Tarnel;

/// <summary>On a device that has been through it before, the opening may be skipped up to its draw.</summary>
public sealed class TutorialSkipModalState : GuardedState
{
    [Field] private readonly StateLink? nextState = null, skipState = null;

    [Inject] private readonly UIGenericModalStateFactory _dialogs = null!;
    [Inject] private readonly MessageRepository _texts = null!;
    [Inject] private readonly UserStartupStatusRepository _startup = null!;
    [Inject] private readonly TutorialFlagManager _tutorialFlagManager = null!;

    protected override async Task RunAsync(CancellationToken visit)
    {
        var skips = false;
        if (_startup.GetTutorialSkipAvailable())
        {
            var question = UIGenericModal.CreateEntity(
                _texts.Confirm(), _texts.GetMessage("Other.TutorialSkipConfirm"), _texts.Yes(), _texts.No(),
                () => skips = true, topLevelModal: true);
            question.enableExitOnBackgroundTouched = false;
            await _dialogs.Open(question, owner: this).ClosedAsync(visit);
        }
        if (skips) await _tutorialFlagManager.ChangeTutorialSkipStatus().During(visit);
        Follow(skips ? skipState : nextState);
    }
}
