using Tarnel.Engine;
using Tarnel.Master;
using Tarnel.Models;
using Tarnel.Tests.Screens;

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
    public void Close(string quest)
    {
        var after = Count();
        var (people, gems, pieces) = _before.Levels;
        string[] bought =
        [
            .. Some(after.Levels.Item1 - people, "level"), .. Some(after.Levels.Item2 - gems, "gem level"),
            .. Some(after.Levels.Item3 - pieces, "refinement"), .. Some((_before.Gems - after.Gems) / 150, "lantern"),
        ];
        string[] opened = [.. Some(after.Panels - _before.Panels, "panel"), .. after.People.Except(_known)];
        _known = after.People;
        Lines.Add($"{quest,-5} {_before.Gold,6} gold and {_before.Gems,4} gems, left {after.Gold,6} and {after.Gems,4}; "
            + $"bought {List(bought)}; opened {List(opened)}; wants {List([.. Wishes(after)])}");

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

    /// <summary>What only a material or some gold is missing for.</summary>
    private IEnumerable<string> Wishes(Goods goods)
    {
        var items = game.Get<ItemRepository>().GetsSync();
        var due = (
            from one in People()
            from panel in one.ModelAumraBoardPanels
            where !one.IsAumraBoardPanelUnlocked(panel.MasterAumraBoardPanelId)
                && one.IsAumraBoardPanelUnlockedEnoughRequiredLevel(panel.MasterAumraBoardPanelId)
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
