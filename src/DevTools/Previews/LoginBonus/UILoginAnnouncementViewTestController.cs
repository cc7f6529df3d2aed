/*
 * Shows a login announcement first as a picture alone and then with a movie, and counts how often
 * the view reports that the movie stopped. A click on the picture calls ShowMovie, which changes
 * the entity and sets it again.
 */
namespace VkoUI;

public sealed class UILoginAnnouncementViewTestController
    : VkoUITestControllerInOutBase<UILoginAnnouncementView, UILoginAnnouncementView.Entity>
{
    /// <summary>
    /// Never reset, so the checks expect running totals: 1 after the first Set without a movie, 2
    /// after the skip.
    /// </summary>
    private int _stops;

    protected override IEnumerable<PageStep> Operations =>
    [
        Check("Without a movie it stops at once", () => _stops == 1),
        Step("Tap the picture", "click imageButton"),
        Check("The movie plays", () => view.movie.IsPlaying),
        Step("Skip it", "click movieButton", "click movieSkipButton"),
        Check("It has stopped once", () => _stops == 2 && !view.movie.IsPlaying),
    ];

    protected override UILoginAnnouncementView.Entity CreateEntity() => new()
    {
        image = "LoginAnnouncement/LanternPond",
        title = "The Lantern Pond",
        periodInfoText = "Until 2021/10/31 03:59 (UTC)",
        imageButton = { onClick = ShowMovie },
        onMovieStopped = () => _stops++,
    };

    /// <summary>
    /// Changes the existing entity in place, so the stop handler stays attached.
    /// </summary>
    private void ShowMovie()
    {
        (entity.image, entity.title) = ("LoginAnnouncement/MemoryDrawer", "The Memory Drawer");
        entity.movie.videoPath = "LoginAnnouncement/MemoryDrawer.usm";
        Set();
    }
}
