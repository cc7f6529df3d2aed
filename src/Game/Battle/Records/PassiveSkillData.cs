/*
 * Holds a passive skill as a battle uses it: the efficacies it brings and the conditions that go
 * with them. The copies differ in depth: a skill's copy gets its own efficacy group but keeps the
 * same conditions array, while a condition's copy has value arrays of its own.
 */
namespace Tarnel.Battle;

public sealed class PassiveSkillData
{
    public long Id;
    public string Name = "";
    public EfficacyGroupData? EfficacyGroupData;

    /// <summary>Always three; one whose row is missing is null.</summary>
    public PassiveSkillConditionData?[] Conditions = new PassiveSkillConditionData?[3];

    /// <summary>Its status efficacies work without effect, sound or icon.</summary>
    public void DisableVisibility()
    {
        // Changes the efficacies in place, so whoever else holds this group sees it too. A missing
        // group, entry or status efficacy is passed over.
        foreach (var (_, data) in EfficacyGroupData?.EfficacyList ?? []) data?.StatusEfficacyData?.DisableVisibility();
    }

    public PassiveSkillData Clone() =>
        new() { Id = Id, Name = Name, EfficacyGroupData = EfficacyGroupData?.Clone(), Conditions = Conditions };
}

public sealed class PassiveSkillConditionData
{
    public long Id;
    public PassiveSkillConditionType Type;
    public int Rate;
    public int[] IntValues = new int[2];
    public float[] FloatValues = new float[2];

    public PassiveSkillConditionData Clone() =>
        new() { Id = Id, Type = Type, Rate = Rate, IntValues = [.. IntValues], FloatValues = [.. FloatValues] };
}
