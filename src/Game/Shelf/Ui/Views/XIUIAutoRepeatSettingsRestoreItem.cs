namespace VkoUI;

/// <summary>A row for something that restores stamina, with a box to choose it. An empty text leaves the designed one.
/// </summary>
public sealed partial class XIUIAutoRepeatSettingsRestoreItem : XIUICustomBase
{
    [Part] public readonly XIUIText possessionAmount;
    [Part] public readonly XIUITextExtends possessionLabel, name;
    [Part] public readonly XIUICheckBox selectCheckBox;
}
