using static VkoUI.UIDesignConstant;

namespace VkoUI;

/// <summary>Asks which of the two gauges is to be refilled.</summary>
public sealed partial class UIStaminaSelectionModal : UIModalBase
{
    [Part] public readonly XIUIStaminaSelectionCell ap, sp;
    [Part] public readonly XIUIButtonExtends cancelButton;
}

public sealed partial class XIUIStaminaSelectionCell : XIUICustomBase
{
    [Part] public readonly XIUIText name, description;
    [Part] public readonly XIUIButtonExtends selectButton;

    /// <summary>What the gauge holds, and its maximum.</summary>
    [Part<int[]>] public readonly XIUIText value;

    public override void OnSet()
    {
        if (entity.value is not [var current, var most]) return;
        value.FormatText = current > most ? StyleFormat.OVER_BASE_AMOUNTS : StyleFormat.AMOUNTS;
        value.Refresh();
        selectButton.isLock = current >= most;
    }
}
