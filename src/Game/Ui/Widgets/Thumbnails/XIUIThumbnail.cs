using static VkoUI.UIConstant;

namespace VkoUI;

/// <summary>A thumbnail of anything that the game hands out.</summary>
public sealed partial class XIUIThumbnail : XIUIThumbnailBase
{
    [Part] public readonly XIUIImageChanger attributeIcon, weaponIcon;

    [Field] private readonly SceneObject _signs, _weapon;
    [Field] private readonly List<LoadFormat> _loadFormatList = [];

    // By rarity, from 0.
    [Field] private readonly Sprite?[] _rarityBgs = [], _rarityFrames = [], _memoryGemFrames = [];

    [Field] private readonly Sprite?[] _itemBg = [];

    public override void OnSet()
    {
        base.OnSet();
        var isGraded = entity.assetType
            is ThumbnailAssetType.CHARACTER or ThumbnailAssetType.MEMORY_GEM or ThumbnailAssetType.EQUIPMENT;
        ThumbnailBehaviour.SetParameter(entity.displayStatus, isGraded ? entity.parameterValue : 0);
        SetAppearance();
        if (!string.IsNullOrEmpty(entity.thumb)) thumb.Set(GetPath(entity.assetType));
    }

    public void SetAttributeActive(bool isActive) => _signs.ActiveSelf = isActive;

    public string GetPath(ThumbnailAssetType assetType)
    {
        if (assetType is ThumbnailAssetType.GEM or ThumbnailAssetType.POINT) assetType = ThumbnailAssetType.ITEM;
        return GetLoadFormat(assetType).Replace("{0}", entity.thumb);
    }

    public string GetLoadFormat(ThumbnailAssetType assetType) =>
        _loadFormatList.FindLast(row => row.assetType == assetType)?.format ?? "";

    private void SetAppearance()
    {
        var (top, grounds, frames) = entity.assetType switch
        {
            ThumbnailAssetType.CHARACTER =>
                (entity.maxRarity > 0 ? entity.maxRarity : CHARACTER_MAX_RARITY, _rarityBgs, _rarityFrames),
            ThumbnailAssetType.EQUIPMENT => (EQUIPMENT_MAX_RARITY, _rarityBgs, _rarityFrames),
            ThumbnailAssetType.MEMORY_GEM => (MEMORY_GEM_MAX_RARITY, [], _memoryGemFrames),
            _ => (0, _itemBg, []),
        };
        var rarity = Math.Clamp(entity.rarity, 0, Math.Min(top, CHARACTER_MAX_RARITY));
        ThumbnailBehaviour.background.spriteList = grounds;
        ThumbnailBehaviour.frame.spriteList = rarity > 0 ? frames : [];
        ThumbnailBehaviour.SetRarity(rarity);
        SetAttributeActive(entity.assetType == ThumbnailAssetType.CHARACTER);
        // Threads and dolls carry none.
        _weapon.ActiveSelf = entity.weaponIcon > 0;
    }

    public sealed record LoadFormat(ThumbnailAssetType assetType, string format);

    public new partial class Entity
    {
        public ThumbnailAssetType assetType = ThumbnailAssetType.ITEM;
        public int parameterValue;
    }
}
