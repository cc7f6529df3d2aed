namespace VkoUI;

public sealed partial class UIEquipmentLimitExcessModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends closeButton, sellButton;
    [Part<int>] public readonly XIUIText possessionAmount, maxLimitAmount;
}
