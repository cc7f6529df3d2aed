using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Master;

namespace Tarnel.Tests.Data;

public sealed class RewardTests : DataFixture
{
    private const long Gems = 1001, Gold = 1002, Potion = 1010001;

    [Fact]
    public void Every_item_and_wallet_is_there_and_gems_are_the_stores_balance()
    {
        Owned.items = [Item(Potion, 4), Item(Potion, 9), Item(77, 1)];
        Owned.points = [Point(Gems, 5), Point(Gold, 1200)];

        var items = Loaded<ItemRepository>();

        Assert.Equal(
            [4, 0, 600, 1200], new[] { Potion, Potion + 1, Gems, Gold }.Select(id => items.GetSync(id)!.Quantity));
        Assert.Equal(300, Get<PointRepository>().GetGemSync()!.ChargeAmount);
        Assert.Equal("50% more Gold from one quest.", items.GetSync(1020001)!.Description);
        Assert.Equal(1200, Game.Await(Get<ItemService>().CreateGold(-1)).Quantity);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_block_reaches_its_repositories_in_order_and_only_unknown_ids_are_left_out()
    {
        Owned.points = [Point(Gold, 1200)];

        Game.Await(Get<RewardUpdater>().UpdateDataAsync(new()
        {
            gems = [new() { chargeAmount = 120, freeAmount = 30 }, new() { freeAmount = 1 }],
            userStatuses = [new() { userRank = new() { level = 2 } }],
            missions = [new() { masterMissionId = 1001, status = MissionStatus.Clear }, new() { masterMissionId = 79 }],
            points = [Point(78, 1), Point(Gold, 1500)],
            items = [Item(77, 1), Item(Potion, 7)],
            gifts = [],
        }));

        var (items, points) = (Get<ItemRepository>(), Get<PointRepository>());
        Assert.Equal([7, 1500, 150], new[] { Potion, Gold, Gems }.Select(id => items.GetSync(id)!.Quantity));
        Assert.Equal((1200, 1500), (points.GetGoldSync()!.BeforeQuantity, points.GetGoldSync()!.CurrentQuantity));
        Assert.Equal((120, 30), (points.GetGemSync()!.ChargeAmount, points.GetGemSync()!.FreeAmount));
        Assert.False(Get<UserGiftRepository>().Initialized);
        Assert.Equal(
            ["ItemRepository", "PointRepository", "MissionRepository", "UserStatusRepository", "BalanceRepository"],
            Get<RepositoryJournal>().Entries.Where(entry => entry.After is not null).Select(entry => entry.Repository)
                .Distinct());
        Assert.Equal(
            [
                "[ItemRepository] Not Found Item [masterItemId] 77",
                "[PointRepository] Not Found MasterPoint 78",
                "[MissionRepository] Not Found MasterMission 79",
            ],
            Errors);
    }

    [Fact]
    public void A_part_that_fails_leaves_those_after_it_undone()
    {
        Loaded<PointRepository>().OnModelUpdate += (_, _) => throw new IOException();

        var update = Get<RewardUpdater>().UpdateDataAsync(
            new() { items = [Item(Potion, 7)], points = [Point(Gold, 1)], gems = [new() { freeAmount = 1 }] });

        Assert.Throws<IOException>(() => Game.Await(update));
        Assert.Equal(7, Get<ItemRepository>().GetSync(Potion)!.Quantity);
        Assert.Equal(600, Get<PointRepository>().GetGemSync()!.CurrentQuantity);
    }

    [Theory]
    [InlineData(RewardType.Gem, 0, "Item_0001_HardCurrency-GemStone")]
    [InlineData(RewardType.Point, Gold, "Item_0002_Lucre")]
    [InlineData(RewardType.Title, 800004, "Gold")]
    [InlineData(RewardType.FixedEquipment, 2900001, "Lamplighter_Head")]
    [InlineData(RewardType.Weapon, 77, "")]
    [InlineData(RewardType.Stamina, 0, null)]
    public void A_gift_is_described_by_the_table_of_its_kind(RewardType type, long id, string? icon)
    {
        var gifts = Get<UserGiftRepository>();

        Game.Await(gifts.UpdateDataAsync(
            new Struct.Gift { giftId = "a", rewardType = (int)type, itemId = id, masterReasonId = 1 }));

        Assert.Equal(icon, gifts.GetSync("a")?.IconPath);
        Assert.Equal(icon is null or "" ? 1 : 0, Errors.Count());
    }

    [Fact]
    public void A_gift_of_a_character_tells_who_it_is_and_how_long_it_waits()
    {
        var gifts = Get<UserGiftRepository>();
        Game.Await(gifts.UpdateDataAsync(new Struct.Gift
        {
            giftId = "a", rewardType = (int)RewardType.Character, itemId = 600211101001, masterReasonId = 5,
            expiredAt = DateTimeService.CurrentUnixTime() + 2 * 86400 - 1,
        }));

        var (gift, master) = (gifts.GetSync("a")!, Get<Masters>().Character.Require(600211101001));
        Assert.Equal(("Login bonus", $"\"{master.Title}\" ", master.Rarity, 1),
            (gift.Reason, gift.Title, gift.Rarity, gift.RemainDays));
    }

    private static Struct.Item Item(long id, int quantity) => new() { masterItemId = id, quantity = quantity };
    private static Struct.Point Point(long id, int quantity) => new() { masterPointId = id, quantity = quantity };
}
