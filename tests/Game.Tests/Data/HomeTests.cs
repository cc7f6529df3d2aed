/*
 * Tests what the home screen lists and what it marks as new, from missions and packs to the login
 * bonus and announcements. Most results depend on the clock: "over" has closed, "evening" opens at
 * 18:00 on 2030/05/15, and a game day starts at 04:00. Server data goes into `Missions` or `Start`
 * before loading, and what was seen is kept by `ReadStateService` in the preferences. `Prepared`
 * brings that service up to date before it is asked.
 */
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;

namespace Tarnel.Tests.Data;

/// <summary>Missions, offers and announcements, and what of them counts as new.</summary>
public sealed class HomeTests() : DataFixture(
    """
    {
      "MasterRelease": [
        { "MasterReleaseId": 1, "ReleaseLabel": "release.default" },
        { "MasterReleaseId": 2, "ReleaseLabel": "over", "CloseAt": "2030/05/01 00:00:00" },
        { "MasterReleaseId": 3, "ReleaseLabel": "evening", "OpenAt": "2030/05/15 18:00:00", "IsLocal": true } ],
      "MasterMission": [
        { "MasterMissionId": 1, "MissionCategory": 3, "SortOrder": 10 },
        { "MasterMissionId": 2, "MissionCategory": 3, "SortOrder": 10 },
        { "MasterMissionId": 3, "MissionCategory": 3, "SortOrder": 5 },
        { "MasterMissionId": 4, "MissionCategory": 3, "ReleaseLabel": "over" },
        { "MasterMissionId": 5, "MissionCategory": 4 },
        { "MasterMissionId": 3001, "MissionCategory": 5 }, { "MasterMissionId": 3101, "MissionCategory": 5 } ],
      "MasterLoginBonus": [ { "MasterLoginBonusId": 1, "ReleaseLabel": "evening" } ],
      "MasterLoginAnnouncement": [
        { "MasterLoginAnnouncementId": 1 }, { "MasterLoginAnnouncementId": 2, "ReleaseLabel": "evening" },
        { "MasterLoginAnnouncementId": 3, "Priority": 9 }, { "MasterLoginAnnouncementId": 4, "Priority": 9 },
        { "MasterLoginAnnouncementId": 5, "LoginAnnouncementType": 1 } ],
      "MasterHomePack": [
        { "MasterHomePackId": 1, "Transition": 4 },
        { "MasterHomePackId": 2, "Priority": 9, "ShowPackTrigger": 1, "LimitedDayFromTrigger": 7,
          "IsRestTimeVisible": true } ]
    }
    """)
{
    /// <summary>
    /// Runs `Prepare` on each access, so reading this property is not free of effects; hold the
    /// result in a variable to ask again without it.
    /// </summary>
    private ReadStateService Prepared
    {
        get
        {
            Game.Await(Get<ReadStateService>().Prepare());
            return Get<ReadStateService>();
        }
    }

    [Fact]
    public void Missions_are_listed_by_order_and_status_and_counted_for_the_current_bingo_sheet()
    {
        Missions.missions = [Mission(1, MissionStatus.Received), Mission(3, MissionStatus.Progress),
            .. new[] { 2, 4, 5, 3001, 3101 }.Select(id => Mission(id, MissionStatus.Clear))];
        var (missions, sheets) = (Loaded<MissionRepository>(), Loaded<BingoMissionRepository>());

        // The lowest `SortOrder` leads, so 3 comes first. 1 and 2 tie at 10, and the cleared one
        // stands before the one already received. 4 is missing because its release is over.
        Assert.Equal([3, 2, 1], Ids(missions.FindByCategory(MissionCategory.Event)));
        Assert.Equal([2, 3001, 3101], Ids(missions.GetClearedMission()));
        // With the active sheet given, 3101 drops out, because it belongs to a later sheet.
        Assert.Equal([2, 3001], Ids(missions.GetClearedMission(sheets.FindActive())));

        // Eight lines complete sheet 1, so `FindActive` moves on and 3101 becomes the bingo
        // mission that counts.
        Game.Await(
            sheets.UpdateDataAsync(new Struct.BingoMissionSheet { masterBingoMissionSheetId = 1, bingoLineCount = 8 }));
        Assert.Equal((0, true), (sheets.GetSync(1)!.BeforeBingoLineCount, sheets.GetSync(1)!.IsCompleted));
        Assert.Equal([3101], Ids(missions.GetClearedBingoMission(sheets.FindActive())));
        // Neither the received mission 1 nor the bingo missions are reported as new here.
        Assert.Equal([2, 3], Prepared.FetchMissionIds().Order());
    }

    /// <summary>
    /// Seven days from 05/10 15:00:00 end at 05/17 15:00:00. That second still counts, the next one
    /// doesn't.
    /// </summary>
    [Fact]
    public void A_pack_for_newcomers_ends_with_the_last_second_of_its_days()
    {
        Start.userStatus!.registeredAt = Unix("2030/05/10 15:00:00");
        var packs = Loaded<HomePackRepository>();
        // Pack 2 leads through its priority of 9.
        Assert.Equal([2, 1], packs.Find(false, false).Select(pack => pack.MasterHomePackId));
        Assert.Equal(("Other.Days", 2), packs.Find(false, true).Single().GetRemainTimeDisplayData());

        SetTime("2030/05/17 15:00:00");
        Assert.Single(packs.Find(true, false));
        SetTime("2030/05/17 15:00:01");
        Assert.Empty(packs.Find(true, false));
    }

    /// <summary>
    /// Seen at 03:59, the bonus is due again at 04:01, as a new day has begun. Seen at 04:00, it is
    /// due again at 18:00, when the campaign opens. Seen at 18:00, it stays read until the day ends
    /// at 04:00.
    /// </summary>
    [Theory]
    [InlineData("2030/05/15 03:59:00", "2030/05/15 04:01:00", false)]
    [InlineData("2030/05/15 04:00:00", "2030/05/15 17:59:59", true)]
    [InlineData("2030/05/15 04:00:00", "2030/05/15 18:00:00", false)]
    [InlineData("2030/05/15 18:00:00", "2030/05/16 03:59:59", true)]
    public void The_login_bonus_is_due_again_on_a_new_day_and_when_a_campaign_opens(
        string seen, string now, bool isRead)
    {
        Assert.False(Prepared.IsLoginBonusRead());
        SetTime(seen);
        Prepared.SetAlreadyReadLoginBonus();
        SetTime(now);
        Assert.Equal(isRead, Prepared.IsLoginBonusRead());
    }

    [Fact]
    public void Announcements_are_new_until_seen_unless_the_server_has_switched_them_off()
    {
        // Has to come before the rows are built: announcement 2 is open in the evening only, and
        // `Forced` takes its closing time from the clock.
        SetTime("2030/05/15 19:00:00");
        // An id is switched off only together with its type: the entry for home pack 3 must not
        // hide announcement 3, while announcement 4 is really gone.
        Start.ignoreMasters =
        [
            new() { masterType = MasterType.MasterLoginAnnouncement, masterId = 4 },
            new() { masterType = MasterType.MasterHomePack, masterId = 4 },
            new() { masterType = MasterType.MasterHomePack, masterId = 3 },
        ];
        Start.announcements = [Forced(1, ForceDisplayTimesType.Once), Forced(2, ForceDisplayTimesType.EveryTime)];
        var state = Prepared;
        // Priority decides first, then the higher id. Number 5 is of another type and is missing
        // here.
        Assert.Equal([3, 2, 1], state.FetchImageLoginAnnouncements().Select(model => model.MasterLoginAnnouncementId));

        state.SetAlreadyReadAllImageLoginAnnouncement();
        state.FetchForceDisplayAnnouncements().ForEach(state.SetAlreadyReadForceDisplayAnnouncement);

        // `Prepared` stands first because tuple elements are evaluated from left to right, so the
        // state is read anew before both answers. Marking the images as seen leaves the movie new.
        Assert.Equal((false, true), (Prepared.ExistsNewImageLoginAnnouncement, state.ExistsNewMovieLoginAnnouncement));
        // Once seen, the announcement of type `Once` is gone, while the one for `EveryTime` comes
        // back.
        Assert.Equal(2, state.FetchForceDisplayAnnouncements().Single().AnnouncementId);
        // Fixes the stored text itself, since records already saved under these names must stay
        // readable. The id of the `EveryTime` announcement isn't written down.
        Assert.Contains(
            """null},"ForceDisplayAnnouncementIdList":{"Key":"ForceDisplayAnnouncementReadState","Value":[1]}""",
            Game.Preferences.GetString("ReadStateKey"));
        // At 19:00:00, its closing second, the announcement was still shown; one second later it
        // is not.
        SetTime("2030/05/15 19:00:01");
        Assert.False(state.ExistsNewForceDisplayAnnouncement);
    }

    /// <summary>
    /// Text that can't be parsed and a list that is null both have to count as nothing seen,
    /// instead of making `Prepare` fail.
    /// </summary>
    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{ "LoginAnnouncementIdList": null }""")]
    public void A_damaged_record_of_what_was_seen_is_begun_anew(string stored)
    {
        Game.Preferences.SetString("ReadStateKey", stored);
        Assert.True(Prepared.ExistsNewImageLoginAnnouncement);
    }

    private static Struct.Mission Mission(long id, MissionStatus status) =>
        new() { masterMissionId = id, status = status };
    private static IEnumerable<long> Ids(IEnumerable<ModelMission> missions) => missions.Select(m => m.MasterMissionId);

    /// <summary>
    /// Closes at the very second of the call, so set the clock first.
    /// </summary>
    private static Struct.ForceDisplayAnnouncement Forced(long id, ForceDisplayTimesType times) =>
        new() { announcementId = id, forceDisplayTimesType = (long)times,
            forceDisplayClosedAt = ServerTime.UnixSeconds };
}
