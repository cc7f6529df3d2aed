/*
 * Plays the tower, the abyss and the ranking hunt through the server's routes and checks rewards,
 * refusals and limits. Most steps go through Play, which posts a start and then a finish, with an
 * optional callback between the two that alters the report or moves the clock. Run builds on it
 * for the ranking, while Descend, GiveUp and Buy steer the abyss. Days and weeks pass only when a
 * test moves Server.Time.Now, and a restart in mid-test shows what was stored.
 */
using Tarnel.Server.Routes;
using static Tarnel.Tests.Server.QuestRouteTests;

namespace Tarnel.Tests.Server;

/// <summary>The rules of the shipped tower, abyss and rankings.</summary>
public sealed class EventRouteTests : RouteTest
{
    /// <summary>
    /// A floor's chapter id is the base plus the floor number, so Tower + 2 is the second floor.
    /// </summary>
    private const long Tower = 210010003100, Well = 210010003200, Hunt = 4200, HuntChapter = 210010004201;

    [Fact]
    public async Task The_tower_is_climbed_in_order_and_each_floor_pays_once()
    {
        await SignIn();
        await Refused(ErrorCode.InvalidInputData, Play(Tower + 2));
        Assert.Empty((await Play(Tower + 1, isWon: false)).towerClearRewardIds!);
        // Floors 1 and 3 pay on their first win, floor 2 pays nothing, and a repeated win gives an
        // empty list.
        foreach (var (floor, groups) in new (int, long[])[] { (1, [7121]), (1, []), (2, []), (3, [7122]), (3, []) })
            Assert.Equal(groups, (await Play(Tower + floor)).towerClearRewardIds);
    }

    [Fact]
    public async Task The_abyss_keeps_wounds_and_sections_and_only_a_new_challenge_costs_a_play()
    {
        await SignIn();
        await Refused(ErrorCode.Abyss, Play(Well + 1));
        Assert.Equal(1, (await Descend()).abyssTicket!.challengeCount);
        // The lost report claims stage 9 but the answer holds 2, so the claimed number is not
        // simply taken over.
        Assert.Equal(2, (await Play(Well + 1, isWon: false, lost => lost.questStage = 9)).abyss!.abyss!.questStage);
        await Play(Well + 1);
        await Refused(ErrorCode.Abyss, Play(Well + 1));
        await Play(Well + 2);
        await Play(Well + 3, isWon: false, lost => lost.enemies![0].damage = 5000);
        await Server.RestartAsync();
        Assert.Equal(5000, (await Gets("abyss")).abysses![0].bossDamage);

        // The third floor ends the section: it pays, sets the cleared section to 1 and puts the
        // boss's wounds of 5000 back to 0.
        var won = await Play(Well + 3);
        Assert.Equal([7221], won.abyssClearRewardIds!);
        Assert.True(won.abyss!.abyss is
            { clearedSectionQuestNumber: 1, isChallenging: true, isSectionStarted: false, bossDamage: 0 });
        // The next section needs another Descend, and as the challenge is still going on the count
        // stays at 1.
        await Refused(ErrorCode.Abyss, Play(Well + 4));
        Assert.Equal(1, (await Descend()).abyssTicket!.challengeCount);
        await Play(Well + 4);
        // Two lost plays are let through and the third is refused, until the next day frees the
        // characters again.
        for (var i = 0; i < 2; i++) await Play(Well + 5, isWon: false);
        await Refused(ErrorCode.AbyssCharacterUseCountMax, Play(Well + 5));
        Server.Time.Now += TimeSpan.FromDays(1);
        await Play(Well + 5, isWon: false);

        var left = await GiveUp();
        // Giving up moves the cursor from the fifth floor back to the third, where the last
        // cleared section ended, and resets the use counts.
        Assert.True(left.abyss is { cursorMasterQuestChapterId: Well + 3, isChallenging: false, questStage: 1 });
        Assert.Equal([0], left.abyssCharacters!.Select(use => use.useCount).Distinct());
        // A day has passed since the first challenge, so this new one brings the count to 1 and
        // not to 2.
        Assert.Equal(1, (await Descend()).abyssTicket!.challengeCount);
    }

    [Fact]
    public async Task The_abyss_begins_anew_each_week_and_pays_again()
    {
        await SignIn();
        // The week ends either between start and finish of the third floor or after the finish.
        // Each round moves the clock by exactly seven days, because the two EndWeek calls get
        // opposite flags and one of them adds nothing.
        foreach (var endsInFight in new[] { true, false, true })
        {
            await Descend();
            for (var floor = 1; floor < 3; floor++) await Play(Well + floor);
            var last = await Play(Well + 3, isWon: true, _ => EndWeek(endsInFight));
            Assert.Equal([7221], last.abyssClearRewardIds!);

            EndWeek(!endsInFight);
            Assert.True((await Gets("abyss")).abysses![0] is
                { cursorMasterQuestChapterId: 0, clearedSectionQuestNumber: 0, isChallenging: false });
        }

        void EndWeek(bool isNow) => Server.Time.Now += TimeSpan.FromDays(isNow ? 7 : 0);
    }

    [Fact]
    public async Task Who_went_down_the_abyss_keeps_his_gear_until_he_has_rested()
    {
        await SignIn();
        var owned = await Gets("memoryGem", "equipment");
        await Descend();
        var member = (await Play(Well + 1)).abyss!.abyssCharacters![0].characterId;
        // A gem that nobody carries is chosen, so that a refusal can only stem from the character.
        var gem = owned.memoryGems!.First(it => string.IsNullOrEmpty(it.characterId)).memoryGemId;

        await Refused(ErrorCode.PartyIsInvalid, Carry(new() { characterId = member, memoryGemId = gem }));
        await Refused(ErrorCode.EquipmentCanNotEquip, Wear());

        await GiveUp();
        // A null row is refused as bad input, also when the character is free to change gear.
        await Refused(ErrorCode.InvalidInputData, Carry(null!));
        await Carry(new() { characterId = member, memoryGemId = gem });
        await Wear();

        Task<Response.MemoryGem.Equip> Carry(Struct.Character row) =>
            Player.PostAsync<Response.MemoryGem.Equip>(new Request.MemoryGem.Equip { characters = [row] });

        Task<Response.Character.Equip> Wear() => Player.PostAsync<Response.Character.Equip>(
            new Request.Character.Equip { characterId = member, equipmentIds = [owned.equipments![0].equipmentId!] });
    }

    [Fact]
    public async Task Plays_are_bought_at_rising_prices_up_to_the_limit_and_come_back_with_the_day()
    {
        await SignIn();
        // Nothing has been used yet, so there is nothing to buy back.
        await Refused(ErrorCode.Abyss, Buy());
        for (var i = 0; i < 3; i++) await Waste();
        await Refused(ErrorCode.Abyss, Descend());
        // The balance is read after the first purchase, so the next line checks only what follows:
        // a quantity of 2 costs 50 + 80 = 130.
        var gems = (await Buy()).updatedGem!.freeAmount;
        Assert.Equal(gems - 50 - 80, (await Buy(2)).updatedGem!.freeAmount);
        // One more play is used first, so that the refusal comes from the limit on purchases and
        // not from a full count.
        await Waste();
        await Refused(ErrorCode.Abyss, Buy());

        Server.Time.Now += TimeSpan.FromDays(1);
        Assert.True((await Descend()).abyssTicket is
            { challengeCount: 1, recoveryChallengeCount: 0, dailyRecoveryChallengeCount: 0 });

        async Task Waste()
        {
            await Descend();
            await GiveUp();
        }
    }

    [Fact]
    public async Task A_ranking_keeps_the_best_run_as_the_server_scores_it_and_pays_the_round_once()
    {
        await SignIn();
        Assert.Empty(await Page(0, selfOnly: true));
        var slow = (await Run(seconds: 150, dealt: 30_000)).ranking!;
        // The expected score is 109,700. The 999,999 that Run reports as its total does not enter
        // it.
        Assert.Equal((30_000 - 300 + 30_000 + 50_000, 61), (slow.rankingScore!.totalScore, slow.beforeRank));
        Assert.Equal([slow.rank - 1, slow.rank + 1], slow.aroundRankingScores!.Select(other => other.rank));

        // The reported damage is int.MaxValue, yet the stored one stays below 100,000 and the sum
        // does not overflow.
        var best = (await Run(seconds: 5, dealt: int.MaxValue)).ranking!;
        Assert.True(best is { rank: 1, isHighScoreUpdated: true, rankingScore.enemyTotalDamage: < 100_000 });
        // Nobody is ahead of the first place, so both neighbours come from behind.
        Assert.Equal([2, 3], best.aroundRankingScores!.Select(other => other.rank));
        // The former best is sent only when the run did not beat it, as the slower run below
        // shows.
        Assert.Null(best.bestRankingScore);
        var worse = (await Run(seconds: 200, dealt: 0)).ranking!;
        Assert.True(worse is { rank: 1, isHighScoreUpdated: false });
        Assert.Equivalent(best.rankingScore, worse.bestRankingScore, strict: true);

        var page = await Page(0);
        Assert.Null((await Ranking(0, selfOnly: true)).lastResult);
        await Server.RestartAsync();
        // Offsets 0 and 1 give the same page, and a restart does not change the rivals or their
        // order.
        Assert.Equivalent(page, await Page(1), strict: true);
        Assert.Equal((2, 0), ((await Page(60)).Length, (await Page(int.MaxValue)).Length));

        Assert.Empty(await Prizes());
        Server.Time.Now += TimeSpan.FromDays(7);
        // Asking twice gives five prizes both times, so a second look into the present box does
        // not pay again.
        Assert.Equal((5, 5), ((await Prizes()).Length, (await Prizes()).Length));
        // The player is told how it ended, and meets the same rivals in another order.
        var (told, next) = (await Ranking(0, selfOnly: true), await Page(1));
        Assert.Empty(told.rankingScores ?? []);
        // The player ended first, so his own row and his two neighbours are the first three rows
        // of the old page.
        Struct.RankingScore[] last = [told.lastResult!.rankingScore!, .. told.lastResult.aroundRankingScores!];
        Assert.Equivalent(page[..3], last);
        // The player's own row is cut from the old page, as he has not run in the new round yet.
        Assert.NotEqual(page[1..].Select(Who), next.Select(Who));

        await Run(seconds: 150, dealt: 30_000);
        Server.Time.Now += TimeSpan.FromDays(7);
        told = await Ranking(0, selfOnly: true);
        // The second round was run slowly, and its result shows that round's score instead of the
        // better one of the first.
        Assert.Equal(slow.rankingScore.totalScore, told.lastResult!.rankingScore!.totalScore);

        static string? Who(Struct.RankingScore score) => score.userProfile!.name;
    }

    /// <summary>Whatever the clock has shown meanwhile, a week is a week, and each pays once.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(365)]
    [InlineData(-1)]
    [InlineData(-7)]
    public async Task A_clock_that_is_set_to_and_fro_takes_nothing_and_brings_nothing_twice(int days)
    {
        await SignIn();
        Assert.Equal(7221, Assert.Single(await DescendToTheBench()));
        await Run(seconds: 150, dealt: 30_000);
        await MoveClock(days);
        var prizes = (await Prizes()).Length;
        // Only a move of a week or more ends the round, so a day ahead or any move back must bring
        // no prizes.
        Assert.Equal(days >= 7, prizes > 0);
        await MoveClock(-days);
        // The clock is back in the week that has already paid, so the same three floors give
        // nothing.
        Assert.Empty(await DescendToTheBench());
        Assert.True((await Run(seconds: 5, dealt: int.MaxValue)).ranking is { rank: 1, beforeRank: > 1 });

        await MoveClock(Math.Max(days, 7));
        // With 7 or 365 days the clock returns to a time already seen and the count must not grow.
        // With -1 or -7 the round ends here for the first time and pays its five.
        Assert.Equal(days >= 7 ? prizes : 5, (await Prizes()).Length);
        Assert.Equal(7221, Assert.Single(await DescendToTheBench()));

        async Task<long[]> DescendToTheBench()
        {
            await Descend();
            for (var floor = 1; floor < 3; floor++) await Play(Well + floor);
            var paid = (await Play(Well + 3)).abyssClearRewardIds ?? [];
            // Giving up closes the challenge, so that the next call can descend from the same
            // state.
            await GiveUp();
            return paid;
        }

        async Task MoveClock(int by)
        {
            Server.Time.Now += TimeSpan.FromDays(by);
            // Signing in and reading the abyss make the server meet the player at each new time
            // before the clock moves on.
            await Player.SignInAsync();
            await Gets("abyss");
        }
    }

    [Fact]
    public async Task A_run_counts_for_the_round_in_which_it_ends()
    {
        await SignIn();
        await Run(seconds: 150, dealt: 30_000);
        // The run starts in one round and the callback moves the clock a week before the finish is
        // posted. It is therefore the first of the new round, again coming from place 61.
        var late = await Play(HuntChapter, isWon: true, report =>
        {
            (report.clearTime, report.rankingScoreDetail) = (150, new() { enemyTotalDamage = 40_000 });
            Server.Time.Now += TimeSpan.FromDays(7);
        });
        Assert.Equal((61, true), (late.ranking!.beforeRank, late.ranking.isHighScoreUpdated));
        // The prizes all name a single place, so the late run did not add a second result to the
        // old round.
        Assert.Single((await Prizes()).Select(gift => gift.rankingPlace).Distinct());
        Assert.Single(await Page(0, selfOnly: true));
    }

    [Fact]
    public async Task A_floor_that_was_given_up_pays_nothing_and_is_there_again()
    {
        await SignIn();
        await Descend();
        // Only the start is posted, so the floor is still open when the challenge is given up and
        // its finish must then be refused.
        await Player.PostAsync<Response.Quest.Start>(StartOf(Well + 1));
        await GiveUp();
        await Refused(ErrorCode.InvalidInputData, Player.PostAsync<Response.Quest.Finish>(FinishOf(Well + 1)));
        await Descend();
        // The abandoned play left no mark, so this win still counts as the first.
        Assert.True((await Play(Well + 1)).isFirstCleared);
    }

    [Fact]
    public async Task Each_rival_is_reported_once_and_not_two_in_a_row()
    {
        await SignIn();
        var rivals = Array.ConvertAll(await Page(1), score => score.userProfile!.userId);
        await Refused(ErrorCode.InvalidInputData, Report(404));
        await Report(rivals[0]);
        await Refused(ErrorCode.ReportCanNotContinue, Report(rivals[1]));
        // After ten minutes the pause is over, so the refusal that follows is due to the repeated
        // rival alone.
        Server.Time.Now += TimeSpan.FromMinutes(10);
        await Refused(ErrorCode.ReportAlreadyExist, Report(rivals[0]));
        Assert.Equal(rivals[..2], (await Report(rivals[1])).eventReport!.reportUserIds);
    }

    [Fact]
    public void Of_equal_scores_the_earlier_is_ahead()
    {
        Assert.Empty(new RankingBoard([]).PageAround(1));
        var board = new RankingBoard([Entry(1, madeAt: 9), Entry(2, madeAt: 3), Entry(3, madeAt: 9)]);
        board.Put(4, Entry(4, madeAt: 5));
        // All scores are 7. Player 2 made his at 3 and player 4 at 5, then come 1 and 3, both at
        // 9, with 1 ahead of 3. Put thus sorts the late entry into the second place instead of
        // appending it.
        Assert.Equal([3, 1, 4, 2], Enumerable.Range(1, 4).Select(id => board.PlaceOf(id)));

        static RankingEntry Entry(long id, long madeAt) =>
            new() { madeAt = madeAt, score = new() { totalScore = 7, userProfile = new() { userId = id } } };
    }

    /// <summary>
    /// The callback runs while the play is open on the server. A refusal may come from the start or
    /// from the finish, and the caller sees both the same way.
    /// </summary>
    private async Task<Response.Quest.Finish> Play(
        long chapterId, bool isWon = true, Action<Request.Quest.Finish>? tell = null)
    {
        await Player.PostAsync<Response.Quest.Start>(StartOf(chapterId));
        var report = FinishOf(chapterId, isWon);
        tell?.Invoke(report);
        return await Player.PostAsync<Response.Quest.Finish>(report);
    }

    /// <summary>
    /// The total is a false claim on purpose: tests compare the answer with a score worked out from
    /// the other numbers.
    /// </summary>
    private Task<Response.Quest.Finish> Run(int seconds, int dealt) => Play(HuntChapter, isWon: true, report =>
        (report.clearTime, report.rankingScoreDetail) =
        (seconds, new() { totalScore = 999_999, enemyTotalDamage = dealt, characterTotalDamage = 100 }));

    private async Task<Struct.RankingScore[]> Page(int offset, bool selfOnly = false) =>
        (await Ranking(offset, selfOnly)).rankingScores ?? [];

    private Task<Response.Quest.Event.Ranking.List> Ranking(int offset, bool selfOnly) =>
        Player.PostAsync<Response.Quest.Event.Ranking.List>(
            new Request.Quest.Event.Ranking.List { masterEventId = Hunt, rankOffset = offset, selfOnly = selfOnly });

    /// <summary>What lies in the present box for a place.</summary>
    private async Task<Struct.Gift[]> Prizes() =>
        [.. (await Player.PostAsync<Response.Home.Update>(new Request.Home.Update()))
            .gifts!.Where(gift => gift is { masterReasonId: 22, rankingPlace: > 0 })];

    private Task<Response.Quest.Event.Report> Report(long userId) => Player.PostAsync<Response.Quest.Event.Report>(
        new Request.Quest.Event.Report { masterEventId = Hunt, targetUserId = userId });

    private Task<Response.Abyss.Start> Descend() =>
        Player.PostAsync<Response.Abyss.Start>(new Request.Abyss.Start { masterAbyssId = Well });

    private Task<Response.Abyss.Giveup> GiveUp() =>
        Player.PostAsync<Response.Abyss.Giveup>(new Request.Abyss.Giveup { masterAbyssId = Well });

    private Task<Response.Abyss.Recovery> Buy(int quantity = 0) => Player.PostAsync<Response.Abyss.Recovery>(
        new Request.Abyss.Recovery { masterAbyssId = Well, quantity = quantity });
}
