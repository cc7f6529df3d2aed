namespace Tarnel;

/// <summary>Offers the page of the <see cref="WebViewModalConfig"/> that its opener has bound.</summary>
public sealed class UIWebViewModalState : ModalState<UIWebViewModal>
{
    [Inject] private readonly WebViewModalConfig _config = null!;
    [Inject] private readonly ErrorDialogs _dialogs = null!;

    private TopLevelLayer? _layer;

    protected override Canvas? canvas => _config.IsTopLevel ? (_layer = World.Only<TopLevelLayer>()).Enter() : null;

    protected override void Show()
    {
        // The query may hold the player's token.
        DefaultLogger.Log($"[UIWebViewModalState] LoadURL: {_config.Url?.Split('?')[0]}");
        view.Initialize(new UIWebViewModal.Entity
        {
            url = _config.Url,
            fillIn = FillIn,
            title = _config.Title,
            onError = Fail,
            closeButton = { onClick = Close },
            modal = { onClickBackground = Close },
        });
    }

    protected override void OnClosed()
    {
        _layer?.Leave();
        _config.RemoveModal?.Invoke();
        PrefsRepository.Store.Flush();
    }

    private static string FillIn(string page) => page.Replace(
        "{next week}", PlayerClock.DateAndTime(DateTimeService.NextWeek(UserQuestEpisodeTicket.FirstDayOfWeek)));

    private void Close()
    {
        if (IsRunning) view.HideWebView();
        Exit();
    }

    private void Fail(string error)
    {
        Log.Warning(error.Split('?')[0]);
        Close();
        _dialogs.AlertAsync("Error.Error", "Error.WebViewError", "General.Close").Forget();
    }
}
