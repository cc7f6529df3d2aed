using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>The game's text part: it has colour schemes and may fall back on its document's text.</summary>
public class XIUITextExtends : XIUIText
{
    public enum ColorType { DEFAULT, DEFAULT2, POSITIVE, NEGATIVE, EXTRA, DISABLE, POSITIVE2, NEGATIVE2 }

    // The looks "schemes" and "inkSchemes" put the palette's colours in their place.
    [Field] private Color _defaultColor = FontColor.DEFAULT_WHITE;
    [Field] private Color _default2Color = FontColor.DEFAULT_BLOWN;
    [Field] private Color _positiveColor = Color.FromBytes(132, 255, 116);
    [Field] private Color _negativeColor = FontColor.NEGATIVE;
    [Field] private Color _extraColor = FontColor.EXTRA;
    [Field] private Color _disableColor = FontColor.DISABLE;
    [Field] private Color _positive2Color = FontColor.POSITIVE2;
    [Field] private Color _negative2Color = FontColor.NEGATIVE2;

    private string? _initializeText;

    [Field] public ColorType colorType { get; private set; }

    /// <summary>Whether an empty text stays empty; else the text of the document shows.</summary>
    [Field] public bool resetDefaultText { get; set; } = true;

    [Field] public StyleFormat.Type type { get; set; }

    /// <summary>Runs after every Set.</summary>
    public Action? onSet { get; set; }

    public override void Set(string? text)
    {
        CaptureDefault();
        base.Set(!resetDefaultText && string.IsNullOrEmpty(text) ? _initializeText : text);
        onSet?.Invoke();
    }

    public override void Set(int num)
    {
        base.Set(num);
        onSet?.Invoke();
    }

    public override void Set(int[]? numList)
    {
        base.Set(numList);
        onSet?.Invoke();
    }

    public void SetColor(ColorType scheme)
    {
        colorType = scheme;
        OnChangeColor();
    }

    public void OnChangeColor()
    {
        if (Label is not { } label) return;
        label.Color = colorType switch
        {
            ColorType.DEFAULT => _defaultColor,
            ColorType.DEFAULT2 => _default2Color,
            ColorType.POSITIVE => _positiveColor,
            ColorType.NEGATIVE => _negativeColor,
            ColorType.EXTRA => _extraColor,
            ColorType.DISABLE => _disableColor,
            ColorType.POSITIVE2 => _positive2Color,
            ColorType.NEGATIVE2 => _negative2Color,
            _ => label.Color,
        };
    }

    public void OnUpdateFormatText()
    {
        if (StyleFormat.GetFormat(type) is { Length: > 0 } format) FormatText = format;
    }

    protected override void OnCreate()
    {
        OnUpdateFormatText();
        CaptureDefault();
        base.OnCreate();
    }

    private void CaptureDefault()
    {
        if (!resetDefaultText) _initializeText ??= Label?.DocumentText();
    }
}
