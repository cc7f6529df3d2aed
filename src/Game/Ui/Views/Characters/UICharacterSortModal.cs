/*
 * Puts a sort adapter into a modal window. The entity derives from UISortModalEntity, so OnSet can
 * hand it over whole and leave the rest to the adapter.
 */
namespace VkoUI;

public sealed partial class UICharacterSortModal : UIClassBase
{
    [Part] public readonly XIUISortModalAdapter characterSort;
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUITextExtends title;
    [Part] public readonly XIUIButtonExtends closeButton;

    public override void OnSet() => characterSort.OnSetSortModalEntity(entity);

    public partial class Entity : UISortModalEntity;
}
