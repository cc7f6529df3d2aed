/*
 * Shows a download's progress while a movie plays or tip cards slide by. OnSet picks the frame,
 * rebuilds the cards and fills the bar; SetProgressBar can then be called alone as the download
 * moves on. In tips mode the carousel reports page changes to SlideCardEffectImage, which swaps
 * the cards. In movie mode SetTouchScreenEnabled lets the movie end, and LateUpdate then reports
 * that through OnMovieEnd.
 */
namespace VkoUI;

/// <summary>A download's progress, under a movie or under tips with a card each.</summary>
public sealed partial class UIDownloadView : UIClassBase, ILateUpdate
{
    public enum DisplayType { MOVIE, TIPS }

    private readonly List<CardData> _cards = [];
    /// <summary>
    /// The page whose card is showing now. It must be a valid index into _cards whenever there are
    /// cards, so CreateCards sets it back to 0.
    /// </summary>
    private int _prevIndex;
    private int _pageBeforeSwipe;

    [Part] public readonly XIUIVideoPlayer movie;
    [Part] private readonly XIUIButton skipButton;
    [Part] private readonly XIUIDownloadTipsCarouselRect tips;
    [Part] private readonly XIUIText assetHash;
    [Part] private readonly XIUIGage progressBar;
    [Part] private readonly XIUIText progressStatus;

    [Field] private readonly XIUILoadAssetImage _cardLoader;
    [Field] private readonly XIUIFrame _contentsFrame;
    [Field] private readonly SceneObject _progressBarContainer;
    [Field] private readonly VkoUIButton _movieTouchScreen;

    private bool ShowsMovie => entity.displayType == DisplayType.MOVIE;

    public override void OnSet()
    {
        _contentsFrame.ChangeByIndex((int)entity.displayType);
        skipButton.Object.ActiveSelf = false;
        CreateCards();
        SetProgressBar();
    }

    public override void In()
    {
        base.In();
        if (ShowsMovie) movie.In();
    }

    public override void Out()
    {
        base.Out();
        movie.Out();
    }

    /// <summary>
    /// Writes the status text into the entity from the gauge's value and maximum, so a text that
    /// the caller put there is replaced.
    /// </summary>
    public void SetProgressBar()
    {
        var format = FormatTextTranslateSetting.Default.GetText(FormatTextTranslateSetting.TextType.DOWNLOAD_PROGRESS);
        var gauge = entity.progressBar;
        entity.progressStatus = Wording.Format(format, gauge.value, gauge.max);
        progressBar.Set(gauge);
        progressStatus.Set(entity.progressStatus);
    }

    /// <summary>The download is over: the movie plays to its end, and a tap offers to skip it.</summary>
    public void SetTouchScreenEnabled()
    {
        // Only the movie loses its bar; under tips it stays.
        _progressBarContainer.ActiveSelf = !ShowsMovie;
        // A looping movie would not come to the end that LateUpdate waits for.
        movie.MovieController.Loops = false;
        _movieTouchScreen.Object.ActiveSelf = true;
    }

    void ILateUpdate.LateUpdate()
    {
        if (HasEntity && ShowsMovie && movie.HasEnded) entity.OnMovieEnd?.Invoke();
    }

    protected override void OnFirstSet()
    {
        tips.OnChangePage += SlideCardEffectImage;
        // The page at the start of the drag is kept so that the release can tell a real swipe from
        // one that fell back, which makes no sound.
        tips.OnStartDrag += () => _pageBeforeSwipe = tips.GetCurrentPageIndex();
        tips.OnRelease += () =>
        {
            if (tips.GetCurrentPageIndex() != _pageBeforeSwipe) UISoundPlayer.Play(UISoundPlayer.SEList.SYS_TAP_SLIDE);
        };
        // Off until SetTouchScreenEnabled, so a tap during the download can't bring up the skip
        // button.
        _movieTouchScreen.Object.ActiveSelf = false;
        _movieTouchScreen.onClick += () => skipButton.Object.ActiveSelf = true;
    }

    private void CreateCards()
    {
        // The old copies go first, as OnSet may run again and would else stack new cards on them.
        foreach (var card in _cards) card.Group.Object.Destroy();
        _cards.Clear();
        _prevIndex = 0;
        foreach (var tip in entity.tips ?? [])
        {
            var card = _cardLoader.Object.Copy(_cardLoader.Object.Parent);
            card.ActiveSelf = true;
            card.Get<XIUILoadAssetImage>()!.Set(tip.cardPath);
            _cards.Add(new CardData(card.GetOrAdd<CanvasGroup>()));
            // Only the first card starts visible, which matches _prevIndex being 0.
            _cards[^1].Group.Alpha = _cards.Count == 1 ? 1 : 0;
        }
    }

    private void SlideCardEffectImage()
    {
        var (page, last) = (tips.GetCurrentPageIndex(), _cards.Count - 1);
        // Without cards last is -1, so any page from 0 up returns here before the list is read.
        if (page == _prevIndex || page > last) return;
        // A jump over the whole length is a step across the ends, and its direction is turned
        // round. With four cards, 3 to 0 is a distance of 3, so it counts as forward although the
        // number falls.
        var wraps = Math.Abs(page - _prevIndex) == last;
        var toNext = page > _prevIndex != wraps;
        _cards[page].SlideIn(toNext);
        _cards[_prevIndex].SlideOut(toNext);
        _prevIndex = page;
    }

    private sealed record CardData(CanvasGroup Group)
    {
        private const float MOVE_VALUE = 100;

        public void SlideIn(bool toNext)
        {
            // Ends the card's running tweens, so that a quick second swipe doesn't leave two of
            // them moving the same card.
            Group.World.Tweens.EndOf(Group);
            // Last among its siblings, while SlideOut puts the leaving card first.
            Group.Object.SiblingIndex = int.MaxValue;
            Fade(0, 1, 1 / 6f).With(Ease.QuadOut);
            Move(toNext ? MOVE_VALUE : -MOVE_VALUE, 0, 0.5f).With(Ease.QuartOut);
        }

        public void SlideOut(bool toNext)
        {
            Group.World.Tweens.EndOf(Group);
            Group.Object.SiblingIndex = 0;
            // Starts from the present alpha and position, not from fixed ones, since the card may
            // still be on its way in. It is gone in half the time that the new one takes to fade
            // in.
            Fade(Group.Alpha, 0, 1 / 12f).With(Ease.QuadIn);
            Move(Group.Object.Rect.AnchoredPosition.X, toNext ? -MOVE_VALUE : MOVE_VALUE, 1 / 12f).With(Ease.QuadIn);
        }

        private Tween Fade(float from, float to, float seconds) =>
            Group.World.Tweens.Run(Group, from, to, seconds, static (card, alpha) => card.Alpha = alpha);

        private Tween Move(float from, float to, float seconds) => Group.World.Tweens.Run(
            Group, from, to, seconds,
            static (card, x) => card.Object.Rect.AnchoredPosition = card.Object.Rect.AnchoredPosition with { X = x });
    }

    public partial class Entity
    {
        public DisplayType displayType;

        /// <summary>Runs in every frame once the movie has ended.</summary>
        public Action? OnMovieEnd;
    }
}
