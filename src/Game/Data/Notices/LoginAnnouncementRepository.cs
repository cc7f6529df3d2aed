/*
 * Turns the login announcement table into models and picks those to show on the way into the home
 * screen. Each model joins a table row with the release found by its label, which decides when it
 * is open. The two public getters differ in the kind they ask for and share OnShow for the filter
 * and the order.
 */
namespace Tarnel.Repositories;

/// <summary>A picture or a film that is shown on the way into the home screen.</summary>
public sealed class ModelLoginAnnouncement(MasterLoginAnnouncement master, ModelRelease release)
{
    public long MasterLoginAnnouncementId => master.MasterLoginAnnouncementId;
    public string ImagePath => "LoginAnnouncement/" + master.ImagePath;
    public string? MoviePath => master.MoviePath;

    /// <summary>What is played after the film; empty for nothing.</summary>
    public string Bgm => master.Bgm ?? "";

    public HomePackTransition TransitionType => master.TransitionType;
    public long TargetId => master.TargetId;
    public int Priority => master.Priority;
    public bool IsImage => master.LoginAnnouncementType == LoginAnnouncementType.Image;
    public bool IsMovie => master.LoginAnnouncementType == LoginAnnouncementType.Movie;
    public long OpenDateTimeSeconds => release.OpenDateTimeOffset().ToUnixTimeSeconds();
    public bool IsActive => release.IsActive();
    public string CloseAtText => release.CloseAtText();
}

public sealed class LoginAnnouncementRepository : LocalRepository<long, MasterLoginAnnouncement, ModelLoginAnnouncement>
{
    public ModelLoginAnnouncement[] GetImageLoginAnnouncements() => OnShow(announcement => announcement.IsImage);
    public ModelLoginAnnouncement[] GetMovieLoginAnnouncements() => OnShow(announcement => announcement.IsMovie);

    protected override IEnumerable<MasterLoginAnnouncement> Rows() => Masters.LoginAnnouncement.DataList;
    protected override ModelLoginAnnouncement Build(MasterLoginAnnouncement row) =>
        new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelLoginAnnouncement model) => model.MasterLoginAnnouncementId;

    /// <summary>
    /// Activity is checked at each call, not at the load. The pair is compared by priority first
    /// and by opening time on a tie, both descending: (5, 200) comes before (5, 100), and that
    /// before (3, 900).
    /// </summary>
    private ModelLoginAnnouncement[] OnShow(Func<ModelLoginAnnouncement, bool> kind) =>
    [
        .. GetsSync(announcement => announcement.IsActive && kind(announcement))
            .OrderByDescending(announcement => (announcement.Priority, announcement.OpenDateTimeSeconds)),
    ];
}
