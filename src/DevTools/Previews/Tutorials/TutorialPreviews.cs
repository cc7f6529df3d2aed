/*
 * Previews the gender choice and the tutorial's overlay, info windows and practice screen. The
 * info and practice pages click a button and then look in the log for the line its action wrote.
 * The overlay page instead changes the view's own record and calls SetMessage or SetFocus on the
 * view, so that messages and frames can be shown apart or together.
 */
namespace VkoUI;

internal sealed class UIGenderSelectViewTestController
    : VkoUITestControllerInOutBase<UIGenderSelectView, UIGenderSelectView.Entity>
{
    /// <summary>
    /// The check reads the view's own state, not the log.
    /// </summary>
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
    /// <summary>
    /// The order matters: the first tap is to complete the text and the second to run the tap
    /// action, and a later message appears while the frame is still up. The last two steps bind to
    /// the view as soon as this list is read, so the view must be loaded by then.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("A message", () => SetMessage(waitsForTap: true)),
        Step("The rest of it", "click touchPanel"),
        Step("Read it", "click touchPanel"),
        CheckLogged("Read"),
        Step("A frame without the dark", () => SetFocus(isTransparent: true)),
        Step("A frame", () => SetFocus(isTransparent: false)),
        Step("A message with it", () => SetMessage(waitsForTap: false)),
        Step("No frame", view.ResetFocus),
        Step("The screen is free", view.Release),
    ];

    protected override UITutorial.Entity CreateEntity() =>
        new() { messageData = { talker = "Pell", onTouchScreen = () => Log("Read") } };

    private void SetFocus(bool isTransparent)
    {
        // The message window itself serves as frame, touch area and pointer target, so no other
        // control is needed.
        var area = view.messageContainer.windowRect;
        view.entity.isTransparentFocus = isTransparent;
        view.entity.focusData = new()
        {
            focusList = [new() { area = area }], touchEnableArea = area, pointerArea = area,
            pointerType = XIUITutorialData.PointerType.Swipe,
        };
        view.SetFocus();
    }

    private void SetMessage(bool waitsForTap)
    {
        // Changes the message in place, so the talker and tap action from CreateEntity remain.
        var message = view.entity.messageData;
        (message.messageText, message.useTouchScreen) = ("Every journey begins with one lamp.", waitsForTap);
        view.SetMessage();
    }
}

internal sealed class UITutorialInfoLTestController
    : VkoUITestControllerInOutBase<UITutorialInfoL, UITutorialInfoL.Entity>
{
    /// <summary>
    /// CheckLogged looks only at the last line, so it has to come right after the click.
    /// </summary>
    protected override IEnumerable<PageStep> Operations => [Step("Agree", "click btnOK"), CheckLogged("OK")];

    protected override UITutorialInfoL.Entity CreateEntity() => new()
    {
        title = "Learning from diaries", infoImage = "ImageAssets/Tutorial/Character_Refine",
        btnOK = { onClick = () => Log("OK") },
    };
}

internal sealed class UITutorialInfoMTestController
    : VkoUITestControllerInOutBase<UITutorialInfoM, UITutorialInfoM.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Close", "click btnClose"), CheckLogged("Closed")];

    protected override UITutorialInfoM.Entity CreateEntity() => new()
    {
        title = "Friends", infoText = "Three friends may lend you a fighter.",
        infoImage = "ImageAssets/Tutorial/Friend", btnClose = { onClick = () => Log("Closed") },
    };
}

internal sealed class UITutorialDummyViewTestController
    : VkoUITestControllerInOutBase<UITutorialDummyView, UITutorialDummyView.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Press one", "click button1"), CheckLogged("1")];

    protected override UITutorialDummyView.Entity CreateEntity() =>
        new() { freeText = "A screen to try steps on.", button1 = { onClick = () => Log("1") } };
}
