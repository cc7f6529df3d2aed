using System.Text.Json;
using System.Text.Json.Nodes;
using Tarnel.ApiSchema.Struct;
using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Server.Players;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

/// <summary>Whoever joins a host brings his player along, and nothing that the host's tables wouldn't give.</summary>
public sealed class ArrivalTests : IDisposable
{
    private const long Veteran = 100_000_001, Guest = 100_000_007;
    private const long Person = 600210201001, Potion = 1010001;

    private readonly RouteBench _bench = new();
    private readonly List<string> _told = [];

    public ArrivalTests() => _bench.AddVeteran(Veteran);

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void A_player_comes_with_his_people_as_they_are_and_without_gems()
    {
        var home = _bench.Look(Veteran)!;
        (home.status.name, home.language) = ("Aria", Language.De);
        home.status.userRank!.exp += 7;
        var errand = _bench.Master.Mission.DataList.First(row => row is
            { MissionCategory: MissionCategory.Normal, MissionType: MissionType.QuestClear });
        home.missions =
            [new() { masterMissionId = errand.MasterMissionId, progress = 7, status = MissionStatus.Progress }];
        var (worn, gem) = (home.equipments[0], home.memoryGems[0]);
        var leader = home.characters.Find(one => one.characterId == home.parties[0].slots![0].mainCharacterId)!;
        (leader.equipmentIds, leader.memoryGemId) = ([worn.equipmentId!], gem.memoryGemId);
        home.parties[1].slots![0].mainCharacterId = home.multiParties[0].slots![1].characterId;

        var here = Arrive(home)!;
        Assert.Empty(_told);
        Assert.Equal(("Aria", Language.De), (here.status.name, here.language));
        Assert.Equal(home.status.userRank, here.status.userRank);
        Assert.Equal(7, here.missions.Find(it => it.masterMissionId == errand.MasterMissionId)!.progress);
        Assert.Equal(home.characters.Select(Describe), here.characters.Select(Describe));
        Assert.Equal(home.equipments.Count, here.equipments.Count);
        Assert.Equal(home.questChapters.Count, here.questChapters.Count);
        var same = here.characters.Find(one => one.characterId == here.parties[0].slots![0].mainCharacterId)!;
        Assert.Equal(leader.masterCharacterId, same.masterCharacterId);
        Assert.Equal(
            (worn.masterEquipmentId, gem.masterMemoryGemId),
            (here.equipments.Find(one => one.equipmentId == same.equipmentIds!.Single())!.masterEquipmentId,
                here.memoryGems.Find(one => one.memoryGemId == same.memoryGemId)!.masterMemoryGemId));
        Assert.NotEqual("", here.parties[1].slots![0].mainCharacterId);
        Assert.Equal((0, 0, 0), (here.gem.freeAmount, here.gem.chargeAmount, here.gifts.Count));
        Assert.DoesNotContain(here.missions, mission => mission.status == MissionStatus.Clear);

        static (long, int, int, int, int) Describe(Character one) =>
            (one.masterCharacterId, one.rarity, one.level, one.exp, one.limitBreakCount);
    }

    [Fact]
    public void A_pack_that_a_quest_has_filled_beyond_its_limit_comes_whole_and_one_without_end_does_not()
    {
        var home = _bench.Look(Veteran)!;
        var limit = Possession.Equipment.Limit(_bench.Master, home.status.extendEquipmentCount);
        Fill(limit + 4);
        var leader = home.characters.Find(one => one.characterId == home.parties[0].slots![0].mainCharacterId)!;
        leader.equipmentIds = [home.equipments[^1].equipmentId!];

        var here = Arrive(home)!;
        Assert.Empty(_told);
        Assert.Equal(limit + 4, here.equipments.Count);
        var same = here.characters.Find(one => one.characterId == here.parties[0].slots![0].mainCharacterId)!;
        Assert.Equal(here.equipments[^1].equipmentId, Assert.Single(same.equipmentIds!));

        Fill(5000);
        Assert.InRange(Arrive(home)!.equipments.Count, limit, 2 * limit);
        Assert.Contains("Equipment", Assert.Single(_told));

        void Fill(int count)
        {
            while (home.equipments.Count < count)
                home.equipments.Add(home.equipments[0] with { equipmentId = $"more {home.equipments.Count}", characterId = "" });
        }
    }

    [Fact]
    public void What_was_paid_at_home_is_neither_paid_nor_sold_again_and_what_it_gave_to_own_is_his()
    {
        const long Sword = 30090002, SwordsLine = 810111, Bow = 30010212, SecondSheetsTitle = 800002;
        var home = _bench.Look(Veteran)!;
        home.missions = [.. _bench.Master.Mission.DataList.Where(row => row.MissionCategory == MissionCategory.Bingo)
            .Select(row => new Mission { masterMissionId = row.MasterMissionId, status = MissionStatus.Received })];
        // He hasn't fetched what a bond and the second sheet gave him.
        home.weapons = [new() { masterWeaponId = Sword }];
        home.titles.Clear();
        home.linkLevels.ForEach(link => (link.level, link.receivedLevel) = (5, 0));

        var here = _bench.Keep(Arrive(home)!);
        Assert.Contains(here.weapons, one => one.masterWeaponId == Bow);
        Assert.Equal(SecondSheetsTitle, Assert.Single(here.titles).masterUserTitleId);
        Assert.Equal([8, 8], here.bingoMissionSheets.Select(sheet => sheet.bingoLineCount));
        Assert.Equal((0, 0), (here.gem.freeAmount, here.gifts.Count));
        var purchase = new Request.Shop.Exchange { masterExchangeItemId = SwordsLine, count = 1 };
        Assert.Equal(ErrorCode.Exchange, _bench.Try(Guest, "api/shop/exchange", ApiJson.Write(purchase)).Code);
    }

    [Fact]
    public void Who_is_still_in_the_opening_or_has_no_player_begins_anew()
    {
        var home = _bench.Look(Veteran)!;
        home.tutorials.RemoveAll(step => step.masterTutorialId == (long)MasterTutorialIds.DoneTutorial12);
        Assert.Null(Arrive(home));
        Assert.Null(Arrive(default(JsonElement)));
        Assert.Null(Arrive(JsonSerializer.SerializeToElement(new { })));
    }

    [Fact]
    public void No_forged_player_is_let_in_with_more_than_the_tables_allow()
    {
        var home = _bench.Look(Veteran)!;
        // A few of each kind: every value of the first is forged.
        home.characters = [.. home.characters.Take(4)];
        home.equipments = [.. home.equipments.Take(3)];
        home.memoryGems = [.. home.memoryGems.Take(3)];
        home.questChapters = [.. home.questChapters.Take(3)];
        home.missions = [.. home.missions.Take(3)];
        home.tutorials.Reverse();
        (home.characters[0].equipmentIds, home.characters[0].memoryGemId) =
            ([home.equipments[0].equipmentId!], home.memoryGems[0].memoryGemId);
        var honest = JsonSerializer.SerializeToUtf8Bytes(Luggage(home), ApiJson.Options);
        var (faults, most, arrived) = (new List<string>(), Arrive(home)!, 0);
        foreach (var forged in Forgeries.Of(honest))
        {
            try
            {
                var player = Arrive(Tarnel.Server.Routes.Route.Read<JsonElement>(forged));
                if (player is not null) arrived++;
                if (player is not null && (CheatingClientTests.FaultOf(player) ?? Beyond(player, most)) is { } fault)
                    faults.Add(fault);
            }
            catch (Exception e) when (e is JsonException or Refused)
            {
                // The sign-in is refused.
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
        Assert.True(arrived > 500, $"only {arrived} came in at all");
    }

    [Theory]
    [InlineData("""{"characters":[{"masterCharacterId":1,"level":1,"rarity":5}]}""", "Character 1")]
    [InlineData("""{"items":[{"masterItemId":1001,"quantity":5},{"masterItemId":7,"quantity":5}]}""", "Item 1001, Item 7")]
    [InlineData("""{"points":[{"masterPointId":1002,"quantity":-5}]}""", "Point 1002")]
    [InlineData("""{"titles":[{"masterUserTitleId":-1}],"stamps":[{"masterMultiStampGroupId":3}]}""", "Title -1, Stamp 3")]
    [InlineData("""{"status":{"name":"NPC a"}}""", "user/update")]
    public void What_is_not_known_is_left_out_and_named(string change, string named)
    {
        var brought = JsonSerializer.SerializeToNode(Luggage(_bench.Look(Veteran)!), ApiJson.Options)!.AsObject();
        foreach (var (key, value) in JsonNode.Parse(change)!.AsObject())
        {
            if (brought[key] is JsonArray rows) foreach (var row in value!.AsArray()) rows.Add(row!.DeepClone());
            else brought[key] = value!.DeepClone();
        }
        Assert.NotNull(Arrive(JsonSerializer.SerializeToElement(brought)));
        Assert.Contains(named, Assert.Single(_told));
    }

    private Player? Arrive(Player home) => Arrive(JsonSerializer.SerializeToElement(Luggage(home), ApiJson.Sparse));

    private Player? Arrive(JsonElement brought) =>
        Arrival.Create(brought, Guest, "EU", _bench.Now, _bench.Master, new Random(1), _told.Add);

    private static Traveller Luggage(Player home) =>
        ApiJson.Read<Traveller>(JsonSerializer.SerializeToUtf8Bytes(home, ApiJson.Sparse));

    private string? Beyond(Player player, Player honest)
    {
        var master = _bench.Master;
        return player.gem is not { freeAmount: 0, chargeAmount: 0 } || player.gifts.Count > 0 ? "gems or presents"
            : player.characters.Exists(one => new CharacterGrowth(master.Character.Require(one.masterCharacterId), master)
                is var growth && one.level > growth.CapOf(one.rarity, one.limitBreakCount)) ? "a level above its cap"
            : player.equipments.Exists(one => one.level > new EquipmentGrowth(one.rarity, master).MaxLevel) ? "equipment above its cap"
            : player.items.Exists(item => item.quantity > master.FindItem(item.masterItemId)!.MaxLimit) ? "more items than fit"
            : player.characters.Count > 2 * honest.characters.Count + 1 && player.characters.Count > 600 ? "too many people"
            : player.characters.Concat<object>(player.equipments).Concat(player.memoryGems).Count()
                != player.characters.Select(one => one.characterId).Concat(player.equipments.Select(one => one.equipmentId))
                    .Concat(player.memoryGems.Select(one => one.memoryGemId)).Distinct().Count() ? "an id twice"
            : player.characters.Exists(one => !one.characterId!.StartsWith($"{Guest}-")) ? "somebody else's id"
            : null;
    }
}
