/*
 * Sells characters for gold and drawn rewards. Spares checks them all and Dismiss removes them,
 * then the gold is given as one sum and the lots are drawn for each.
 */
namespace Tarnel.Server.Routes;

/// <summary>
/// Each brings its price, and from each of its two lots a draw for itself and one for every limit break.
/// </summary>
sealed class CharacterSell : Route<Request.Character.Sell, Response.Character.Sell>
{
    protected override Response.Character.Sell Answer(Request.Character.Sell request, Call call)
    {
        var rules = new CharacterRules(call, ErrorCode.InvalidInputData);
        // A missing list has no length, and comparing that gives false, so it is refused here as
        // well.
        rules.Require(request.characterIds?.Length <= call.Master.Define("CHARACTER_SELL_MAX_SELECT_COUNT"),
            "Too many are named");
        var sold = rules.Spares(request.characterIds);
        rules.Dismiss(sold);
        // The sold characters have left the player's list, but this array still holds them, with
        // the rarity, level and limit breaks needed below.
        var price = sold.Sum(character => rules.GrowthOf(character).Price(character.rarity, character.level));
        call.Rewards.GiveGold(price);
        foreach (var character in sold)
        {
            var row = rules.RowOf(character);
            Draw(row.MasterSellItemLotteryGroupId1, character.limitBreakCount + 1, call);
            Draw(row.MasterSellItemLotteryGroupId2, character.limitBreakCount + 1, call);
        }
        return new() { reward = call.Rewards.Changed };
    }

    /// <summary>
    /// With 2 limit breaks a character draws 3 times from each group. Lots are weighted by their
    /// rate and stay in after a draw, so one can come up again. An empty group gives nothing.
    /// </summary>
    private static void Draw(long groupId, int times, Call call)
    {
        var lots = call.Master.SellItemLottery.MasterSellItemLotteryGroupIdIndexer[groupId].ToList();
        for (var i = 0; i < times && lots.Count > 0; i++)
            call.Rewards.Give(call.Master.Reward.Require(call.Random.One(lots, lot => lot.Rate).MasterRewardId));
    }
}
