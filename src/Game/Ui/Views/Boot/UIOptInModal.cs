namespace VkoUI;

/// <summary>Asks for consent to analytics; its third button tells who would get them.</summary>
public sealed partial class UIOptInModal : UIModalBase
{
    [Part] private readonly XIUIText message;
    [Part] private readonly XIUIButtonExtends noButton, confirmButton, yesButton;
}
