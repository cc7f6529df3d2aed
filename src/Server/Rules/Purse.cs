/*
 * Sums a price by kind and id, compares the sums with what the player holds, and only then
 * subtracts, so a refusal leaves him as he was. Stacks pairs each id's total with the holding
 * found for it, and Sum refuses negative amounts before anything is taken. The result is built
 * from the player's own objects, already reduced, for Rewards.Tell to report.
 */
using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>Takes a price from a player: all of it, or nothing.</summary>
static class Purse
{
    /// <exception cref="Refused">An amount is negative, or he lacks something.</exception>
    public static Paid Pay(Player player, Masters master, IEnumerable<Cost> price)
    {
        // Gold becomes a point cost, so that it shares one sum with a cost in that same point.
        var due = price
            .Select(cost => cost.Kind == Cost.Kinds.Gold
                ? Cost.Point(master.WalletOf(PointCategory.Gold), cost.Amount)
                : cost)
            .ToLookup(cost => cost.Kind);
        var items = Stacks(due[Cost.Kinds.Item], id => player.items.Find(item => item.masterItemId == id));
        var points = Stacks(due[Cost.Kinds.Point], id => player.points.Find(point => point.masterPointId == id));
        var (gem, paidOnly, either) = (player.gem, Sum(due[Cost.Kinds.PaidGems]), Sum(due[Cost.Kinds.Gems]));
        // Free gems go first where either kind will do. With 100 free, 300 of either and 50 paid
        // only, the charged gems must cover 50 + 300 - 100 = 250.
        var free = Math.Min(either, gem.freeAmount);

        if (items.Any(item => item.Due > (item.Held?.quantity ?? 0)))
            throw new Refused(ErrorCode.ItemIsNotEnough, "The player lacks items");
        if (points.Any(point => point.Due > (point.Held?.quantity ?? 0)))
            throw new Refused(ErrorCode.PointIsNotEnough, "The player lacks gold or points");
        if (paidOnly + either - free > gem.chargeAmount)
            throw new Refused(ErrorCode.GemIsNotEnough, "The player lacks gems");

        // The checks bound each amount by an int holding, so the casts lose nothing. A thing he
        // doesn't hold gets here only with 0 due, and is skipped.
        foreach (var (item, amount) in items) item?.quantity -= (int)amount;
        foreach (var (point, amount) in points) point?.quantity -= (int)amount;
        gem.freeAmount -= (int)free;
        gem.chargeAmount -= (int)(paidOnly + either - free);
        return new([.. items.Select(i => i.Held).OfType<Item>()], [.. points.Select(p => p.Held).OfType<Point>()], gem);
    }

    /// <summary>
    /// Adding up by id comes before the check: two costs of 60 against 100 held are 120 due, though
    /// each alone would pass.
    /// </summary>
    private static (T? Held, long Due)[] Stacks<T>(IEnumerable<Cost> costs, Func<long, T?> find) where T : class =>
        [.. costs.GroupBy(cost => cost.Id).Select(same => (find(same.Key), Sum(same)))];

    // Nobody holds more than 32 bits of anything, so a greater amount need only stay too great.
    private static long Sum(IEnumerable<Cost> costs) => costs.Sum(cost => cost.Amount < 0
        ? throw new Refused(ErrorCode.InvalidInputData, "An amount is negative")
        : Math.Min(cost.Amount, 1L << 40));
}
