namespace VkoUI;

/// <summary>
/// Shows the picture that an id names, in the image on its object. Without an image the id names a document, whose
/// objects are made below it.
/// </summary>
public class XIUILoadAssetImage : XIUIData, IPart<string?>
{
    private AssetImageLoaderBase? _loader;
    private (string Id, string Format, int Index)? _loaded;
    private SceneObject? _progress;
    private bool _isCreated;
    private bool _isWanted;

    /// <summary>Turns the id into an address, such as "Thumbnail/Item/{0}".</summary>
    [Field] public string loadFormat { get; set; } = "{0}";

    /// <summary>Whether the picture has a variant for each language.</summary>
    [Field] public bool isLocalized { get; set; }

    /// <summary>Writing it loads nothing.</summary>
    [Field] public string loadId { get; set; } = "";

    [Field] public bool awakeOnLoad { get; set; }
    [Field] public bool setNativeSize { get; set; }

    /// <summary>Whether the address names a sheet, of which <see cref="indexSprite"/> is shown.</summary>
    [Field] public bool isMultipleSprite { get; set; }

    [Field] public int indexSprite { get; set; }

    /// <summary>What is shown while it loads.</summary>
    [Field] public Template? progressTemplate { get; set; }

    /// <summary>Stands in until the first picture has come.</summary>
    [Field(Owns = true)] public SceneObject? emptyObject { get; set; }

    public Image? image => Get<Image>();
    public RawImage? rawImage => Get<RawImage>();

    /// <summary>What was made from a document.</summary>
    public SceneObject? displayObject { get; private set; }

    /// <summary>Runs when what was asked for is shown, or has turned out to be missing.</summary>
    public Action? onComplete { get; set; }

    public Func<SceneObject, float>? getDisplayObjectScaleFunc { get; set; }

    public void Set(string? id)
    {
        loadId = id ?? "";
        if (_loaded != (loadId, loadFormat, indexSprite)) Load();
        else if (_loader?.asset is not null) onComplete?.Invoke();
    }

    /// <summary>Loads <see cref="loadId"/>; a part that has never been shown does so when it is.</summary>
    public void Load()
    {
        _isWanted = true;
        if (!_isCreated) return;
        Clear();
        _loaded = (loadId, loadFormat, indexSprite);

        // The picture before is let go afterwards: it may be the same one.
        var before = _loader;
        _loader = null;
        if (loadId.Length > 0) Begin();
        before?.Unload();
    }

    public bool IsLoading => _loaded is not null && _loader is { asset: null };

    /// <summary>Shows a sprite or a document that the caller holds.</summary>
    public void SetAsset(object? asset)
    {
        if (asset is null) return;
        UnLoadForce();
        _isWanted = false;
        Show(asset);
    }

    public void UnLoadForce()
    {
        Clear();
        _loader?.Unload();
        (_loader, _loaded) = (null, null);
    }

    protected override void OnCreate()
    {
        _isCreated = true;
        if (image is { Sprite: null } empty) empty.Enabled = false;
        if (awakeOnLoad || _isWanted) Load();
    }

    protected override void OnDestroy() => _loader?.Unload();

    protected virtual void OnShown() { }

    private void Begin()
    {
        _progress = progressTemplate?.Create(Object);
        var path = TextFormatUtil.FormatIgnoreErrorFormat(loadFormat, loadId);
        if (isLocalized) path = L10NPathResolver.LPath(path);

        var loader = _loader = new SelectableAssetImageLoader();
        loader.onComplete = () => Show(loader.asset ?? World.Sprites.Missing);
        loader.onError = GiveUp;
        if (image is null && rawImage is null) loader.Load<Template>(path);
        else if (isMultipleSprite) loader.LoadMultipleSprite(path, indexSprite);
        else loader.Load<Sprite>(path);
    }

    /// <summary>A document has no placeholder. The next Set asks for it again.</summary>
    private void GiveUp()
    {
        Clear();
        _loaded = null;
        onComplete?.Invoke();
    }

    private void Clear()
    {
        if (image is { } shown) (shown.Sprite, shown.Enabled) = (null, false);
        if (rawImage is { } raw) (raw.Texture, raw.Enabled) = (null, false);
        displayObject?.DestroyNow();
        _progress?.DestroyNow();
        (displayObject, _progress) = (null, null);
    }

    private void Show(object asset)
    {
        Clear();
        if (asset is Sprite sprite && (image is not null || rawImage is not null))
        {
            ShowPicture(sprite);
        }
        else if (asset is Template template)
        {
            displayObject = template.Create(Object);
            if (getDisplayObjectScaleFunc is { } scale)
                displayObject.Transform.LocalScale = new Vector3(scale(displayObject));
        }
        else
        {
            DefaultLogger.LogError($"[XIUILoadAssetImage] originAssetのタイプが想定外です {asset}");
        }
        emptyObject?.ActiveSelf = false;
        OnShown();
        onComplete?.Invoke();
    }

    private void ShowPicture(Sprite sprite)
    {
        if (image is { } shown) (shown.Sprite, shown.Enabled) = (sprite, true);
        else if (rawImage is { } raw) (raw.Texture, raw.Area, raw.Enabled) = (sprite.Texture, sprite.Uv, true);
        if (setNativeSize) Object.Rect.Size = sprite.Size;
    }
}
