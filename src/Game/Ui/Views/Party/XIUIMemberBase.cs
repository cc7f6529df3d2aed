namespace VkoUI;

/// <summary>
/// One place of a party or of the support party. Over the character lie two more panels, which a button shows in turn;
/// the choice outlasts a new record.
/// </summary>
public abstract partial class XIUIMemberBase : XIUICustomBase
{
    public enum DisplayPanelType { CHARACTER, EQUIPMENT, STATUS }

    [Part] public readonly XIUIButtonExtends addMemberButton;
    [Part] public readonly XIUIPartyCharacter character;
    [Part] public readonly XIUIMemoryGemThumbnail memoryGem;
    [Part] public readonly XIUIPartyCharacterEquipmentList equipment;
    [Part] public readonly XIUIPartyCharacterStatus status;

    [Field] private readonly SceneObject _container, _blank;

    public DisplayPanelType displayPanel { get; private set; }

    public override void OnSet()
    {
        SetBlank();
        SetDisplayType();
    }

    public void SetBlank()
    {
        (_container.ActiveSelf, _blank.ActiveSelf) = (!entity.isBlank, entity.isBlank);
        memoryGem.SetContentsActive(!entity.isMemoryGemBlank);
    }

    public void ChangeDisplayPanel()
    {
        displayPanel = displayPanel == DisplayPanelType.STATUS ? DisplayPanelType.CHARACTER : displayPanel + 1;
        SetDisplayType();
    }

    public void ResetDisplayPanelType()
    {
        displayPanel = DisplayPanelType.CHARACTER;
        SetDisplayType();
    }

    public void SetDisplayType()
    {
        equipment.SetActive(displayPanel == DisplayPanelType.EQUIPMENT);
        status.SetActive(displayPanel == DisplayPanelType.STATUS);
    }

    public partial class Entity
    {
        public bool isBlank, isMemoryGemBlank;
    }
}
