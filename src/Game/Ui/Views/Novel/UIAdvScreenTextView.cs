namespace VkoUI;

/// <summary>
/// A few words over the whole screen, which fade in when they are set: letter by letter, where their label has an
/// <see cref="AdvFadeTypewriterText"/>.
/// </summary>
public sealed partial class UIAdvScreenTextView : UIClassBase
{
    /// <summary>Left free at the upper edge.</summary>
    private const float PlaceNameHeight = 72;

    public enum BackgroundType { BLACK, WHITE }

    [Part] private readonly XIUIText text;

    [Field] private readonly CanvasGroup _textCanvasGroup;
    [Field] private readonly UIButton _touchArea;
    [Field] private readonly AdvTalkWindowFeedIcon? _feedIcon;
    [Field] private Color _fontColorWhite = Color.White, _fontColorBlack = Color.Black;

    private Tween _fade;
    private bool _isShow, _isFadeIn;

    [Field] public float FadeInTime { get; set; } = 1;
    [Field] public float FadeOutTime { get; set; } = 1;

    private AdvFadeTypewriterText? Letters => text.Get<AdvFadeTypewriterText>();

    public override void OnSet()
    {
        var band = _textCanvasGroup.Object.Rect;
        band.Pivot = band.AnchorMin = band.AnchorMax = new Vector2(0.5f, entity.isAbove ? 1 : 0);
        band.AnchoredPosition = new Vector2(0, entity.isAbove ? -PlaceNameHeight : 0);
        Letters?.SpeedRatio = entity.TypewriterSpeedRatio;
        Show();
    }

    public void Show()
    {
        if (_isFadeIn) return;
        Letters?.Play();
        text.Label!.Color = entity.backgroundType == BackgroundType.WHITE ? _fontColorBlack : _fontColorWhite;
        (_isFadeIn, _textCanvasGroup.Alpha) = (true, 0);
        var seconds = Math.Max(FadeInTime, Letters?.Seconds ?? 0);
        _fade.End();
        _fade = World.Tweens.Run(this, 0, seconds, seconds, static (view, elapsed) => view._textCanvasGroup.Alpha =
            Ease.QuadInOut.At(Math.Min(elapsed / view.FadeInTime, 1))).With(Ease.Linear).Then(OnCompletedShow);
    }

    public void Skip()
    {
        _fade.End();
        _textCanvasGroup.Alpha = 1;
        Letters?.Last();
        OnCompletedShow();
    }

    public void Hide()
    {
        _isShow = _isFadeIn = false;
        _fade.End();
        _fade = World.Tweens
            .Run(_textCanvasGroup, _textCanvasGroup.Alpha, 0, FadeOutTime, static (group, alpha) => group.Alpha = alpha)
            .With(Ease.QuadInOut).Then(() => entity.onCompletedFadeOut?.Invoke());
        _feedIcon?.Out();
    }

    protected override void OnFirstSet() => _touchArea.onClick += OnTap;

    /// <summary>Who is faster than the letters and their band wants to see all of them first.</summary>
    private void OnTap()
    {
        if (_isFadeIn && Letters is not null)
        {
            Skip();
            return;
        }
        if (_isShow) UISoundPlayer.Play(UISoundPlayer.SEList.EVENT_PAGE_FEED);
        if (entity.onClick is { } own) own();
        else if (_isFadeIn) Skip();
        else if (_isShow) Hide();
    }

    private void OnCompletedShow()
    {
        (_isShow, _isFadeIn) = (true, false);
        _feedIcon?.In();
        entity.onCompletedFadeIn?.Invoke();
    }

    public partial class Entity
    {
        public BackgroundType backgroundType;

        /// <summary>At the upper edge, where what is talked about lies low in the picture.</summary>
        public bool isAbove;

        public int TypewriterSpeedRatio = 1;

        /// <summary>Takes the place of what a tap does by itself.</summary>
        public Action? onClick;
        public Action? onCompletedFadeIn, onCompletedFadeOut;
    }
}
