/*
 * Puts the generic dialog through its layouts and shows on screen what each one answered.
 * OnLoadAsync offers one button for each trial; a trial opens a dialog or a graph, waits for it
 * and returns a string, which OfferAsync writes to the status text. The steps click those same
 * buttons, work the dialog and compare the status with the outcome they expect. The base load has
 * to finish first, as it opens the Shell that RunAsync needs.
 */
using static VkoUI.UIGenericModal;
using static VkoUI.UIModalWindowBehaviour;

namespace Tarnel;

[Page("Screens", "Dialogs", "All layouts of the generic dialog, awaited; tips; a web page.", Frame = PageFrame.Window)]
public sealed class DialogsPage : ShellPage
{
    private const string Question = "The lamps along the marsh road are out.\nSet off all the same?";
    private const long GemTips = 14001000202;

    /// <summary>
    /// An outcome is the name of a ReturnValue or the text that a trial returns. In the trial of
    /// two, the upper dialog is answered first, yet the status reads "Negative, Positive", because
    /// Task.WhenAll keeps the order of its arguments and not that in which they end.
    /// </summary>
    public override IEnumerable<PageStep> Steps =>
    [
        Try("An alert", "Read", "click Alert", "click negativeButton"),
        Try("A question", "Positive", "click Question", "click positiveButton"),
        Try("The back key answers no", "Negative", "click Question", "wait UIGenericModal", "key Escape"),
        Try("Enter reads an alert", "Read", "click Alert", "wait UIGenericModal", "key Enter"),
        Try(
            "Enter decides no question", "Negative", "click Question", "wait UIGenericModal", "key Enter", "pause 0.6",
            "shown UIGenericModal", "key Escape"),
        Try("The cross", "Cancel", "click Cancelable", "click cross"),
        Try("A check box", "Never again", "click Check", "click checkBox/origin", "click positiveButton"),
        Try("No buttons", "Negative", "click Bare", "wait UIGenericModal", "tap 100 540"),
        Try(
            "Two at once", "Negative, Positive", "click Two", "click TopLevelCanvas/positiveButton",
            "click DefaultCanvas/negativeButton"),
        Try("Tips", "Tips read", "click Tips", "click closeButton"),
        Try("A web page", "Page closed", "click Web", "click closeButton"),
    ];

    protected override async Task OnLoadAsync()
    {
        await base.OnLoadAsync();
        // OfferAsync names each button by the first word of its label, so "Two at once" is clicked
        // as "Two". First words must therefore differ from one another and match the steps.
        await OfferAsync(
            "Dialogs",
            ("Alert", AlertAsync),
            ("Question", async () => $"{await AskAsync()}"),
            ("Cancelable", async () => $"{await AskAsync(cancelable: true)}"),
            ("Check box", CheckAsync),
            ("Bare", async () => $"{await AskAsync(ButtonLayout.HIDE_BUTTON)}"),
            ("Two at once", async () => string.Join(", ", await Task.WhenAll(AskAsync(), AskOnTopAsync()))),
            ("Tips", () => RunAsync(
                "UITipsModal", new UITipsModalConfig { MasterTutorialId = GemTips }, "Tips read")),
            ("Web page", () => RunAsync(
                "UIWebViewModal", new WebViewModalConfig { Url = "https://orvane.example/news" }, "Page closed")));
    }

    /// <summary>
    /// Adds two closing lines to each trial: the status must show the outcome, and the dialog must
    /// be gone, so that the next trial starts without one.
    /// </summary>
    private static PageStep Try(string name, string outcome, params string[] lines) =>
        WindowStep(name, [.. lines, $"expect status \"{outcome}\"", "gone UIGenericModal"]);

    private async Task<string> AlertAsync()
    {
        await Dialogs.OpenAlertAsync("The ferry has left", "Suvi will be back at first light.", "Close");
        return "Read";
    }

    private Task<ReturnValue> AskAsync(ButtonLayout layout = ButtonLayout.DIALOG, bool cancelable = false) =>
        Dialogs.OpenAsync(
            "Leave the village?", Question, "Set off", "Stay", layout,
            cancelable ? DisplayType.DEFAULT : DisplayType.TITLE_ONLY, cancelable);

    /// <summary>
    /// With topLevelModal the dialog is found under TopLevelCanvas and that of AskAsync under
    /// DefaultCanvas, so the steps can tell two buttons of the same name apart.
    /// </summary>
    private Task<ReturnValue> AskOnTopAsync() =>
        Dialogs.OpenAsync("Wait!", "Take a spare wick with you?", "Take it", "No need", topLevelModal: true);

    private Task<string> CheckAsync()
    {
        // Turns callbacks into a task. The lambdas share the local isChecked: a tick sets it, and
        // the positive answer reads it only after closing, which gives "Never again" with a tick
        // and "Ask again" without.
        var (outcome, isChecked) = (new TaskCompletionSource<string>(), false);
        Dialogs.Open(
            "Leave the village?", Question, "Set off", "Stay", onNegative: () => outcome.TrySetResult("Stayed"),
            onPositiveAfterClosed: () => outcome.TrySetResult(isChecked ? "Never again" : "Ask again"),
            onCheckboxValueChanged: value => isChecked = value, buttonLayout: ButtonLayout.CHECK_BOX_DIALOG);
        return outcome.Task;
    }

    private async Task<string> RunAsync<T>(string graph, T config, string outcome) where T : class
    {
        // The config is bound under its type T in the container of the graph before its states
        // run, and the outcome is returned only once the graph has closed.
        var opened = await Shell.RunAsync(graph, own => own.BindInstance(config));
        await opened.ClosedAsync(Object.Lifetime);
        return outcome;
    }
}
