namespace VkoUI;

public sealed partial class UISampleWebView : UIClassBase
{
    [Field] private readonly UIWebView _webView;

    public override void OnSet()
    {
        base.OnSet();
        _webView.LoadURL(entity.url);
    }

    public partial class Entity
    {
        public string? url;
    }
}

public sealed class UISampleWebViewTestController : SamplePreview<UISampleWebView, UISampleWebView.Entity>
{
    protected override string About => "Web pages open in the player's browser; the view shows where they are.";

    protected override UISampleWebView.Entity CreateEntity() => new() { url = "https://example.com/orvane/notices" };
}
