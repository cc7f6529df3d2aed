namespace Tarnel.Battle;

/// <summary>Holds from an event of the battle until late in that frame.</summary>
public abstract class EventCondition<TEvent> : PassiveSkillCondition
{
    private readonly EventDispatcher _events = EventDispatcher.I;

    protected EventCondition() => _events.AddEventListener<TEvent>(OnEvent);

    protected bool Result { get; set; }

    public override bool IsSuccess() => Result;
    public override void OnUpdate() => Result = false;
    public override void OnDestroy() => _events.RemoveEventListener<TEvent>(OnEvent);

    protected virtual void OnEvent(TEvent raised) => Result = true;
}

public sealed class StageStartCondition : EventCondition<BattleStageStartEvent>;

public sealed class StageEndCondition : EventCondition<BattleGoToNextStageEvent>;

public sealed class QuestStartCondition : EventCondition<BattleStageStartEvent>
{
    protected override void OnEvent(BattleStageStartEvent raised) =>
        Result = raised.FirstStageIndex == raised.StageIndex && !raised.QuestStarted;
}

/// <summary>
/// The owner begins an attack of a group. That comes after the frame's judging, so it lasts one more.
/// </summary>
public sealed class AttackGroupByActiveCondition : EventCondition<BattleAttackGroupByActiveConditionEvent>
{
    private bool _isReset = true;

    public override void OnUpdate() => (Result, _isReset) = (Result && !_isReset, true);

    protected override void OnEvent(BattleAttackGroupByActiveConditionEvent raised)
    {
        if (raised.CharacterUnitController == Controller)
            (Result, _isReset) = (raised.AttackGroup == (AttackGroup)Which, false);
    }
}

public sealed class RegularIntervalsCondition : PassiveSkillCondition
{
    private float _elapsedTime;
    private bool _result;

    public float Interval => Data.FloatValues[0];

    public override bool IsSuccess() => _result;

    public override void OnUpdate()
    {
        if (BattleClocks.Root.Paused) return;
        _elapsedTime += BattleClocks.BattleDeltaTime;
        _result = _elapsedTime > Interval;
        if (_result) _elapsedTime = 0;
    }
}

/// <summary>Holds once for each fall.</summary>
public sealed class DeadCondition : PassiveSkillCondition
{
    private bool _isFirstTime = true;
    private bool _result;

    public override bool IsSuccess() => _result;

    public override void OnUpdate()
    {
        _result = _isFirstTime && Controller.IsDead;
        if (_result) _isFirstTime = false;
    }

    public override void OnRecover() => (_isFirstTime, _result) = (true, false);
}
