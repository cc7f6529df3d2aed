namespace Tarnel;

public static class WebModals
{
    /// <summary>Offers a page in the modal that the graph runs.</summary>
    public static SubStateModule OpenWebModal(this VkoStateBehaviour state, GraphTemplate graph, string url) =>
        state.Open(graph, own => own.BindInstance(new WebViewModalConfig { Url = url }));
}
