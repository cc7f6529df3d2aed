/*
 * Hands the record's url to the web view at every set, null included, so setting the same record
 * again calls LoadURL again.
 */
namespace VkoUI;

public sealed partial class UISampleWebView : UIClassBase
{
    [Field] private readonly UIWebView _webView;

    public override void OnSet() => _webView.LoadURL(entity.url);

    public partial class Entity
    {
        public string? url;
    }
}

public sealed class UISampleWebViewTestController : SamplePreview<UISampleWebView, UISampleWebView.Entity>
{
    protected override string About => "A page that isn't our server's opens in the browser; the view shows where.";

    protected override UISampleWebView.Entity CreateEntity() => new() { url = "https://example.com/orvane/notices" };
}
