namespace VkoUI;

/// <summary>The makers' emblem, the first thing to be seen.</summary>
public sealed partial class UISplashView : UIClassBase
{
    [Part] private readonly XIUIButton button;
}
