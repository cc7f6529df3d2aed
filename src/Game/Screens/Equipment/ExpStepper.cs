namespace Tarnel;

/// <summary>
/// Turns taps into counts of the items that a gem or a piece of equipment is to be fed. A raise stops at the first
/// unit that reaches the cap.
/// </summary>
public sealed class ExpStepper
{
    private readonly UserItem[] _items;
    private readonly int _heldExp, _capExp;
    private readonly Action _changed;

    public ExpStepper(IEnumerable<UserItem> items, int heldExp, int capExp, Action changed)
    {
        (_items, _heldExp, _capExp, _changed) = ([.. items], heldExp, capExp, changed);
        Cells = Array.ConvertAll(_items, CreateCell);
    }

    public XIUIEquipmentRefineMaterialCell.Entity[] Cells { get; }

    /// <summary>What it would have afterwards, up to the cap.</summary>
    public int Total => (int)Math.Min(Fed, Math.Max(_heldExp, _capExp));

    public Struct.Item[] Chosen =>
    [
        .. Cells.Where(cell => cell.consumeAmount > 0)
            .Select(cell => new Struct.Item { masterItemId = cell.masterItemId, quantity = cell.consumeAmount }),
    ];

    private long Fed => _heldExp + _items.Zip(Cells).Sum(it => (long)it.First.Value * it.Second.consumeAmount);

    /// <summary>Takes up what was chosen before its cells were made anew, as far as it is still there.</summary>
    public void Choose(Struct.Item[] chosen)
    {
        foreach (var item in chosen)
        {
            if (Array.Find(Cells, cell => cell.masterItemId == item.masterItemId) is { } cell)
                cell.slider.value = cell.consumeAmount = Math.Min(item.quantity, (int)cell.slider.maxValue);
        }
    }

    public void Clear()
    {
        foreach (var cell in Cells) cell.slider.value = cell.consumeAmount = 0;
        _changed();
    }

    /// <summary>The gauge stands at the total, among the totals at which its levels begin.</summary>
    public CountupGageDataComponent.Entity CreateGauge(Func<int, int> requiredExp, int fromLevel, int toLevel) => new()
    {
        from = Total, to = Total,
        maxList = [.. Enumerable.Range(fromLevel, Math.Max(1, toLevel - fromLevel + 1))
            .Select(level => (float)requiredExp(level))],
    };

    private int UnitsToCap(UserItem item, long exp) =>
        (int)Math.Ceiling((_capExp - exp) / (double)Math.Max(1, item.Value));

    private int GetConsumableRefineItemMax(UserItem item) => Math.Clamp(UnitsToCap(item, _heldExp), 0, item.Quantity);

    private XIUIEquipmentRefineMaterialCell.Entity CreateCell(UserItem item)
    {
        var cell = new XIUIEquipmentRefineMaterialCell.Entity
        {
            masterItemId = item.MasterId, name = item.Name, thumb = item.Icon, possessionAmount = item.Quantity,
        };
        var most = GetConsumableRefineItemMax(item);
        cell.slider.maxValue = most;
        cell.maxButton.onClick = () => MoveTo(most);
        cell.incTriangleButton.onPress = () => MoveTo(cell.consumeAmount + 1);
        cell.decTriangleButton.onPress = () => MoveTo(cell.consumeAmount - 1);
        cell.slider.onPress = value => MoveTo(CheckConsumeAmountMax((int)MathF.Ceiling(value)));
        return cell;

        // Past the cap by a whole unit or more, any move of the slider takes that much back.
        int CheckConsumeAmountMax(int wanted) =>
            UnitsToCap(item, Fed) is var left and < 0 ? cell.consumeAmount + left : wanted;

        void MoveTo(int wanted)
        {
            var reach = Math.Min(most, cell.consumeAmount + Math.Max(0, UnitsToCap(item, Fed)));
            cell.slider.value = cell.consumeAmount = Math.Clamp(wanted, 0, reach);
            _changed();
        }
    }
}
