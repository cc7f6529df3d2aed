/*
 * Keeps the notices from the title start response, keyed by announcement id, and tells whether
 * each may be shown now. The repository wraps each row in a model, which compares the closing time
 * with the clock at every call, so a notice lapses without a new load.
 */
using Tarnel.ApiSchema.Struct.Enum;

namespace Tarnel.Repositories;

public sealed class ModelForceDisplayAnnouncement(Struct.ForceDisplayAnnouncement row)
{
    public long AnnouncementId => row.announcementId;
    public long ClosedAt => row.forceDisplayClosedAt;
    public ForceDisplayType DisplayType => (ForceDisplayType)row.forceDisplayType;
    public ForceDisplayTimesType DisplayTimesType => (ForceDisplayTimesType)row.forceDisplayTimesType;
    /// <summary>
    /// The closing second itself still counts as active.
    /// </summary>
    public bool IsActive => ClosedAt >= DateTimeService.CurrentUnixTime();
    public bool ShouldSetAlreadyRead => DisplayTimesType == ForceDisplayTimesType.Once;

    public bool ShouldDisplayAnnouncement(ForceDisplayType forceDisplayType) =>
        DisplayType == forceDisplayType && IsActive;
}

/// <summary>The notices that the server wants seen, as it names them when the game starts.</summary>
public sealed class ForceDisplayAnnouncementRepository : SharedResponseRepository<
    long, Response.Title.Start, Struct.ForceDisplayAnnouncement, ModelForceDisplayAnnouncement>
{
    /// <summary>
    /// A response without notices gives an empty list, not null.
    /// </summary>
    protected override IEnumerable<Struct.ForceDisplayAnnouncement> Rows(Response.Title.Start payload) =>
        payload.announcements ?? [];

    protected override ModelForceDisplayAnnouncement Build(Struct.ForceDisplayAnnouncement row) => new(row);
    protected override long KeyOf(ModelForceDisplayAnnouncement model) => model.AnnouncementId;
}
