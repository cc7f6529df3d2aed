namespace VkoUI;

/// <summary>One element in the row of an <see cref="XIUIAttributeSelector"/>.</summary>
public sealed partial class XIUIAttributeSelectorIcon : XIUICustomBase
{
    private const float PressedScale = 0.9f;
    private const float ReleaseSeconds = 7 / 60f;

    [Field] private readonly RectTransform _container;
    [Field] private readonly UIButton _button;
    [Field] private readonly UICanvasRendererExtends _highlight, _select;

    private Tween _release;

    [Field] public UIConstant.AttributeType attributeType { get; set; }

    public CanvasGroup canvasGroup => Object.GetOrAdd<CanvasGroup>();

    /// <summary>Its place in the open row.</summary>
    public Vector2 initializePosition { get; private set; }
    public Action? onClick { get; set; }

    /// <summary>Springs back, and is then marked.</summary>
    public void OnPress() => SpringBack().Then(() => _select.SetAlpha(1));

    public void SetSelected(bool isSelected)
    {
        // The mark of an earlier press may still be on its way.
        _release.End(TweenEnd.Complete);
        _select.SetAlpha(isSelected ? 1 : 0);
    }

    public void SetHighlighted(bool isHighlighted) => _highlight.SetAlpha(isHighlighted ? 1 : 0);

    protected override void OnFirstSet()
    {
        initializePosition = rectTransform.AnchoredPosition;
        _button.onDown += () => ShowPressed(true);
        _button.onExit += () => ShowPressed(false);
        _button.onUp += () =>
        {
            SetHighlighted(false);
            SpringBack();
        };
        _button.onClick += () => onClick?.Invoke();
    }

    private void ShowPressed(bool isPressed)
    {
        _container.LocalScale = new Vector3(isPressed ? PressedScale : 1);
        SetHighlighted(isPressed);
    }

    private Tween SpringBack()
    {
        var from = _container.LocalScale;
        _release.End(TweenEnd.Complete);
        return _release = World.Tweens
            .Run(this, from, Vector3.One, ReleaseSeconds, static (icon, scale) => icon._container.LocalScale = scale)
            .With(Ease.QuadInOut);
    }

    public partial class Entity;
}
