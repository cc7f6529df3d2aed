namespace Tarnel;

public static class WebModals
{
    /// <summary>Offers a page in the modal that the graph runs.</summary>
    public static SubStateModule OpenWebModal(this VkoStateBehaviour state, GraphTemplate graph, string url) =>
        state.OpenWith(graph, new WebViewModalConfig { Url = url });

    /// <summary>Over whatever is shown, and across jumps. False while the game can show no dialogs yet.</summary>
    public static bool TryOpenAnywhere(string url)
    {
        if (GameServices.Get<UIGenericModalStateFactory>().ReadyHost is not { } host) return false;
        OpenAsync().Forget();
        return true;

        async Task OpenAsync()
        {
            var graph = await GameServices.Get<GraphLibrary>().LoadAsync("UIWebViewModal");
            var config = new WebViewModalConfig { Url = url, IsTopLevel = true };
            if (host.IsRunning) host.OpenWith(graph, config);
        }
    }
}
