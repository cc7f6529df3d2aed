namespace Tarnel.Battle;

/// <summary>A place that lays a group of efficacies on the units inside it, its own unit excepted.</summary>
public class EfficacyTrigger : UnitControllerTrigger, ITriggerEnter, ITriggerExit, IDebugVolume
{
    private readonly List<UnitController> _targetList = [];

    [Field] public long MasterEfficacyGroupId { get; set; }

    /// <summary>Only those on its unit's side count, so that a healing ground doesn't serve the enemy.</summary>
    [Field] public bool AlliesOnly { get; set; }

    DebugVolumeKind IDebugVolume.Kind => DebugVolumeKind.Efficacy;

    private EfficacyGroupData? Group => BattleMaster.Instance.GetEfficacyGroupData(MasterEfficacyGroupId);

    public void OnTriggerEnter(Collider other)
    {
        if (UnitOf(other) is not { } unit) return;
        if (Group is { } group) unit.AddEfficacySelf(group, UnitController);
        _targetList.Add(unit);
    }

    public void OnTriggerExit(Collider other)
    {
        if (UnitOf(other) is { } unit && _targetList.Remove(unit) && Group is { } group)
            unit.RemoveOrExitEfficacy(group, UnitController);
    }

    protected override void OnDisable()
    {
        foreach (var unit in _targetList)
        {
            if (unit.Exists() && !World.IsClosing && Group is { } group)
                unit.RemoveEfficacyIfUnlimited(group, UnitController);
        }
        _targetList.Clear();
    }

    private UnitController? UnitOf(Collider other) =>
        other.Get<CollisionTrigger>() is not null && other.Object.GetAbove<UnitController>() is { } unit
            && unit != UnitController && (!AlliesOnly || unit.IsEnemy == UnitController.Acting()?.IsEnemy)
                ? unit
                : null;
}

/// <summary>A place whose group follows the level of the skill that made it.</summary>
public sealed class SkillLevelEfficacyTrigger : EfficacyTrigger
{
    [Field] public SkillNumber SkillNumber { get; set; }
    [Field] public long MasterEfficacyGroupIdLevel1 { get; set; }
    [Field] public long MasterEfficacyGroupIdLevel2 { get; set; }

    public int GetSkillLevel() => (UnitController.Acting() as CharacterUnitController)?.GetSkillLevel(SkillNumber) ?? 0;

    // At each use: a pooled bullet serves one character after another.
    protected override void OnEnable()
    {
        switch (GetSkillLevel())
        {
            case 1: MasterEfficacyGroupId = MasterEfficacyGroupIdLevel1; break;
            case 2: MasterEfficacyGroupId = MasterEfficacyGroupIdLevel2; break;
            default: DefaultLogger.LogError("キャラクターでしか使用できません"); break;
        }
    }
}
