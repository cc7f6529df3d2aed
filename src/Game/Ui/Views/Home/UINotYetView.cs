namespace VkoUI;

/// <summary>Stands where a screen is still to be built.</summary>
public sealed partial class UINotYetView : UIClassBase
{
    [Part] private readonly XIUILoadAssetImage icon;
    [Part] private readonly XIUIText place;
    [Part] private readonly XIUIButtonExtends homeButton;
}
