namespace Tarnel.Tests.Data;

/// <summary>Lottery shop 1 has steps, 2 takes tickets, 3 is for a new player's first day, 4 the tutorial's, and 5 has no price.</summary>
public sealed class ShopTests() : DataFixture(
    """
    {
      "MasterDefineValue": [
        { "DefineName": "MASTER_EXCHANGE_ITEM_ID_QVX_HERO_4", "Value": 13 },
        { "DefineName": "MASTER_EXCHANGE_ITEM_ID_QVX_HEROINE_4", "Value": 14 } ],
      "MasterExchangeShop": [
        { "MasterExchangeShopId": 1, "ShopCategory": 1 }, { "MasterExchangeShopId": 2, "ShopCategory": 3 },
        { "MasterExchangeShopId": 3, "ShopCategory": 1 } ],
      "MasterExchangeItem": [
        { "MasterExchangeItemId": 11, "MasterExchangeShopId": 1, "ExchangeLimitCount": 5, "ExchangeResetType": 2 },
        { "MasterExchangeItemId": 12, "MasterExchangeShopId": 1, "ExchangeLimitCount": 5, "Priority": 9 },
        { "MasterExchangeItemId": 13, "MasterExchangeShopId": 1 },
        { "MasterExchangeItemId": 14, "MasterExchangeShopId": 1 },
        { "MasterExchangeItemId": 21, "MasterExchangeShopId": 2 } ],
      "MasterLotteryTicketItem": [ { "MasterLotteryTicketItemId": 77 } ],
      "MasterLotteryShop": [
        { "MasterLotteryShopId": 1, "Priority": 2 }, { "MasterLotteryShopId": 2, "Priority": 1 },
        { "MasterLotteryShopId": 3, "Priority": 2, "DisplayTime": 86400 },
        { "MasterLotteryShopId": 4, "IsTutorial": true }, { "MasterLotteryShopId": 5 } ],
      "MasterLottery": [
        { "MasterLotteryId": 1, "MasterLotteryShopId": 1, "ConsumeType": 1, "GemCost": 300, "LimitDailyDrawCount": 1 },
        { "MasterLotteryId": 2, "MasterLotteryShopId": 2, "ConsumeType": 3, "ConsumeItemId": 77 },
        { "MasterLotteryId": 3, "MasterLotteryShopId": 3, "ConsumeType": 1 },
        { "MasterLotteryId": 4, "MasterLotteryShopId": 4, "ConsumeType": 1 },
        { "MasterLotteryId": 5, "MasterLotteryShopId": 5 },
        { "MasterLotteryId": 6, "MasterLotteryShopId": 5, "ConsumeType": 4, "GemCost": 1 } ],
      "MasterLotteryStep": [
        { "MasterLotteryId": 1, "Step": 1, "GemCost": 100 },
        { "MasterLotteryId": 1, "Step": 2, "GemCost": 200, "NextStep": 1 } ]
    }
    """)
{
    [Theory]
    [InlineData(11, "2030/05/17 03:59:59", 3)]
    [InlineData(11, "2030/05/17 04:00:00", 5)]
    [InlineData(12, "2031/05/17 04:00:00", 3)]
    public void A_weekly_line_fills_up_on_Friday_and_one_without_a_period_never(long id, string now, int left)
    {
        var shops = Loaded<ExchangeShopRepository>();
        shops.UpdateExchangeItem(
            new() { masterExchangeItemId = id, count = 2, countedAt = Unix("2030/05/10 04:00:00") });

        SetTime(now);

        Assert.Equal(
            left, shops.Require(1).ExchangeItems.Single(line => line.MasterExchangeItemId == id).RemainingCount);
    }

    [Theory]
    [InlineData(1, new long[] { 12, 11, 13 })]
    [InlineData(2, new long[] { 12, 11, 14 })]
    public void What_is_on_sale_is_new_until_it_was_seen(int gender, long[] lines)
    {
        Start.userStatus!.gender = gender;
        var seen = Get<ReadStateService>();
        Game.Await(seen.Prepare());
        Assert.Equal([1], seen.FetchExchangeShopIds());
        Assert.Equal(lines, seen.FetchExchangeItemIds());

        seen.SetAlreadyReadExchangeItem(21);
        Assert.True(seen.IsFirst);
        seen.SetAlreadyReadAllExchangeItem();
        seen.SetAlreadyReadLotteryShop(Get<LotteryShopRepository>().Require(1));
        Game.Await(seen.Prepare());

        Assert.Equal((false, false, false), (seen.IsFirst, seen.ExistsNewExchangeItem, seen.ExistsNewLottery));
    }

    [Fact]
    public void The_lotteries_on_offer_follow_tickets_draws_and_the_players_age()
    {
        Start.userStatus!.registeredAt = Unix("2030/05/15 00:00:00");
        var shops = Loaded<LotteryShopRepository>();
        Assert.Equal([1, 3], Top());
        Assert.Equal([4], Top(isTutorial: true));
        Assert.Equal("2030/05/15 15:00", shops.Require(3).CloseAtText);

        Game.Await(Get<ItemRepository>().UpdateDataAsync(new Struct.Item { masterItemId = 77, quantity = 1 }));
        shops.UpdateLottery(
            new() { masterLotteryId = 1, drawDailyCount = 1, lastDrawAt = Unix("2030/05/15 11:00:00") });
        Assert.Equal([2, 3], Top());

        SetTime("2030/05/16 04:00:00");
        Assert.Equal([2, 1], Top());

        IEnumerable<long> Top(bool isTutorial = false) =>
            shops.FindForTop(isTutorial).Select(shop => shop.MasterLotteryShopId);
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 200)]
    [InlineData(2, 100)]
    [InlineData(3, 300)]
    public void The_next_draw_costs_what_its_step_says(int reached, int cost)
    {
        Owned.lotteries = [new() { masterLotteryId = 1, step = reached }];
        Assert.Equal(cost, Loaded<LotteryShopRepository>().GetLotterySync(1)!.GetCost());
    }
}
