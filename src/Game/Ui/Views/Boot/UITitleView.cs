/*
 * Shows the title picture and, while nobody taps, lets a movie take its place. OnFirstSet wires
 * the pan clip's events: the end of the fade-in lets the front container take touches, the start
 * button event turns on the touch area, and the end of the clip calls TakeTurns, which plays the
 * movie or pans again. Update then reports the movie's end through the entity, and PlayAnimation
 * leads back from the movie to the picture.
 */
namespace VkoUI;

/// <summary>The title. Left alone, its picture and its movie take turns.</summary>
public sealed partial class UITitleView : UIClassBase, IUpdate
{
    [Part] private readonly XIUIText id, version;
    [Part] private readonly XIUIButton supportButton, movieButton;
    [Part] private readonly XIUIVideoPlayer movie;
    [Part] private readonly XIUIButton movieSkipButton;

    [Field] private readonly VkoUIButton _touchArea, _movieTouchScreen;
    [Field] private readonly UITitlePanAnimationController _titlePanAnimation;
    [Field] private readonly CanvasGroup _imageContainer, _movieContainer, _frontContainer;

    public bool IsMoviePlaying => movie.IsPlaying;

    public override void OnSet()
    {
        id.Object.ActiveSelf = !string.IsNullOrEmpty(entity.id);
        movieButton.Object.ActiveSelf = !entity.isTutorial;
    }

    public override void In()
    {
        base.In();
        ShowTitleImage(true);
        // Skip raises both clip events at once, so the title can be tapped, and as no clip runs
        // here, none ends to call TakeTurns.
        if (entity.isTutorial) _titlePanAnimation.Skip();
        else _titlePanAnimation.Pan();
    }

    public override void Out()
    {
        base.Out();
        // A clip that ends while the view is going out must not reach TakeTurns and start the
        // movie.
        _titlePanAnimation.onCompletedAnimation = null;
    }

    public void PlayMovie()
    {
        // With no movie path the turn goes straight back to the picture, so the clip repeats.
        if (string.IsNullOrEmpty(entity.movie.videoPath))
        {
            PlayAnimation();
            return;
        }
        _titlePanAnimation.Stop();
        ShowTitleImage(false);
        ShowMovie(true);
        SoundManager.Instance.StopBGM();
        movie.Play();
    }

    /// <summary>Goes back to the picture; its clip brings back the buttons.</summary>
    public void PlayAnimation()
    {
        movie.Stop();
        ShowMovie(false);
        // This must come before Pan: without a clip, Pan raises both events at once and they turn
        // these two on, so clearing them afterwards would leave the title untappable.
        _touchArea.Object.ActiveSelf = _frontContainer.BlocksTouches = false;
        _titlePanAnimation.Pan();
        SoundManager.Instance.PlayTitleBGM();
        ShowTitleImage(true);
    }

    public void ShowTitleImage(bool show) => Show(_imageContainer, show);

    public void ShowMovie(bool show)
    {
        // Hidden whether the movie comes or goes, so that each showing begins without it until the
        // movie's touch screen is tapped.
        movieSkipButton.Object.ActiveSelf = false;
        Show(_movieContainer, show);
    }

    void IUpdate.Update()
    {
        if (movie.HasEnded) entity.onCompletedMovie?.Invoke();
    }

    protected override void OnFirstSet()
    {
        _touchArea.Object.ActiveSelf = _frontContainer.BlocksTouches = false;
        _touchArea.onClick = Tap;
        _movieTouchScreen.onClick += () => movieSkipButton.Object.ActiveSelf = true;
        _titlePanAnimation.onCompletedFadeInAnimation = () => _frontContainer.BlocksTouches = true;
        _titlePanAnimation.onShowStartButton = () => _touchArea.Object.ActiveSelf = true;
        _titlePanAnimation.onCompletedAnimation = TakeTurns;
        AddOutAnimationFinishCallBack(() => entity.onCompletedOutAnimation?.Invoke());
        // Update waits for HasEnded, which a looping movie would not come to.
        movie.MovieController.Loops = false;
        ShowMovie(false);
    }

    /// <summary>Under an open window, or while the player signs in, the picture has another turn.</summary>
    private void TakeTurns()
    {
        if (AndroidBackKeyPresenter.IsUncovered(_touchArea.Object)) PlayMovie();
        else _titlePanAnimation.Pan();
    }

    /// <summary>
    /// Alpha and touches change together, so a group that can't be seen doesn't catch taps.
    /// </summary>
    private static void Show(CanvasGroup group, bool show) => (group.Alpha, group.BlocksTouches) = (show ? 1 : 0, show);

    private void Tap()
    {
        entity.onClick?.Invoke();
        UISoundPlayer.Play(UISoundPlayer.SEList.SYS_GAME_START);
    }

    public partial class Entity
    {
        /// <summary>The opening is still to be played: the picture stands still, and there is no movie.</summary>
        public bool isTutorial;

        [Spare] public long voiceIdentityId;
        public Action? onClick;
        public Action? onCompletedOutAnimation;

        /// <summary>Runs in every frame until the ended movie is stopped.</summary>
        public Action? onCompletedMovie;
    }
}
