using Tarnel.Engine.Content;
using Tarnel.Repositories;
using Tarnel.Services;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>The list and the hub of a player with 1,000 characters.</summary>
internal static class CharacterLists
{
    private const int Count = 1000;
    private const long Fenna = 600210201001, Book = 1030001;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var data = new TemporaryFolder();
        VeteranGame.Prepare(data.Path, player =>
        {
            for (var i = 0; player.characters.Count < Count; i++)
                player.characters.Add(player.characters[i] with { characterId = player.NewId() });
        });
        using var game = new VeteranGame(data.Path);
        var characters = game.Get<CharacterRepository>();
        if (characters.GetsSync().Count() != Count) throw new InvalidOperationException("They aren't all there");
        yield return ("1,000 characters: home to their list, all its frames (s)",
            game.SecondsFromHome("character", nameof(UICharacterCollectionView)), 0.3);

        var (sort, filter) = SortAndFilter(game);
        yield return ("1,000 characters: the slowest sort, ms", sort, 50);
        yield return ("1,000 characters: a filter, ms", filter, 50);

        var id = characters.GetsSync().First(it => it is { MasterCharacterId: Fenna, CurrentLevel: 1 }).CharacterId;
        var service = game.Get<CharacterDomainService>();
        yield return ("1,000 characters: one refine to the stored answer, ms", Timing.BestOf(10, () =>
            game.Await(service.RequestCharacterRefineAsync(id, [new() { masterItemId = Book, quantity = 1 }]))), 100);
    }

    private static (double Sort, double Filter) SortAndFilter(VeteranGame game)
    {
        game.Drive("click UICharacterCollectionView/sortButton", "wait UICharacterSortModal");
        var choose = game.Find<UICharacterSortModal>()!.entity.onSelectSortKey!;
        var sort = Enum.GetValues<UIConstant.SortKey>().Where(key => key <= UIConstant.SortKey.SORT_BY_LUCK)
            .Max(key => Timing.BestOf(5, () => choose(key)));
        var list = game.Find<CharacterCollectionState>()!;
        return (sort, Timing.BestOf(5, () => list.OnUpdateFilter(isFiltered: true)));
    }
}
