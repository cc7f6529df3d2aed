namespace Tarnel.Battle;

// The conditions of events, and how a hit or a node's request cuts into what is running.
public sealed partial class AIController
{
    internal readonly List<RequestEvent> RequestEvents = [];
    private readonly AIDataCache _waitPrediction = new(new AIData { Action = ActionLabel.WaitPrediction }, null);
    private InterruptState _interruptState;
    private InterruptType _queueInterruptType;
    private (UnitState State, bool IsDamage) _lastSeen;
    internal bool IsTargetBehindMe;
    private bool _requestInterruptCurrentActions;

    /// <summary>The skill that cures the ally it has found; 0 for none.</summary>
    internal int NeedExecSkillSlotId;

    public enum InterruptType { None, KnockBack, Damage }

    public enum InterruptState { None, Interrupting, WaitInterruptEnd }

    /// <summary>A node has asked that all nodes of the entry give up.</summary>
    public bool InterruptCurrentActions { get; private set; }

    public bool IsInterrupting() => _interruptState == InterruptState.Interrupting;
    public void SoftInterrupt() => _interruptState = InterruptState.WaitInterruptEnd;
    public void RequestInterruptCurrentActions(bool isRequested) => _requestInterruptCurrentActions = isRequested;

    public void HardInterrupt()
    {
        _interruptState = InterruptState.Interrupting;
        ResetQueue();
    }

    /// <summary>Drops a blow or a way, and gets out of what is about to strike there.</summary>
    public void StepAside()
    {
        if (Character?.WayOutOfDanger is not { } way || ModeCache is null
            || Unit.UnitState is not (UnitState.Wait or UnitState.Move or UnitState.Attack)) return;
        HardInterrupt();
        BreakOff();
        Queue(new(new AIData { Action = way }, null));
    }

    public void QueueIntterupt(InterruptType type)
    {
        if (_queueInterruptType == InterruptType.None) _queueInterruptType = type;
    }

    /// <summary>It stays until the mode changes.</summary>
    public void AddRequestEvent(RequestEvent request)
    {
        if (!RequestEvents.Contains(request)) RequestEvents.Add(request);
    }

    private bool IsLeadingOn => CurrentEvent is { LeadsOn: true } && (CurrentState == State.PLAY || Queued.Count > 0);

    private void SetInterruptCurrentActions(bool isOn)
    {
        if (isOn != InterruptCurrentActions) AiLogger.Log($"{Tag} F:({World.Frame}) InterruptCurrentActions:{isOn}");
        InterruptCurrentActions = isOn;
    }

    private void WatchForHits()
    {
        if (Unit.UnitState == UnitState.KnockBack && _lastSeen.State != UnitState.KnockBack)
        {
            QueueIntterupt(InterruptType.KnockBack);
        }
        if (Unit.IsDamage && !_lastSeen.IsDamage) QueueIntterupt(InterruptType.Damage);
        _lastSeen = (Unit.UnitState, Unit.IsDamage);
    }

    /// <summary>Any interrupt event answers either kind of hit; while none fires, the hit stays noted.</summary>
    private void CheckInterrupt()
    {
        if (_requestInterruptCurrentActions)
        {
            _requestInterruptCurrentActions = false;
            if (InterruptCurrentActions)
            {
                AiLogger.Log($"{Tag} 実行中:requestInterruptCurrentActionsをキャンセル");
                return;
            }
            SetInterruptCurrentActions(true);
            HardInterrupt();
            Queue(_waitPrediction);
            _queueInterruptType = InterruptType.None;
        }
        if (_interruptState != InterruptState.None) _queueInterruptType = InterruptType.None;
        // An event that ends this part of the fight is only cut off by another one that does.
        var isEnding = LeastHp > 0 && IsLeadingOn;
        if ((!isEnding && CheckHeld()) || _queueInterruptType == InterruptType.None) return;
        foreach (var cache in ModeCache!.Events)
        {
            if (cache.Event.InterruptType == InterruptType.None || (isEnding && !cache.Event.LeadsOn)) continue;
            if (!Fires(cache)) continue;
            AiLogger.Log($"{Tag}[{(cache.Event.ForceInterrupt ? "HARD" : "SOFT")}] 割込イベント{cache.Event.Id}");
            if (cache.Event.ForceInterrupt) HardInterrupt();
            else SoftInterrupt();
            // Else the attack that has begun would go on, while no blow takes anything from its unit.
            if (cache.Event.ForceInterrupt && LeastHp > 0) BreakOff();
            if (cache.Event.ForceInterrupt) _currentEventCache = cache;
            (cache.IntervalTime, _queueInterruptType) = (cache.Event.IntervalTime, InterruptType.None);
            QueueAIData(cache, ignoresIntervals: true);
            return;
        }
    }

    /// <summary>Nobody is to strike for long at one whom no blow hurts: what ends this part comes at once.</summary>
    private bool CheckHeld()
    {
        if (Unit is not EnemyUnitController { IsHeld: true }) return false;
        foreach (var cache in ModeCache!.Events)
        {
            if (!cache.Event.LeadsOn || !Fires(cache)) continue;
            AiLogger.Log($"{Tag}[HELD] {cache.Event.Id}");
            HardInterrupt();
            BreakOff();
            (_currentEventCache, cache.IntervalTime) = (cache, cache.Event.IntervalTime);
            QueueAIData(cache, ignoresIntervals: true);
            return true;
        }
        return false;
    }

    /// <summary>Ends also an attack that has begun.</summary>
    private void BreakOff()
    {
        ForceEndState();
        if (Unit.IsHelpless) return;
        Unit.SetIdleState();
        Unit.AddStateCommand(new StateCommand(UnitState.Wait) { IsForceChange = true });
    }
}
