namespace VkoUI;

/// <summary>Keeps the content of the scroll area on its object as tall as the text in it.</summary>
public sealed class UITextScroll : Component
{
    [Field] private XIUITextExtends? _xiuiText = null;
    [Field] private bool _awakeInitialize = true;

    /// <summary>0 is its own height.</summary>
    [Field] private float _minHeight = 0;

    private bool _isInitialized;
    private float _beforeHeight;

    public void Initialize()
    {
        if (_isInitialized || _xiuiText is null) return;
        _isInitialized = true;
        _xiuiText.onSet = UpdateScrollArea;

        // A view that was hidden may have been set already.
        UpdateScrollArea();
    }

    public void UpdateScrollArea()
    {
        if (_xiuiText?.textObject is not { } text || Get<ScrollArea>() is not { Content: { } content } area) return;
        var (needed, own) = (text.preferredHeight, Object.Rect.Size.Y);
        area.Vertical = needed > own;
        var height = Math.Max(needed, _minHeight > 0 ? _minHeight : own);
        if (height == _beforeHeight) return;
        content.SetSizeDelaY(_beforeHeight = height);
        area.NormalizedPosition = area.NormalizedPosition with { Y = 1 };
    }

    protected override void OnEnable()
    {
        if (_awakeInitialize) Initialize();
    }
}
