namespace Tarnel;

/// <summary>The game's usual notices and questions. Their texts may be labels.</summary>
public static class UsualDialogs
{
    /// <summary>Asks over everything else.</summary>
    public static async Task<bool> ConfirmAsync(
        this UIGenericModalStateFactory dialogs, string title, string question, CancellationToken token,
        string yes = "General.Yes", string no = "General.No") =>
        await dialogs.OpenAsync(Text(title), Text(question), Text(yes), Text(no), topLevelModal: true, token: token)
        == UIGenericModal.ReturnValue.Positive;

    /// <inheritdoc cref="UIGenericModalStateFactory.OpenAlertAsync"/>
    public static Task TellAsync(
        this UIGenericModalStateFactory dialogs, string title, string message, string button,
        CancellationToken token, bool isUnasked = false) =>
        dialogs.OpenAlertAsync(Text(title), Text(message), Text(button), token, isUnasked);

    /// <summary>Tells something for a state, and goes when that ends.</summary>
    /// <param name="onRead">Runs when the player closes it.</param>
    public static SubStateModule Tell(
        this UIGenericModalStateFactory dialogs, VkoStateBehaviour owner, string title, string message,
        string button = "General.OK", Action? onRead = null) =>
        dialogs.Open(UIGenericModal.CreateAlertEntity(Text(title), Text(message), Text(button), onRead), owner);

    /// <summary>Asks for a state, and goes when that ends.</summary>
    /// <param name="aside">How far the window stands beside the middle, where that would cover what it asks about.</param>
    public static SubStateModule Ask(
        this UIGenericModalStateFactory dialogs, VkoStateBehaviour owner, string title, string question,
        Action onYes, Action? onNo = null, float aside = 0)
    {
        var entity = CreateQuestion(title, question, onYes, onNo);
        entity.aside = aside;
        return dialogs.Open(entity, owner);
    }

    /// <param name="insists">
    /// It comes by itself, over everything else: whoever clicks on must see it first, and a tap beside it isn't a no.
    /// </param>
    /// <param name="isYesUsual">Enter says yes too.</param>
    /// <inheritdoc cref="Ask"/>
    public static async Task<bool> AskAsync(
        this UIGenericModalStateFactory dialogs, VkoStateBehaviour owner, string title, string question,
        CancellationToken visit, bool insists = false, bool isYesUsual = false)
    {
        var agrees = false;
        var entity = CreateQuestion(title, question, () => agrees = true);
        (entity.topLevelModal, entity.enableExitOnBackgroundTouched) = (insists, !insists);
        entity.heed = insists ? Heed.Decision : Heed.None;
        entity.isPositiveUsual = isYesUsual;
        await dialogs.Open(entity, owner).ClosedAsync(visit);
        return agrees;
    }

    private static UIGenericModal.Entity CreateQuestion(
        string title, string question, Action onYes, Action? onNo = null) => UIGenericModal.CreateEntity(
        Text(title), Text(question), Text("General.Yes"), Text("General.No"), onYes, onNo);

    private static string Text(string label) => LocalizeTranslator.Translate(label);
}
