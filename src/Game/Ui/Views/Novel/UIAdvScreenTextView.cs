using Tarnel.Engine.Tweens;

namespace VkoUI;

/// <summary>A few words in the middle of the screen, which fade in when they are set.</summary>
public sealed partial class UIAdvScreenTextView : UIClassBase
{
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

    public override void OnSet()
    {
        base.OnSet();
        Show();
    }

    public void Show()
    {
        if (_isFadeIn) return;
        text.Label!.Color = entity.backgroundType == BackgroundType.WHITE ? _fontColorBlack : _fontColorWhite;
        (_isFadeIn, _textCanvasGroup.Alpha) = (true, 0);
        FadeTo(1, FadeInTime).Then(OnCompletedShow);
    }

    public void Skip()
    {
        _fade.End();
        _textCanvasGroup.Alpha = 1;
        OnCompletedShow();
    }

    public void Hide()
    {
        _isShow = _isFadeIn = false;
        FadeTo(0, FadeOutTime).Then(() => entity.onCompletedFadeOut?.Invoke());
        _feedIcon?.Out();
    }

    protected override void OnFirstSet() => _touchArea.onClick += OnTap;

    private void OnTap()
    {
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

    private Tween FadeTo(float target, float seconds)
    {
        _fade.End();
        return _fade = World.Tweens
            .Run(
                _textCanvasGroup, _textCanvasGroup.Alpha, target, seconds, static (group, alpha) => group.Alpha = alpha)
            .With(Ease.QuadInOut);
    }

    public partial class Entity
    {
        public BackgroundType backgroundType;

        /// <summary>Takes the place of what a tap does by itself.</summary>
        public Action? onClick;
        public Action? onCompletedFadeIn, onCompletedFadeOut;
    }
}
