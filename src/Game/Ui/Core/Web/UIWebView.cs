namespace VkoUI;

/// <summary>
/// Stands for a web page in a view: it shows the address, and a button that opens it in the player's browser.
/// </summary>
public sealed class UIWebView : Component, INeedsParts
{
    [Field] private readonly TextLabel _address = null!;
    [Field] private readonly XIUIButton _openButton = null!;

    [Field] public string Url { get; private set; } = "";

    /// <summary>Raised with the address once it is offered.</summary>
    public event Action<string>? onLoaded;

    /// <summary>Raised with the reason where an address is none, or no browser takes it.</summary>
    public event Action<string>? onError;

    /// <summary>An empty address leaves it as it is.</summary>
    public void LoadURL(string? url)
    {
        if (string.IsNullOrEmpty(url)) return;
        var isPage = Browser.PageAt(url) is not null;
        Show(isPage ? url : "");
        SetVisibility(true);
        if (isPage) onLoaded?.Invoke(url);
        else Report($"\"{url}\" is no web address").Forget();
    }

    public void ClearWebView() => Show("");

    public void SetVisibility(bool visible) => Object.ActiveSelf = visible;

    protected override void OnCreate()
    {
        _openButton.OnClick = () =>
        {
            if (!Browser.OpenURL(Url)) onError?.Invoke($"{Url} could not be opened");
        };
        Show(Url);
    }

    private void Show(string url)
    {
        Url = url;

        // The query says nothing to a reader, and may hold the player's token.
        _address.Text = url.Split('?')[0];
        _openButton.isLock = url.Length == 0;
    }

    // Views subscribe after they have given the address.
    private async Task Report(string error)
    {
        await Wait.NextFrame(Object.Lifetime);
        onError?.Invoke(error);
    }
}

/// <summary>What the state of the web page's modal is given.</summary>
public sealed class WebViewModalConfig
{
    public string? Url { get; set; }

    /// <summary>What the page is, for one that opens without having been asked for.</summary>
    public string? Title { get; set; }

    /// <summary>Runs when the modal has gone.</summary>
    public Action? RemoveModal { get; set; }
}
