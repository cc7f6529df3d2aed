namespace VkoUI;

/// <summary>Shows the transfer code once its password is registered.</summary>
public sealed partial class UIDataTransferSetupResultModal : DataTransferCodeView
{
    [Part] private readonly XIUIButtonExtends okButton;

    public override void OnSet() => SetIdText(entity.idText);

    public partial class Entity
    {
        public string? idText;
    }
}
