namespace VkoUI;

/// <summary>An announcement that takes the whole screen: its movie, then its picture. Each Set begins anew.</summary>
public sealed partial class UILoginAnnouncementView : UIClassBase, ILateUpdate
{
    private const float FadeSeconds = 0.25f;

    [Part] private readonly XIUILoadAssetImage image;
    [Part] private readonly XIUIText title, periodInfoText;
    [Part] private readonly XIUIButtonExtends imageButton;
    [Part] public readonly XIUIVideoPlayer movie;

    [Field] private readonly CanvasGroup _imageContainer, _movieContainer;
    [Field] private readonly UIButton _movieButton, _movieSkipButton;
    [Field] private readonly UITapScreenLabel _tapScreenLabel;

    private Tween _fade;

    public override void OnSet()
    {
        SetTouchEnable(true);
        _fade.End();
        var hasMovie = !string.IsNullOrEmpty(entity.movie.videoPath);
        SetBannerImageVisible(false);
        Show(_movieContainer, hasMovie);
        _movieButton.Object.ActiveSelf = hasMovie;
        _movieSkipButton.Object.ActiveSelf = false;
        if (hasMovie)
        {
            movie.Play();
            return;
        }
        movie.Stop();
        Reveal(_imageContainer, 1);
    }

    public void StopMovie()
    {
        movie.Stop();
        _movieSkipButton.Object.ActiveSelf = false;
        _movieContainer.BlocksTouches = false;
        _imageContainer.Alpha = 1;
        Reveal(_movieContainer, 0);
    }

    public void SetBannerImageVisible(bool isVisible) => Show(_imageContainer, isVisible);

    void ILateUpdate.LateUpdate()
    {
        if (movie.HasEnded) StopMovie();
    }

    protected override void OnFirstSet()
    {
        _movieButton.onClick += () =>
        {
            _movieButton.Object.ActiveSelf = false;
            _movieSkipButton.Object.ActiveSelf = true;
        };
        _movieSkipButton.onClick += StopMovie;
    }

    private static void Show(CanvasGroup group, bool isShown) =>
        (group.Alpha, group.BlocksTouches) = (isShown ? 1 : 0, isShown);

    /// <summary>The picture takes a tap only when the fade that reveals it has ended.</summary>
    private void Reveal(CanvasGroup fading, float alpha)
    {
        _fade.End();
        _fade = World.Tweens.Run(fading, fading.Alpha, alpha, FadeSeconds, static (group, a) => group.Alpha = a)
            .With(Ease.QuadInOut)
            .Then(() => SetBannerImageVisible(true));
        _tapScreenLabel.ShowTapScreenText();
        entity.onMovieStopped?.Invoke();
    }

    public partial class Entity
    {
        /// <summary>Runs when the movie has ended, failed or was skipped, and at once where there is none.</summary>
        public Action? onMovieStopped;
    }
}
