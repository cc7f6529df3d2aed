namespace VkoUI;

/// <summary>Offers a web page.</summary>
public sealed partial class UIWebViewModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends closeButton;
    [Field] public readonly UIWebView webView;

    public override void OnSet()
    {
        base.OnSet();
        webView.LoadURL(entity.url);
    }

    public void HideWebView() => webView.SetVisibility(false);

    protected override void OnFirstSet() => webView.onError += error => entity.onError?.Invoke(error);

    public partial class Entity
    {
        public string? url;
        public Action<string>? onError;
    }
}
