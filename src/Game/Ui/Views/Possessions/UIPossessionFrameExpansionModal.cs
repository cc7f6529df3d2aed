namespace VkoUI;

/// <summary>Offers room for more characters, gems or equipment.</summary>
public sealed partial class UIPossessionFrameExpansionModal : UIModalBase
{
    [Part] public readonly XIUITextExtends title;
    [Part<int>] public readonly XIUITextExtends beforePossessionFrame, afterPossessionFrame;

    /// <summary>It is given the price.</summary>
    [Part<int>] public readonly XIUIText confirmMessage;
    [Part<int>] public readonly XIUITextExtends beforeGem, afterGem;
    [Part] public readonly XIUIButtonExtends cancelButton, okButton;

    public override void OnSet() => UpdateGem();

    public void UpdateGem()
    {
        beforeGem.Set(entity.beforeGem);
        afterGem.Set(entity.afterGem);
        afterGem.SetColor(entity.afterGem < 0 ? XIUITextExtends.ColorType.NEGATIVE : XIUITextExtends.ColorType.DEFAULT);
    }
}
