namespace Tarnel;

/// <summary>What the screens of the start wait for again and again.</summary>
internal static class BootWaits
{
    /// <summary>Ends when the screen is black.</summary>
    public static Task CoverAsync(
        this UIFade fade, CancellationToken token, float seconds = UIConstant.FADE_DURATION, float delay = 0)
    {
        var covered = new TaskCompletionSource();
        fade.FadeInToBlack(seconds, covered.SetResult, delay);
        return covered.Task.WaitAsync(token);
    }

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
