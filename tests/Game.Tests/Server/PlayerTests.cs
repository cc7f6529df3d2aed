/*
 * Drives a test server through the requests of a signed-in player and checks the answers, from the
 * title start to parties and profile. xUnit makes a new instance of the class for every test case
 * and awaits InitializeAsync first, so no case sees another's server, player or clock. The fields
 * filled there are shared by the tests and by GetsAsync, which reads the player's tables back
 * after a change. Refusals arrive as a thrown ResultCode, and the tests about days move the
 * server's own clock instead of waiting.
 */
using Tarnel.ApiSchema.Struct;

namespace Tarnel.Tests.Server;

/// <summary>The rules that the server owns, by the routes on the way to the home screen.</summary>
public sealed class PlayerTests : IAsyncLifetime
{
    /// <summary>
    /// Constants, because the attributes of the theories need them; their order in the set-up must
    /// be that of the characters the server hands out.
    /// </summary>
    private const string Fire = "fire", Water = "water", StrongFire = "strong fire", Material = "material";

    private TestServer _server = null!;
    private TestPlayer _player = null!;
    /// <summary>
    /// Character ids by the readable names above, since the ids are known only once the server has
    /// answered.
    /// </summary>
    private Dictionary<string, string> _ids = null!;

    public async ValueTask InitializeAsync()
    {
        _server = await TestServer.StartAsync();
        _player = await TestPlayer.SignInAsync(_server);
        var characters = (await GetsAsync("character")).characters!;
        // Names and characters are paired by position alone. Zip stops at the shorter side, so a
        // missing character shows up later as a key that isn't found.
        _ids = new[] { Fire, Water, StrongFire, Material }.Zip(characters)
            .ToDictionary(c => c.First, c => c.Second.characterId!);
        _ids[""] = "";
    }

    public async ValueTask DisposeAsync()
    {
        _player.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public async Task A_new_player_can_go_at_once()
    {
        var status =
            (await _player.PostAsync<Response.Title.Start>(new Request.Title.Start { language = 2 })).userStatus!;
        Assert.Equal((40, 20, 1), (status.stamina!.quantity, status.eventStamina!.quantity, status.partyId));

        // Just the tables named here are filled in the answer, which the last two assertions rely
        // on: quest states were asked for and are empty, characters weren't asked for and are
        // null.
        var things = await GetsAsync(
            "party", "multiParty", "supportParty", "item", "point", "weapon", "linkLevel", "tutorial", "questStatus");
        Assert.Equal([1, 2, 3], things.parties!.Select(p => p.partyId));
        // The first party is filled from the strongest down, by the scores that the party test
        // works out: 90, 60 and 30.
        Assert.Equal(
            [_ids[StrongFire], _ids[Water], _ids[Fire]], things.parties![0].slots!.Select(s => s.mainCharacterId));
        Assert.Equal(_ids[StrongFire], things.supportParties!.Single().slots![0].characterId);
        Assert.Equal((301, 5), (things.items!.Single().masterItemId, things.items!.Single().quantity));
        Assert.Equal([201L, 202L], things.weapons!.Select(w => w.masterWeaponId));
        Assert.Equal([1L, 2L, 3L], things.linkLevels!.Select(l => l.masterIdentityId));
        Assert.Contains(things.tutorials!, t => t.masterTutorialId == 14001000012);
        Assert.Empty(things.questStatuses!);
        Assert.Null(things.characters);
    }

    [Fact]
    public async Task The_login_bonus_comes_once_a_game_day_and_ends_after_its_laps()
    {
        // The region's day begins at 04:00 UTC; the clock stands at 12:00.
        var given = new List<string>();
        // The steps lead to 12:00, then 03:00, still the same game day, then 04:00, which begins
        // the next one. From there each step is a whole day: two laps of two days are paid, and
        // the last two visits find nothing left.
        foreach (var hours in (int[])[0, 15, 1, 24, 24, 24, 24])
        {
            _server.Time.Now += TimeSpan.FromHours(hours);
            var answer = await _player.PostAsync<Response.LoginBonus.Receive>(new Request.LoginBonus.Receive());
            var bonus = answer.updatedLoginBonuses!.SingleOrDefault();
            // A day's reward is either an item or points, so the quantity of the points is read
            // when there are no items.
            given.Add(bonus is null ? "nothing" : $"lap {bonus.lastReceivedLap} day {bonus.lastReceivedDay}: " + (
                answer.reward!.items?.Single().quantity ?? answer.reward.points!.Single().quantity));
        }
        Assert.Equal(
            ["lap 1 day 1: 7", "nothing", "lap 1 day 2: 1500", "lap 2 day 1: 9", "lap 2 day 2: 2000", "nothing",
                "nothing"], given);
    }

    [Fact]
    public async Task A_clock_that_ran_ahead_and_was_set_back_stops_nothing_and_gives_nothing_twice()
    {
        var given = new List<int>();
        // Counted from the first day, the visits fall on days 0, -1, 0, 10, 0 and 1. Day 1 must
        // pay although day 10 was paid before it, while the returns to day 0 must not. Three
        // payments stay below the four that the bonus has in all, so no zero comes from its end.
        foreach (var days in (int[])[0, -1, 1, 10, -10, 1])
        {
            _server.Time.Now += TimeSpan.FromDays(days);
            var status = (await _player.PostAsync<Response.Title.Start>(new Request.Title.Start())).userStatus!;
            // After the clock has gone back, a time of the last stamina update that still lay
            // ahead would fall out of this range.
            Assert.InRange(status.stamina!.lastUpdatedTime, 0, _server.Time.Now.ToUnixTimeSeconds());
            // An ordinary save between the two checks shows that the player can still be changed
            // at every position of the clock.
            await _player.PostAsync<Response.User.Update>(new Request.User.Update { name = "Aria" });
            given.Add((await _player.PostAsync<Response.LoginBonus.Receive>(new Request.LoginBonus.Receive()))
                .updatedLoginBonuses!.Length);
        }
        Assert.Equal([1, 0, 0, 1, 0, 1], given);
    }

    [Fact]
    public async Task A_tutorial_gives_its_reward_once_whatever_unknown_ones_come_along()
    {
        // The unknown id comes first, so the reward is reached only if the server passes over it
        // without refusing the request.
        var request = new Request.Tutorial.Sets
        {
            tutorials = [new() { masterTutorialId = 7 }, new() { masterTutorialId = 14001000900 }],
        };
        Assert.Equal(7, (await _player.PostAsync<Response.Tutorial.Sets>(request)).reward!.items!.Single().quantity);
        Assert.Null((await _player.PostAsync<Response.Tutorial.Sets>(request)).reward!.items);
        // No title start is sent in this test, so the one row of items holds the reward alone. A
        // second payment would make it 14.
        Assert.Equal(7, (await GetsAsync("item")).items!.Single().quantity);
    }

    [Fact]
    public async Task Equipment_is_drawn_by_its_tables()
    {
        var reward = (await _player.PostAsync<Response.Tutorial.Sets>(
            new Request.Tutorial.Sets { tutorials = [new() { masterTutorialId = 14001000901 }] })).reward!;
        // The lottery's answer is in two parts: ids of the pieces it drew, and reward ids for the
        // draws that gave something else. The pieces themselves lie in the common list, together
        // with one that wasn't drawn.
        var lottery = reward.lotteryEquipmentRewards!.Single();
        var drawn = reward.equipments!.Where(e => lottery.userEquipmentIds!.Contains(e.equipmentId)).ToList();

        // 40 draws at 3 to 1, the third entry never.
        Assert.InRange(drawn.Count, 20, 38);
        // No draw may get lost between the two parts. With 30 pieces there must be 10 other
        // rewards, and the next line then expects 5 + 2 * 10 = 25 items.
        Assert.Equal(40, drawn.Count + lottery.masterRewardIds!.Length);
        Assert.Equal(5 + 2 * lottery.masterRewardIds.Length, reward.items!.Single().quantity);
        Assert.All(lottery.masterRewardIds, id => Assert.Equal(7, id));
        Assert.All(drawn, piece =>
        {
            Assert.Equal((601, 3, 1), (piece.masterEquipmentId, piece.rarity, piece.masterEquipmentMainOptionId));
            // Ids are counted without repeats, so a piece that had been given the same option
            // twice would fail.
            Assert.Equal(2, piece.subOptions!.Select(o => o.masterEquipmentSubOptionId).Distinct().Count());
            Assert.All(piece.subOptions!, o => Assert.InRange(o.value, 5, 7));
        });
        // What is left after the drawn pieces is the one that the tutorial gives outright, with
        // fixed values instead of drawn ones.
        var made = reward.equipments!.Except(drawn).Single();
        Assert.Equal(
            (602, 4, 5, 60), (made.masterEquipmentId, made.rarity, made.level, made.subOptions!.Single().value));
        Assert.Equal(900, made.exp);
    }

    /// <summary>
    /// Members are written as pairs of main and sub character. The refused rows are, in order: one
    /// character used twice, too few places, a party number beyond the three a player has, and a
    /// character of somebody else.
    /// </summary>
    [Theory]
    [InlineData(2, new[] { Fire, "", Water, StrongFire, "", "" }, null)]
    [InlineData(2, new[] { Fire, Fire, "", "", "", "" }, ErrorCode.PartyIsInvalid)]
    [InlineData(2, new[] { Fire, "" }, ErrorCode.PartyIsInvalid)]
    [InlineData(4, new[] { Fire, "", "", "", "", "" }, ErrorCode.PartyIsInvalid)]
    [InlineData(2, new[] { "another player's", "", "", "", "", "" }, ErrorCode.PartyIsInvalid)]
    public async Task Parties_are_checked_scored_and_stored(int partyId, string[] members, ErrorCode? refusal)
    {
        using var other = await TestPlayer.SignInAsync(_server);
        // A name that isn't in the map becomes an id built from the other player's XUID, who is
        // signed in for that purpose.
        var ids = members.Select(m => _ids.GetValueOrDefault(m, $"{other.XUID()}-1")).ToArray();
        // The score of 9999 is a false claim and the item 999 an id that won't be kept; the
        // assertions at the end expect the server's own sum and item 301 alone.
        var party = new Party
        {
            partyId = partyId,
            slots = [.. ids.Chunk(2).Select(pair =>
                new PartySlot { mainCharacterId = pair[0], subCharacterId = pair[1], mainScore = 9999 })],
            masterItemIds = [301, 999],
        };
        // The task isn't awaited yet, so that one call serves both outcomes: its answer is read,
        // or its exception caught.
        var call =
            _player.PostAsync<Response.Party.Sets>(new Request.Party.Sets { partyId = partyId, parties = [party] });

        if (refusal is null) Assert.Equal(partyId, (await call).updatedUserStatus!.partyId);
        else Assert.Equal(refusal, (await Assert.ThrowsAsync<ResultCode>(() => call)).Code);

        // Party 2 is read in every row, also where party 4 was sent, to show that a refused
        // request leaves nothing behind.
        var stored = (await _player.PostAsync<Response.Party.Gets>(new Request.Party.Gets())).parties!.Single(
            p => p.partyId == 2);
        var expected = refusal is null ? ids : ["", "", "", "", "", ""];
        Assert.Equal(expected, stored.slots!.SelectMany(s => (string[])[s.mainCharacterId!, s.subCharacterId!]));
        // Fire 100/5 + 10, water 200/5 + 20, strong fire 300/5 + 30.
        Assert.Equal(refusal is null ? 30 + 60 + 90 : 0, stored.score);
        Assert.Equal(refusal is null ? [301L] : [], stored.masterItemIds!);
    }

    [Fact]
    public async Task Proposals_put_an_element_first_and_leave_materials_out()
    {
        // Attribute 4 is that of both fire characters. They come before water, although water
        // scores 60 and the weaker fire only 30.
        var fire = await _player.PostAsync<Response.Party.Recommend>(
            new Request.Party.Recommend { partyId = 1, attributeType = 4 });
        Assert.Equal([_ids[StrongFire], _ids[Fire], _ids[Water]], fire.party!.slots!.Select(s => s.mainCharacterId));
        // None of the characters has this attribute, so strength alone decides. The material is
        // missing from both proposals, though it is among the player's characters.
        var dark = await _player.PostAsync<Response.Party.Multi.Recommend>(
            new Request.Party.Multi.Recommend { partyId = 1, attributeType = 5 });
        Assert.Equal([_ids[StrongFire], _ids[Water], _ids[Fire]], dark.multiParty!.slots!.Select(slot => slot.characterId));
    }

    [Fact]
    public async Task Ranking_parties_exist_for_events_only()
    {
        var parties = (await _player.PostAsync<Response.Party.Ranking.Gets>(
            new Request.Party.Ranking.Gets { masterQuestEpisodeId = 501 })).rankingParties!;
        // Only the second of the three parties gets a leader, so 60, the score of water, must
        // appear in the middle and nowhere else.
        parties[1].slots![0].mainCharacterId = _ids[Water];
        var stored = await _player.PostAsync<Response.Party.Ranking.Sets>(
            new Request.Party.Ranking.Sets { rankingParties = parties });
        Assert.Equal([0, 60, 0], stored.rankingParties!.Select(p => p.score));

        var unknown = _player.PostAsync<Response.Party.Ranking.Gets>(
            new Request.Party.Ranking.Gets { masterQuestEpisodeId = 502 });
        await Assert.ThrowsAsync<ResultCode>(() => unknown);
    }

    [Fact]
    public async Task The_party_of_an_ended_event_holds_up_no_save_when_its_leader_has_been_sold()
    {
        var (running, ended) = (await PartiesOf(501), await PartiesOf(503));
        (running[0].slots![0].mainCharacterId, ended[0].slots![0].mainCharacterId) = (_ids[Water], "sold");
        // The ended event's parties are sent first but come back last. Their unknown leader is
        // emptied instead of having the whole request refused, and the running event's leader is
        // kept.
        var stored = await _player.PostAsync<Response.Party.Ranking.Sets>(
            new Request.Party.Ranking.Sets { rankingParties = [.. ended, .. running] });
        Assert.Equal(
            [_ids[Water], "", "", "", "", ""], stored.rankingParties!.Select(p => p.slots![0].mainCharacterId));

        async Task<RankingParty[]> PartiesOf(long episode) => (await _player.PostAsync<Response.Party.Ranking.Gets>(
            new Request.Party.Ranking.Gets { masterQuestEpisodeId = episode })).rankingParties!;
    }

    [Theory]
    [InlineData(4, Fire, true)]
    [InlineData(3, Fire, false)]
    [InlineData(0, Water, true)]
    public async Task A_supporter_has_the_attribute_of_his_place(int attribute, string character, bool fits)
    {
        var party =
            (await _player.PostAsync<Response.Party.Support.Gets>(new Request.Party.Support.Gets())).supportParty!;
        // One place is changed in the party as the server sent it, so a refusal can be due to that
        // place alone.
        party.slots!.Single(s => s.attribute == attribute).characterId = _ids[character];
        var call =
            _player.PostAsync<Response.Party.Support.Sets>(new Request.Party.Support.Sets { supportParty = party });

        if (!fits)
        {
            Assert.Equal(ErrorCode.SupportPartyIsInvalid, (await Assert.ThrowsAsync<ResultCode>(() => call)).Code);
        }
        else
        {
            Assert.Equal(
                _ids[character],
                (await call).updatedSupportParty!.slots!.Single(s => s.attribute == attribute).characterId);
        }
    }

    /// <summary>
    /// The refused rows fail by name, gender or favourite. "Ten letters" has eleven characters with
    /// its space, and U+3164 counts as a letter in Unicode but is displayed as a blank.
    /// </summary>
    [Theory]
    [InlineData("Aria", "Hello", 2, 101, true)]
    [InlineData("Ten letters", "", 2, 101, false)]
    [InlineData("NPC Aria", "", 2, 101, false)]
    [InlineData("\u3164", "", 2, 101, false)]
    [InlineData("Aria", "", 3, 101, false)]
    [InlineData("Aria", "", 2, 555, false)]
    public async Task A_profile_holds_only_what_clients_can_enter(
        string name, string comment, int gender, long favorite, bool valid)
    {
        var call = _player.PostAsync<Response.User.Update>(new Request.User.Update
        {
            name = name, comment = comment, gender = gender, favoriteMasterCharacterId = favorite,
        });
        if (valid)
        {
            var status = (await call).userStatus!;
            Assert.Equal((name, comment, favorite), (status.name, status.comment, status.favoriteMasterCharacterId));
        }
        else Assert.Equal(ErrorCode.InvalidInputData, (await Assert.ThrowsAsync<ResultCode>(() => call)).Code);
    }

    /// <summary>
    /// Tables that aren't named stay null in the answer, so a caller must name each one it reads.
    /// </summary>
    private Task<Response.User.Gets> GetsAsync(params string[] tables) =>
        _player.PostAsync<Response.User.Gets>(new Request.User.Gets { tables = tables });
}
