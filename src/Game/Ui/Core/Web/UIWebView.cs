using System.Text;

namespace VkoUI;

/// <summary>
/// Shows a page of our server inside a view. For any other address it shows a button that opens the player's browser.
/// The back key leads from a page to the one whose link was followed.
/// </summary>
public sealed class UIWebView : Component, INeedsParts, IBackKeyTarget
{
    [Field] private readonly ScrollArea _page = null!;
    [Field] private readonly PageSheet _sheet = null!;
    [Field] private readonly SceneObject _outside = null!, _loading = null!;
    [Field] private readonly TextLabel _address = null!;
    [Field] private readonly XIUIButton _openButton = null!;

    private readonly Stack<string> _before = [];
    private int _loads;

    public string Url { get; private set; } = "";

    /// <summary>Fills in what a page of ours leaves open, beside the player's keys.</summary>
    public Func<string, string>? FillIn { get; set; }

    /// <summary>Raised with the address once its page is shown or offered.</summary>
    public event Action<string>? onLoaded;

    /// <summary>
    /// Raised with the reason where an address is none, its page doesn't come or no browser takes it.
    /// </summary>
    public event Action<string>? onError;

    /// <summary>An empty address leaves it as it is. A later page takes the place of one that still loads.</summary>
    public void LoadURL(string? url)
    {
        if (string.IsNullOrEmpty(url)) return;
        _before.Clear();
        Load(url);
    }

    bool IBackKeyTarget.TryPress()
    {
        if (!_before.TryPop(out var before)) return false;
        Load(before);
        return true;
    }

    [Spare] public void ClearWebView()
    {
        _before.Clear();
        (Url, _loads, _loading.ActiveSelf) = ("", _loads + 1, false);
        Show([], isOutside: false);
    }

    public void SetVisibility(bool visible) => Object.ActiveSelf = visible;

    protected override void OnCreate()
    {
        _sheet.Followed += Follow;
        _openButton.OnClick = () =>
        {
            if (!Browser.OpenURL(Url)) onError?.Invoke($"{Url} could not be opened");
        };
    }

    private void Load(string url)
    {
        SetVisibility(true);
        _loading.ActiveSelf = true;
        LoadAsync(Url = url, ++_loads).Forget();
    }

    private async Task LoadAsync(string url, int load)
    {
        // Views subscribe after they have given the address.
        await Wait.NextFrame(Object.Lifetime);
        try
        {
            var page = Browser.PageAt(url) ?? throw new InvalidDataException($"\"{url}\" is no web address");
            var isOurs = Browser.IsOurs(page);
            var request = new WebRequest(page, TransportSettings.Current.Timeout)
                { Headers = { ["Accept-Language"] = TPLanguage.CurrentLanguage.Code } };
            var blocks = isOurs ? await ReadAsync(request, World) : [];
            if (!this.Exists() || load != _loads) return;
            Show(blocks, !isOurs);
            ScrollTo(page.Fragment);
            onLoaded?.Invoke(url);
        }
        catch (Exception e) when (e is HttpRequestException or InvalidDataException)
        {
            if (this.Exists() && load == _loads) onError?.Invoke(e.Message);
        }
        finally
        {
            if (this.Exists() && load == _loads) _loading.ActiveSelf = false;
        }
    }

    private async Task<IReadOnlyList<PageBlock>> ReadAsync(WebRequest request, World world)
    {
        var answer = await world.Outside.Run(request.SendAsync);
        if (answer.Status != 200)
            throw new HttpRequestException($"HTTP {answer.Status} for {request.Address.AbsolutePath}");
        // Some keys have a name in each language, and only the game's own thread has the texts.
        var page = KeyNames.FillIn(Encoding.UTF8.GetString(answer.Body), world.Input.Actions.Bindings);
        page = FillIn?.Invoke(page) ?? page;
        return await world.Outside.Run(() => PageDocument.Parse(page));
    }

    private void Show(IReadOnlyList<PageBlock> blocks, bool isOutside)
    {
        (_outside.ActiveSelf, _page.Object.ActiveSelf) = (isOutside, !isOutside);
        _sheet.Show(blocks);

        // The query says nothing to a reader, and may hold the player's token.
        _address.Text = Url.Split('?')[0];
    }

    private void Follow(string address)
    {
        if (!Uri.TryCreate(Url, UriKind.Absolute, out var here) || !Uri.TryCreate(here, address, out var target))
            return;
        if (address.StartsWith('#')) ScrollTo(target.Fragment);
        else if (Browser.IsOurs(target))
        {
            _before.Push(Url);
            Load(target.AbsoluteUri);
        }
        else Browser.OpenURL(target.AbsoluteUri);
    }

    private void ScrollTo(string fragment)
    {
        // Headings without an anchor answer to the empty one.
        var anchor = Uri.UnescapeDataString(fragment.TrimStart('#'));
        var top = anchor == "" ? 0 : _sheet.Find(anchor) ?? 0;
        var most = Math.Max(0, _sheet.Object.Rect.Size.Y - _page.View.Size.Y);
        _page.Stop();
        _sheet.Object.Rect.AnchoredPosition = new(0, Math.Min(top, most));
    }
}

/// <summary>What the state of the web page's modal is given.</summary>
public sealed class WebViewModalConfig
{
    /// <summary>For a page that must stay above the screens that come after it.</summary>
    public bool IsTopLevel { get; set; }

    public string? Url { get; set; }

    /// <summary>What the page is, for one that opens without having been asked for.</summary>
    public string? Title { get; set; }

    /// <summary>Runs when the modal has gone.</summary>
    public Action? RemoveModal { get; set; }
}
