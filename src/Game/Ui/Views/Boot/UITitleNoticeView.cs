namespace VkoUI;

/// <summary>What players should know before the title. All of it is one button.</summary>
public sealed partial class UITitleNoticeView : UIClassBase
{
    [Part] private readonly XIUIButton button;
}
