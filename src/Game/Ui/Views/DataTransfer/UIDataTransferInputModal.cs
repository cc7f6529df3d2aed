namespace VkoUI;

/// <summary>Asks for transfer code and password on the device that takes an account over.</summary>
public sealed partial class UIDataTransferInputModal : DataTransferPasswordView
{
    [Part] private readonly XIUIButtonExtends dataTransferDetailsButton, cannotTransferButton;
    [Part] private readonly XIUIButtonExtends cancelButton, decideButton;

    /// <param name="maxCharCount">0 or less for no limit.</param>
    public void SetValidIdInputCharRange(int minCharCount, int maxCharCount)
    {
        _idInputCtrl.minCharCount = maxCharCount > 0 ? Math.Min(minCharCount, maxCharCount) : minCharCount;
        _idInputCtrl.maxCharCount = maxCharCount;
    }
}
