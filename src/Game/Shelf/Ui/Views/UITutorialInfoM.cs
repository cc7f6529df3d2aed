namespace VkoUI;

/// <summary>A smaller picture with its explanation below it.</summary>
public sealed partial class UITutorialInfoM : UIClassBase
{
    [Part] public readonly XIUIButton btnOuter, btnClose, btnOK;
    [Part] public readonly XIUIText title, infoText;
    [Part] public readonly XIUILoadAssetImage infoImage;
}
