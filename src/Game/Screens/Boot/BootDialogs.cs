namespace Tarnel;

/// <summary>The questions and notices of the start, which lie over the cover.</summary>
internal static class BootDialogs
{
    /// <summary>Asks over everything else. Its texts may be labels.</summary>
    public static async Task<bool> ConfirmAsync(
        this UIGenericModalStateFactory dialogs, string title, string question, CancellationToken token,
        string yes = "General.Yes", string no = "General.No") =>
        await dialogs.OpenAsync(Text(title), Text(question), Text(yes), Text(no), topLevelModal: true, token: token)
        == UIGenericModal.ReturnValue.Positive;

    /// <summary>Tells over everything else. Its texts may be labels.</summary>
    public static Task TellAsync(
        this UIGenericModalStateFactory dialogs, string title, string message, string button,
        CancellationToken token) =>
        dialogs.OpenAlertAsync(Text(title), Text(message), Text(button), token);

    private static string Text(string label) => LocalizeTranslator.Translate(label);
}
