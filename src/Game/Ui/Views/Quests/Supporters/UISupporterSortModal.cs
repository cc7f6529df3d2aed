namespace VkoUI;

public sealed partial class UISupporterSortModal : UIClassBase
{
    [Part] public readonly XIUISortModalAdapter container;
    [Part] public readonly XIUIModalWindow modal;
    [Part] public readonly XIUIButtonExtends closeButton;

    public override void OnSet() => container.OnSetSortModalEntity(entity);

    public partial class Entity : UISortModalEntity;
}
