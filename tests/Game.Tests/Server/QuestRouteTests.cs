/*
 * Plays quests against a test server through the routes for starting, finishing, unlocking, buying
 * plays and recovering stamina. Every test signs in first, either as a player at a given point of
 * the beginning or, without an argument, as one who can start later chapters at once. StartOf and
 * FinishOf build honest requests from the enemies in the shipped content; Start and Finish send
 * them, and tests that need a false or unusual request alter one before posting it. A battle has
 * to be started before it can be finished, and the server's clock is moved by hand to recover
 * stamina, change the day or let an opening lapse.
 */
using System.Text.Json;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

/// <summary>The routes of quests, supporters and stamina, on the shipped season.</summary>
public sealed class QuestRouteTests : RouteTest
{
    /// <summary>
    /// Story is finished without ever being started, and a start of it is refused; the other three
    /// are battles that need both.
    /// </summary>
    private const long Story = 210010001101, LowRoad = 210010001102, Reeds = 210010001103, Boss = 210010001305;
    /// <summary>
    /// Tickets and keys are asked for by the id of the episode, starts and finishes by that of the
    /// chapter inside it.
    /// </summary>
    private const long CellarEpisode = 210010002200, Cellar = 210010002201;
    private const long StrongroomEpisode = 210010002300, Strongroom = 210010002301;
    private const long Key = 1080002, Tea = 1061001;

    [Fact]
    public async Task Chapters_open_one_after_the_other_and_a_first_clear_is_paid_once()
    {
        await SignIn(PlayerStart.Home);
        await Refused(ErrorCode.InvalidInputData, Start(LowRoad));
        await Refused(ErrorCode.InvalidInputData, Start(Story));
        Assert.True((await Finish(Story)).isFirstCleared);
        var again = await Finish(Story);
        Assert.Equal((false, 0, 0), (again.isFirstCleared, again.lucre, again.userExp));

        // The story has opened this chapter, but a finish needs a run that was begun, and further
        // down one of the same chapter.
        await Refused(ErrorCode.InvalidInputData, Finish(LowRoad));
        await Start(LowRoad);
        await Refused(ErrorCode.InvalidInputData, Finish(Reeds));
        var exp = await ExpAtHome();
        var first = await Finish(LowRoad, seconds: 200);
        Assert.True(first is { isFirstCleared: true, lucre: > 0, userExp: > 0, partyCharacters.Length: 6 });
        Assert.Equal(exp + first.userExp, await ExpAtHome());
        // The finish before has used up the run, so a second one without a new start must not be
        // paid.
        await Refused(ErrorCode.InvalidInputData, Finish(LowRoad));

        await Start(LowRoad);
        // 20 seconds after 200 improve the rank of the time, but goals that the first run already
        // reported may not be reported again.
        var second = await Finish(LowRoad, seconds: 20);
        Assert.True(second is { isFirstCleared: false, isClearTimeRankUp: true, questChapter.clearTime: 20 });
        Assert.Empty(second.clearQuestMissionIds!.Intersect(first.clearQuestMissionIds!));
        await Start(Reeds);

        async Task<int> ExpAtHome() => (await Player.PostAsync<Response.Home.Update>(new Request.Home.Update()))
            .userStatus!.userRank!.exp;
    }

    [Fact]
    public async Task Maud_joins_with_the_end_of_the_story_and_no_second_time()
    {
        // The order matters, as a chapter opens only after those before it. Boss is left out, so
        // that the count can be taken just before it is won.
        long[] battles =
        [
            LowRoad, Reeds, 210010001104, 210010001105, 210010001201, 210010001202, 210010001203, 210010001204,
            210010001205, 210010001301, 210010001302, 210010001304, 210010001306,
        ];
        await SignIn(PlayerStart.Home);
        await Finish(Story);
        foreach (var chapter in battles)
        {
            // This chapter is a story like the first one: it is finished without a start, and has
            // to be done before the battle that follows.
            if (chapter == 210010001304) await Finish(210010001303);
            await Win(chapter);
        }
        Assert.Equal(0, await CountMauds());
        await Win(Boss);
        Assert.Equal(1, await CountMauds());
        await Win(Boss);
        Assert.Equal(1, await CountMauds());

        async Task Win(long chapter)
        {
            // Stamina comes back at a point in five minutes, so half a day is time for up to 144
            // points and the long row of starts doesn't run dry.
            Server.Time.Now += TimeSpan.FromHours(12);
            await Start(chapter);
            await Finish(chapter);
        }

        async Task<int> CountMauds() =>
            (await Gets("character")).characters!.Count(one => one.masterCharacterId == 600210306001);
    }

    [Fact]
    public async Task Equipment_that_is_won_is_carried_home_and_who_has_too_much_cant_set_out_again()
    {
        const long pays = 210010007101;
        const int most = 300;
        await SignIn();
        // The player is changed on the server directly, up to exactly the limit. Each copy gets a
        // new id, since pieces are told apart by it.
        await Server.ChangeAsync(Player, player =>
        {
            while (player.equipments.Count < most)
                player.equipments.Add(player.equipments[0] with { equipmentId = player.NewId() });
        });
        // Exactly 300 pieces still allow a start. What is won goes beyond that into the player's
        // own equipment rather than to the gifts, and only then is the next start refused.
        await Start(pays);
        var won = await Finish(pays);
        Assert.True(won.reward is { equipments: [_, ..], gifts: null });
        Assert.Equal(most + won.reward.equipments.Length, (await Gets("equipment")).equipments!.Length);
        await Refused(ErrorCode.UserEquipmentCountMax, Start(pays));
    }

    [Fact]
    public async Task The_history_of_gems_tells_a_first_clear_from_the_quests_missions()
    {
        await SignIn(PlayerStart.Home);
        await Finish(Story);
        await Start(LowRoad);
        await Finish(LowRoad);
        await Start(LowRoad);
        // The chapter has been won before, so this run can't be a first clear; the combo of 10 is
        // there to meet a goal that the earlier finish left open.
        var withCombo = FinishOf(LowRoad);
        withCombo.comboMaxCount = 10;
        await Player.PostAsync<Response.Quest.Finish>(withCombo);

        var history = await Player.AskPlatformAsync("queryHistory", 0, 2);

        var reasons = history["transactions"]!.AsArray().Select(entry => (string?)entry!["reason"]);
        Assert.Equal(["""{"kestlibReasonType":16}""", """{"kestlibReasonType":15}"""], reasons);
    }

    [Fact]
    public async Task A_request_that_is_sent_again_after_a_restart_takes_and_gives_nothing_more()
    {
        await SignIn();
        // The request is prepared once and sent twice, so that the server gets the very same one
        // again and not a new one with equal contents.
        var start = Player.Prepare<Response.Quest.Start>(StartOf(Boss));
        var left = (await Player.SendAsync<Response.Quest.Start>(start)).userStatus!.stamina!.quantity;
        // The restart drops what the server held only in memory, so the repeat has to be
        // recognised from what was stored.
        await Server.RestartAsync();
        Assert.Equal(left, (await Player.SendAsync<Response.Quest.Start>(start)).userStatus!.stamina!.quantity);
        Assert.Equal(Boss, Assert.Single((await Gets("questStatus")).questStatuses!).masterQuestChapterId);

        var finish = Player.Prepare<Response.Quest.Finish>(FinishOf(Boss));
        await Player.SendAsync<Response.Quest.Finish>(finish);
        // Points and chapters are noted after the first finish, then compared in full, because a
        // second payment could show in either.
        var paid = await Gets("point", "questChapter");
        await Server.RestartAsync();
        await Player.SendAsync<Response.Quest.Finish>(finish);
        Assert.Equivalent(paid.points, (await Gets("point")).points, strict: true);
        Assert.Equivalent(paid.questChapters, (await Gets("questChapter")).questChapters, strict: true);
    }

    [Fact]
    public async Task Only_a_run_that_was_lost_or_broken_off_is_repeated_for_nothing()
    {
        await SignIn();
        // There is no earlier run that could be repeated, so asking for a retry can't be a way to
        // a free start.
        await Refused(ErrorCode.InvalidInputData, Start(Boss, isRetry: true));
        var first = await Start(Boss);
        var left = first.userStatus!.stamina!.quantity;
        // A run that was broken off keeps its draw: three retries must show the same enemies with
        // the same drops, or players could start anew until they liked the result.
        for (var i = 0; i < 3; i++)
            Assert.Equivalent(first.enemies, (await Start(Boss, isRetry: true)).enemies, strict: true);
        var lost = await Finish(Boss, isCleared: false);
        Assert.True(lost is { lucre: 0, userExp: 0, dropRewardIds: [] });
        // The free retry belongs to the chapter that was lost and can't be spent on another one.
        await Refused(ErrorCode.InvalidInputData, Start(LowRoad, isRetry: true));
        // The clock hasn't moved since the first start, so an equal quantity means that the retry
        // cost nothing.
        Assert.Equal(left, (await Start(Boss, isRetry: true)).userStatus!.stamina!.quantity);
        await Finish(Boss);
        await Refused(ErrorCode.InvalidInputData, Start(Boss, isRetry: true));
    }

    [Fact]
    public async Task The_openings_battles_are_free_until_they_are_won_and_no_others()
    {
        await SignIn(PlayerStart.Opening);
        var full = (await Player.PostAsync<Response.Title.Start>(new Request.Title.Start()))
            .userStatus!.stamina!.quantity;
        // The story opens the battle. Its first start leaves the full quantity untouched, and once
        // it has been won the same start takes stamina.
        await Finish(Story);
        Assert.Equal(full, (await Start(LowRoad)).userStatus!.stamina!.quantity);
        await Finish(LowRoad);
        Assert.True((await Start(LowRoad)).userStatus!.stamina!.quantity < full);
    }

    [Fact]
    public async Task Whoever_was_shown_that_a_quest_is_free_pays_nothing_for_it()
    {
        await SignIn();
        var start = StartOf(Boss);
        // StartOf leaves the shown price unset, which the server accepts. A price that is given
        // has to be the true one, and this chapter isn't free.
        start.shownPrice = 0;
        await Refused(ErrorCode.PriceChanged, Player.PostAsync<Response.Quest.Start>(start));
    }

    [Fact]
    public async Task A_free_retry_ends_with_the_day_where_the_way_has_closed_meanwhile()
    {
        await SignIn();
        // Both rounds lose a run and come back a day later. The boss can still be repeated, but
        // the strongroom is open only for a time after its unlocking, which is over by then; the
        // unlock is repeated in each round because the first has lapsed before the second.
        foreach (var chapter in new[] { Boss, Strongroom })
        {
            await Player.PostAsync<Response.Quest.Unlock>(
                new Request.Quest.Unlock { masterQuestEpisodeId = StrongroomEpisode });
            await Start(chapter);
            await Finish(chapter, isCleared: false);
            Server.Time.Now += TimeSpan.FromDays(1);
            var retry = Start(chapter, isRetry: true);
            if (chapter == Boss) await retry;
            else await Refused(ErrorCode.ExpiredEventStart, retry);
        }
    }

    [Fact]
    public async Task Those_who_went_in_learn_from_a_run_whoever_is_in_the_party_when_it_ends()
    {
        await SignIn();
        await Start(Boss);
        var party = (await Gets("party")).parties![0];
        // The leaders of the first and third place are noted, then exchanged while the run is
        // going on, and the second place loses its sub character.
        var (first, last) = (party.slots![0].mainCharacterId, party.slots[2].mainCharacterId);
        (party.slots[0].mainCharacterId, party.slots[2].mainCharacterId) = (last, first);
        party.slots[1].subCharacterId = "";
        await Player.PostAsync<Response.Party.Sets>(new Request.Party.Sets { partyId = 1, parties = [party] });

        var members = (await Finish(Boss)).partyCharacters!;
        // Members are listed main then sub for each place, so index 0 is the first leader and
        // index 3 the sub character of the second place. Both must be as they were at the start.
        Assert.Equal(first, members[0].characterId);
        Assert.NotEqual("", members[3].characterId);
    }

    [Fact]
    public async Task Nothing_drops_but_what_the_start_has_drawn_for_the_chapters_own_enemies()
    {
        await SignIn();
        var forged = StartOf(LowRoad);
        forged.enemies = EnemiesOf(Boss);
        await Refused(ErrorCode.InvalidInputData, Player.PostAsync<Response.Quest.Start>(forged));

        // The drops are drawn at the start and told to the client in its answer; the finish has to
        // give exactly these.
        var drawn = (await Start(Boss)).enemies!.SelectMany(enemy => enemy.masterQuestDropIds!).ToArray();
        var boast = FinishOf(Boss);
        // The right enemies are sent with false counts and invented drops, so that only those
        // claims are put to the test.
        boast.enemies = [.. EnemiesOf(Boss).Select(e => e with { defeatCount = 99, masterQuestDropIds = [1, 2, 3] })];
        Assert.NotEmpty(drawn);
        Assert.Equal(drawn, (await Player.PostAsync<Response.Quest.Finish>(boast)).dropRewardIds);
    }

    [Fact]
    public async Task A_good_time_adds_to_an_events_tokens_also_to_those_that_dropped()
    {
        const long fair = 210010004101, tokens = 1003, tokenDrop = 64;
        await SignIn();
        await Start(fair);
        // The first run takes the rewards of a first clear out of the way, so that the difference
        // measured later holds only what a repeated run pays.
        await Finish(fair);
        var before = await Tokens();
        await Start(fair);
        var won = await Finish(fair, seconds: 1);

        var dropped = 10 * won.dropRewardIds!.Count(id => id == tokenDrop);
        // The bonus for time is 30 percent of the tokens for clearing, so these are found by
        // turning it round: a bonus of 30 gives 30 * 10 / 3 = 100.
        var (cleared, party) = (won.bonusNormalEventPoint * 10 / 3, won.specialBonusNormalEventPoint);
        Assert.True(dropped > 0 && cleared > 0);
        // Both bonuses apply to the dropped tokens too. With 100 for clearing, 20 dropped and 10
        // as the party's bonus, the sum is 120 * (130 + 10) / 100 = 168.
        Assert.Equal((cleared + dropped) * (130 + 100 * party / cleared) / 100, await Tokens() - before);

        async Task<int> Tokens() =>
            (await Gets("point")).points!.SingleOrDefault(point => point.masterPointId == tokens)?.quantity ?? 0;
    }

    /// <summary>
    /// After chapter and goal, a row gives the damage and ailments that just meet the goal, then
    /// those that are one too many.
    /// </summary>
    [Theory]
    [InlineData(210010001211, 33, 0, 0, 1, 0)]
    [InlineData(210010001311, 70, 0, 5, 0, 6)]
    [InlineData(210010001214, 47, 0, 2, 0, 3)]
    public async Task A_goal_with_a_limit_is_met_up_to_it_by_all_members_together(
        long chapter, long goal, int damage, int ailments, int tooMuchDamage, int tooManyAilments)
    {
        await SignIn();
        // The failing run has to come first: a goal is reported only once, so after a success its
        // absence would prove nothing.
        Assert.DoesNotContain(goal, await Clear(tooMuchDamage, tooManyAilments));
        Assert.Contains(goal, await Clear(damage, ailments));

        async Task<long[]> Clear(int hurt, int ailing)
        {
            Server.Time.Now += TimeSpan.FromHours(12);
            await Start(chapter);
            var report = FinishOf(chapter);
            // The amounts are split between two members so that neither exceeds the limit alone
            // where it is above zero: 6 ailments become 3 and 3 against a limit of 5. Only a sum
            // over the party finds them out.
            report.characters =
            [
                new() { consumeTotalHp = hurt / 2, abnormalStatusCount = ailing / 2 },
                new() { consumeTotalHp = hurt - hurt / 2, abnormalStatusCount = ailing - ailing / 2 },
            ];
            return (await Player.PostAsync<Response.Quest.Finish>(report)).clearQuestMissionIds!;
        }
    }

    [Theory]
    [InlineData(2030)]
    [InlineData(2039)] // more seconds than a signed number of 32 bits holds
    public async Task Stamina_runs_out_and_is_recovered_with_items_and_gems(int year)
    {
        await SignIn();
        Server.Time.Now = new(year, 5, 6, 12, 0, 0, TimeSpan.Zero);
        await Refused(ErrorCode.StaminaRecoverAlreadyMax, Recover(StaminaRecoveryType.Item, 1, 0));
        // The refusal before shows that stamina was full, so what is missing after this start is
        // the price of one run.
        var full = (await Start(Boss)).userStatus!.stamina!;
        var (left, cost) = (full.quantity, full.maxQuantity - full.quantity);

        // The minutes before a quest count towards the next point.
        Server.Time.Now += TimeSpan.FromMinutes(4);
        Assert.Equal(left - cost, (await Start(Boss)).userStatus!.stamina!.quantity);
        // Five minutes have now passed since the first start. The point arrives only if the start
        // in between didn't reset the four minutes already waited.
        Server.Time.Now += TimeSpan.FromMinutes(1);
        left = (await Start(Boss)).userStatus!.stamina!.quantity;
        Assert.Equal(full.quantity - 2 * cost + 1, left);
        while (left >= cost) left = (await Start(Boss)).userStatus!.stamina!.quantity;
        await Refused(ErrorCode.StaminaIsNotEnough, Start(Boss));

        await Refused(ErrorCode.StaminaRecoverInvalid, Recover(StaminaRecoveryType.Item, -1, 0));
        var byItem = (await Recover(StaminaRecoveryType.Item, 1, 0)).updatedUserStatus!.stamina!;
        // The same request again still says that no recovery was made before, but there has been
        // one by now; the count keeps a repeat from using up a second item.
        await Refused(ErrorCode.StaminaRecoverInvalid, Recover(StaminaRecoveryType.Item, 1, 0));
        // Recoveries by gems are counted apart from those by items, so a count of 0 is right here.
        var byGems = (await Recover(StaminaRecoveryType.Gem, 0, 0)).updatedUserStatus!.stamina!;
        Assert.Equal(1, byGems.recoveryCountByItem);
        Assert.True(byItem.quantity > left);
        Assert.Equal(byItem.quantity + 60, byGems.quantity);

        Server.Time.Now += TimeSpan.FromDays(1);
        // A recovery is refused at full stamina, so some is spent first. The new day has set the
        // count back, and the result is 1 again instead of 2.
        await Start(Boss);
        await Start(Boss);
        Assert.Equal(1, (await Recover(StaminaRecoveryType.Gem, 0, 0)).updatedUserStatus!.stamina!.recoveryCountByGem);
    }

    [Fact]
    public async Task Plays_run_out_can_be_bought_and_come_back_with_the_day()
    {
        await SignIn();
        var charge = new Request.Quest.EpisodeTicket.Charge { masterQuestEpisodeId = CellarEpisode };
        // Further plays can't be bought while some are left.
        await Refused(ErrorCode.InvalidInputData, Player.PostAsync<Response.Quest.EpisodeTicket.Charge>(charge));
        await UseUpThePlays();
        await Player.PostAsync<Response.Quest.EpisodeTicket.Charge>(charge);
        await UseUpThePlays();
        Server.Time.Now += TimeSpan.FromDays(1);
        await UseUpThePlays();

        async Task UseUpThePlays()
        {
            // None of these runs is finished, so it is the start that uses up a play: three go
            // through and the fourth is refused.
            for (var i = 0; i < 3; i++) await Start(Cellar);
            await Refused(ErrorCode.InvalidInputData, Start(Cellar));
        }
    }

    [Fact]
    public async Task A_key_opens_its_episode_for_a_time_and_a_run_begun_in_it_is_paid()
    {
        await SignIn();
        var unlock = new Request.Quest.Unlock { masterQuestEpisodeId = StrongroomEpisode };
        await Refused(ErrorCode.ExpiredEventStart, Start(Strongroom));
        var keys = Assert.Single((await Player.PostAsync<Response.Quest.Unlock>(unlock)).items!).quantity;
        // The episode is still open, so a second unlock goes through but may not take another key.
        await Player.PostAsync<Response.Quest.Unlock>(unlock);
        Assert.Equal(keys, (await Gets("item")).items!.Single(item => item.masterItemId == Key).quantity);

        await Start(Strongroom);
        // After an hour the episode is closed to new starts, yet the run begun in time is still
        // paid.
        Server.Time.Now += TimeSpan.FromHours(1);
        Assert.NotEmpty((await Finish(Strongroom)).clearRewardIds!);
        await Refused(ErrorCode.ExpiredEventStart, Start(Strongroom));
    }

    [Fact]
    public async Task A_supporter_comes_once_a_day_and_as_his_player_has_him()
    {
        await SignIn();
        var offer = (await Supporters())[0];
        var start = StartOf(LowRoad);
        // The offer is sent back with a level of 999. The server has to use the character as its
        // owner has it, not as the request describes it.
        start.friendSupporters = [offer with { characters = [offer.characters![0] with { level = 999 }] }];
        await Player.PostAsync<Response.Quest.Start>(start);
        var lent = (await Finish(LowRoad)).partyCharacters!.Single(member => member.isSupport);
        Assert.Equal(offer.characters[0].level, lent.level);

        Assert.Equal([offer.userId], (await Supporters()).Where(row => row.supportCount > 0).Select(row => row.userId));
        // The supporter has been used today, so the identical request is refused now and accepted
        // after the change of day.
        await Refused(ErrorCode.InvalidInputData, Player.PostAsync<Response.Quest.Start>(start));
        Server.Time.Now += TimeSpan.FromDays(1);
        await Player.PostAsync<Response.Quest.Start>(start);

        async Task<Struct.QuestFriendSupporter[]> Supporters() =>
            (await Player.PostAsync<Response.Quest.Supporter.Gets>(new Request.Quest.Supporter.Gets())).supporters!;
    }

    /// <summary>
    /// Reads a chapter's enemies from the shipped spawn files, so that requests agree with what the
    /// server expects. A chapter without a matching file gives an empty array.
    /// </summary>
    private static Struct.QuestEnemy[] EnemiesOf(long chapterId)
    {
        // The strict defaults of the parser would reject comments and trailing commas.
        var options =
            new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        var folder = Path.Combine(ContentFolder.OfProgram().Paths[0], "Stage", "SpawnPosition", "Enemy");
        // GetFiles promises no order, so the files are sorted by name to give the same list on
        // every machine. Enemies placed without a drop group get 0 for it.
        return
        [
            .. from file in Directory.GetFiles(folder, $"{chapterId}_*.json", SearchOption.AllDirectories)
                .OrderBy(Path.GetFileName, StringComparer.Ordinal)
            from placed in JsonDocument.Parse(File.ReadAllText(file), options).RootElement
                .GetProperty("stageEnemyDatas").EnumerateArray()
            select new Struct.QuestEnemy
            {
                masterEnemyId = placed.GetProperty(nameof(Placement.enemyId)).GetInt64(),
                masterQuestDropGroupId =
                    placed.TryGetProperty(nameof(Placement.questDropGroupId), out var drops) ? drops.GetInt64() : 0,
                defeatCount = 1,
            },
        ];
    }

    internal static Request.Quest.Start StartOf(long chapterId, bool isRetry = false) =>
        new() { masterQuestChapterId = chapterId, enemies = EnemiesOf(chapterId), isRetry = isRetry };

    /// <summary>
    /// By default a won run of 60 seconds with each enemy defeated once; tests change the returned
    /// request where they need more.
    /// </summary>
    internal static Request.Quest.Finish FinishOf(long chapterId, bool isCleared = true, int seconds = 60) => new()
    {
        masterQuestChapterId = chapterId, enemies = EnemiesOf(chapterId), isCleared = isCleared, clearTime = seconds,
    };

    private Task<Response.Quest.Start> Start(long chapterId, bool isRetry = false) =>
        Player.PostAsync<Response.Quest.Start>(StartOf(chapterId, isRetry));

    private Task<Response.Quest.Finish> Finish(long chapterId, bool isCleared = true, int seconds = 60) =>
        Player.PostAsync<Response.Quest.Finish>(FinishOf(chapterId, isCleared, seconds));

    /// <summary>
    /// The last argument is the number of recoveries of this kind that the client believes were
    /// made today; a number that is out of date is refused.
    /// </summary>
    private Task<Response.Stamina.Recovery> Recover(StaminaRecoveryType way, int quantity, int before) =>
        Player.PostAsync<Response.Stamina.Recovery>(new Request.Stamina.Recovery
        {
            staminaRecoveryType = way, masterItemId = Tea, quantity = quantity, recoveryCount = before,
        });
}
