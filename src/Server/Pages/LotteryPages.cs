using System.Collections.Concurrent;
using System.Globalization;

namespace Tarnel.Server.Pages;

/// <summary>Writes a lottery's notice from the same rows that its draws use.</summary>
internal sealed class LotteryPages(TableReader tables)
{
    // Pages are served beside the routes, so these tables are its own.
    private readonly Masters _masters = Masters.OpenedOnDemand(tables);

    // Anybody may ask for one, again and again, and to write it costs some hundred times what it costs to send it.
    private readonly ConcurrentDictionary<(long, string, string), Lazy<Task<string>>> _written = [];

    public bool Has(long noticeId)
    {
        lock (_masters) return noticeId % 100 == 10 && _masters.LotteryShop.Find(noticeId / 100) is not null;
    }

    /// <param name="form">Its text. Between "{begin}" and "{end}" stands the table of one kind of draw.</param>
    public Task<string> GetAsync(long noticeId, string language, string form) => _written.GetOrAdd(
        (noticeId, language, form), _ => new(() => WriteAsync(noticeId, language, form))).Value;

    private async Task<string> WriteAsync(long noticeId, string language, string form)
    {
        var texts = new GlobalL10NMasterContainer(tables);
        await texts.RefreshAsync(TPLanguage.GetLanguage(language)!);
        var (shopId, parts) = (noticeId / 100, form.Split(["{begin}", "{end}"], StringSplitOptions.None));
        lock (_masters)
        {
            var groups = _masters.Lottery.MasterLotteryShopIdIndexer[shopId]
                .SelectMany(lottery => lottery.Steps(_masters).Select(step => step.MasterLotteryRateGroupId)
                    .Prepend(lottery.MasterLotteryRateGroupId))
                .Distinct().Select(group => Prizes(group, texts)).ToList();
            var best = groups.SelectMany(prizes => prizes).Where(prize => prize.Rarity >= 4).DistinctBy(p => p.Name);
            var page = parts[0] + string.Concat(groups.Select(prizes => Fill(parts[1], prizes))) + parts[2];
            return page.Replace("{name}", texts.Localize(nameof(MasterLotteryShop), shopId, "lottery_name"))
                .Replace(
                    "{best}", string.Join('\n', best.Select(prize => $"- **{prize.Name}** {Stars(prize.Rarity)}")));
        }
    }

    private static string Fill(string table, List<Prize> prizes) => table
        .Replace("{rarities}", string.Join('\n', prizes.GroupBy(prize => prize.Rarity)
            .Select(same => $"| {Stars(same.Key)} | {Percent(same.Sum(prize => prize.Chance))} |")))
        .Replace("{prizes}", string.Join('\n',
            prizes.Select(prize => $"| {prize.Name} | {Stars(prize.Rarity)} | {Percent(prize.Chance)} |")));

    private List<Prize> Prizes(int rateGroupId, GlobalL10NMasterContainer texts) =>
    [
        .. LotteryRules.Chances(rateGroupId, _masters)
            .GroupBy(one => (Type: (RewardType)one.Prize.LotteryRewardType, Id: one.Prize.LotteryRewardId))
            .Select(same => Describe(same.Key.Type, same.Key.Id, same.Sum(one => one.Chance), texts))
            .OrderByDescending(prize => prize.Rarity),
    ];

    private Prize Describe(RewardType type, long id, double chance, GlobalL10NMasterContainer texts)
    {
        if (type != RewardType.Character)
            return new(texts.Localize(nameof(MasterMemoryGem), id, "name"), (int)_masters.MemoryGem.Require(id).Rarity,
                chance);
        var row = _masters.Character.Require(id);
        return new(texts.Localize(nameof(MasterIdentity), row.MasterIdentityId, "name"), (int)row.Rarity, chance);
    }

    private static string Stars(int rarity) => new('★', rarity);
    private static string Percent(double chance) =>
        (chance * 100).ToString("0.000", CultureInfo.InvariantCulture) + " %";

    private sealed record Prize(string Name, int Rarity, double Chance);
}
