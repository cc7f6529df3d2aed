/*
 * Previews equipment lists, a list of characters with their equipment states, and the find screen
 * with its modal, filled with generated data. The list previews share CollectionPreview, which
 * supplies the sort and filter steps while each subclass names the thumbnails to look at and
 * builds its entity. The find previews do without it and only build an entity.
 */
using static VkoUI.XIUICharacterThumbnail;

namespace VkoUI;

/// <summary>The preview of a list with an order and a filter.</summary>
public abstract class CollectionPreview<TView, TEntity> : EquipmentPreview<TView, TEntity>
    where TView : UICollectionView, IHasEntity<TEntity>
    where TEntity : UICollectionView.Entity
{
    /// <summary>
    /// The thumbnails go in as a function, so they are read when the steps need them and not while
    /// the steps are being listed. The second function writes the key, order and filter flag it is
    /// given to the entity.
    /// </summary>
    protected override IEnumerable<PageStep> Operations => SortAndFilter(
        () => Thumbnails,
        (key, order, isFiltered) =>
            (entity.displaySortKey, entity.displaySortOrder, entity.isFiltered) = (key, order, isFiltered));

    protected abstract IEnumerable<UIThumbnailEntity> Thumbnails { get; }
}

public sealed class UIEquipmentCollectionViewTestController
    : CollectionPreview<UIEquipmentCollectionView, UIEquipmentCollectionView.Entity>
{
    protected override IEnumerable<UIThumbnailEntity> Thumbnails => entity.equipments!;

    protected override UIEquipmentCollectionView.Entity CreateEntity() =>
        new() { label = Say("Equipment.ListView"), count = [60, 300], equipments = Heap(60), isFiltered = true };
}

public sealed class UIEquipmentChangeCollectionViewTestController
    : CollectionPreview<UIEquipmentChangeCollectionView, UIEquipmentChangeCollectionView.Entity>
{
    protected override IEnumerable<UIThumbnailEntity> Thumbnails => entity.characters!;

    protected override UIEquipmentChangeCollectionView.Entity CreateEntity()
    {
        var crowd = Crowd(30);
        // Each of the six slots gets a draw of its own, written into the same records that the
        // entity then receives.
        foreach (var it in crowd)
            (it.head, it.body, it.arm, it.necklace, it.ring, it.special) = (Any(), Any(), Any(), Any(), Any(), Any());
        return new() { count = [30, 200], characters = crowd };
    }

    /// <summary>
    /// Next(2) gives 0 or 1, so only these two values of EquipmentState occur.
    /// </summary>
    private EquipmentState Any() => (EquipmentState)Random.Next(2);
}

public sealed class UIEquipmentFindViewTestController : EquipmentPreview<UIEquipmentFindView,
UIEquipmentFindView.Entity>
{
    protected override UIEquipmentFindView.Entity CreateEntity() => new()
    {
        cells = CreateTable<XIUIEquipmentPossessionNumCell.Entity>(
            20, (index, cell) => (cell.equipment, cell.possessionNumText) = (Piece(), $"{index}")),
        sortBy = { options = Options("General.Sort.Rarity", "General.Sort.Get") },
        orderBy = { options = Options("General.Order.Descend", "General.Order.Ascend") },
    };

    /// <summary>
    /// The second option gets entityId 1 while the first keeps the default.
    /// </summary>
    private static XIUIPullDownOptionCell.Entity[] Options(string first, string second) =>
        [new() { text = Say(first) }, new() { text = Say(second), entityId = 1 }];
}

public sealed class UIEquipmentFindModalTestController : EquipmentPreview<UIEquipmentFindModal,
UIEquipmentFindModal.Entity>
{
    /// <summary>
    /// Chapters are numbered from 1: index 0 becomes Chapter 1 and 1-1, index 3 becomes Chapter 4
    /// and 1-4.
    /// </summary>
    protected override UIEquipmentFindModal.Entity CreateEntity() => new()
    {
        equipment = Portrait<XIUIEquipmentPortrait.Entity>(), possessionNum = "2", seriesName = "Lamplighter",
        setOption = "Luck up by 8%",
        cells = CreateTable<XIUIQuestCell.Entity>(4, (index, cell) =>
            (cell.title, cell.chapterNumber, cell.chapterType, cell.staminaAmount) =
                ($"Chapter {index + 1}", $"1-{index + 1}", UIQuestConstant.ChapterType.BATTLE, 5)),
    };
}
