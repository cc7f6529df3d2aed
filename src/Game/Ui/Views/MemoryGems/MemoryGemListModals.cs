namespace VkoUI;

public sealed partial class UIMemoryGemFilterModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends allSelectButton, resetButton, cancelButton, applyButton;
    [Part] public readonly XIUIFilterRarityListExtends rarities;

    public void AllSelect() => SetCheck(true);
    public void Reset() => SetCheck(false);
    public void SetCheck(bool isChecked) => rarities.SetCheck(isChecked);
}

public sealed partial class UIMemoryGemSortModal : UIClassBase
{
    [Part] public readonly XIUISortModalAdapter memoryGemSort;
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUITextExtends title;
    [Part] public readonly XIUIButtonExtends closeButton;

    public override void OnSet()
    {
        base.OnSet();
        memoryGemSort.OnSetSortModalEntity(entity);
    }

    public partial class Entity : UISortModalEntity;
}
