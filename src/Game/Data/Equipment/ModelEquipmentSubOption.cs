/*
 * Joins the master row of a sub option, which says what effect it has, with the player's row,
 * which says how strong it is and how often it grew.
 */
namespace Tarnel.Models;

public sealed class ModelEquipmentSubOption(MasterEquipmentSubOption master, Struct.EquipmentSubOption row)
{
    public long MasterEquipmentSubOptionId => master.MasterEquipmentSubOptionId;
    public EfficacyStatusType EquipmentEfficacyType => master.EfficacyType;
    public EfficacyValueType EfficacyValueType => master.EfficacyValueType;
    public int Value => row.value;
    public int ValueUpCount => row.valueUpCount;
    public bool IsDefault => row.isDefault;
    public bool IsHighStatus => row.isHighStatus;
}
