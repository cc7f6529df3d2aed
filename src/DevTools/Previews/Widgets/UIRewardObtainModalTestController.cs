using Tarnel.Engine.Gallery;
using static VkoUI.UIConstant;

namespace VkoUI;

public sealed class UIRewardObtainModalTestController
    : VkoUITestControllerInOutBase<UIRewardObtainModal, UIRewardObtainModal.Entity>
{
    private const string Thumbs = "ImageAssets/Thumb/";

    protected override IEnumerable<PageStep> Operations =>
    [
        .. Enum.GetValues<ThumbnailAssetType>().Select(type => Step($"{type}", () => SetThumb(type))),
        Step("Any", () => SetThumb((ThumbnailAssetType)Random.Next(10))),
    ];

    public void SetThumb(ThumbnailAssetType type)
    {
        var (kind, format, least, most) = type switch
        {
            ThumbnailAssetType.CHARACTER => ("キャラ", "Character/{0}/256", 1, 6),
            ThumbnailAssetType.MEMORY_GEM => ("メモジェム", "MemoryGem/{0}/256", 2, 4),
            ThumbnailAssetType.EQUIPMENT => ("装備", "Equipment/{0}", 1, 5),
            ThumbnailAssetType.WEAPON => ("武器", "Weapon/{0}", 0, 0),
            ThumbnailAssetType.COSTUME => ("コスチューム", "Costume/{0}", 0, 0),
            ThumbnailAssetType.STAMP => ("スタンプ", "Stamp/{0}", 0, 0),
            ThumbnailAssetType.TITLE => ("称号", "Title/{0}", 0, 0),
            _ => ($"アイテム {type}", "Item/{0}", 0, 0),
        };
        entity.reward = new()
        {
            assetType = type,
            thumb = GetRandomPath(Thumbs + format),
            rarity = Random.Next(least, most + 1),
            attributeIcon = Random.Next(9),
            weaponIcon = Random.Next(11),
        };
        entity.rewardName = $"{kind} {entity.reward.thumb}";
        view.reward.Set(entity.reward);
        view.rewardName.Set(entity.rewardName);
    }

    protected override UIRewardObtainModal.Entity CreateEntity() => new()
    {
        rewardName = "Hearth loaf x 3",
        text = "For clearing this quest for the first time.",
        reward = { thumb = "Item_0010_HearthLoaf" },
    };
}
