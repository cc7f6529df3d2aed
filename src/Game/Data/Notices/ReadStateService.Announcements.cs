/*
 * Works out which forced notices and login announcements the player has yet to see, and records
 * them once seen. The Fetch methods take what is active from the repositories and drop the ids in
 * the stored record; the setters add ids through Mark, which saves the whole record at once.
 * Prepare has to run first, as it loads both.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Services;

public sealed partial class ReadStateService
{
    [Spare] public bool ExistsNewForceDisplayAnnouncement => FetchForceDisplayAnnouncements().Count > 0;
    public bool ExistsNewImageLoginAnnouncement => FetchImageLoginAnnouncements().Count > 0;
    public bool ExistsNewMovieLoginAnnouncement => FetchMovieLoginAnnouncements().Count > 0;

    public List<ModelForceDisplayAnnouncement> FetchForceDisplayAnnouncements() =>
    [
        .. _forced.GetsSync(model => model.IsActive)
            .Where(model => !_record.ForceDisplayAnnouncementIdList.Has(model.AnnouncementId)),
    ];

    /// <summary>One that is to be shown every time is never marked.</summary>
    public void SetAlreadyReadForceDisplayAnnouncement(ModelForceDisplayAnnouncement model)
    {
        if (model.ShouldSetAlreadyRead)
            Mark(_record.ForceDisplayAnnouncementIdList, "ForceDisplayAnnouncementReadState", [model.AnnouncementId]);
    }

    public List<ModelLoginAnnouncement> FetchImageLoginAnnouncements() =>
        [.. _announcements.GetImageLoginAnnouncements().Where(IsNew)];

    public List<ModelLoginAnnouncement> FetchMovieLoginAnnouncements() =>
        [.. _announcements.GetMovieLoginAnnouncements().Where(IsNew)];

    public void SetAlreadyReadLoginAnnouncement(ModelLoginAnnouncement model) => MarkAnnouncements([model]);
    /// <summary>
    /// Covers the images on show at this moment; one that opens later still counts as new.
    /// </summary>
    public void SetAlreadyReadAllImageLoginAnnouncement() => MarkAnnouncements(FetchImageLoginAnnouncements());

    /// <summary>
    /// An announcement the server has switched off is not new either, though its id is never
    /// recorded for that, so it can return if the server lifts the ban.
    /// </summary>
    private bool IsNew(ModelLoginAnnouncement model) =>
        !_record.LoginAnnouncementIdList.Has(model.MasterLoginAnnouncementId)
        && !_ignored.IsIgnoreMaster(model.MasterLoginAnnouncementId, MasterType.MasterLoginAnnouncement);

    private void MarkAnnouncements(IEnumerable<ModelLoginAnnouncement> models) => Mark(
        _record.LoginAnnouncementIdList, "LoginAnnouncementReadState",
        models.Select(model => model.MasterLoginAnnouncementId));
}
