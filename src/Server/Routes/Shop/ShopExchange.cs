namespace Tarnel.Server.Routes;

sealed class ShopExchange : Route<Request.Shop.Exchange, Response.Shop.Exchange>
{
    protected override Response.Shop.Exchange Answer(Request.Shop.Exchange request, Call call)
    {
        var line = call.Master.ExchangeItem.Find(request.masterExchangeItemId)
            ?? throw new Refused(ErrorCode.ExchangeItemNotFound, "There is no such line");
        if (!IsOnSale(line, call)) throw new Refused(ErrorCode.ExchangeNotSellItem, "The line is not on sale");
        if (request.count is < 1 or > ExchangeRules.MostAtOnce || request.count > Left(line, call))
            throw new Refused(ErrorCode.Exchange, "The line can't be taken so often");

        var price = (long)line.ExchangeAmount * request.count;
        call.Rewards.Tell(call.Pay(line.ExchangeConsumeType switch
        {
            ExchangeConsumeType.Item => Cost.Item(line.ExchangeComsumeItemId, price),
            ExchangeConsumeType.Point => Cost.Point(line.ExchangeComsumeItemId, price),
            _ => Cost.Gems(price),
        }));
        foreach (var reward in call.Master.Reward.MasterRewardGroupIdIndexer[line.MasterRewardGroupId])
            call.Rewards.Give(reward, request.count);

        var taken = new Exchange
        {
            masterExchangeItemId = line.MasterExchangeItemId,
            count = Taken(line, call) + request.count,
            countedAt = call.Now,
        };
        call.Player.exchanges.RemoveAll(old => old.masterExchangeItemId == taken.masterExchangeItemId);
        call.Player.exchanges.Add(taken);
        return new() { exchange = taken, reward = call.Rewards.Changed };
    }

    private static bool IsOnSale(MasterExchangeItem line, Call call) =>
        call.Releases.IsOpen(line.ReleaseLabel)
        && call.Releases.IsOpen(call.Master.ExchangeShop.Require(line.MasterExchangeShopId).ReleaseLabel)
        && line.MasterExchangeItemId != ExchangeRules.OtherHerosLine(call.Master, call.Player.status.gender)
        && !(call.Master.ExchangeItem.Find(line.UnlockTargetMasterExchangeItemId) is { } before
            && call.Releases.IsOpen(before.ReleaseLabel) && Left(before, call) > 0);

    private static int Left(MasterExchangeItem line, Call call) =>
        line.ExchangeLimitCount == 0 ? int.MaxValue : line.ExchangeLimitCount - Taken(line, call);

    private static int Taken(MasterExchangeItem line, Call call) =>
        call.Player.exchanges.Find(taken => taken.masterExchangeItemId == line.MasterExchangeItemId) is { } row
            ? line.TakenInPeriod(row.count, row.countedAt, GameDay.In(call.Now, call.Player.region))
            : 0;
}
