/*
 * Previews the views of story scenes, from the talk window and its choices to the backlog, menu
 * and fade. The talk window has the only lasting state, a queue of pages: a tap plays the out
 * animation, its end calls ShowNextPage, and that sets the next page and plays the in animation.
 * Several others wire clicks to the log or back to the view, so that steps can check the outcome.
 * The last three define no steps of their own.
 */
using static VkoUI.XIUIAdvBacklogCell;

namespace VkoUI;

internal sealed class UIAdvTalkWindowTestController
    : VkoUITestControllerInOutBase<UIAdvTalkWindow, UIAdvTalkWindow.Entity>
{
    /// <summary>
    /// Pages still to come; the one on display has already been taken out. Three pages therefore
    /// leave 2 here at first, and two taps bring that to 0.
    /// </summary>
    private readonly List<string> pages = [];

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("More pages wait", () => pages.Count == 2),
        Step("Turn the page", "pause 1", "tap 960 900", "pause 1"),
        Step("And again", "tap 960 900", "pause 1"),
        Check("It is the last", () => pages.Count == 0 && view.IsShowing),
    ];

    protected override UIAdvTalkWindow.Entity CreateEntity()
    {
        view.AddOutAnimationFinishCallBack(ShowNextPage);
        view.SetTouchEnable(true);
        return new()
        {
            windowType = UIAdvTalkWindow.WindowType.ADV,
            name = "Maud",
            text = string.Join('\n', Enumerable.Range(1, 8).Select(lamp => $"Lamp {lamp} wants oil, and a kind word.")),
        };
    }

    protected override void OnSet()
    {
        // While pages wait, entity.text holds a single page, and splitting that again would
        // disturb the queue.
        if (pages.Count > 0) return;
        view.GetPages(entity.text ?? "", pages);
        TakePage();
    }

    /// <summary>
    /// A tap doesn't change the text itself; it starts the out animation, and the page turns once
    /// that has ended.
    /// </summary>
    protected override void OnSetViewUpdateAfter() => entity.onClick = view.Out;

    private void ShowNextPage()
    {
        // After the last page nothing is set and In isn't called, so a further tap leaves the
        // window out.
        if (pages.Count == 0) return;
        TakePage();
        view.Set(entity);
        view.In();
    }

    private void TakePage()
    {
        // Needs at least one page, as the index throws on an empty list. ShowNextPage checks for
        // that; OnSet relies on GetPages having added one.
        entity.text = pages[0];
        pages.RemoveAt(0);
    }
}

internal sealed class UIAdvDialogueChoicesViewTestController
    : VkoUITestControllerInOutBase<UIAdvDialogueChoicesView, UIAdvDialogueChoicesView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Take the second", "click choices/cell1/button", "pause 0.3"),
        CheckLogged("選択肢2をタップ"),
        Step("Lock", LockAction),
        Step("Tap as auto mode does", DummyTap),
        Step("Let it give way", "pause 0.3"),
        CheckLogged("選択肢1をタップ"),
        Step("Unlock", LockAction),
        Check("It is unlocked", () => !view.lockAction),
    ];

    protected override UIAdvDialogueChoicesView.Entity CreateEntity() => new()
    {
        choices = [new() { text = "Then we go and fetch it." }, new() { text = "Is there soup first?" }],
    };

    protected override void OnSetViewUpdateAfter()
    {
        // index is new for each turn of the loop, so the handlers keep their own number: cell1
        // logs 選択肢2をタップ.
        foreach (var (index, choice) in entity.choices!.Index()) choice.onClick = () => Log($"選択肢{index + 1}をタップ");
    }

    private void DummyTap() => view.DummyTap(0);

    /// <summary>
    /// A toggle, in spite of its name: the first step that calls it locks and the second unlocks,
    /// provided that the view starts unlocked.
    /// </summary>
    private void LockAction()
    {
        if (view.lockAction) view.UnlockAction();
        else view.LockAction();
    }
}

internal sealed class UIAdvBacklogViewTestController
    : VkoUITestControllerInOutBase<UIAdvBacklogView, UIAdvBacklogView.Entity>
{
    protected override IEnumerable<PageStep> Operations => [Step("Close", "click closeButton"), CheckLogged("Close")];

    protected override UIAdvBacklogView.Entity CreateEntity() => new()
    {
        closeButton = { onClick = () => Log("Close") },
        cells = CreateTable<XIUIAdvBacklogCell.Entity>(12, (number, line) =>
        {
            // Numbers 2, 6 and 10 of the twelve become options, the rest talk.
            line.logType = number % 4 == 2 ? LogType.OPTIONS : LogType.TALK;
            (line.thumb, line.name) = ("Common/lantern", "Maud");
            line.choices = line.text = $"Lamp {number + 1} wants oil, and a kind word.";
        }),
    };
}

internal sealed class UIAdvMenuViewTestController : VkoUITestControllerInOutBase<UIAdvMenuView, UIAdvMenuView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Unfold", "click menuButton", "see logButton"),
        WholeButtons,
        Step("Auto", "click autoButton", "see autoModeButton"),
        Step("By hand again", "click autoModeButton", "see menuButton"),
    ];

    protected override UIAdvMenuView.Entity CreateEntity() => new()
    {
        autoButton = { onClick = () => view.SetAutoMode(true) },
        autoModeButton = { onClick = () => view.SetAutoMode(false) },
    };
}

internal sealed class UIAdvScreenTextViewTestController
    : VkoUITestControllerInOutBase<UIAdvScreenTextView, UIAdvScreenTextView.Entity>
{
    protected override IEnumerable<PageStep> Operations =>
        [Step("Show", () => view.Show()), Step("Read", "pause 1"), Step("Hide", () => view.Hide())];

    protected override UIAdvScreenTextView.Entity CreateEntity() =>
        new() { text = "Forty lamps. Thirty-nine of them burn." };
}

internal sealed class UIAdvFadeTestController : VkoUITestControllerInOutBase<UIAdvFade, UIAdvFade.Entity>
{
    private const float SlideTime = 0.1f;

    protected override IEnumerable<PageStep> Operations =>
    [
        Step("White gradient", () => ShowGradient(true)),
        Step("Dark gradient", () => ShowGradient(false)),
        Step("No gradient", () => view.HideGradient()),
        Await("Slide in", () => Slide(view.SlideFadeIn)),
        Await("Slide out", () => Slide(view.SlideFadeOut)),
        CheckLogged("Complete FadeIn"),
    ];

    protected override UIAdvFade.Entity CreateEntity() => new();

    private void ShowGradient(bool isWhite)
    {
        // The colour has to be set first, since ShowGradient takes no argument for it.
        view.isWhiteFilter = isWhite;
        view.ShowGradient();
    }

    /// <summary>
    /// Turns a callback into something to await: the view is given done to call, and the line that
    /// CheckLogged looks for is logged only after the wait is over.
    /// </summary>
    private async Task Slide(Action<float, Action> slide)
    {
        await VisitWaits.Until(done => slide(SlideTime, done), Object.Lifetime);
        Log("Complete FadeIn");
    }
}

internal sealed class UIAdvSkipDialogTestController
    : VkoUITestControllerInOutBase<UIAdvSkipDialog, UIAdvSkipDialog.Entity>
{
    protected override UIAdvSkipDialog.Entity CreateEntity() => new();
}

internal sealed class UIAdvLetterboxViewTestController
    : VkoUITestControllerInOutBase<UIAdvLetterboxView, UIAdvLetterboxView.Entity>
{
    protected override UIAdvLetterboxView.Entity CreateEntity() => new();
}

internal sealed class UIFieldNameViewTestController
    : VkoUITestControllerInOutBase<UIFieldNameView, UIFieldNameView.Entity>
{
    protected override UIFieldNameView.Entity CreateEntity() => new() { fieldName = "The fortieth lamp" };
}
