/*
 * Offers boost items as rows to tick. Each row keeps its state in _mark: a tap turns it over, Tick
 * redraws the amount left, and onClick is told the new state. The first tick, made in OnSet, is
 * not told, so the caller must know of it already.
 */
namespace VkoUI;

public sealed partial class UIBoostItemModal : UIModalBase
{
    [Part] public readonly XIUIBoostItemList items;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;
}

/// <summary>A row that a tap ticks. It works out what the sortie leaves of the item.</summary>
public sealed partial class XIUIBoostItem : XIUICustomBase
{
    [Part] public readonly XIUILoadAssetImage thumb;
    [Part] public readonly XIUIText name, description;
    [Part<int>] public readonly XIUIText beforeAmount;
    [Field] private readonly XIUITextExtends _afterAmount;
    [Field] private readonly UIButton _button;
    [Field] private readonly SceneObject _mark;

    public override void OnSet()
    {
        // The caller decides isEnoughAmount; no amounts are compared here. Without it the row is
        // disabled and starts unticked, even if isInitializeCheckBox is set.
        _button.IsEnabled = entity.isEnoughAmount;
        Tick(entity is { isEnoughAmount: true, isInitializeCheckBox: true });
    }

    protected override void OnFirstSet() => _button.onClick += () =>
    {
        Tick(!_mark.ActiveSelf);
        entity.onClick?.Invoke(_mark.ActiveSelf);
    };

    private void Tick(bool isOn)
    {
        _mark.ActiveSelf = _button.IsSelected = isOn;
        // With 5 held and 2 required, a tick shows 3 in the negative colour; without it the row
        // shows 5 in the default one.
        var cost = isOn ? entity.requiredItemAmount : 0;
        _afterAmount.Set(entity.beforeAmount - cost);
        _afterAmount.SetColor(cost > 0 ? XIUITextExtends.ColorType.NEGATIVE : XIUITextExtends.ColorType.DEFAULT);
    }

    public partial class Entity
    {
        public Action<bool>? onClick;
        public bool isEnoughAmount = true, isInitializeCheckBox;
        public int requiredItemAmount = 1;
    }
}

public sealed class XIUIBoostItemList : XIUIDataListBase<XIUIBoostItem, XIUIBoostItem.Entity>;
