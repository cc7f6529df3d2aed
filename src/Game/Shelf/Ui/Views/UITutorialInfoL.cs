namespace VkoUI;

/// <summary>One large picture that explains something.</summary>
public sealed partial class UITutorialInfoL : UIClassBase
{
    [Part] public readonly XIUIButton btnOuter, btnClose, btnOK;
    [Part] public readonly XIUIText title;
    [Part] public readonly XIUILoadAssetImage infoImage;
}
