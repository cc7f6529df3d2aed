/*
 * Gathers the stackable master rows under one id lookup and, on demand, by category. The rows
 * serve as their own models, so Build returns what it gets. The gem and gold shortcuts take the
 * first item of their category.
 */
namespace Tarnel.Repositories;

/// <summary>The fifteen tables of things that are owned in stacks, as one: their ids don't overlap.</summary>
public sealed class MasterItemResolver : LocalRepository<long, IMasterItem, IMasterItem>
{
    private ILookup<ItemCategory, IMasterItem>? _byCategory;

    [Spare] public IReadOnlyDictionary<long, IMasterItem> MasterItemsById => Models;

    public ILookup<ItemCategory, IMasterItem> MasterItemsByType =>
        _byCategory ??= GetsSync().ToLookup(item => item.ItemCategory);

    public IMasterItem MasterItemForGem => FirstOf(ItemCategory.Gem);
    public IMasterItem MasterItemForGold => FirstOf(ItemCategory.Gold);
    public IMasterItem MasterItemForDummy => new MasterDummyItem();

    public override void Reset()
    {
        // Dropped along with the models, or the categories would go on giving items from before
        // the reset.
        _byCategory = null;
        base.Reset();
    }

    protected override IEnumerable<IMasterItem> Rows() => Masters.Items();
    protected override IMasterItem Build(IMasterItem row) => row;
    protected override long KeyOf(IMasterItem model) => model.Id;

    /// <summary>
    /// Throws when the category is empty, so callers needn't check for null.
    /// </summary>
    private IMasterItem FirstOf(ItemCategory category) =>
        MasterItemsByType[category].FirstOrDefault() ?? throw new MissingRowException(nameof(MasterPoint), category);
}
