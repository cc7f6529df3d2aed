namespace VkoUI;

public sealed partial class XIUIEquipmentThumbnail : XIUIThumbnailBase
{
    /// <summary>The face of who wears it.</summary>
    [Part] public readonly XIUILoadAssetImage equippingCharacter;

    [Field] private readonly SceneObject _equipping;

    public override void OnSet()
    {
        base.OnSet();
        thumb.Set(entity.thumb);
        ThumbnailBehaviour.SetRarity(entity.rarity);
        ThumbnailBehaviour.SetParameter(entity.displayStatus, entity.parameterValue);
        _equipping.ActiveSelf = !string.IsNullOrEmpty(entity.equippingCharacter);
    }

    public new partial class Entity
    {
        public string? equipmentId, parameterValue;
    }
}
