using System.Diagnostics;
using HTTPComm;
using Tarnel.ApiSchema.Struct;
using Tarnel.Engine;
using Tarnel.Engine.Content;
using Tarnel.Engine.Preferences;
using Tarnel.Master;
using Tarnel.Server;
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
        var content = ContentFolder.OfProgram();
        using var served = new BuiltInContent(content);
        var options = new LocalServerOptions { DataDirectory = folder, Content = served };
        var first = Task.Run(() => LocalServer.StartAsync(options)).Result;
        using var world = new World();
        using var thread = world.OwnThread();
        var preferences = new PreferenceStore(Path.Combine(folder, "preferences.json"));
        using var game = DevToolsComposition.Compose(new GameHost(preferences, content, folder, first.Address));
        world.StepThrough(game.Resolve<QuickSignIn>().RunAsync());

        first.Dispose();
        var batches = FillTheBox(folder).Chunk(Presents).ToList();
        using var second = Task.Run(() => LocalServer.StartAsync(options)).Result;
        TransportSettings.Current.BaseUri = second.Address.AbsoluteUri;
        var gifts = game.Resolve<GiftService>();
        world.StepThrough(gifts.RequestGiftGetsAsync());
        var receiving = batches.Min(ids =>
        {
            var start = Stopwatch.GetTimestamp();
            world.StepThrough(gifts.RequestGiftReceiveAsync(ids));
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });

        var masters = game.Resolve<Masters>();
        return
        [
            .. masters.Lottery.DataList.Select(row => row.MasterLotteryRateGroupId).Distinct()
                .Select(group => ChiSquare(group, masters)),
            ($"receiving {Presents} presents, ms", receiving, 100),
        ];
    }

    private static string[] FillTheBox(string folder)
    {
        using var database = new Database(Path.Combine(folder, "server.db"));
        return new PlayerStore(database).Change(long.Parse(SignatureProvider.Instance!.XUID()), player =>
        {
            player.gifts = [.. Enumerable.Range(0, 3 * Presents).Select(i => new Gift
            {
                giftId = player.NewId(), rewardType = (int)RewardType.Item, itemId = 1030001 + i % 3, itemCount = 1,
            })];
            return player.gifts.Select(gift => gift.giftId!).ToArray();
        });
    }

    /// <summary>
    /// The bound is what chance alone passes once in a thousand times, by the cube-root approximation.
    /// </summary>
    private static (string, double, double) ChiSquare(int group, Masters masters)
    {
        var published = LotteryRules.Chances(group, masters).GroupBy(row => row.Prize.LotteryRewardId)
            .ToDictionary(rows => rows.Key, rows => rows.Sum(row => row.Chance) * Draws);
        var random = new Random(group);
        var drawn = Enumerable.Range(0, Draws).CountBy(_ => LotteryDraw.Prize(group, masters, random).LotteryRewardId)
            .ToDictionary();
        var sum = published.Sum(prize => Math.Pow(drawn.GetValueOrDefault(prize.Key) - prize.Value, 2) / prize.Value);
        var freedom = Math.Max(1, published.Count - 1);
        var spread = 2.0 / (9 * freedom);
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
