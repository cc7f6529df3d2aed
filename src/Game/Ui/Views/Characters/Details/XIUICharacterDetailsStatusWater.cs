/*
 * Lets the player choose how many waters to give, and previews the effect on the seven statuses.
 * The amounts live in the cells' entities: the caller changes them there and then calls the update
 * methods for the cell, the status line, the buttons and the locks. The locks come from outside as
 * a dictionary, which is kept so that cells can be given theirs whenever the list updates them. A
 * status line adds the preview to its own numbers when it is drawn.
 */
namespace VkoUI;

/// <summary>The tab of the waters that raise one status each, for good.</summary>
public sealed partial class XIUICharacterDetailsStatusWater : XIUICustomBase
{
    [Part] public readonly XIUIStatusWaterCellVirtualScrollView statusWaterList;
    [Part] public readonly XIUIButtonExtends addButton, resetButton;
    [Part] public readonly XIUIText name, nickName;

    [Part] public readonly XIUICharacterStatusWaterParameter
        hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck;

    /// <summary>By item: whether no more of it may be chosen.</summary>
    private IReadOnlyDictionary<long, bool> _maxConsumeList = new Dictionary<long, bool>();

    /// <summary>
    /// The order must follow StatusType, because LineOf uses its value less one as the index: 1
    /// gives hp, 7 gives luck, and 0 or 8 gives null.
    /// </summary>
    private XIUICharacterStatusWaterParameter[] Lines =>
        field ??= [hp, mp, physicalAttack, physicalDefence, magicAttack, magicDefence, luck];

    /// <summary>None for what is no status.</summary>
    public XIUICharacterStatusWaterParameter? LineOf(UIConstant.StatusType type) =>
        Lines.ElementAtOrDefault((int)type - 1);

    /// <summary>
    /// Redraws from the line's entity, so the new preview value must be written there first.
    /// </summary>
    public void UpdateParameter(UIConstant.StatusType statusType) => LineOf(statusType)?.OnSet();
    [Spare] public void UpdateAllParameters() => Array.ForEach(Lines, line => line.OnSet());
    /// <summary>
    /// A cell that is not on show is skipped; its entity already holds the amount for when it is
    /// drawn.
    /// </summary>
    public void UpdateWaterAmountAt(int entityIndex) => statusWaterList.ShownAt(entityIndex)?.UpdateAmount();
    [Spare] public void UpdateWaterAmountAll() => statusWaterList.Refresh();

    /// <summary>
    /// Both are open once any cell is above what was drunk before. A null list gives null, which is
    /// not true, so it locks them too.
    /// </summary>
    public void UpdateButtons() => addButton.isLock = resetButton.isLock =
        entity.statusWaterList?.Any(cell => cell.amount > cell.minAmount) != true;

    /// <summary>
    /// Replaces the whole dictionary and applies it to the cells on show; onUpdate covers those
    /// that are filled later.
    /// </summary>
    public void UpdateIncModuleLocks(IReadOnlyDictionary<long, bool> maxConsumeList)
    {
        _maxConsumeList = maxConsumeList;
        foreach (var cell in statusWaterList.Shown()) ApplyLock(cell);
    }

    public override void OnSet() => UpdateButtons();

    protected override void OnFirstSet() => statusWaterList.onUpdate += (cell, _) => ApplyLock(cell.item);

    /// <summary>
    /// An item missing from the dictionary yields false, so it counts as not locked.
    /// </summary>
    private void ApplyLock(XIUIStatusWaterCell cell) =>
        cell.SetIncModuleLock(_maxConsumeList.GetValueOrDefault(cell.entity.masterItemId));
}

/// <summary>A status and the waters' share of it, both with what is chosen.</summary>
public sealed partial class XIUICharacterStatusWaterParameter : XIUICustomBase
{
    [Field] private readonly XIUIText _value, _addition;
    [Field] private readonly Color _onlyBaseColor = Color.White, _previewAddedColor = Color.White,
        _additionColor = Color.White;

    public override void OnSet()
    {
        // With base 100, addition 20 and preview 5, the value reads 105 and the share 25; the 20
        // is not added to the value here.
        var share = entity.addition + entity.addedPreviewValue;
        _value.Set(entity.baseValue + entity.addedPreviewValue);
        _value.Label!.Color = entity.addedPreviewValue > 0 ? _previewAddedColor : _onlyBaseColor;
        _addition.Set(share);
        _addition.Label!.Color = share > 0 ? _additionColor : _onlyBaseColor;
    }

    public partial class Entity
    {
        public int addition, baseValue, addedPreviewValue;
    }
}

public sealed partial class XIUIStatusWaterCell : XIUIItemStepperCell
{
    [Field] private readonly XIUIText _amounts;

    /// <summary>
    /// The chosen amount starts from what was drunk before, so lowering stops there and not at
    /// zero.
    /// </summary>
    protected override bool CanLower => entity.amount > entity.minAmount;
    /// <summary>
    /// Both the stock and the cap limit it: with 3 drunk, 4 owned and a cap of 5, the limit is the
    /// lesser of 7 and 5, so it stops at 5.
    /// </summary>
    protected override bool CanRaise =>
        entity.amount < Math.Min(entity.minAmount + entity.possessionAmount, entity.maxAmount);

    public override void UpdateAmount()
    {
        _amounts.Set([entity.amount, entity.maxAmount]);
        base.UpdateAmount();
    }

    public new partial class Entity
    {
        /// <summary>What the character has drunk before (the least), with what is chosen now.</summary>
        public int amount, minAmount, maxAmount;
    }
}

public sealed class XIUIStatusWaterCellVirtualScrollView
    : XIUIVirtualScrollView<XIUIStatusWaterCell.Entity, XIUIStatusWaterCell>;
