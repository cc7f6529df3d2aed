namespace VkoUI;

// The parts of result screens whose records the reward loader fills.

public sealed partial class XIUIQuestResultFirstClearReward : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail item;
    [Part<int>] public readonly XIUIText amount;
    [Part] public readonly XIUIText name;

    public partial class Entity
    {
        /// <summary>Whether an earlier clear has brought it.</summary>
        public bool isAcquired;
    }
}

public sealed partial class XIUIQuestResultClearReward : XIUICustomBase
{
    [Part] public readonly XIUIQuestResultClearRewardItem rewardItem;
}

/// <summary>A reward that can be sold on the spot: an item, or equipment with its options.</summary>
public abstract partial class XIUISaleReward : XIUICustomBase
{
    [Part] public readonly XIUIText name, description;
    [Part] public readonly XIUIQuestResultEquipmentSkillOption setOption, mainOption;
    [Part] public readonly XIUIQuestResultEquipmentSkillOption subOption1, subOption2, subOption3, subOption4;
    [Part] public readonly XIUIButtonExtends sellButton;

    public partial class Entity
    {
        public bool isSold;
        public int saleAmount;
    }
}

public sealed partial class XIUIQuestResultClearRewardItem : XIUISaleReward
{
    public enum Type { ITEM, EQUIPMENT }

    [Part] public readonly XIUIThumbnail item;

    public new partial class Entity
    {
        public Type type;
    }
}

public sealed partial class XIUIAutoRepeatResultDetailsReward : XIUISaleReward
{
    [Part] public readonly XIUIThumbnail rewardItem;
}

public sealed partial class XIUIQuestResultEquipmentSkillOption : XIUICustomBase
{
    /// <summary>Empty where there is no such line.</summary>
    [Part] public readonly XIUIText efficacyValue;

    public partial class Entity
    {
        /// <summary>NONE for the line of the series.</summary>
        public UIConstant.StatusType statusType;

        public string? seriesName;
        public bool isHighEfficacyValue;
    }
}

public sealed partial class XIUIQuestResultDropItems : XIUICustomBase
{
    [Part] public readonly XIUIQuestResultDropItemVirtualScrollView items;
}

public sealed class XIUIQuestResultDropItemVirtualScrollView
    : XIUIVirtualScrollView<XIUIQuestResultDropItem.Entity, XIUIQuestResultDropItem>;

public sealed partial class XIUIQuestResultDropItem : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail item;
    [Part<int>] public readonly XIUIText amount;

    public partial class Entity
    {
        /// <summary>Whether it is the bonus on the entry before it.</summary>
        public bool hasBonus;
    }
}
