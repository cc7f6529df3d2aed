/*
 * Binds the title, the size and the single button of the download confirmation.
 */
namespace VkoUI;

public sealed partial class UIDownloadConfirmModal : UIModalBase
{
    [Part] private readonly XIUIText title;

    /// <summary>In whole MB.</summary>
    [Part<int>] private readonly XIUIText downloadSize;

    [Part] private readonly XIUIButtonExtends okButton;
}
