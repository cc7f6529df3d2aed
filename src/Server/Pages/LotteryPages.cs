using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Tarnel.Server.Pages;

/// <summary>Writes a lottery's notices from the rows that its draws use: one of its prizes, one of its chances.</summary>
internal sealed class LotteryPages(TableReader tables)
{
    private const int PrizesPage = 10, RatesPage = 11;

    // Pages are served beside the routes, so these tables are its own.
    private readonly Masters _masters = Masters.OpenedOnDemand(tables);

    // Anybody may ask for one, again and again, and to write it costs some hundred times what it costs to send it.
    private readonly ConcurrentDictionary<(long, string, string), Lazy<Task<string>>> _written = [];

    /// <summary>The form that a notice is written on; none for one that is about no lottery.</summary>
    public string? FormOf(long noticeId)
    {
        lock (_masters)
        {
            return _masters.LotteryShop.Find(noticeId / 100) is null ? null : (noticeId % 100) switch
            {
                PrizesPage => "announcement/lottery",
                RatesPage => "announcement/lottery-rates",
                _ => null,
            };
        }
    }

    /// <param name="form">Its text. Between "{begin}" and "{end}" stand the tables of one kind of draw.</param>
    public async Task<string> GetAsync(long noticeId, string language, string form)
    {
        var key = (noticeId, language, form);
        try
        {
            return await _written.GetOrAdd(key, _ => new(() => WriteAsync(noticeId, language, form))).Value;
        }
        catch
        {
            // The next one who asks may have more luck.
            _written.TryRemove(key, out _);
            throw;
        }
    }

    private async Task<string> WriteAsync(long noticeId, string language, string form)
    {
        var spoken = TPLanguage.GetLanguage(language)!;
        var (texts, phrasing) = (await TextsIn(spoken), Phrasing.Of(spoken));
        var shopId = noticeId / 100;
        lock (_masters)
        {
            var groups = _masters.Lottery.MasterLotteryShopIdIndexer[shopId]
                .SelectMany(lottery => lottery.Steps(_masters).Select(step => step.MasterLotteryRateGroupId)
                    .Prepend(lottery.MasterLotteryRateGroupId))
                .Distinct().Select(group => Prizes(group, texts)).ToList();
            var all = groups.SelectMany(prizes => prizes).OrderByDescending(prize => prize.Rarity)
                .DistinctBy(prize => (prize.IsPerson, prize.Name)).ToLookup(prize => prize.IsPerson);
            var page = form.Split(["{begin}", "{end}"], StringSplitOptions.None) is [var before, var chances, var after]
                ? before + string.Concat(groups.Select(prizes => FillTables(chances, prizes, phrasing))) + after
                : form;
            page = Fill(page, "{all people}", all[true].Select(ToItem));
            return Fill(page, "{all gems}", all[false].Select(ToItem))
                .Replace("{name}", texts.Localize(nameof(MasterLotteryShop), shopId, "lottery_name"))
                .Replace("{rates}", $"{shopId * 100 + RatesPage}");
        }
    }

    /// <summary>In English where the game has no texts in that language.</summary>
    private async Task<GlobalL10NMasterContainer> TextsIn(TPLanguage.Language language)
    {
        var texts = new GlobalL10NMasterContainer(tables);
        try
        {
            await texts.RefreshAsync(language);
            return texts;
        }
        catch (InvalidDataException) when (language != TPLanguage.English)
        {
            return await TextsIn(TPLanguage.English);
        }
    }

    private static string FillTables(string form, List<Prize> prizes, Phrasing phrasing)
    {
        var page = Fill(form, "{rarities}", prizes.GroupBy(prize => prize.Rarity)
            .Select(same => $"| {Stars(same.Key)} | {Percent(same.Sum(prize => prize.Chance))} |"));
        page = Fill(page, "{people}", prizes.Where(prize => prize.IsPerson).Select(ToRow));
        return Fill(page, "{gems}", prizes.Where(prize => !prize.IsPerson).Select(ToRow));

        string ToRow(Prize prize) => $"| {prize.Name} | {Stars(prize.Rarity)} | {Percent(prize.Chance)} |";
        string Percent(double chance) => phrasing.Percent(chance * 100, decimals: 3);
    }

    /// <summary>Where there is nothing to list, the heading above goes too.</summary>
    private static string Fill(string form, string place, IEnumerable<string> lines) =>
        string.Join('\n', lines) is [_, ..] list
            ? form.Replace(place, list)
            : Regex.Replace(form, $@"[^\n]*\n{Regex.Escape(place)}\n?", "");

    private static string ToItem(Prize prize) => $"- **{prize.Name}** {Stars(prize.Rarity)}";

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
                chance, IsPerson: false);
        var row = _masters.Character.Require(id);
        return new(texts.Localize(nameof(MasterIdentity), row.MasterIdentityId, "name"), (int)row.Rarity, chance,
            IsPerson: true);
    }

    private static string Stars(int rarity) => new('★', rarity);

    private sealed record Prize(string Name, int Rarity, double Chance, bool IsPerson);
}
