namespace VkoUI;

/// <summary>Pieces of equipment with their number, as a part for any view.</summary>
public sealed partial class XIUIEquipmentChangeCollection : XIUICustomBase
{
    [Part<int[]>] public readonly XIUIText count;
    [Part] public readonly XIUIEquipmentThumbnailVirtualScrollView equipments;

    [Field] private readonly SceneObject _emptyMessage;

    public override void OnSet() => _emptyMessage.ActiveSelf = entity.equipments is null or [];
}
