namespace VkoUI;

/// <summary>How many times to exchange. The item is what is given, the exchange item what it is paid with.</summary>
public sealed partial class UIItemExchangeModal : UIModalBase
{
    [Part] private readonly XIUIText itemName, itemDetails, exchangeItemName;
    [Part] private readonly XIUIThumbnail item, exchangeItem;
    [Part] private readonly XIUITextExtends beforeItemCount, afterItemCount, exchangeCount;
    [Part] private readonly XIUITextExtends beforeExchangeItemCount, afterExchangeItemCount;
    [Part<int>] private readonly XIUIText exchangeRate;
    [Part] private readonly XIUIStepperButton decTriangleButton, incTriangleButton;
    [Part] private readonly XIUISlider slider;
    [Part] private readonly XIUIButtonExtends resetButton, maxButton, cancelButton, exchangeButton;

    public override void OnSet() => SetSlider();

    /// <summary>Shows the record's count, and frees the buttons that can change it.</summary>
    public void SetSlider()
    {
        exchangeCount.Set(entity.exchangeCount);
        itemDetails.Set(entity.itemDetails);
        afterItemCount.Set(entity.afterItemCount);
        afterExchangeItemCount.Set(entity.afterExchangeItemCount);
        var count = entity.slider;
        slider.Set(count);
        decTriangleButton.SetEnabled(!(resetButton.isLock = count.value <= count.minValue));
        incTriangleButton.SetEnabled(!(maxButton.isLock = count.value >= count.maxValue));
        exchangeButton.isLock = count.value <= 0;
    }
}

/// <summary>"Before" is the currency and "after" the reward, each as it is and as it will be.</summary>
public sealed partial class UIItemExchangeConfirmModal : UIModalBase
{
    [Part] private readonly XIUIThumbnail beforeExchangeItem, afterExchangeItem;
    [Part] private readonly XIUIText question, beforeTotal, beforeExchangeTotal, afterTotal, afterExchangeTotal;
    [Part] private readonly XIUIButtonExtends cancelButton, exchangeButton;
}
