/*
 * Locks the controls of the sell dialog that would lead outside 0 to amount; OnSet works this out
 * from the record alone.
 */
namespace VkoUI;

/// <summary>Chooses how many of one item to sell. Its buttons follow from the amounts of its record.</summary>
public sealed partial class UIItemSellConfirmModal : UIModalBase
{
    [Part] public readonly XIUIText name;
    [Part] public readonly XIUIThumbnail item;
    [Part<int>] public readonly XIUIText amount, sellAmount, sellPrice, total;
    [Part] public readonly XIUISlider slider;
    [Part] public readonly XIUIStepperButton decrementTriangleButton, incrementTriangleButton;
    [Part] public readonly XIUIButtonExtends maxButton, resetButton, cancelButton, sellButton;

    public override void OnSet()
    {
        // With 0 of 5 only increment and max work; with 5 of 5 only decrement, reset and sell;
        // with 0 of 0 none of the five.
        var (hasChoice, hasMore) = (entity.sellAmount > 0, entity.sellAmount < entity.amount);
        decrementTriangleButton.SetEnabled(hasChoice);
        incrementTriangleButton.SetEnabled(hasMore);
        maxButton.SetEnabled(hasMore);
        resetButton.isLock = sellButton.isLock = !hasChoice;
    }
}
