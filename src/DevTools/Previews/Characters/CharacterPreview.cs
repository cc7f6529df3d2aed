/*
 * Makes the sample characters and selectable cells that previews fill their entities with, and the
 * steps that try the sorting of a list. Anybody varies the fixed Fenna at random, and Crowd and
 * Cells call it once for each entry. A sort step runs through Show, which changes the status on
 * the thumbnails, lets the caller store key, order and filter, and then calls Set.
 */
using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>The preview of a view that shows characters, with the samples that they all need.</summary>
public abstract class CharacterPreview<TView, TEntity> : VkoUITestControllerInOutBase<TView, TEntity>
    where TView : PartOwner, IHasEntity<TEntity>
    where TEntity : class
{
    protected const string Figure = "Character/Fenna/FennaDefault/Field/FennaDefaultBow/FennaDefaultBow";

    private static readonly string[] ThumbNames =
        ["QvxMan", "Fenna", "Odrick", "Suvi", "Calder", "Ysmay", "Pell", "Maud", "Rowan", "Hilda", "Tobin"];

    protected override string Chapter => "Growth";

    protected static string Say(string label) => LocalizeTranslator.Translate(label);

    /// <summary>
    /// Works by distance from HP, so the keys from HP to LUCK must run in the same order as the
    /// statuses: two past SORT_BY_HP gives two past StatusType.HP. A key outside that range gives
    /// LEVEL.
    /// </summary>
    protected static UIConstant.StatusType GetParameterBySortKey(SortKey key) =>
        key is >= SortKey.SORT_BY_HP and <= SortKey.SORT_BY_LUCK
            ? UIConstant.StatusType.HP + (key - SortKey.SORT_BY_HP)
            : UIConstant.StatusType.LEVEL;

    protected static XIUICharacterThumbnail.Entity Fenna(int rarity = 4, int level = 60) => new()
    {
        thumb = "Fenna", rarity = rarity, attributeIcon = (int)UIConstant.AttributeType.WIND,
        weaponIcon = (int)UIConstant.WeaponType.BOW, displayStatus = UIConstant.StatusType.LEVEL,
        parameterValue = level,
    };

    /// <summary>
    /// The growth goes by the remainder of three: type 4 gives 480 and 504, while a type divisible
    /// by three gives the same number twice and so shows no growth.
    /// </summary>
    protected static XIUICharacterRefineParameter.Entity Gain(Tarnel.Master.StatusType type) =>
        XIUICharacterRefineParameter.Between(120 * (int)type, 120 * (int)type + 24 * ((int)type % 3));

    /// <summary>Tries the order and the filter of a list, whose thumbnails show what they are sorted by.</summary>
    protected PageStep[] SortAndFilter(
        Func<IEnumerable<UIThumbnailEntity>> thumbnails, Action<SortKey, SortOrder, bool> label)
    {
        return
        [
            Step("Sort by luck", () => Show(SortKey.SORT_BY_LUCK, SortOrder.ORDER_BY_ASCENDING, false)),
            Step("Filter", () => Show(SortKey.SORT_BY_LUCK, SortOrder.ORDER_BY_ASCENDING, true)),
            Step("As it was", () => Show(SortKey.SORT_BY_LEVEL, SortOrder.ORDER_BY_DESCENDING, false)),
        ];

        void Show(SortKey key, SortOrder order, bool isFiltered)
        {
            // The thumbnails are asked for at each step, so the ones that the entity holds at that
            // moment are changed.
            foreach (var thumbnail in thumbnails()) thumbnail.displayStatus = GetParameterBySortKey(key);
            label(key, order, isFiltered);
            Set();
        }
    }

    protected XIUICharacterThumbnail.Entity Anybody()
    {
        // Next leaves out its upper bound: rarity is 1 to 6 and level 1 to 70. The weapon stays
        // the bow that Fenna sets.
        var sample = Fenna(Random.Next(1, 7), Random.Next(1, 71));
        (sample.thumb, sample.attributeIcon) = (ThumbNames[Random.Next(ThumbNames.Length)], Random.Next(1, 9));
        (sample.limitBreakCount, sample.isMaxLimitBreakCount) = (Random.Next(7), Random.Next(4) == 0);
        return sample;
    }

    protected XIUICharacterThumbnail.Entity[] Crowd(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => Anybody())];

    protected TCell[] Cells<TCell>(int count, Action<TCell> onClick)
        where TCell : XIUICharacterSelectableCell.Entity, new() => CreateTable<TCell>(count, (index, cell) =>
        (cell.entityIndex, cell.character, cell.button.onClick) = (index, Anybody(), () => onClick(cell)));
}
