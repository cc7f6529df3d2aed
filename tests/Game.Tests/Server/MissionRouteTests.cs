/*
 * Plays the mission, errand and bingo routes as a signed-in player; ids and amounts follow the
 * shipped tables. The tests start with Arrive, set missions to cleared in the stored player with
 * Clear, and collect through Receive or Bingo. Days pass by moving Server.Time and signing in
 * again. What one step collects decides what the next may still get, so the steps can't be
 * reordered.
 */
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;

namespace Tarnel.Tests.Server;

/// <summary>Receiving missions and bingo sheets, on the shipped tables.</summary>
public sealed class MissionRouteTests : RouteTest
{
    private const long ComeHome = 2001, ThreeQuests = 2002, FiftyQuests = 1003, ManyQuests = 1013, Stamps = 1005;

    [Fact]
    public async Task Only_what_is_cleared_is_paid_once_and_a_daily_is_due_again_with_the_day()
    {
        await Arrive();
        await Clear(3001);
        // ComeHome is named twice and pays 10 once; ThreeQuests isn't cleared and adds nothing.
        // 3001 is cleared, but this route leaves it at Clear: it is collected through Bingo.
        var first = await Receive(ComeHome, ComeHome, ThreeQuests, 3001);
        Assert.Equal(10, Assert.Single(first.updatedPoints!).quantity);
        Assert.DoesNotContain(first.reward!.points!, point => point.masterPointId == Stamps);
        Assert.Equal(MissionStatus.Clear, first.updatedMissions!.Single(one => one.masterMissionId == 3001).status);

        var again = await Receive(ComeHome);
        Assert.Equal(10, Assert.Single(again.updatedPoints!).quantity);
        Assert.Empty(again.reward!.points ?? []);

        // Nor does a clock that is set to and fro bring one again.
        foreach (var days in (int[])[1, -1, 1])
        {
            // The total goes from 10 to 20 on the first new day. A day back and a day forward
            // again leave it at 20, since that day was already paid.
            Server.Time.Now += TimeSpan.FromDays(days);
            await Player.SignInAsync();
            Assert.Equal(20, Assert.Single((await Receive(ComeHome)).updatedPoints!).quantity);
        }
    }

    [Fact]
    public async Task What_an_errand_has_earned_and_nobody_collected_waits_in_the_present_box()
    {
        await Arrive();
        await Clear(ThreeQuests);
        await Receive(ThreeQuests);
        for (var visit = 0; visit < 2; visit++)
        {
            // Only the first visit falls on a new day. The second signs in on the same day and
            // must still find one gift, not two.
            if (visit == 0) Server.Time.Now += TimeSpan.FromDays(1);
            await Player.SignInAsync();
            var home = await Player.PostAsync<Response.Home.Update>(new Request.Home.Update());
            // That of coming home; the other was collected.
            Assert.Single(home.gifts!, gift => gift.masterReasonId == RewardReasons.UncollectedErrand);
        }
    }

    /// <summary>
    /// ComeHome adds 10 points, so 40 becomes 50 and reaches a paid level, while 30 becomes 40 and
    /// falls short. 490 to 500 brings no gems either, but 540 to 550 does.
    /// </summary>
    [Theory]
    [InlineData(30, 0)]
    [InlineData(40, 20)]
    [InlineData(440, 20)]
    [InlineData(490, 0)]
    [InlineData(540, 20)]
    [InlineData(4450, 0)]
    public async Task A_level_is_paid_when_its_last_point_comes(int points, int gems)
    {
        await Arrive();
        await Server.ChangeAsync(Player, player =>
        {
            player.gem.freeAmount = 0;
            player.points.RemoveAll(point => point.masterPointId == Stamps);
            player.points.Add(new() { masterPointId = Stamps, quantity = points });
        });
        Assert.Equal(gems, (await Receive(ComeHome)).reward!.gems?.SingleOrDefault()?.freeAmount ?? 0);
    }

    [Fact]
    public async Task A_mission_that_waited_comes_with_the_answer_that_frees_it()
    {
        await Arrive();
        await Clear(FiftyQuests);
        // FiftyQuests is cleared by now, but that alone doesn't bring ManyQuests: it must be
        // collected first.
        Assert.DoesNotContain((await Receive()).updatedMissions!, one => one.masterMissionId == ManyQuests);
        Assert.Contains((await Receive(FiftyQuests)).updatedMissions!, one => one.masterMissionId == ManyQuests);
    }

    [Fact]
    public async Task Lines_are_counted_and_paid_once_and_the_second_sheet_waits_for_the_first()
    {
        await Arrive();
        await Clear(3001, 3002, 3101);
        // Sheet 2 answers with nothing until sheet 1 is full, at the end of the test.
        Assert.Empty((await Bingo(2)).updatedBingoMissionSheets!);
        Assert.Equal(0, Assert.Single((await Bingo(1)).updatedBingoMissionSheets!).bingoLineCount);
        Assert.Empty((await Bingo(1)).updatedMissions!);

        await Clear(3003, 3005, 3007);
        // Read as three rows of three, 3001 to 3003 make a row and 3003, 3005, 3007 a diagonal:
        // two lines. The full sheet has three rows, three columns and two diagonals, so 8.
        Assert.Equal(2, Assert.Single((await Bingo(1)).updatedBingoMissionSheets!).bingoLineCount);
        await Clear(3004, 3006, 3008, 3009);
        var full = await Bingo(1);
        Assert.Equal(8, Assert.Single(full.updatedBingoMissionSheets!).bingoLineCount);
        Assert.Equal(1, full.reward!.items!.Single(item => item.masterItemId == 1090002).quantity);
        Assert.Null((await Bingo(1)).reward);
        Assert.Single((await Bingo(2)).updatedBingoMissionSheets!);
    }

    [Fact]
    public async Task After_the_story_the_days_errands_are_a_handful_that_differs_and_pays_the_buds_that_are_missing()
    {
        const long MaudsPlace = 1017, WaterBuds = 1043001, FirstWithBuds = 2121;
        await Arrive();
        long[] first = [ComeHome, ThreeQuests, 2003, 2004];
        Assert.Equal(first, await Errands());
        await Clear(MaudsPlace);
        await Receive(MaudsPlace);
        // The ids are sorted, so the slice shows that today's four stay, whatever is added behind
        // them.
        Assert.Equal(first, (await Errands())[..4]);

        var week = new List<long[]>();
        for (var day = 0; day < 7; day++)
        {
            Server.Time.Now += TimeSpan.FromDays(1);
            await Player.SignInAsync();
            await Server.ChangeAsync(Player, player =>
            {
                // Leaves one clear lack, WaterBuds, before the day's list is asked for.
                foreach (var item in player.items) item.quantity = item.masterItemId == WaterBuds ? 0 : 50;
            });
            week.Add(await Errands());
            Assert.Equal(week[^1], await Errands());
        }
        Assert.All(week, errands => Assert.Equal(5, errands.Length));
        // Ids 2111 to 2120 come seven times in the week and none twice. The errand from 2121 on is
        // one a day and stays the same, since the same buds are missing each day.
        Assert.Equal(7, week.SelectMany(errands => errands).Count(id => id is > 2110 and < FirstWithBuds));
        Assert.Equal(7, week.SelectMany(errands => errands).Where(id => id is > 2110 and < FirstWithBuds).Distinct()
            .Count());
        Assert.Single(week.Select(errands => errands.Single(id => id >= FirstWithBuds)).Distinct());

        async Task<long[]> Errands() =>
        [
            .. (await Player.PostAsync<Response.Mission.Gets>(new Request.Mission.Gets())).missions!
                .Select(one => one.masterMissionId).Where(id => id is > 2000 and < 3000).Order(),
        ];
    }

    private async Task Arrive()
    {
        await SignIn(PlayerStart.Home);
        await Player.PostAsync<Response.Mission.Gets>(new Request.Mission.Gets());
    }

    /// <summary>
    /// Sets only missions the player already holds; an id he doesn't hold is passed over without an
    /// error.
    /// </summary>
    private Task Clear(params long[] ids) => Server.ChangeAsync(Player, player =>
        player.missions.FindAll(one => ids.Contains(one.masterMissionId))
            .ForEach(one => one.status = MissionStatus.Clear));

    private Task<Response.Mission.Receive> Receive(params long[] ids) =>
        Player.PostAsync<Response.Mission.Receive>(new Request.Mission.Receive { masterMissionIds = ids });

    private Task<Response.BingoMission.Receive> Bingo(long sheet) => Player.PostAsync<Response.BingoMission.Receive>(
        new Request.BingoMission.Receive { masterBingoMissionSheetId = sheet });
}
