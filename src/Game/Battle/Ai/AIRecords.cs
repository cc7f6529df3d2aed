namespace Tarnel.Battle;

public enum AITarget
{
    NONE, COMBAT_RANDOM, COMBAT_NEAR, COMBAT_FAR, COMBAT_MOST_HATE, COMBAT_SAME, COMBAT_ANOTHER, COMBAT_BOSS,

    /// <summary>The kind of target that the mode has, looked for anew.</summary>
    REFRESH_TARGET,
}

/// <summary>What one enemy's action can tell all enemies.</summary>
public enum RequestEvent { RequestEvent_1, RequestEvent_2, RequestEvent_3 }

/// <summary>The names of the small trees that an AI strings together.</summary>
public enum ActionLabel
{
    None, Idle, TerritoryInvasionIdle, Walk, WalkAway, Run, RunAway, StepForward, StepBackward, Damage, Stun, Down,
    Guard, Turn, Attack_1, Attack_2, Attack_3, Attack_4, Attack_5, Attack_6, Attack_7, Attack_8, Attack_9, Skill_1,
    Skill_2, Skill_3, SpecialAttack, ChangeMode_Battle, ChangeMode_0, ChangeMode_1, ChangeMode_2, ChangeMode_3,
    ChangeMode_4, ChangeMode_5, ChangeMode_6, ChangeMode_7, ChangeMode_8, ChangeMode_9, NOT_DEFINE_1, NOT_DEFINE_2,
    StepBackwardFromTarget, IdleForce, FollowLeader, SpecialMagic_Small, SpecialMagic_Middle, SpecialMagic_Big,
    AwayFromEdge, LeavePrediction, WaitPrediction, SwitchToBuddy, RequestEvent_1, RequestEvent_2, RequestEvent_3,
    Attack_10, Attack_11, Attack_12, Attack_13, Attack_14, Attack_15, Attack_16, Attack_17, Attack_18, Attack_19,
    Attack_20, RunToCenterOfStage, LeaveTargetSign, LeaveImpactPoint, LeaveGroundAttackBullet,
}

/// <summary>A way of behaving, such as a phase of a boss: whom it is after, and its events in their order.</summary>
/// <param name="LeastHp">The percent of its unit's health below which no blow takes it in this mode.</param>
/// <param name="AsksForTheBest">Whether companions keep their special attacks in it until the player gives his.</param>
public sealed record AIMode(
    AIMode.Mode Id, AITarget Target, IReadOnlyList<AIEvent> Events, float LeastHp = 0, bool AsksForTheBest = false)
{
    public enum Mode
    {
        NONE, STANDBY, BATTLE, MODE_0, MODE_1, MODE_2, MODE_3, MODE_4, MODE_5, MODE_6, MODE_7, MODE_8, MODE_9, PLAYABLE,
    }
}

/// <summary>A condition, and what to do when it holds.</summary>
public sealed class AIEvent
{
    public enum Event
    {
        ONCE_AT_START, HP_RANGE, COMBAT_RANGE, NOT_DEFINE, DAMAGE, TARGET_IS_BEHIND_ME, KNOCK_BACK,
        SP_FULL_TARGET_NOT_BOSS_HP_RANGE, SP_FULL_TARGET_BOSS_HP_RANGE, ALLY_EMERGENCY_HP_RANGE,
        ALLY_ABNORMAL_CONDITION, DEFEAT_ALL_ENEMY, NONE_CONDITION_CHECK, PLAYABLE, BOSS_ON_STAGE, NEAR_THE_EDGE,
        WEAK_POINT_HP_RANGE, IN_PREDICTION, INVADING_PREDICTION, SHOULD_SWITCH_BUDDY, ALIVE_ENEMY_COUNT_RANGE,
        COMBAT_TIMER, RESPONSE_EVENT_1, RESPONSE_EVENT_2, RESPONSE_EVENT_3, IN_TARGET_SIGN, IN_IMPACT_POINT,
        IN_GROUND_ATTACK_BULLET,

        /// <summary>Somebody stands again after the whole party had fallen in the present mode.</summary>
        PARTY_IS_UP_AGAIN,
    }

    public enum SelectType { SEQUENTIAL, RANDOM, LOTTERY }

    /// <summary>Its name in its document.</summary>
    public string Id { get; init; } = "";

    /// <summary>Where it stands, for the content check.</summary>
    public DataNode? Written { get; init; }

    [Field] public Event When { get; set; } = Event.NONE_CONDITION_CHECK;

    /// <summary>What the condition compares with: percent of HP, metres, a count or seconds.</summary>
    [Field] public float Value1 { get; set; }
    [Field] public float Value2 { get; set; }

    /// <summary>Lower ones are asked first; equal ones in the order of their mode.</summary>
    [Field] public int Priority { get; set; }

    /// <summary>The chance, in percent, that it is looked at.</summary>
    [Field] public float EventLotteryRatio { get; set; } = 100;

    /// <summary>It is only for companions whom nobody leads.</summary>
    [Field] public bool WithoutLead { get; set; }

    [Field] public float IntervalTime { get; set; }
    [Field] public bool OffAutoDirection { get; set; }

    /// <summary>With one, it is only asked after a hit.</summary>
    [Field] public AIController.InterruptType InterruptType { get; set; }

    /// <summary>It cuts off what is running, and is itself only cut off by the end of a part of the fight.</summary>
    [Field] public bool ForceInterrupt { get; set; }

    [Field] public SelectType DataSelectType { get; set; }
    [Field] public List<AIData> Data { get; set; } = [];

    /// <summary>With it a part of the fight ends.</summary>
    public bool LeadsOn => Data.Exists(static one => one.LeadsOn);

    /// <summary>It comes only once, so a boss's attack isn't dropped where he can't begin it yet, nor cut off.</summary>
    public bool MustBeSeen => When == Event.ONCE_AT_START || LeadsOn;
}

/// <summary>Up to three actions in a row: usually a way to the target, a blow, and a rest.</summary>
public sealed class AIData
{
    public enum DataType
    {
        DIRECT_ACTION, LOTTERY, LOTTERY_INTERVAL, REQUEST_RECOVER_HP, REQUEST_RECOVER_MP, REQUEST_ASSIST_PHY_ATK,
        REQUEST_ASSIST_PHY_DEF, REQUEST_ASSIST_MAG_ATK, REQUEST_ASSIST_MAG_DEF, ACCEPT_REQUEST, REJECT_REQUEST,
    }

    public enum Anchor { CENTER, FRONT, BACK }

    public enum HateEventType { NONE, DOWN_TEAM, DOWN_ALL, RESET_TEAM, RESET_ALL }

    public enum OptionType { NONE, TRIGGER_SPECIFIC_DOWN }

    [Field] public ActionLabel PreAction { get; set; }
    [Field] public ActionLabel Action { get; set; }
    [Field] public ActionLabel PostAction { get; set; }
    [Field] public DataType Type { get; set; } = DataType.LOTTERY;

    /// <summary>Its weight in a lottery; of a direct action also its interval.</summary>
    [Field] public float Value1 { get; set; } = 1;

    /// <summary>The interval of a lottery's entry.</summary>
    [Field] public float Value2 { get; set; }

    [Field] public AITarget Target { get; set; }

    /// <summary>How near along x and z the target must be for a walk or a run to end.</summary>
    [Field] public Vector2 ActionTriggerSize { get; set; }
    [Field] public Anchor ActionTriggerAnchor { get; set; }

    /// <summary>Above 0, a chase ends after so many seconds.</summary>
    [Field] public float TimeLimitSec { get; set; }

    [Field] public OptionType Option { get; set; }

    public float Interval => Type switch
    {
        DataType.DIRECT_ACTION => Value1,
        DataType.LOTTERY or DataType.LOTTERY_INTERVAL => Value2,
        _ => 0,
    };

    public bool LeadsOn => IsModeChange(PreAction) || IsModeChange(Action) || IsModeChange(PostAction);

    public ActionLabel LabelOf(AIController.Step step) => step switch
    {
        AIController.Step.Step1 => PreAction,
        AIController.Step.Step2 => Action,
        AIController.Step.Step3 => PostAction,
        _ => ActionLabel.None,
    };

    public override string ToString() => $"{PreAction} -> {Action} -> {PostAction}";

    private static bool IsModeChange(ActionLabel label) =>
        label is >= ActionLabel.ChangeMode_Battle and <= ActionLabel.ChangeMode_9;
}

public sealed record ActionLabelOption(ActionLabel Label, bool DisableAutoDirection);

/// <summary>How near a character must be for each blow of its chain, each skill and its special attack.</summary>
public sealed class AIRange
{
    [Field] public List<AIRangeData> Ranges { get; set; } = [];
}

/// <param name="TypeId">Which blow or skill, from 1.</param>
public sealed record AIRangeData(UnitState UnitState, int TypeId, Vector2 Size);

/// <summary>Tells the nodes of an action which event they are running for.</summary>
public sealed class AIOption : Component
{
    public AIEvent? EventData { get; set; }
}
