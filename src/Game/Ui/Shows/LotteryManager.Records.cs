namespace Pelk.Animation;

public sealed partial class LotteryManager
{
    public enum ItemType { Card, MemoryGem }

    /// <summary>One prize of the show.</summary>
    public sealed class ItemData
    {
        public ItemType itemType;

        /// <summary>What its lantern shows at first; it rises from there.</summary>
        public int preRarity;

        public int rarity;
        public bool isNew;

        /// <summary>None for a prize that gets no close-up.</summary>
        public XIUILotteryRewardCard.Entity? rewardCard;

        /// <summary>What a character says before it is seen; without it the close-up begins with the card.</summary>
        public string? message;

        public string? bgmName, resultDetailLotteryVoiceID;
        public XIUILotteryRewardName.Entity? nameEntity;
        public XIUILotteryRewardFlavorText.Entity? flavorTextEntity;
        public XIUILotteryRewardThumbnail.Entity? thumbnailEntity;
    }

    /// <summary>The variants of one show.</summary>
    public sealed class AnimationSwitchData
    {
        public int mainRankUpLevel, showPlayerType, getItemNum = 1;
        public bool changeTransitionLight, showMeteorShower1, showMeteorShower2;
    }

    /// <summary>Where a skip of the main part leads.</summary>
    public sealed record SkipData(int MainSceneIndex, float Time = 0);

    /// <summary>What follows a named variant.</summary>
    public sealed class SwitchData
    {
        [Field] public string Key { get; set; } = "";
        [Field] public List<PatternActiveSwitcher> Switchers { get; set; } = [];

        /// <summary>The pattern for each value; without it, the value itself.</summary>
        [Field] public List<int> Indices { get; set; } = [];
    }
}

/// <summary>The place of one prize in the line-up.</summary>
public sealed class LotterySlot : Component, INeedsParts
{
    /// <summary>Has the keys "Default", "RankUp", "Blast" and "GoDetailBlast".</summary>
    [Field] public PatternActiveSwitcher Light { get; set; } = null!;

    /// <summary>Has the keys "AumraFruits" and "MemoryGem".</summary>
    [Field] public PatternActiveSwitcher Shape { get; set; } = null!;

    /// <summary>Has the key "New".</summary>
    [Field] public PatternActiveSwitcher Sparkle { get; set; } = null!;

    [Field] public XIUILotteryRewardThumbnail Thumbnail { get; set; } = null!;
}
