namespace VkoUI;

/// <summary>Shows a new transfer code and asks for the password that is to go with it.</summary>
public sealed partial class UIDataTransferSetupInputModal : DataTransferPasswordView
{
    [Part] private readonly XIUIButtonExtends noButton, yesButton;

    public override void OnSet() => SetIdText(entity.idText);

    public partial class Entity
    {
        public string? idText;
    }
}
