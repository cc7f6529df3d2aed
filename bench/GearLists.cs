using Tarnel.Engine.Content;
using Tarnel.Models;
using Tarnel.Repositories;
using Tarnel.Services;
using VkoUI;

namespace Tarnel.Bench;

/// <summary>The lists of a player with 2,000 pieces of equipment and 1,000 memory gems.</summary>
internal static class GearLists
{
    private const int Pieces = 2000, Gems = 1000;
    private const long Chip = 1055001;

    public static IEnumerable<(string Name, double Value, double Bound)> Run()
    {
        using var data = new TemporaryFolder();
        VeteranGame.Prepare(data.Path, player =>
        {
            for (var i = 0; player.equipments.Count < Pieces; i++)
                player.equipments.Add(player.equipments[i] with { equipmentId = player.NewId(), characterId = "" });
            for (var i = 0; player.memoryGems.Count < Gems; i++)
                player.memoryGems.Add(player.memoryGems[i] with { memoryGemId = player.NewId(), characterId = "" });
        });
        using var game = new VeteranGame(data.Path);

        yield return ("1,000 gems: home to their list, all its frames (s)",
            game.SecondsFromHome("memoryGem", nameof(UIMemoryGemCollectionView)), 0.3);
        game.Drive("click UIMemoryGemCollectionView/sortButton", "wait UIMemoryGemSortModal");
        yield return ("1,000 gems: the slowest sort, ms", SlowestSort(game.Find<UIMemoryGemSortModal>()!.entity), 50);

        yield return ("2,000 pieces: the smith's hub to their list, all its frames (s)", SecondsFromHub(game), 0.3);
        if (game.Find<UIEquipmentCollectionView>()!.entity.equipments!.Length != Pieces)
            throw new InvalidOperationException("They aren't all there");
        game.Drive("click UIEquipmentCollectionView/sortButton", "wait UIEquipmentSortModal");
        yield return ("2,000 pieces: the slowest sort, ms", SlowestSort(game.Find<UIEquipmentSortModal>()!.entity), 50);

        var id = game.Get<EquipmentRepository>().GetsSync().First(piece => piece.CurrentRarity == 5).EquipmentId;
        var service = game.Get<EquipmentDomainService>();
        yield return ("2,000 pieces: one refine to the stored answer, ms", Timing.BestOf(10, () =>
            game.Await(service.RequestEquipmentRefineAsync(id, [new() { masterItemId = Chip, quantity = 1 }]))), 100);
    }

    private static double SecondsFromHub(VeteranGame game) => Enumerable.Range(0, 3).Min(_ =>
    {
        game.World.Messages.Publish(new OutGameTransition(UIIndex.BlacksmithTop));
        game.Drive("wait UIBlacksmithTopView 30", "pause 1");
        return Timing.BestOf(1, () => game.Drive("click item00/button", "wait UIEquipmentCollectionView 30")) / 1000;
    });

    private static double SlowestSort(UISortModalEntity modal) =>
        Enum.GetValues<UIConstant.SortKey>().Where(key => key <= UIConstant.SortKey.SORT_BY_LUCK)
            .Max(key => Timing.BestOf(5, () => modal.onSelectSortKey!(key)));
}
