using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;
using Tarnel.Server;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;
using Tarnel.Server.Rules;

namespace Tarnel.Tests.Server;

public sealed class SharedVerbTests
{
    private const long Gold = 1002, Book = 7, Noon = 1_800_014_400, Day = 86_400;

    private const string Tables =
        """
        { "MasterPoint": [{ "MasterPointId": 1002, "PointCategory": "Gold", "Icon": "a" }],
          "MasterCommonItem": [{ "MasterCommonItemId": 7, "Icon": "a", "MaxLimit": 10 }],
          "MasterRelease": [{ "MasterReleaseId": 1, "ReleaseLabel": "release.default" }],
          "MasterDefineValue": [
            { "MasterDefineValueId": 1, "DefineName": "MEMORY_GEM_MAX_POSSESSION_COUNT_DEFAULT", "Value": 2 },
            { "MasterDefineValueId": 2, "DefineName": "MEMORY_GEM_EXTEND_POSSESSION_COUNT", "Value": 1 }],
          "MasterMission": [
            { "MasterMissionId": 1, "MissionCategory": "Daily", "MissionType": "QuestClear", "ConditionValueN": 2 },
            { "MasterMissionId": 2, "MissionType": "QuestChapterClear", "ConditionValueN": 1, "ConditionValueA": "5,6" },
            { "MasterMissionId": 3, "MissionType": "BattleMaxCombo", "ConditionValueN": 30 },
            { "MasterMissionId": 4, "MissionType": "RankingRank", "ConditionValueN": 10 },
            { "MasterMissionId": 5, "MissionType": "LoginCount", "ConditionValueN": 9 },
            { "MasterMissionId": 6, "MissionType": "QuestClear", "ConditionValueN": 9,
              "MissionUnlockingType": "OtherMissionComplete", "UnlockingTriggerId": 2 },
            { "MasterMissionId": 7, "MissionType": "CharacterRarity", "ConditionValueN": 3, "ConditionValueA": "4,5" },
            { "MasterMissionId": 11, "MissionType": "PointAddTotalQuantity", "ConditionValueN": 90, "ConditionValueA": "1002" },
            { "MasterMissionId": 12, "MissionType": "EventPoint", "ConditionValueN": 9 },
            { "MasterMissionId": 13, "MissionType": "EquipmentLevelCollection", "ConditionValueN": 9, "ConditionValueA": "10" },
            { "MasterMissionId": 14, "MissionType": "MigarationCode", "ConditionValueN": 1 }] }
        """;

    private readonly Player _player = new()
    {
        region = "EU",
        gem = new() { freeAmount = 30, chargeAmount = 20 },
        items = [new() { masterItemId = Book, quantity = 3 }],
        points = [new() { masterPointId = Gold, quantity = 100 }],
        characters = [new() { rarity = 3 }, new() { rarity = 4 }, new() { rarity = 5 }],
    };

    public static TheoryData<Cost[], ErrorCode> Unpayable => new()
    {
        { [Cost.Gold(100), Cost.Item(Book, 2), Cost.Item(Book, 2)], ErrorCode.ItemIsNotEnough },
        { [Cost.Item(Book, 1), Cost.Item(99, 1)], ErrorCode.ItemIsNotEnough },
        { [Cost.Item(Book, 1), Cost.Gold(60), Cost.Point(Gold, 41)], ErrorCode.PointIsNotEnough },
        { [Cost.Gold(long.MaxValue), Cost.Gold(long.MaxValue)], ErrorCode.PointIsNotEnough },
        { [Cost.Gold(1), Cost.PaidGems(21)], ErrorCode.GemIsNotEnough },
        { [Cost.PaidGems(15), Cost.Gems(36)], ErrorCode.GemIsNotEnough },
        { [Cost.Gold(5), Cost.Gold(-1)], ErrorCode.InvalidInputData },
    };

    [Theory, MemberData(nameof(Unpayable), DisableDiscoveryEnumeration = true)]
    public void A_price_that_cant_be_paid_takes_nothing(Cost[] price, ErrorCode code)
    {
        Assert.Equal(code, Assert.Throws<Refused>(() => Call().Pay(price)).Code);
        Assert.Equal((30, 20, 3, 100), Holdings());
    }

    [Fact]
    public void Free_gems_go_first_and_emptied_stacks_are_reported()
    {
        var paid = Call().Pay(Cost.Gems(35), Cost.PaidGems(5), Cost.Item(Book, 3), Cost.Gold(40));
        Assert.Equal((0, 10, 0, 60), Holdings());
        Assert.True(paid is { Items: [{ quantity: 0 }], Points: [{ quantity: 60 }] });
    }

    [Fact]
    public void What_doesnt_fit_waits_in_the_present_box()
    {
        _player.status.extendMemoryGemCount = 1;
        var rewards = Call().Rewards;
        rewards.Give(RewardType.MemoryGem, 40, 5);
        rewards.Give(RewardType.Item, Book, 8);

        Assert.Equal((3, 10), (_player.memoryGems.Count, _player.items[0].quantity));
        Assert.Equal([(40, 2), (Book, 1)], rewards.Changed.gifts!.Select(gift => (gift.itemId, gift.itemCount)));
    }

    [Fact]
    public void Missions_count_what_they_are_about_and_dailies_begin_anew()
    {
        var missions = Call().Missions;
        missions.Count(MissionType.QuestClear, 5);
        missions.Count(MissionType.QuestChapterClear, 1, 4);
        missions.Reach(MissionType.BattleMaxCombo, 20);
        missions.Reach(MissionType.BattleMaxCombo, 15);
        missions.Reach(MissionType.RankingRank, 11);
        Assert.Equal("2! 0 20 0 1 2", Progress(Call()));

        missions = Call().Missions;
        missions.Count(MissionType.QuestChapterClear, 1, 6);
        missions.Reach(MissionType.RankingRank, 10);
        Assert.Equal("0 1! 20 1! 2 2", Progress(Call(Noon + Day)));

        _player.missions[1].status = MissionStatus.Received;
        Assert.Equal("0 1 20 1! 2 2 0", Progress(Call(Noon + Day)));

        static string Progress(Call call) => Told(call, mission => mission.masterMissionId < 10);
    }

    [Fact]
    public void What_has_come_by_other_ways_counts_when_missions_are_told_of()
    {
        _player.equipments.AddRange([new() { level = 9 }, new() { level = 10 }, new() { level = 15 }]);
        Call().Rewards.GiveGold(50);
        Call().Pay(Cost.Gold(120));
        Assert.Equal("50 0 2 0", Told(Call(), IsOne));

        Call().Rewards.GiveGold(50);
        _player.hadTransferCode = true;
        for (var i = 0; i < 2; i++) Assert.Equal("90! 0 2 1!", Told(Call(), IsOne));

        static bool IsOne(Struct.Mission mission) => mission.masterMissionId > 10;
    }

    private static string Told(Call call, Func<Struct.Mission, bool> which) => string.Join(' ', call.Missions.All.Where(which)
        .Select(mission => mission.progress + (mission.status == MissionStatus.Clear ? "!" : "")));

    private (int, int, int, int) Holdings() =>
        (_player.gem.freeAmount, _player.gem.chargeAmount, _player.items[0].quantity, _player.points[0].quantity);

    private Call Call(long now = Noon)
    {
        var settings = new TableSettings([1]);
        var masters = Masters.OpenedOnDemand(new TableReader(new TableRows(Tables, settings), settings));
        return new Call(_player, now, null!, masters, new Random(1));
    }
}
