namespace Tarnel.Battle;

// What happens to the party as a whole.

public sealed class BattleAutoModeChanged;
public sealed class BattleAutoRepeatPlayCancelEvent;
public sealed class BattleChangeCharaSlotEvent;

/// <summary>A member adds its element to the field, or the element attack empties it.</summary>
public sealed class BattleChangeElementAttackEvent
{
    public int TeamId;
    public BattleTeamData.MemberType MemberType;

    /// <summary>Above 0 it stands in for the member's own level.</summary>
    public int DebugLevel;

    public bool IsRemote, Reset;
    public int MagicSpecialId;
    public AttributeType TargetAttribute;
}

public sealed class BattleChangePartyInfo;
public sealed class BattleChangeStatus;
public sealed class BattleComboDameUpEvent { public float ComboDamageRatio; }
public sealed class BattleComboEndEvent { public int ComboCount; }
public sealed class BattleComboEvent { public int ComboCount; }
public sealed class BattleElementAttackButtonEnableEvent { public bool Enable; }
public sealed class BattlePassiveSkillEvent { public UnitController? Owner; public PassiveSkillData? Skill; }
public sealed class BattleForceBuddySwitch { public int SlotId; }

public sealed class BattleSwitchHateDownEvent
{
    public AIData.HateEventType HateEventType;
    public float HateAmount;
    public int TeamId;
}

public sealed class BattleTeamDead { public BattleTeamData Team = null!; }
