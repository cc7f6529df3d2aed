/*
 * Shows a web address in a window that is taller when there is a title to show, and hands load
 * errors to the caller's entity.
 */
using static VkoUI.UIModalWindowBehaviour;

namespace VkoUI;

/// <summary>Shows a web page.</summary>
public sealed partial class UIWebViewModal : UIModalBase
{
    private const float Height = 900, HeightWithTitle = 980;

    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] private readonly XIUIText title;
    [Field] public readonly UIWebView webView;
    [Field] private readonly UIModalWindowBehaviour _window;

    public override void OnSet()
    {
        _window.ChangeLayoutMode(string.IsNullOrEmpty(entity.title) ? DisplayType.BG_ONLY : DisplayType.TITLE_ONLY);
        _window.Object.Rect.SetSizeDelaY(string.IsNullOrEmpty(entity.title) ? Height : HeightWithTitle);
        // Must come before LoadURL, so that the page is loaded with this entity's function and not
        // the previous one's.
        webView.FillIn = entity.fillIn;
        webView.LoadURL(entity.url);
    }

    public void HideWebView() => webView.SetVisibility(false);

    /// <summary>
    /// The entity is looked up when an error comes, so the current one hears of it.
    /// </summary>
    protected override void OnFirstSet() => webView.onError += error => entity.onError?.Invoke(error);

    public partial class Entity
    {
        public string? url;
        public Func<string, string>? fillIn;
        public Action<string>? onError;
    }
}
