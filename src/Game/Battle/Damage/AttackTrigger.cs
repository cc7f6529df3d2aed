namespace Tarnel.Battle;

/// <summary>The volume of an attack: while it is switched on, it hits the damage boxes of the other side.</summary>
public class AttackTrigger : UnitControllerTrigger, IDebugVolume
{
    /// <summary>A slot of the unit's label row, which gives the id; empty where the id is fixed.</summary>
    [Field] public string AttackLabel { get; set; } = "";

    [Field] public long MasterAttackId { get; set; }
    [Field] public AttributeType AttributeType { get; set; }

    public bool IsPlayerAttack => CountsForLocalCombo(UnitController.OwnerOrSelf);
    [Spare] public bool IsEnemyAttack => UnitController.OwnerOrSelf.IsEnemy;
    DebugVolumeKind IDebugVolume.Kind => DebugVolumeKind.Attack;

    /// <summary>The player's own hits count, and on a room's master those of teams whose player has left.</summary>
    public static bool CountsForLocalCombo(UnitController source) =>
        source is CharacterUnitController { BattleTeamData: { } team }
        && (team.SlotId == 1 || (Roomnet.InRoom && Roomnet.IsMasterClient && !Roomnet.HasPlayer(team.TeamId)));

    public void ReplaceAttackId() => MasterAttackId = UnitLabels.Attack(UnitController, AttackLabel, MasterAttackId);

    protected override void OnStart() => ReplaceAttackId();
}

/// <summary>An attack that is another one at the second level of its skill.</summary>
public sealed class SkillLevelAttackTrigger : AttackTrigger
{
    [Field] public SkillNumber SkillNumber { get; set; }
    [Field] public string AttackLabelLevel1 { get; set; } = "";
    [Field] public long MasterAttackIdLevel1 { get; set; }
    [Field] public AttributeType AttributeTypeLevel1 { get; set; }
    [Field] public string AttackLabelLevel2 { get; set; } = "";
    [Field] public long MasterAttackIdLevel2 { get; set; }
    [Field] public AttributeType AttributeTypeLevel2 { get; set; }

    public int GetSkillLevel() =>
        (UnitController.OwnerOrSelf as CharacterUnitController)?.GetSkillLevel(SkillNumber) ?? 0;

    protected override void OnStart()
    {
        var level = GetSkillLevel();
        if (level is not (1 or 2)) DefaultLogger.LogError("キャラクターでしか使用できません");
        (AttackLabel, MasterAttackId, AttributeType) = level switch
        {
            1 => (AttackLabelLevel1, MasterAttackIdLevel1, AttributeTypeLevel1),
            2 => (AttackLabelLevel2, MasterAttackIdLevel2, AttributeTypeLevel2),
            _ => (AttackLabel, MasterAttackId, AttributeType),
        };
        base.OnStart();
    }
}
