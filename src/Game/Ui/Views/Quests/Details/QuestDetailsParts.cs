namespace VkoUI;

public sealed partial class XIUIQuestDetailsMission : XIUICustomBase
{
    /// <summary>1 when it is achieved.</summary>
    [Part] public readonly XIUIImageChanger achieveIcon;
    [Part] public readonly XIUITextExtends description;
}

public sealed class XIUIQuestDetailsMissionList
    : XIUIDataListBase<XIUIQuestDetailsMission, XIUIQuestDetailsMission.Entity>;

public sealed partial class XIUIQuestDetailsClearTime : XIUICustomBase
{
    [Part] public readonly XIUITextExtends conditionS, conditionA, conditionB, conditionC;
}

/// <summary>Something that a first clear, any clear or an enemy gives.</summary>
public sealed partial class XIUIQuestDetailsReward : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail thumbnail;
    [Part] public readonly XIUITextExtends name;
    [Field] private readonly SceneObject _stamp;

    public override void OnSet() => _stamp.ActiveSelf = entity.isCleared;

    public partial class Entity
    {
        /// <summary>It is given once, and the player has had it.</summary>
        public bool isCleared;
    }
}

public sealed class XIUIQuestDetailsRewardList
    : XIUIDataListBase<XIUIQuestDetailsReward, XIUIQuestDetailsReward.Entity>;
