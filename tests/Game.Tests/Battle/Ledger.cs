using Tarnel.Master;

namespace Tarnel.Tests.Battle;

/// <summary>What a player has after a quest, what he has bought and opened with it, and what he would still like.</summary>
sealed class Ledger(TestGame game)
{
    /// <param name="Panels">Of all boards.</param>
    /// <param name="Levels">Of people, of memory gems and of equipment.</param>
    private sealed record Goods(int Gold, int Gems, string[] People, int Panels, (int, int, int) Levels);

    private Goods _before = new(0, 0, [], 0, default);
    private string[] _known = [];

    /// <summary>A line for each quest.</summary>
    public List<string> Lines { get; } = [];

    public int Panels => Count().Panels;

    /// <summary>When he has come home and before he spends anything.</summary>
    public void Open() => _before = Count();

    /// <summary>When he has spent all that he wants to.</summary>
    /// <param name="goods">How many things he has brought from the shop, which he puts to use next time.</param>
    /// <param name="party">Whom he goes with.</param>
    public void Close(string quest, int goods, IEnumerable<ModelCharacter> party)
    {
        var after = Count();
        var (people, gems, pieces) = _before.Levels;
        string[] bought =
        [
            .. Some(after.Levels.Item1 - people, "level"), .. Some(after.Levels.Item2 - gems, "gem level"),
            .. Some(after.Levels.Item3 - pieces, "refinement"), .. Some(goods, "thing"),
            .. Some((_before.Gems - after.Gems) / 150, "lantern"),
        ];
        string[] opened = [.. Some(after.Panels - _before.Panels, "panel"), .. after.People.Except(_known)];
        _known = after.People;
        Lines.Add($"{quest,-5} {_before.Gold,6} gold and {_before.Gems,4} gems, left {after.Gold,6} and {after.Gems,4}; "
            + $"bought {List(bought)}; opened {List(opened)}; wants {List([.. Wishes(after)])}; "
            + $"goes with {string.Join(", ", party.Select(one => $"{one.Name} ({one.CurrentLevel})"))}");

        static string List(string[] things) => things.Length == 0 ? "nothing" : string.Join(", ", things);
    }

    private static IEnumerable<string> Some(int count, string what)
    {
        if (count > 0) yield return $"{count} {what}{(count == 1 ? "" : "s")}";
    }

    private Goods Count()
    {
        var (wallets, people) = (game.Get<PointRepository>(), People().ToList());
        return new(wallets.GetGoldSync()!.CurrentQuantity, wallets.GetGemSync()!.CurrentQuantity,
            [.. people.Select(one => one.Name).Distinct()], people.Sum(one => one.AumraBoardPanelIds.Length),
            (people.Sum(one => one.CurrentLevel), game.Get<MemoryGemRepository>().GetsSync().Sum(gem => gem.CurrentLevel),
            game.Get<EquipmentRepository>().GetsSync().Sum(piece => piece.CurrentLevel)));
    }

    /// <summary>What a shop could help these people with, by its name.</summary>
    public string[] Needs(IReadOnlyList<ModelCharacter> people) => [.. MissingBuds(people), .. MissingDolls(people)];

    /// <summary>Those that keep a next panel shut.</summary>
    private string[] MissingBuds(IEnumerable<ModelCharacter> people)
    {
        var items = game.Get<ItemRepository>().GetsSync().ToDictionary(item => item.MasterId);
        return
        [
            .. people.Select(one => DuePanels(one)
                .Select(panel => one.FindRequiredAumraBoardItemList(panel.MasterAumraBoardPanelId)
                    .Where(need => items[need.Key].Quantity < need.Value).Select(need => need.Key).ToList())
                .FirstOrDefault(lacking =>
                    lacking is [var id] && id == AumraBoardRules.ItemOf(one.Attribute, grade: 1)))
                .OfType<List<long>>().Select(lacking => items[lacking[0]].Name),
        ];
    }

    /// <summary>For the first who can win a star, if there is gold enough for that as well.</summary>
    private IEnumerable<string> MissingDolls(IReadOnlyList<ModelCharacter> people)
    {
        var gold = game.Get<PointRepository>().GetGoldSync()!.CurrentQuantity;
        if (people.FirstOrDefault(one => one.CanEvolve()) is not { } due
            || gold < 2 * due.Growth.EvolveCost(due.CurrentRarity)) return [];
        var spares = game.Get<CharacterRepository>()
            .GetEvolveMaterialCount(due, people.Select(one => one.CharacterId).ToHashSet());
        var doll = game.Get<Masters>().Character.DataList.First(row =>
            row.CharacterType == CharacterType.EvolveMaterial && (int)row.Rarity == due.CurrentRarity);
        return Enumerable.Repeat(doll.Title, Math.Max(0, due.CurrentRarity - spares));
    }

    private static IEnumerable<ModelAumraBoardPanel> DuePanels(ModelCharacter one) => one.ModelAumraBoardPanels
        .Where(panel => !one.IsAumraBoardPanelUnlocked(panel.MasterAumraBoardPanelId)
            && one.IsAumraBoardPanelUnlockedEnoughRequiredLevel(panel.MasterAumraBoardPanelId));

    /// <summary>What only a material or some gold is missing for.</summary>
    private IEnumerable<string> Wishes(Goods goods)
    {
        var items = game.Get<ItemRepository>().GetsSync();
        var due = (
            from one in People()
            from panel in DuePanels(one)
            select one.FindRequiredAumraBoardItemList(panel.MasterAumraBoardPanelId)).ToList();
        var lacking = due.SelectMany(needs => needs)
            .Where(need => Held(need.Key) < need.Value)
            .CountBy(need => need.Key).OrderByDescending(need => need.Value)
            .Select(need => game.Get<ItemRepository>().GetSync(need.Key)?.Name ?? $"item {need.Key}").Take(3).ToList();
        if (due.Count > 0) yield return $"{due.Count} panels ({string.Join(", ", lacking)})";
        var diaries = items.Where(item => item.ItemCategory == ItemCategory.CharacterExp && item.Quantity > 0).ToList();
        if (diaries.Count > 0 && diaries.Min(item => item.Price) > goods.Gold) yield return "gold for his diaries";
        foreach (var one in People().Where(one => one.CanEvolve())) yield return $"to evolve {one.Name}";

        int Held(long id) => items.FirstOrDefault(item => item.MasterId == id)?.Quantity ?? 0;
    }

    private IEnumerable<ModelCharacter> People() => game.Get<CharacterRepository>()
        .GetsSync(one => one.CharacterType is CharacterType.Playable or CharacterType.MainCharacter);
}
