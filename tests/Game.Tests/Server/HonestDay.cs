using Tarnel.ApiSchema.Struct;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;
using Ask = Tarnel.ApiSchema.Payload.Request.Debug;

namespace Tarnel.Tests.Server;

/// <summary>
/// What a veteran's own client may send in a day that uses every route. Each request suits the player as those before
/// it have left him, so they are asked for one after the other.
/// </summary>
sealed class HonestDay(RouteBench bench, long me, long friend)
{
    private const long Corin = 600211101001, Fenna = 600210201001, Odrick = 600210202001, Ysmay = 600210205001;
    private const long Rowan = 600210307001;
    private const long Doll = 600210901001, YsmaysThread = 600210903001, FirstSnow = 4000001, Glass = 4900005;
    private const long Boss = 210010001305, Cellar = 210010002200, Strongroom = 210010002300;
    private const long Well = 210010003200, Hunt = 4200, HuntEpisode = 210010004200, HuntChapter = 210010004201;
    private const long Book = 1030001, Apple = 1070001, Seed = 1050001, Chip = 1055001, Tea = 1061001;

    private Player Me => bench.Look(me)!;

    public IEnumerable<(string Route, RequestPayload Request)> Requests() =>
        Arrival().Concat(Growth()).Concat(Gear()).Concat(Shops()).Concat(Parties()).Concat(Quests()).Concat(Events())
            .Concat(Friends()).Concat(Missions()).Concat(Together()).Concat(ForDevelopers())
            .Append(("api/user/delete", new Request.User.Delete()));

    private IEnumerable<(string, RequestPayload)> Arrival()
    {
        yield return ("api/migration/name/gets", new Request.Migration.Name.Gets());
        yield return ("api/title/start", new Request.Title.Start { language = 2 });
        yield return ("api/user/gets", new Request.User.Gets { tables = ["item", "character"] });
        yield return ("api/home/update", new Request.Home.Update());
        yield return ("api/home/talk", new Request.Home.Talk());
        yield return ("api/loginbonus/receive", new Request.LoginBonus.Receive());
        yield return ("api/user/code", new Request.User.Code { id = bench.Documents.SerialCodes.Keys.First() });
        yield return ("api/gift/gets", new Request.Gift.Gets());
        yield return ("api/gift/receive", new Request.Gift.Receive { giftIds = [Me.gifts[0].giftId!] });
        yield return ("api/user/bridge", new Request.User.Bridge());
        yield return ("api/user/profile", new Request.User.Profile { targetUserId = friend });
        yield return ("api/user/extends", new Request.User.Extends { userExtendsType = UserExtendsType.Character });
        yield return ("api/user/update", new Request.User.Update
        {
            name = "Aria", comment = "Hello", gender = 1, language = Language.En, favoriteMasterCharacterId = Fenna,
        });
        yield return ("api/tutorial/sets", new Request.Tutorial.Sets { tutorials = [.. Me.tutorials.Take(2)] });
        yield return ("api/tutorial/lottery/sets",
            new Request.Tutorial.Lottery.Sets { masterCharacterId = Rowan });
    }

    private IEnumerable<(string, RequestPayload)> Growth()
    {
        yield return ("api/character/refine",
            new Request.Character.Refine { characterId = Spare(Fenna), items = [Stack(Book, 2)] });
        yield return ("api/character/status/refine", new Request.Character.Status.Refine
        {
            characterId = Member(Corin), statusItems = [new() { masterItemId = Apple, quantity = 2 }],
        });
        yield return ("api/character/aumraboard/refine", new Request.Character.AumraBoard.Refine
        {
            characterId = Member(Corin), masterAumraBoardPanelIds = [1011, 1012],
        });
        yield return ("api/character/evolve",
            new Request.Character.Evolve { characterId = Member(Corin), characterIds = Spares(Doll, 4) });
        yield return ("api/character/limitbreak",
            new Request.Character.LimitBreak { characterId = Spare(Ysmay), characterIds = Spares(YsmaysThread, 2) });
        Change(player =>
        {
            var character = player.characters.Find(one => one.characterId == Spare(Ysmay))!;
            var kind = bench.Master.Character.Require(Ysmay);
            var growth = new CharacterGrowth(kind, bench.Master);
            character.limitBreakCount = growth.MaxLimitBreakCount;
            character.level = growth.CapOf(character.rarity, character.limitBreakCount);
            character.masterAumraBoardPanelIds =
                [.. AumraBoardRules.PanelsOf(kind, bench.Master).Select(panel => panel.MasterAumraBoardPanelId)];
        });
        var grown = Me.characters.Find(one => one is { masterCharacterId: Ysmay, limitBreakCount: > 2 })!;
        yield return ("api/character/awake", new Request.Character.Awake { characterId = grown.characterId });
        yield return ("api/character/sets", new Request.Character.Sets
        {
            characters = [Me.characters.Find(one => one.characterId == Member(Fenna))! with { isLocked = true }],
        });
        yield return ("api/character/sell", new Request.Character.Sell { characterIds = Spares(Odrick, 1) });

        Change(player => player.linkLevels.ForEach(link => (link.receivedLevel, link.level) = (1, 2)));
        var person = Me.linkLevels[0];
        yield return ("api/user/linklevel/receive",
            new Request.User.LinkLevel.Receive { masterIdentityId = person.masterIdentityId });
        yield return ("api/user/linklevel/receiveall", new Request.User.LinkLevel.ReceiveAll());
        yield return ("api/user/linklevel/sets", new Request.User.LinkLevel.Sets { linkLevels = [person] });
    }

    private IEnumerable<(string, RequestPayload)> Gear()
    {
        var piece = Me.equipments.Find(one => one.masterFixedEquipmentId == 0)!.equipmentId!;
        yield return ("api/equipment/refine",
            new Request.Equipment.Refine { equipmentId = piece, items = [Stack(Chip, 2)] });
        yield return ("api/equipment/reset", new Request.Equipment.Reset { equipmentId = piece });
        yield return ("api/character/equip",
            new Request.Character.Equip { characterId = Member(Corin), equipmentIds = [piece] });
        yield return ("api/equipment/equip",
            new Request.Equipment.Equip { equipments = [new() { equipmentId = piece }] });
        yield return ("api/equipment/sets", new Request.Equipment.Sets { equipmentId = piece, isLocked = true });
        yield return ("api/equipment/sell",
            new Request.Equipment.Sell { equipmentIds = [Me.equipments[^1].equipmentId!] });

        yield return ("api/memorygem/refine",
            new Request.MemoryGem.Refine { memoryGemId = Gem(FirstSnow), items = [Stack(Seed, 2)] });
        yield return ("api/memorygem/limitbreak",
            new Request.MemoryGem.LimitBreak { memoryGemId = Gem(FirstSnow), memoryGemIds = [Gem(Glass)] });
        yield return ("api/memorygem/equip", new Request.MemoryGem.Equip
        {
            characters = [new() { characterId = Member(Corin), memoryGemId = Gem(FirstSnow) }],
        });
        yield return ("api/memorygem/sets",
            new Request.MemoryGem.Sets { memoryGemId = Gem(FirstSnow), isLocked = true });
        yield return ("api/memorygem/sell", new Request.MemoryGem.Sell { memoryGemIds = [Gem(Glass)] });
    }

    private IEnumerable<(string, RequestPayload)> Shops()
    {
        yield return ("api/item/sell", new Request.Item.Sell { item = Stack(Book, 2) });
        yield return ("api/shop/exchange", new Request.Shop.Exchange { masterExchangeItemId = 810011, count = 2 });
        yield return ("api/lottery/gets", new Request.Lottery.Gets
        {
            masterLotteryShopIds = [bench.Master.LotteryTrialParty.DataList.First().MasterLotteryShopId],
        });
        yield return ("api/lottery/draw", new Request.Lottery.Draw { masterLotteryId = 710002 });
        yield return ("api/lottery/point/close", new Request.Lottery.Point.Close());
    }

    private IEnumerable<(string, RequestPayload)> Parties()
    {
        yield return ("api/party/gets", new Request.Party.Gets());
        yield return ("api/party/recommend", new Request.Party.Recommend { partyId = 1, attributeType = 4 });
        yield return ("api/party/sets", new Request.Party.Sets { partyId = 1, parties = [Me.parties[0]] });
        yield return ("api/party/multi/gets", new Request.Party.Multi.Gets());
        yield return ("api/party/multi/recommend", new Request.Party.Multi.Recommend { partyId = 1 });
        yield return ("api/party/multi/sets",
            new Request.Party.Multi.Sets { partyId = 1, multiParties = [Me.multiParties[0]] });
        yield return ("api/party/support/gets", new Request.Party.Support.Gets());
        yield return ("api/party/support/sets", new Request.Party.Support.Sets { supportParty = Me.supportParty });
        yield return ("api/party/ranking/gets", new Request.Party.Ranking.Gets { masterQuestEpisodeId = HuntEpisode });
        yield return ("api/party/ranking/recommend",
            new Request.Party.Ranking.Recommend { masterQuestEpisodeId = HuntEpisode, partyId = 1 });
        var party = Me.rankingParties[0];
        party.slots = [.. Me.parties[0].slots!.Select(slot => new RankingPartySlot
        {
            mainCharacterId = slot.mainCharacterId, subCharacterId = slot.subCharacterId,
        })];
        yield return ("api/party/ranking/sets", new Request.Party.Ranking.Sets { rankingParties = [party] });
    }

    private IEnumerable<(string, RequestPayload)> Quests()
    {
        yield return ("api/quest/supporter/gets", new Request.Quest.Supporter.Gets());
        yield return ("api/quest/start", Start(Boss));
        yield return ("api/quest/continue", new RequestPayload());
        yield return ("api/quest/finish", Finish(Boss));
        yield return ("api/stamina/recovery", new Request.Stamina.Recovery
        {
            staminaRecoveryType = StaminaRecoveryType.Item, masterItemId = Tea, quantity = 1,
        });
        Change(player => player.status.eventStamina!.quantity = 0);
        yield return ("api/stamina/event/recovery", new Request.Stamina.Event.Recovery
        {
            staminaRecoveryType = StaminaRecoveryType.Gem, quantity = Me.gem.freeAmount,
        });
        yield return ("api/quest/unlock", new Request.Quest.Unlock { masterQuestEpisodeId = Strongroom });
        Change(player => player.questEpisodeTickets.Add(
            new() { masterQuestEpisodeId = Cellar, consumedTicketCount = 3, lastConsumedAt = bench.Now }));
        yield return ("api/quest/episodeticket/charge",
            new Request.Quest.EpisodeTicket.Charge { masterQuestEpisodeId = Cellar });
        bench.Do<Response.Quest.Start>(me, "api/quest/start", Start(Boss));
        yield return ("api/quest/cancel", new RequestPayload());
    }

    private IEnumerable<(string, RequestPayload)> Events()
    {
        bench.Do<Response.Quest.Start>(me, "api/quest/start", Start(HuntChapter));
        yield return ("api/quest/finish", Finish(HuntChapter));
        yield return ("api/quest/event/ranking/list", new Request.Quest.Event.Ranking.List { masterEventId = Hunt });
        yield return ("api/quest/event/report", new Request.Quest.Event.Report
        {
            masterEventId = Hunt, targetUserId = bench.Documents.StandIns[^1].userId,
        });
        yield return ("api/abyss/start", new Request.Abyss.Start { masterAbyssId = Well });
        bench.Do<Response.Quest.Start>(me, "api/quest/start", Start(Well + 1));
        yield return ("api/quest/finish", Finish(Well + 1));
        yield return ("api/abyss/recovery", new Request.Abyss.Recovery { masterAbyssId = Well, quantity = 1 });
        yield return ("api/abyss/giveup", new Request.Abyss.Giveup { masterAbyssId = Well });
    }

    private IEnumerable<(string, RequestPayload)> Friends()
    {
        yield return ("api/friend/gets", new Request.Friend.Gets());
        yield return ("api/friend/near", new Request.Friend.Near());
        yield return ("api/friend/recommend", new Request.Friend.Recommend());
        yield return ("api/friend/search", new Request.Friend.Search { targetUserId = friend });
        yield return ("api/friend/apply", new Request.Friend.Apply { targetUserId = friend });
        yield return ("api/friend/application/sent", new Request.Friend.Application.Sent());
        yield return ("api/friend/application/delete",
            new Request.Friend.Application.Delete { applicationId = $"{friend}" });
        bench.Do<Response.Friend.Apply>(friend, "api/friend/apply", new Request.Friend.Apply { targetUserId = me });
        yield return ("api/friend/application/received", new Request.Friend.Application.Received());
        yield return ("api/friend/application/approve",
            new Request.Friend.Application.Approve { applicationId = $"{friend}" });
        yield return ("api/friend/delete", new Request.Friend.Delete { targetUserId = friend });
        yield return ("api/friend/application/deny",
            new Request.Friend.Application.Deny { applicationId = $"{Me.social.received.Keys.First()}" });
        yield return ("api/invite/code", new Request.Invite.Code { masterInviteId = 1 });
        yield return ("api/invite/register",
            new Request.Invite.Register { inviteCode = InvitationCode.Of(StandIn.FirstId) });
    }

    private IEnumerable<(string, RequestPayload)> Missions()
    {
        yield return ("api/mission/gets", new Request.Mission.Gets());
        Change(player => player.missions.ForEach(mission => mission.status = MissionStatus.Clear));
        yield return ("api/mission/receive", new Request.Mission.Receive { masterMissionIds = [2001, 2002] });
        yield return ("api/bingomission/receive", new Request.BingoMission.Receive { masterBingoMissionSheetId = 1 });
    }

    /// <summary>Each step has a room of its own.</summary>
    private IEnumerable<(string, RequestPayload)> Together()
    {
        yield return ("api/quest/multi/gets", new Request.Quest.Multi.Gets { masterQuestChapterId = Boss });
        yield return ("api/quest/multi/open", new Request.Quest.Multi.Open
        {
            masterQuestChapterId = Boss, roomnetRoomName = $"{Guid.NewGuid()}", message = "Come along",
        });
        yield return ("api/quest/multi/join", new Request.Quest.Multi.Join { number = RoomOf(friend).number });
        yield return ("api/quest/multi/update", new Request.Quest.Multi.Update { room = RoomOf(me) });

        var room = RoomOf(friend);
        bench.Inside[room.roomnetRoomName!] = [friend, me];
        Update(friend, room with { status = QuestMultiRoomStatus.Play });
        yield return ("api/quest/multi/start", new Request.Quest.Multi.Start
        {
            masterQuestChapterId = Boss, questMultiRoomId = room.questMultiRoomId, enemies = EnemiesOf(Boss),
            boostItemIds = [],
        });
        var alone = Finish(Boss);
        yield return ("api/quest/multi/finish", new Request.Quest.Multi.Finish
        {
            masterQuestChapterId = Boss, isCleared = true, clearTime = alone.clearTime, enemies = alone.enemies,
            consumeBattleItems = [], masterMultiAchievementIds = [], comboMaxCount = alone.comboMaxCount,
            comboTotalCount = alone.comboTotalCount, operation = alone.operation, characters = alone.characters,
            skills = alone.skills, specialAttacks = alone.specialAttacks, elementAttacks = alone.elementAttacks,
            stories = [], stamps = [new() { stampId = 1, count = 2 }],
        });
    }

    private IEnumerable<(string, RequestPayload)> ForDevelopers()
    {
        yield return ("debug/user/sets", new Ask.User.Sets
        {
            character = [Me.characters[0]], item = [Stack(Book, 9)], point = [Me.points[0]], userStatus = [Me.status],
            memoryGem = [Me.memoryGems[0]], equipment = [Me.equipments[0]],
        });
        yield return ("debug/quest/episodeticket/reset",
            new Ask.Quest.EpisodeTicket.Reset { masterQuestEpisodeIds = [Cellar] });
        yield return ("debug/mission/sets", new Ask.Mission.Sets { missions = [Me.missions[0]] });
        yield return ("debug/gem/sets", new Ask.Gem.Sets { amount = 5 });
        yield return ("debug/friend/sets", new Ask.Friend.Sets { targetUserId = friend });
    }

    private QuestMultiRoom RoomOf(long host)
    {
        var room = bench.Do<Response.Quest.Multi.Open>(host, "api/quest/multi/open", new Request.Quest.Multi.Open
        {
            masterQuestChapterId = Boss, roomnetRoomName = $"{Guid.NewGuid()}",
        }).room! with { status = QuestMultiRoomStatus.Open };
        Update(host, room);
        return room;
    }

    private void Update(long host, QuestMultiRoom room) => bench.Do<Response.Quest.Multi.Update>(
        host, "api/quest/multi/update", new Request.Quest.Multi.Update { room = room });

    private Request.Quest.Start Start(long chapterId) => new()
    {
        masterQuestChapterId = chapterId, enemies = EnemiesOf(chapterId), boostItemIds = [], friendSupporters = [],
    };

    /// <summary>As well as one can do it, so that no boast can bring more.</summary>
    private Request.Quest.Finish Finish(long chapterId) => new()
    {
        masterQuestChapterId = chapterId, isCleared = true, clearTime = 1, enemies = EnemiesOf(chapterId),
        consumeBattleItems = [],
        masterTreasureChestIds = [.. bench.Master.TreasureChest.MasterQuestChapterIdIndexer[chapterId]
            .Select(chest => chest.MasterTreasureChestId)],
        rankingScoreDetail = new() { enemyTotalDamage = 1_000_000 }, questStage = 1, comboMaxCount = 999,
        comboTotalCount = 999, isDefeatBossWithElementAttack = true, operation = new() { isUseFullAuto = true },
        characters = [new() { characterId = Member(Corin), hp = 1 }], skills = [new() { skillId = 1, count = 99 }],
        specialAttacks = [new() { skillId = 1, count = 99 }], elementAttacks = [new() { skillId = 1, count = 99 }],
        stories = [],
    };

    private QuestEnemy[] EnemiesOf(long chapterId) =>
    [
        .. bench.Documents.PlacementsOf(bench.Master.QuestChapter.Require(chapterId), bench.Master)
            .Select(placed => new QuestEnemy
            {
                masterEnemyId = placed.enemyId, masterQuestDropGroupId = placed.questDropGroupId,
                appearCount = placed.Lives, defeatCount = placed.Lives,
            }),
    ];

    private void Change(Action<Player> change)
    {
        var player = Me;
        change(player);
        bench.Keep(player);
    }

    private static Item Stack(long id, int quantity) => new() { masterItemId = id, quantity = quantity };

    private string Member(long kind) =>
        Me.characters.Find(one => one.masterCharacterId == kind && one.level > 1)!.characterId!;

    private string Spare(long kind) => Spares(kind, 1)[0];

    private string[] Spares(long kind, int count) =>
        [.. Me.characters.Where(one => one.masterCharacterId == kind && one.level == 1).Take(count)
            .Select(one => one.characterId!)];

    private string Gem(long kind) => Me.memoryGems.Find(gem => gem.masterMemoryGemId == kind)!.memoryGemId!;
}
