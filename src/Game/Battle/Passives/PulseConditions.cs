/*
 * Passive-skill conditions that are true for a moment and then fall back by themselves. An event,
 * elapsed time or a death raises the pulse, PassiveSkillController reads it through IsSuccess when
 * it judges, and OnUpdate, called from its LateUpdate, wears it down. While the owner is paused
 * OnUpdate isn't called, so a pulse waits.
 */
namespace Tarnel.Battle;

/// <summary>
/// Holds from an event of the battle until late in that frame. An event that comes after the frame's judging lasts for
/// one frame more.
/// </summary>
public abstract class EventCondition<TEvent> : PassiveSkillCondition
{
    private readonly EventDispatcher _events = EventDispatcher.I;
    private readonly int _frames;
    private int _framesLeft;

    protected EventCondition(bool afterJudging = false)
    {
        // With 2, an event raised after the judging of frame N drops to 1 in that frame's
        // OnUpdate, still passes in frame N+1 and reaches 0 after it. With 1 it would be gone
        // before anyone had judged it.
        _frames = afterJudging ? 2 : 1;
        // Listening starts before Controller is assigned and ends only in OnDestroy, so a
        // condition must not be dropped without that call.
        _events.AddEventListener<TEvent>(OnEvent);
    }

    protected bool Result { set => _framesLeft = value ? _frames : 0; }

    public override bool IsSuccess() => _framesLeft > 0;
    public override void OnUpdate() => _framesLeft--;
    public override void OnDestroy() => _events.RemoveEventListener<TEvent>(OnEvent);

    protected virtual void OnEvent(TEvent raised) => Result = true;
}

public sealed class StageStartCondition : EventCondition<BattleStageStartEvent>;

public sealed class StageEndCondition() : EventCondition<BattleGoToNextStageEvent>(afterJudging: true);

public sealed class QuestStartCondition : EventCondition<BattleStageStartEvent>
{
    protected override void OnEvent(BattleStageStartEvent raised) =>
        Result = raised.FirstStageIndex == raised.StageIndex && !raised.QuestStarted;
}

/// <summary>The owner begins an attack of a group.</summary>
public sealed class AttackGroupByActiveCondition()
    : EventCondition<BattleAttackGroupByActiveConditionEvent>(afterJudging: true)
{
    protected override void OnEvent(BattleAttackGroupByActiveConditionEvent raised)
    {
        // Another unit's attack changes nothing, but the owner's attack of a different group ends
        // a pulse still running.
        if (raised.CharacterUnitController == Controller) Result = raised.AttackGroup == (AttackGroup)Which;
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
        // Starts again from 0, dropping the overshoot: with an interval of 1 and steps of 0.4, the
        // third step (1.2) succeeds and the fourth stands at 0.4.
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
        // Spent on the first update that finds the owner dead, so the next one turns the result
        // false until OnRecover arms it again.
        if (_result) _isFirstTime = false;
    }

    public override void OnRecover() => (_isFirstTime, _result) = (true, false);
}
