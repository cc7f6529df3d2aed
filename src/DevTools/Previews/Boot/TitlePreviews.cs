/*
 * Shows what a player meets before the game proper: splash, notice, title, agreement, opt-in,
 * region and language. BootPreview is the common base, also for the loading and download previews,
 * and hands out an empty entity unless a controller overrides CreateEntity. Buttons either write
 * to the log, which a check can read, or call the view directly.
 */
namespace VkoUI;

public abstract class BootPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class, new()
{
    protected const string TitleMovie = "MovieTitle/title_movie.usm";

    protected override string Chapter => "Start and title";

    /// <summary>
    /// The new() constraint on TEntity exists for this line. Screens that need no sample data can
    /// inherit it and have an empty body.
    /// </summary>
    protected override TEntity CreateEntity() => new();
}

public sealed class UISplashViewTestController : BootPreview<UISplashView, UISplashView.Entity>;

public sealed class UITitleNoticeViewTestController : BootPreview<UITitleNoticeView, UITitleNoticeView.Entity>
{
    protected override void OnSet() => entity.button.onClick = () => Log("画面タップ");
}

public sealed class UITitleViewTestController : BootPreview<UITitleView, UITitleView.Entity>
{
    /// <summary>
    /// The movie has to be started before its skip button can be clicked. The last check relies on
    /// that button calling PlayAnimation, after which no movie may be playing.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Tap it", "see prompt", "pause 0.2", "click touchArea"),
        CheckLogged("onClick"),
        Step("Play the movie", view.PlayMovie),
        Step("Skip it", "click movieTouchScreen", "click movieSkipButton"),
        Check("The picture is back", () => !view.IsMoviePlaying),
    ];

    /// <summary>
    /// Skipping the movie and watching it to the end both lead to PlayAnimation, so the title
    /// picture returns either way.
    /// </summary>
    protected override UITitleView.Entity CreateEntity() => new()
    {
        id = "100000001",
        version = $"ver.{Application.Version} asset: 3fa9c",
        movie = { videoPath = TitleMovie },
        movieButton = { onClick = view.PlayMovie },
        movieSkipButton = { onClick = view.PlayAnimation },
        onCompletedMovie = view.PlayAnimation,
    };
}

public sealed class UIAgreementModalTestController : BootPreview<UIAgreementModal, UIAgreementModal.Entity>
{
    protected override UIAgreementModal.Entity CreateEntity() => new()
    {
        title = LocalizeTranslator.Translate("General.Agreement"),
        text = LocalizeTranslator.Translate("Other.Agreement.Description") + "\n"
            + LocalizeTranslator.Translate("Other.Agreement.Visit"),
    };

    /// <summary>
    /// The texts are looked up while the entity is built and kept as finished strings. Translating
    /// therefore means building a new entity, not just redrawing the old one.
    /// </summary>
    protected override void Translate() => view.Set(CreateEntity());
}

public sealed class UIOptInModalTestController : BootPreview<UIOptInModal, UIOptInModal.Entity>
{
    protected override UIOptInModal.Entity CreateEntity() =>
        new() { message = LocalizeTranslator.Translate("Other.GdprDescriptionInTitle") };
}

public sealed class UIRegionSelectModalTestController : BootPreview<UIRegionSelectModal, UIRegionSelectModal.Entity>;

public sealed class UILanguageSelectionModalTestController
    : BootPreview<UILanguageSelectionModal, UILanguageSelectionModal.Entity>
{
    protected override UILanguageSelectionModal.Entity CreateEntity() => new() { currentLanguage = TPLanguage.English };
}
