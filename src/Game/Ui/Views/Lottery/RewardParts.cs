/*
 * Shows a prize by its picture, its name with stars and its flavor text. Only the card has logic:
 * the reward type picks one of two images, which gets the picture while the other is hidden.
 */
namespace VkoUI;

/// <summary>The large picture of a prize.</summary>
public sealed partial class XIUILotteryRewardCard : XIUICustomBase
{
    [Field] private readonly XIUILoadAssetImage _character, _memoryGem;
    [Field] private readonly XIUIImageChanger _memoryGemFrame;

    [Spare] public SceneObject GetAsset() => Shown.Object;

    /// <summary>
    /// Worked out from the record at each call, so it needs a record; whatever isn't CHARACTER uses
    /// the memory gem's image.
    /// </summary>
    private XIUILoadAssetImage Shown =>
        entity.rewardType == UILotteryConstant.RewardType.CHARACTER ? _character : _memoryGem;

    public override void OnSet()
    {
        _character.Object.ActiveSelf = Shown == _character;
        _memoryGem.Object.ActiveSelf = Shown == _memoryGem;
        Shown.Set(entity.card);
        _memoryGemFrame.Set(entity.rarity);
    }

    public partial class Entity
    {
        public UILotteryConstant.RewardType rewardType;
        public string? card;
        public int rarity;
    }
}

public sealed partial class XIUILotteryRewardName : XIUICustomBase
{
    [Part] private readonly XIUIText nickName, name;
    [Part] private readonly RarityStarController rarity;
}

public sealed partial class XIUILotteryRewardFlavorText : XIUICustomBase
{
    [Part] private readonly XIUIText flavorText;
}
