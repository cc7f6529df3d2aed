using MasterType = Tarnel.ApiSchema.Struct.Enum.MasterType;

namespace Tarnel.Server.Routes;

sealed class TitleStart : Route<Request.Title.Start, Response.Title.Start>
{
    protected override Response.Title.Start Answer(Request.Title.Start request, Call call) =>
        new() { userStatus = Rules.StaminaGauge.Renew(call), ignoreMasters = [.. HeldBack(call)], announcements = [] };

    /// <summary>A new player meets no login announcement on the first day, then one more each day.</summary>
    private static IEnumerable<IgnoreMaster> HeldBack(Call call) =>
        call.Master.LoginAnnouncement.DataList
            .Where(row => call.Releases.IsOpen(row.ReleaseLabel))
            .OrderByDescending(row => row.Priority)
            .Skip((int)(call.Today - call.DayOf(call.Player.status.registeredAt)))
            .Select(row => new IgnoreMaster
            {
                masterType = MasterType.MasterLoginAnnouncement, masterId = row.MasterLoginAnnouncementId,
            });
}
