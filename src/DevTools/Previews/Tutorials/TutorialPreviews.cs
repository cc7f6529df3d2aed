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

internal sealed class UITutorialInfoLTestController
    : VkoUITestControllerInOutBase<UITutorialInfoL, UITutorialInfoL.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Agree", "click btnOK"), CheckLogged("OK")];

    protected override UITutorialInfoL.Entity CreateEntity() => new()
    {
        title = "Move and strike", infoImage = "ImageAssets/Tutorial/Battle_Move",
        btnOK = { onClick = () => Log("OK") },
    };
}

internal sealed class UITutorialInfoMTestController
    : VkoUITestControllerInOutBase<UITutorialInfoM, UITutorialInfoM.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Close", "click btnClose"), CheckLogged("Closed")];

    protected override UITutorialInfoM.Entity CreateEntity() => new()
    {
        title = "The element attack", infoText = "Three sparks call a spirit.",
        infoImage = "ImageAssets/Tutorial/Battle_Element", btnClose = { onClick = () => Log("Closed") },
    };
}

internal sealed class UITutorialDummyViewTestController
    : VkoUITestControllerInOutBase<UITutorialDummyView, UITutorialDummyView.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Press one", "click button1"), CheckLogged("1")];

    protected override UITutorialDummyView.Entity CreateEntity() =>
        new() { freeText = "A screen to try steps on.", button1 = { onClick = () => Log("1") } };
}
