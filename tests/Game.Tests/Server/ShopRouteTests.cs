using Tarnel.Master;

namespace Tarnel.Tests.Server;

/// <summary>The routes of lotteries, exchanges and presents, on the shipped tables.</summary>
public sealed class ShopRouteTests : RouteTest
{
    private const long DailyPaid = 710001, One = 710002, Ten = 710003, Stepped = 710011, OfTheOpening = 710091;
    private const long Points = 1091001, Books = 810011, Unlimited = 810013, SingleLantern = 810005, Lanterns = 810006;
    private const long Ysmay = 600210205001, Rowan = 600210307001;

    [Fact]
    public async Task A_draw_is_paid_and_given_once_even_if_it_is_sent_again_after_a_restart()
    {
        await SignIn();
        var (gems, owned) = (await Gems(), await Owned());
        var request = Player.Prepare<Response.Lottery.Draw>(new Request.Lottery.Draw { masterLotteryId = Ten });
        var first = await Player.SendAsync<Response.Lottery.Draw>(request);
        await Server.RestartAsync();
        var again = await Player.SendAsync<Response.Lottery.Draw>(request);

        Assert.Equal(first.lotteryResults, again.lotteryResults);
        Assert.Equal((gems - 1500, owned + 10), (await Gems(), await Owned()));
        Assert.Equal(510, first.reward!.items!.Single(item => item.masterItemId == Points).quantity);
    }

    [Fact]
    public async Task Only_the_first_copy_ever_is_new_and_what_finds_no_room_goes_to_the_box()
    {
        await SignIn(PlayerStart.Home);
        await Server.ChangeAsync(Player, player => player.gem.freeAmount = 100_000);
        List<Struct.LotteryResult> results = [];
        for (var i = 0; i < 45; i++) results.AddRange((await Draw(Ten)).lotteryResults!);

        Assert.Contains(results, result => result.isNewGained);
        Assert.All(results.GroupBy(result => result.lotteryRewardId),
            copies => Assert.DoesNotContain(copies.Skip(1), copy => copy.isNewGained));
        var box = (await Player.PostAsync<Response.Gift.Gets>(new Request.Gift.Gets())).gifts!;
        Assert.NotEmpty(box);
        var answer = await Receive(box[0].giftId!);
        Assert.Empty(answer.gifts!);
        Assert.Equal(box[0].giftId, Assert.Single(answer.reward!.gifts!).giftId);
    }

    [Fact]
    public async Task The_daily_draw_takes_bought_gems_and_comes_back_with_the_day_and_steps_cost_more()
    {
        await SignIn();
        await Assert.ThrowsAsync<ResultCode>(() => Draw(DailyPaid));
        await Server.ChangeAsync(Player, player => player.gem.chargeAmount = 100);
        Assert.Equal(50, (await Draw(DailyPaid)).gems![0].chargeAmount);
        await Refused(ErrorCode.Lottery, Draw(DailyPaid));
        Server.Time.Now += TimeSpan.FromDays(1);
        await Player.SignInAsync();
        Assert.Equal(0, (await Draw(DailyPaid)).gems![0].chargeAmount);

        foreach (var cost in new[] { 500, 1000, 1500, 1500 })
        {
            var before = await Gems();
            await Draw(Stepped);
            Assert.Equal(before - cost, await Gems());
        }
    }

    [Fact]
    public async Task A_draw_that_is_refused_changes_nothing_and_the_opening_gives_one_prize()
    {
        await SignIn(PlayerStart.Home);
        var (gems, owned) = (await Gems(), await Owned());
        await Assert.ThrowsAsync<ResultCode>(() => Draw(Ten));
        await Refused(ErrorCode.Lottery, Draw(OfTheOpening));
        await Refused(ErrorCode.Lottery, Draw(One + 500));
        await Refused(ErrorCode.Lottery, Keep(1));
        Assert.Equal((gems, owned), (await Gems(), await Owned()));

        await Keep(Rowan);
        await Keep(Rowan);
        Assert.Equal(owned + 1, await Owned());

        Task Keep(long id) => Player.PostAsync<Response.Tutorial.Lottery.Sets>(
            new Request.Tutorial.Lottery.Sets { masterCharacterId = id });
    }

    [Fact]
    public async Task Exchanges_keep_to_their_limits_periods_and_order()
    {
        await SignIn();
        foreach (var count in new[] { 0, -1, 11, int.MaxValue })
            await Refused(ErrorCode.Exchange, Exchange(Books, count));
        await Refused(ErrorCode.Exchange, Exchange(Unlimited, int.MaxValue));
        await Exchange(Books, 4);
        Assert.Equal(10, (await Exchange(Books, 6)).exchange!.count);
        await Refused(ErrorCode.Exchange, Exchange(Books, 1));

        // Nor does a clock that is set back within the day bring more.
        Server.Time.Now -= TimeSpan.FromHours(1);
        await Player.PostAsync<Response.Title.Start>(new Request.Title.Start());
        await Refused(ErrorCode.Exchange, Exchange(Books, 1));

        await Refused(ErrorCode.ExchangeNotSellItem, Exchange(Lanterns, 1));
        await Exchange(SingleLantern, 3);
        await Exchange(Lanterns, 1);

        Server.Time.Now += TimeSpan.FromDays(1);
        await Player.SignInAsync();
        Assert.Equal(1, (await Exchange(Books, 1)).exchange!.count);
        await Refused(ErrorCode.Exchange, Exchange(SingleLantern, 1));
    }

    [Fact]
    public async Task A_present_is_given_once_and_one_that_has_expired_is_not()
    {
        await SignIn(PlayerStart.Home);
        var gems = await Gems();
        var gift = new Struct.Gift { giftId = "fresh", rewardType = (int)RewardType.Gem, itemId = 1001, itemCount = 7 };
        await Server.ChangeAsync(
            Player, player => player.gifts.AddRange(gift, gift with { giftId = "old", expiredAt = 1 }));

        Assert.Equal("fresh", Assert.Single((await Receive("fresh", "fresh", "old")).gifts!).giftId);
        await Refused(ErrorCode.GiftDoesNotExists, Receive("fresh"));
        Assert.Equal(gems + 7, await Gems());
    }

    private async Task<int> Gems()
    {
        var gems = 0;
        await Server.ChangeAsync(Player, player => gems = player.gem.freeAmount + player.gem.chargeAmount);
        return gems;
    }

    private async Task<int> Owned()
    {
        var all = await Gets("character", "memoryGem");
        return all.characters!.Length + all.memoryGems!.Length;
    }

    private Task<Response.Lottery.Draw> Draw(long id) =>
        Player.PostAsync<Response.Lottery.Draw>(new Request.Lottery.Draw { masterLotteryId = id });

    private Task<Response.Shop.Exchange> Exchange(long id, int count) =>
        Player.PostAsync<Response.Shop.Exchange>(
            new Request.Shop.Exchange { masterExchangeItemId = id, count = count });

    private Task<Response.Gift.Receive> Receive(params string[] ids) =>
        Player.PostAsync<Response.Gift.Receive>(new Request.Gift.Receive { giftIds = ids });
}
