/*
 * Keeps six equipment slots of which the chosen type is framed. A click runs the slot entity's own
 * onClick and then the callback that the group has put on each slot, which moves the frame. Each
 * slot also remembers the piece it last showed, to tell a change from a mere refresh.
 */
namespace VkoUI;

/// <summary>The six slots, of which one is chosen.</summary>
public sealed partial class XIUIEquipmentChangeEquippedItems : XIUICustomBase
{
    [Part] public readonly XIUIEquipmentChangeEquippedItem head, body, arm, necklace, ring, special;

    /// <summary>
    /// Built at the first use and then kept, as the parts are not there yet while the object is
    /// constructed.
    /// </summary>
    private XIUIEquipmentChangeEquippedItem[] Items => field ??= [head, body, arm, necklace, ring, special];

    public void SetSelectedItems(UIConstant.EquipmentType equipmentType)
    {
        // Goes through all six, so the old frame is cleared in the same pass.
        foreach (var item in Items) item.SetSelected(item.equipmentType == equipmentType);
    }

    public override void OnSet() => SetSelectedItems(entity.selectedEquipmentType);

    protected override void OnFirstSet()
    {
        // Moves the frames only; entity.selectedEquipmentType is not written, and the next OnSet
        // frames what it says.
        foreach (var item in Items) item.onClickCallback = () => SetSelectedItems(item.equipmentType);
    }

    public partial class Entity
    {
        public UIConstant.EquipmentType selectedEquipmentType = UIConstant.EquipmentType.HEAD;
    }
}

/// <summary>A slot. A piece that goes on or comes off is heard.</summary>
public sealed partial class XIUIEquipmentChangeEquippedItem : XIUICustomBase
{
    [Part] public readonly XIUIEquipmentThumbnail equipment;

    [Field] private readonly UIButton _button;
    [Field] private readonly XIUIImageChanger _kind;
    [Field] private readonly SceneObject _selectedFrame;

    /// <summary>
    /// Null before the first set, "" for an empty slot, else the key of the piece.
    /// </summary>
    private string? _shown;

    [Field] public UIConstant.EquipmentType equipmentType { get; private set; }

    public Action? onClickCallback { get; set; }

    public void SetSelected(bool isSelected) => _selectedFrame.ActiveSelf = isSelected;

    public override void OnSet()
    {
        // The id comes first, since two pieces can share a picture; thumb stands in where there is
        // no id.
        var piece = entity.isBlank ? "" : entity.equipment.equipmentId ?? entity.equipment.thumb ?? "";
        // The first set is silent. From "a" to "" sounds OFF, from "a" or "" to "b" sounds ON, and
        // "a" again nothing.
        if (entity.playSE && _shown is not null && _shown != piece)
            UISoundPlayer.Play(piece == "" ? "EQUIPMENT_OFF" : "EQUIPMENT_ON");
        _shown = piece;
        equipment.SetActive(!entity.isBlank);
    }

    protected override void OnFirstSet()
    {
        _kind.Set(equipmentType);
        // Reads the entity at the click, so a later entity's onClick is the one that runs. The
        // frame moves after it.
        _button.onClick += () =>
        {
            entity.onClick?.Invoke();
            onClickCallback?.Invoke();
        };
    }

    public partial class Entity
    {
        public bool isBlank, playSE = true;
        public Action? onClick;
    }
}
