namespace VkoUI;

/// <summary>What a member's armour does as a set, and what the accessories do.</summary>
public sealed partial class UISetOptionDetailsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIDetailsInfoItem protectorInfo, accessoryInfo;
}

public sealed partial class UISkillDetailsModal : UIModalBase
{
    [Part] public readonly XIUIButtonExtends closeButton;
    [Part] public readonly XIUIDetailsInfoItem specialAttackInfo, passiveSkillInfo;
    [Part] public readonly XIUIDetailsInfoItemList skillInfos;

    public override void OnSet() => passiveSkillInfo.SetActive(entity.passiveSkillInfo.infoName != "");
}
