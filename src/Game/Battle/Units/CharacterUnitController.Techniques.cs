namespace Tarnel.Battle;

// Each has three moments: it is asked for (a command), it begins (its state pays and announces), and it takes effect
// (a marker of its timeline).
public sealed partial class CharacterUnitController
{
    private readonly Dictionary<SkillNumber, int> _skillLevelDict = [], _skillLevelRatioDict = [];

    public int UseItemSlotId { get; set; }
    public int UseItemTargetTeamId { get; set; }
    public int UseSkillSlotId { get; set; }
    public int UseSkillTargetTeamId { get; set; }
    public int MagicSpecialLevel { get; set; }
    public AttributeType MagicSpecialAttribute { get; set; }
    public ElementUnitController? MagicSpecialElementUnitController { get; set; }

    /// <summary>The chains of blows that it has begun.</summary>
    public int ChainCount { get; set; }

    /// <summary>What a blow gains by having been held back; 1 for any other.</summary>
    public float ChargeRatio { get; set; } = 1;

    public SpecialAttackData? SpecialAttackData => CharacterData?.SpecialAttack;
    public void AddSkillLevel(SkillNumber number, int level) => _skillLevelDict[number] = level;
    public void AddSkillLevelRatio(SkillNumber number, int ratio) => _skillLevelRatioDict[number] = ratio;
    public int GetSkillLevel(SkillNumber number) => _skillLevelDict.GetValueOrDefault(number, 1);
    public int GetSkillLevelRatio(SkillNumber number) => _skillLevelRatioDict.GetValueOrDefault(number, Ratios.Whole);
}
