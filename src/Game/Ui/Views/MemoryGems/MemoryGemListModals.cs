/*
 * Gives memory gems their own filter and sort modals; the sort modal hands its whole record to an
 * adapter, which does the showing.
 */
namespace VkoUI;

public sealed partial class UIMemoryGemFilterModal : UIFilterModal;

public sealed partial class UIMemoryGemSortModal : UIClassBase
{
    [Part] public readonly XIUISortModalAdapter memoryGemSort;
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUITextExtends title;
    [Part] public readonly XIUIButtonExtends closeButton;

    public override void OnSet() => memoryGemSort.OnSetSortModalEntity(entity);

    public partial class Entity : UISortModalEntity;
}
