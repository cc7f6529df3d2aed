/*
 * Shows the loading and download screens with invented progress, tips and texts, without
 * downloading anything. The controllers build on BootPreview, which supplies an empty entity where
 * none is given and the path of the title movie. The download view is the only one that changes
 * while it is shown: Load moves its bar frame by frame, and ShowMovie switches it from tips to the
 * movie.
 */
namespace VkoUI;

public sealed class UILoadingShortTestController : BootPreview<UILoadingShort, UILoadingShort.Entity>;

public sealed class UILoadingLongTestController : BootPreview<UILoadingLong, UILoadingLong.Entity>
{
    /// <summary>
    /// The expected text follows from the max of 250 in CreateEntity, so the two must be changed
    /// together.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
        [Step("The bar fills", "expect progressStatus \"250.00MB/250.00MB\"")];

    protected override UILoadingLong.Entity CreateEntity() => new()
    {
        title = "Bread is also armour",
        details = "Nobody fights well hungry. Take a loaf along; it is warm for two stages at least.",
        progressBar = { max = 250 },
    };
}

public sealed class UIDownloadConfirmModalTestController
    : BootPreview<UIDownloadConfirmModal, UIDownloadConfirmModal.Entity>
{
    protected override UIDownloadConfirmModal.Entity CreateEntity() =>
        new() { title = LocalizeTranslator.Translate("Other.DataDownloadConfirm"), downloadSize = 128 };
}

public sealed class UIDownloadViewTestController : BootPreview<UIDownloadView, UIDownloadView.Entity>
{
    private const int LoadFrames = 120;

    /// <summary>
    /// The movie must be showing before it can be skipped, and the click on its touch screen comes
    /// before the one on the skip button.
    /// </summary>
    protected override IEnumerable<PageStep> Operations =>
    [
        Step("Turn the page", "click tips/rightArrow", "pause 0.6"),
        Await("Load", Load),
        Step("Show the movie", ShowMovie),
        Step("Skip it", "click movieTouchScreen", "click skipButton"),
        CheckLogged("SkipMovie"),
    ];

    protected override UIDownloadView.Entity CreateEntity() => new()
    {
        displayType = UIDownloadView.DisplayType.TIPS,
        assetHash = "3fa9c → 71be0",
        progressBar = { max = 128, value = 48 },
        movie = { videoPath = TitleMovie },
        skipButton = { onClick = () => Log("SkipMovie") },
        tips =
        [
            Tip("Suvi", "Rows the night ferry, and knows the river by its sound."),
            Tip("Fenna", "Knows every bird of the marsh by its cough."),
            Tip("Pell", "Carries the letters, and is there before the news."),
        ],
    };

    protected override void OnSetViewUpdateAfter() => view.SetTouchScreenEnabled();

    private static XIUIDownloadTips.Entity Tip(string name, string text) =>
        new() { title = name, text = text, cardPath = $"ImageAssets/Thumb/Character/{name}/card" };

    private void ShowMovie()
    {
        // The display type has to be in the entity before Set passes it on, and the movie is
        // started only once the view has switched to it.
        entity.displayType = UIDownloadView.DisplayType.MOVIE;
        Set();
        view.movie.Play();
    }

    private async Task Load()
    {
        // The counter is a float so that the division below keeps its fraction: frame 60 gives
        // 0.5, where integers would give 0 until the last frame. Counting from 1 up to and
        // including LoadFrames makes the bar end at exactly 1.
        for (var frame = 1f; frame <= LoadFrames; frame++)
        {
            entity.progressBar.par = frame / LoadFrames;
            view.SetProgressBar();
            await Wait.NextFrame(Object.Lifetime);
        }
    }
}
