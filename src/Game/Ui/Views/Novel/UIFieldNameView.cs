namespace VkoUI;

/// <summary>The name of the place where a scene plays.</summary>
public sealed partial class UIFieldNameView : UIClassBase
{
    [Part] private readonly XIUIText fieldName;
}
