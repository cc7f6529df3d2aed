/*
 * Measures the draw of the lottery and the box of presents. Run first has Measure open a veteran
 * game whose box FillTheBox has filled, time the receiving of whole batches, and compare a million
 * draws from each rate group with the chances it publishes. That game is disposed before ToTheShow
 * plays through the screens in a folder of its own. Each figure goes out with the bound that it is
 * held against.
 */
using Tarnel.ApiSchema.Struct;
using Tarnel.Engine.Content;
using Tarnel.Master;
using Tarnel.Repositories;
using Tarnel.Server.Players;
using Tarnel.Server.Routes;
using Tarnel.Services;

namespace Tarnel.Bench;

/// <summary>Whether the draw keeps to the rates that it publishes, and how soon show and presents come.</summary>
internal static class Shops
{
    private const int Draws = 1_000_000, Presents = 100;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var folder = new TemporaryFolder();
        return [.. Measure(
            folder.Path), ("the draw's request to the show's first picture (s)", Windowed.Measure(ToTheShow), 1)];
    }

    private static List<(string, double, double)> Measure(string folder)
    {
        // The box is filled while the save is prepared, so it has to happen before the game opens
        // that folder.
        VeteranGame.Prepare(folder, FillTheBox);
        using var game = new VeteranGame(folder);
        var gifts = game.Get<GiftService>();
        game.Await(gifts.RequestGiftGetsAsync());
        // Chunk may leave a shorter batch at the end: 305 presents give three of 100 and one of 5.
        // Only full ones are timed. As a batch is received just once, the best is taken over the
        // batches and not over repetitions of one.
        var batches = game.Get<UserGiftRepository>().GetsSync().Select(gift => gift.GiftId).Chunk(Presents).ToList();
        var receiving = batches.Where(ids => ids.Length == Presents)
            .Min(ids => Timing.BestOf(1, () => game.Await(gifts.RequestGiftReceiveAsync(ids))));

        var masters = game.Get<Masters>();
        return
        [
            .. masters.Lottery.DataList.Select(row => row.MasterLotteryRateGroupId).Distinct()
                .Select(group => ChiSquare(group, masters)),
            ($"receiving {Presents} presents, ms", receiving, 100),
        ];
    }

    /// <summary>
    /// Three full batches; the item ids go round 1030001 to 1030003.
    /// </summary>
    private static void FillTheBox(Player player) => player.gifts =
    [
        .. Enumerable.Range(0, 3 * Presents).Select(i => new Gift
        {
            giftId = player.NewId(), rewardType = (int)RewardType.Item, itemId = 1030001 + i % 3, itemCount = 1,
            masterReasonId = 1,
        }),
    ];

    /// <summary>
    /// The bound is what chance alone passes once in a thousand times, by the cube-root approximation.
    /// </summary>
    private static (string, double, double) ChiSquare(int group, Masters masters)
    {
        // A reward can stand in several rows, so their chances are added up first. A chance of
        // 0.02 becomes 20,000 expected draws.
        var published = LotteryRules.Chances(group, masters).GroupBy(row => row.Prize.LotteryRewardId)
            .ToDictionary(rows => rows.Key, rows => rows.Sum(row => row.Chance) * Draws);
        // Seeded by the group, so that a group gets the same random numbers in each run.
        var random = new Random(group);
        var drawn = Enumerable.Range(0, Draws).CountBy(_ => LotteryDraw.Prize(group, masters, random).LotteryRewardId)
            .ToDictionary();
        // A published reward that was never drawn counts as 0 and adds its whole expectation to
        // the sum.
        var sum = published.Sum(prize => Math.Pow(drawn.GetValueOrDefault(prize.Key) - prize.Value, 2) / prize.Value);
        // One less than the rewards, because the counts must add up to Draws. At least 1, or a
        // group with a single reward would divide by zero below.
        var freedom = Math.Max(1, published.Count - 1);
        var spread = 2.0 / (9 * freedom);
        // 3.0902 is the point of the normal distribution that one in a thousand exceeds. With 9
        // degrees of freedom the spread is 0.0247 and the bound about 28.1.
        var bound = freedom * Math.Pow(1 - spread + 3.0902 * Math.Sqrt(spread), 3);
        return ($"chi-square of a million draws from rate group {group}", sum, bound);
    }

    private static double ToTheShow()
    {
        using var data = new TemporaryFolder();
        string[] steps =
        [
            "wait UIHomeView 60", "click UIHomeView/lottery", "wait UILotteryTopView 20", "pause 1",
            "click drawButtons/cell2/button", "wait UILotteryDrawConfirmModal",
            "click UILotteryDrawConfirmModal/okButton", "gone UILotteryDrawConfirmModal", "wait UILotterySkipView 20",
        ];
        return TitleStart.Play(data.Path, steps, from: steps[^1], "--start", "veteran");
    }
}
