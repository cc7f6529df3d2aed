namespace Tarnel.Master;

/// <summary>
/// What all kinds of items that a player owns in stacks have in common. One id space covers all item tables.
/// A table without a column for a member answers the value given here.
/// </summary>
public interface IMasterItem
{
    long Id { get; }
    string Name { get; }
    string Description { get; }
    EfficacyValueType EfficacyValueType => EfficacyValueType.None;
    int Value => 0;
    string? Icon { get; }
    /// <summary>How many a player can own.</summary>
    int MaxLimit { get; }
    ItemCategory ItemCategory { get; }
    /// <summary>What one is sold for; 0: it can't be sold.</summary>
    int Price => 0;
    /// <summary>Whether the general list of the item screen shows it.</summary>
    bool IsItemCollection => true;
}

/// <summary>Stands for a reward that is no item.</summary>
public readonly struct MasterDummyItem : IMasterItem
{
    public long Id => 0;
    public string Name => "dummy";
    public string Description => "dummy";
    public string Icon => "dummy";
    public int MaxLimit => 9999;
    public ItemCategory ItemCategory => ItemCategory.None;
}

/// <summary>A wallet of points, which also answers as an item.</summary>
public partial class MasterPoint
{
    public int MaxLimit => int.MaxValue;

    public ItemCategory ItemCategory => PointCategory switch
    {
        PointCategory.Gem => ItemCategory.Gem,
        PointCategory.Gold => ItemCategory.Gold,
        _ => ItemCategory.None,
    };
}

public partial class MasterLotteryPointItem
{
    public string Icon => "Item_0099_GachaPoint";
}
