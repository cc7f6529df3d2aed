/*
 * Lets the player choose between two heroes and confirm the choice, then opens the name modal over
 * the screen. RunAsync fills the view and fades it in; after that the OK button drives everything,
 * through Confirm and, once the question is accepted, NameAsync. The state is left only from
 * NameAsync, when the first step of the opening is read.
 */
namespace Tarnel;

/// <summary>The player chooses the hero, and then a name.</summary>
public sealed class TutorialGenderSelectState : OutGameScreenState
{
    private const long Man = 600211101001, Woman = 600211102001;
    /// <summary>
    /// Handed to Ask as 340 for MALE and as -340 otherwise, so the question moves to opposite sides
    /// for the two heroes.
    /// </summary>
    private const float QuestionAside = 340;

    [Field] private readonly StateLink exitState = null!;
    [Field] private readonly GraphTemplate nameModalState = null!;

    [Inject] private readonly Masters _masters = null!;
    [Inject] private readonly TutorialRepository _tutorialRepository = null!;

    private readonly ViewModule<UIGenderSelectView> _view = new();

    protected override IStateModule[] Modules => [_view];

    protected override async Task RunAsync(CancellationToken visit)
    {
        _view.View.Initialize(new()
        {
            man = _masters.Character.Require(Man).AssetPath,
            woman = _masters.Character.Require(Woman).AssetPath,
            okButton = { onClick = Confirm },
        });
        Host.PushBackgroundUI(CommonBackground);
        Host.HideFrontUI();
        SoundManager.Instance.PlayBGM("BGM_SYSTEM04");
        // The background is awaited under the cover, so the fade doesn't reveal a screen without
        // it.
        await Host.WaitForBackgroundAsync(visit);
        await uiFade.FadeInAsync(visit);
    }

    /// <summary>Beside the one who is asked about.</summary>
    private void Confirm() => Ask(
        "Other.GenderSelection", "Other.GenderConfirm", () => Act(NameAsync),
        aside: _view.View.SelectedGender == UIGenderSelectView.Gender.MALE ? QuestionAside : -QuestionAside);

    private async Task NameAsync(CancellationToken visit)
    {
        // The choice is recorded before the modal opens, since TutorialUserNameInputModalState
        // reads it back through IsSelectMan when it saves.
        if (_view.View.SelectedGender == UIGenderSelectView.Gender.MALE) LuaScriptManager.Instance.SelectGenderMan();
        else LuaScriptManager.Instance.SelectGenderWoman();
        await Open(nameModalState).ClosedAsync(visit);
        // A closed modal alone doesn't prove that a name was kept; while the step is unread, the
        // player stays here and can confirm again.
        if (_tutorialRepository.IsRead(MasterTutorialIds.DoneTutorial01)) await LeaveAsync(exitState, visit);
    }
}
