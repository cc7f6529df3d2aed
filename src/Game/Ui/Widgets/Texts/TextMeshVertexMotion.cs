using Tarnel.Engine.Text;

namespace VkoUI;

/// <summary>
/// Moves, scales, colours and fades the characters of a label one by one. Its users bring the timing, and call
/// <see cref="OnUpdateCharacter"/> after each change of the text.
/// </summary>
public sealed class TextMeshVertexMotion : Component
{
    private readonly List<CharacterData> _characterDataList = [];
    [Field] private TextLabel? _textComponent;
    private bool _isColorDirty;
    private bool _isAlphaDirty;

    /// <summary>The label on its own object, unless the document names another.</summary>
    public TextLabel TextComponent => _textComponent ??= Object.GetOrAdd<TextLabel>();

    public RectTransform rectTransform => Object.Rect;
    [Spare] public CanvasGroup canvasGroup => field ??= Object.GetOrAdd<CanvasGroup>();

    public void Initialize()
    {
        _characterDataList.Clear();
        TextComponent.ClearMotions();
    }

    /// <summary>The new text stands as it was set until its characters are changed.</summary>
    public void OnUpdateCharacter()
    {
        for (var i = 0; i < _characterDataList.Count; i++) TextComponent.SetMotion(i, new CharacterMotion());
        while (_characterDataList.Count < GetCharacterCount()) _characterDataList.Add(new CharacterData());
    }

    [Spare] public TextLayout GetCachedTextInfo() => TextComponent.Layout;
    public ReadOnlySpan<TextCharacter> GetCharacterInfos() => TextComponent.Layout.Characters;
    public int GetCharacterCount() => GetCharacterInfos().Length;

    /// <summary>Beyond the text, its first or last character.</summary>
    [Spare] public TextCharacter GetCharacterInfo(int index) =>
        GetCharacterCount() is > 0 and var count ? GetCharacterInfos()[Math.Clamp(index, 0, count - 1)] : default;

    public CharacterData? GetCharacterData(int index) => _characterDataList.ElementAtOrDefault(index);

    public void OnChangeScaleByIndex(Vector3 to, int index)
    {
        if (Shown(index) is not { } data) return;
        data.localScale = to;
        Apply(index, data);
    }

    public void OnChangePositionByIndex(Vector3 to, int index)
    {
        if (Shown(index) is not { } data) return;
        data.localPosition = to;
        Apply(index, data);
    }

    /// <param name="color">Four, clockwise from the lower left.</param>
    public void OnChangeColorByIndex(ReadOnlySpan<Color> color, int index)
    {
        if (Shown(index) is not { } data) return;
        _isColorDirty = true;
        color.CopyTo(data.color);
        data.alpha = 1;
        Apply(index, data);
    }

    /// <summary>From the first call on, a character that is moved without an alpha of its own is unseen.</summary>
    public void OnChangeAlphaByIndex(float alpha, int index)
    {
        if (Shown(index) is not { } data) return;
        _isAlphaDirty = true;
        Array.Fill(data.color, Color.White);
        data.alpha = MathF.Round(Math.Clamp(alpha, 0, 1) * 255) / 255;
        Apply(index, data);
    }

    [Spare] public void OnChangeScale(Vector3 to)
    {
        for (var i = 0; i < _characterDataList.Count; i++) OnChangeScaleByIndex(to, i);
    }

    [Spare] public void OnChangePosition(Vector3 to)
    {
        for (var i = 0; i < _characterDataList.Count; i++) OnChangePositionByIndex(to, i);
    }

    [Spare] public void OnChangeColor(ReadOnlySpan<Color> color)
    {
        for (var i = 0; i < _characterDataList.Count; i++) OnChangeColorByIndex(color, i);
    }

    public void OnChangeAlpha(float alpha)
    {
        for (var i = 0; i < _characterDataList.Count; i++) OnChangeAlphaByIndex(alpha, i);
    }

    private CharacterData? Shown(int index) => index < GetCharacterCount() ? GetCharacterData(index) : null;

    private void Apply(int index, CharacterData data)
    {
        var right = Vector3.Transform(Vector3.UnitX, data.localRotation);
        TextComponent.SetMotion(index, new CharacterMotion
        {
            Offset = data.localPosition.AsVector2(),
            Scale = data.localScale.AsVector2(),
            Angle = MathF.Atan2(right.Y, right.X),
            Alpha = _isAlphaDirty ? data.alpha : 1,
            CornerColors = _isColorDirty ? data.color : null,
        });
        // The label can't see that the colours in the array have changed.
        TextComponent.MarkChanged();
    }

    public sealed class CharacterData
    {
        public readonly Color[] color = new Color[4];
        public Vector3 localPosition;
        public Quaternion localRotation = Quaternion.Identity;
        public Vector3 localScale = Vector3.One;
        public float alpha;
    }
}
