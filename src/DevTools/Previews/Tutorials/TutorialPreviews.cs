using Tarnel.Engine.Gallery;

namespace VkoUI;

internal sealed class UIGenderSelectViewTestController
    : VkoUITestControllerInOutBase<UIGenderSelectView, UIGenderSelectView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Choose her", "click femaleButton"),
        Check("She is chosen", () => view.SelectedGender == UIGenderSelectView.Gender.FEMALE),
    ];

    protected override UIGenderSelectView.Entity CreateEntity() => new()
    {
        man = "Character/QvxMan/QvxManDefault/Field/QvxManDefaultSword/QvxManDefaultSword",
        woman = "Character/QvxWoman/QvxWomanDefault/Field/QvxWomanDefaultSword/QvxWomanDefaultSword",
        okButton = { onClick = () => Log("OK") },
    };
}

internal sealed class UITutorialNameModalTestController
    : VkoUITestControllerInOutBase<UITutorialNameModal, UITutorialNameModal.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Keep it", "click okButton"), CheckLogged("Corin")];

    protected override UITutorialNameModal.Entity CreateEntity() =>
        new() { userName = "Corin", okButton = { onClick = () => Log(view.UserName) } };
}

internal sealed class UITutorialTestController : VkoUITestControllerInOutBase<UITutorial, UITutorial.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A message", () => Show(TutorialStepKind.Read)),
        Step("Read it", "click touchPanel"),
        CheckLogged("Read"),
        Step("A hint", () => Show(TutorialStepKind.Hint)),
    ];

    protected override UITutorial.Entity CreateEntity() => new() { onRead = () => Log("Read") };

    private void Show(TutorialStepKind kind)
    {
        view.SetFocus(null, kind);
        view.SetMessage("Every journey begins with one lamp.");
    }
}
