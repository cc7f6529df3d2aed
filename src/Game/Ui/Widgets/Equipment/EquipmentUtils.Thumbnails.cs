namespace VkoUI;

public static partial class EquipmentUtils
{
    public static XIUIEquipmentThumbnail.Entity CreateThumbnailEntity(ModelEquipment equipment)
    {
        var entity = new XIUIEquipmentThumbnail.Entity();
        SetThumbnailEntity(entity, equipment);
        return entity;
    }

    public static XIUIEquipmentThumbnail.Entity CreateThumbnailEntity(
        UIConstant.SortKey sortKey, ModelEquipment equipment, int index)
    {
        var entity = new XIUIEquipmentThumbnail.Entity();
        SetThumbnailEntity(entity, sortKey, equipment, index);
        return entity;
    }

    /// <summary>Picture, rarity and level; all else stays.</summary>
    public static void SetThumbnailEntity(XIUIEquipmentThumbnail.Entity entity, ModelEquipment equipment)
    {
        (entity.thumb, entity.rarity) = (equipment.IconPath, equipment.CurrentRarity);
        (entity.displayStatus, entity.parameterValue) = (UIConstant.StatusType.LEVEL, $"{equipment.CurrentLevel}");
    }

    /// <summary>For a list: it shows the status that the list is sorted by, and no wearer.</summary>
    public static void SetThumbnailEntity(
        XIUIEquipmentThumbnail.Entity entity, UIConstant.SortKey sortKey, ModelEquipment equipment, int index)
    {
        SetThumbnailEntity(entity, equipment);
        entity.displayStatus = UIConstantConverter.ConvertToStatusType(sortKey);
        if (entity.displayStatus != UIConstant.StatusType.LEVEL)
            entity.parameterValue = equipment.GetEquipmentEffectValue((EfficacyStatusType)entity.displayStatus);
        (entity.entityIndex, entity.isLock) = (index, equipment.IsLocked);
        (entity.equipmentId, entity.equippingCharacter) = (equipment.EquipmentId, "");
    }
}
