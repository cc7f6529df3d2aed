/*
 * Puts the game's common overlays, from question windows to fades, through their states. Each
 * controller builds a record in CreateEntity; those with operations then press buttons, call the
 * view directly, or change the record and call Set. Operations lean on what the ones before them
 * left behind, so their order matters.
 */
using static VkoUI.UIGenericModal;

namespace VkoUI;

public sealed class UIGenericModalTestController : VkoUITestControllerInOutBase<UIGenericModal, Entity>
{
    private const string Line = "The ferry stays at the landing tonight.\n";

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Answer", "click positiveButton"),
        CheckLogged("positiveButton.onClick"),
        Step("An alert", () => Change(ButtonLayout.ALERT, lines: 6)),
        Check("Six lines fit the small window", () => view.windowSizeMode == WindowSizeMode.SIZE_OF_6LINE),
        Step("It has one button", "gone window/positiveButton", "see negativeButton"),
        Step("A long question", () => Change(ButtonLayout.DIALOG, lines: 10)),
        Check("The window has grown", () => view.windowSizeMode == WindowSizeMode.SIZE_OF_10LINE),
    ];

    /// <summary>
    /// The class name is needed here, as CreateEntity alone would mean this method itself.
    /// </summary>
    protected override Entity CreateEntity() => UIGenericModal.CreateEntity(
        "Leave the village?", "The lamps along the marsh road are out.\nSet off all the same?", "Set off", "Stay");

    /// <summary>
    /// Repeats the line and trims the last line break, so 6 gives exactly six lines and no empty
    /// seventh. The window's size mode is expected to follow that count after Set.
    /// </summary>
    private void Change(ButtonLayout layout, int lines)
    {
        (entity.buttonLayout, entity.message) = (layout, string.Concat(Enumerable.Repeat(Line, lines)).TrimEnd());
        Set();
    }
}

public sealed class UIWebViewModalTestController : VkoUITestControllerInOutBase<UIWebViewModal, UIWebViewModal.Entity>
{
    protected override UIWebViewModal.Entity CreateEntity() => new() { url = "https://orvane.example/news" };
}

public sealed class UIBackgroundViewTestController
    : VkoUITestControllerInOutBase<UIBackgroundView, UIBackgroundView.Entity>
{
    /// <summary>
    /// Filled by the first check as it runs, not by a step of its own. The later operations compare
    /// with it and show it again, so they need that check before them.
    /// </summary>
    private Sprite? _first;

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("The picture has come", () => (_first = view.bg.image!.Sprite) is not null),
        Step("Another picture", () => view.SetBg("Common/background_episode")),
        Check("It is another", () => view.bg.image is { Sprite: { } shown } && shown != _first),
        Step("None", () => view.SetBgSprite(null)),
        Step("One that is loaded already", () => view.SetBgSprite(_first)),
        Check("It is shown", () => view.bg.image is { IsRunning: true } image && image.Sprite == _first),
    ];

    protected override UIBackgroundView.Entity CreateEntity() => new() { bg = "Common/background_home" };
}

public sealed class UIFadeTestController : VkoUITestControllerInOutBase<UIFade, UIFade.Entity>
{
    /// <summary>
    /// The fades report their end through a callback. VisitWaits.Until turns it into a task tied to
    /// the object's lifetime, so the next operation starts when done is called.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Await("Uncover", () => VisitWaits.Until(done => view.FadeOutToBlack(0.5f, done), Object.Lifetime)),
        Await("The transition comes", () => VisitWaits.Until(done => view.TransitionIn(done), Object.Lifetime)),
        Await("And goes", () => VisitWaits.Until(done => view.TransitionOut(done), Object.Lifetime)),
        Step("Wait for the server", () => view.SetConnectingVisible(true)),
        Step("It has answered", () => view.SetConnectingVisible(false)),
    ];

    protected override UIFade.Entity CreateEntity() => new();
}

public sealed class UITutorialTipsModalTestController
    : VkoUITestControllerInOutBase<UITutorialTipsModal, UITutorialTipsModal.Entity>
{
    private const int Pages = 3;

    /// <summary>
    /// The indexes of the pages seen so far. Being a set, it counts a page once however often it is
    /// turned to.
    /// </summary>
    private readonly HashSet<int> _tipsChkFlags = [];

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Read on", "click nextButton", "expect nextButton/counter \"2/3\""),
        Step("To the end", "click nextButton", "see closeButton"),
        Step("Without the sound of pages", view.UnRegisterTipsSe),
        Step("With it", view.RegisterTipsSe),
        Step("Forget what was read", OnClearTipsChkFlags),
        Step("Only the present page counts", "see nextButton", "gone closeButton"),
    ];

    /// <summary>
    /// Marks the present page again after clearing. On the last page the set goes from {0, 1, 2} to
    /// {2}, so reading is unfinished and nextButton comes back.
    /// </summary>
    public void OnClearTipsChkFlags()
    {
        _tipsChkFlags.Clear();
        MarkPage();
    }

    protected override UITutorialTipsModal.Entity CreateEntity()
    {
        view.tipsCells.OnChangePage += () =>
        {
            view.ShowPageNumber();
            MarkPage();
        };
        // The first page is on show without a change of page, so it is added by hand. Two presses
        // then give {0, 1} and {0, 1, 2}, and the third entry brings closeButton.
        _tipsChkFlags.Add(0);
        return new UITutorialTipsModal.Entity
        {
            title = "On the road",
            tipsCells = CreateTable<XIUITutorialTipsCell.Entity>(
                Pages, (_, page) => page.image = GetRotationRepeatPath("ImageAssets/Tutorial/{0}", isComplete: true)),
            nextButton = { counter = [1, Pages], button = { onClick = view.tipsCells.ScrollNext } },
            closeButton = { counter = [1, Pages] },
            isFinishReading = false,
        };
    }

    /// <summary>
    /// Called at each change of page and after clearing. Comparing the count with Pages works
    /// because the indexes come from exactly that many cells.
    /// </summary>
    private void MarkPage()
    {
        _tipsChkFlags.Add(view.tipsCells.GetCurrentPageIndex());
        view.SetFinishReading(_tipsChkFlags.Count == Pages);
    }
}
