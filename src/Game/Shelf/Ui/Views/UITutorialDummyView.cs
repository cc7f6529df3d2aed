namespace VkoUI;

/// <summary>Stands in for a screen whose tutorial is being tried out.</summary>
public sealed partial class UITutorialDummyView : UIClassBase
{
    [Part] public readonly XIUIText freeText;
    [Part] public readonly XIUIButtonExtends button1, button2, button3, button4, button5, button6;
}
