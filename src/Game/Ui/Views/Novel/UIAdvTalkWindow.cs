using Tarnel.Engine.Text;

namespace VkoUI;

/// <summary>
/// The window in which lines are typed: beside portraits, with a face of its own in the field, or as a subtitle.
/// </summary>
public sealed partial class UIAdvTalkWindow : UIClassBase
{
    public enum WindowType { ADV, FADV, MOVIE_SUBTITLES }

    private const float FADV_POSITION = 266;
    private const float TYPEWRITER_NORMAL_SPEED = 0.01f;
    private const int TYPEWRITER_NUM_WORD_BY_FRAME = 4;

    [Part] public readonly XIUIAdvTalkWindow talkWindow;
    [Part] public readonly XIUIText name, text;

    [Field] private readonly RectTransform _texts;
    [Field] private readonly SceneObject _bgs, _namePlate, _thumbFrame, _thumb;
    [Field] private readonly NormalTypewriterText _typewriterText;

    private UIAdvCharacter? _guest;
    private SceneObject? _guestHome;
    private bool _stateIn, _stateOut;

    /// <summary>From the end of its coming in until it is told to go.</summary>
    public bool IsShowing { get; private set; }

    /// <summary>While it holds, taps don't reach the record.</summary>
    public bool pauseTouch { get; set; }

    private bool IsSubtitle => entity.windowType == WindowType.MOVIE_SUBTITLES;

    public bool IsAnimInState() => _stateIn || IsShowing;

    [Spare] public void resumeTouch()
    {
        pauseTouch = false;
        entity.onClick?.Invoke();
    }

    /// <summary>Fills the list with the pages that a text takes in a window of that type.</summary>
    public void GetPages(string whole, List<string> pages, WindowType type = WindowType.ADV)
    {
        pages.Clear();
        var offset = _texts.OffsetMin;
        Indent(type);
        talkWindow.GetPages(whole, pages);
        _texts.OffsetMin = offset;
    }

    /// <summary>Takes a portrait into the frame for faces, and sends the one before back, hidden.</summary>
    /// <param name="offset">Metres from the middle of its head.</param>
    public void ShowThumb(UIAdvCharacter? portrait, Vector2 offset = default)
    {
        if (_guest.Exists() && _guest != portrait && _guest.Object.Parent == _thumb)
        {
            _guest.canvasGroup.Alpha = 0;
            _guest.GetController()?.GetRenderer()?.SetRenderCameraEnabled(false);
            if (_guestHome.Exists()) _guest.Object.SetParent(_guestHome);
        }
        _guest = portrait;
        _thumbFrame.ActiveSelf = portrait is not null;
        if (portrait?.GetController()?.GetRenderer() is not { } renderer) return;
        if (portrait.Object.Parent != _thumb) _guestHome = portrait.Object.Parent;
        portrait.Object.SetParent(_thumb);
        (portrait.Transform.LocalPosition, portrait.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        portrait.canvasGroup.Alpha = 1;
        renderer.FrameFace(offset);
        renderer.SetRenderCameraEnabled(true);
    }

    public override void OnSet()
    {
        Indent(entity.windowType);
        _bgs.ActiveSelf = !IsSubtitle;
        _namePlate.ActiveSelf = !IsSubtitle && !string.IsNullOrWhiteSpace(entity.name);
        _typewriterText.label.Horizontal = IsSubtitle ? HorizontalAlign.Center : HorizontalAlign.Left;
        _typewriterText.label.Vertical = IsSubtitle ? VerticalAlign.Bottom : VerticalAlign.Top;
        _typewriterText.waitTimeByFrame = IsSubtitle ? 0 : TYPEWRITER_NORMAL_SPEED;
        _typewriterText.numWordByFrame = TYPEWRITER_NUM_WORD_BY_FRAME * entity.TypewriterSpeedRatio;
        talkWindow.feedIcon.SetVisible(!IsSubtitle);
        SetInAnimationStateName(IsSubtitle ? "SubtitleIn" : "In");
        SetOutAnimationStateName(IsSubtitle ? "SubtitleOut" : "Out");
        if (IsShowing) talkWindow.PlayTypewriter();
    }

    public override void In()
    {
        if (_stateIn || talkWindow.statePlay) return;

        // An Out that is cut short must not turn the page of the line that comes now.
        (_stateIn, _stateOut) = (true, false);
        _typewriterText.First();
        entity.OnStartInAnimation?.Invoke();
        base.In();
        if (IsSubtitle) BeginTyping();
    }

    public override void InAnimationFinish()
    {
        base.InAnimationFinish();
        if (!_stateIn) return;
        _stateIn = false;
        BeginTyping();
        entity.OnEndInAnimation?.Invoke();
    }

    public override void Out()
    {
        (IsShowing, _stateIn, _stateOut) = (false, false, true);
        entity.OnStartOutAnimation?.Invoke();
        talkWindow.Hide();
        base.Out();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        canvasGroup.BlocksTouches = false;
        AddOutAnimationFinishCallBack(OnCompletedOutAnimation);
    }

    protected override void OnFirstSet() => talkWindow.SetOnTouchCallback(() =>
    {
        if (!pauseTouch) entity.onClick?.Invoke();
    });

    private void Indent(WindowType type) =>
        _texts.OffsetMin = _texts.OffsetMin with { X = type == WindowType.FADV ? FADV_POSITION : 0 };

    private void BeginTyping()
    {
        if (IsShowing) return;
        IsShowing = true;
        talkWindow.PlayTypewriter();
    }

    private void OnCompletedOutAnimation()
    {
        if (!_stateOut || IsDestroyed) return;
        _stateOut = false;
        entity.OnEndOutAnimation?.Invoke();
    }

    public partial class Entity
    {
        public WindowType windowType = WindowType.FADV;
        public Action? onClick;
        public Action? OnStartInAnimation, OnEndInAnimation, OnStartOutAnimation, OnEndOutAnimation;
        public int TypewriterSpeedRatio = 1;
    }
}
