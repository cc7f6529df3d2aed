/*
 * Runs the mind of one unit, frame by frame. Init ties it to a unit and an asset, and Setup then
 * builds the timers and action trees and sets IsReady, without which Update does nothing. Update
 * deals with hits, giving in, pauses, death, targets and mode changes, in that order, before
 * Decide looks for interrupts and lets the timers run. CurrentState goes back and forth between
 * PLAY, while an entry's steps run, and END, when ChoiceAI may start or pick the next. Forget
 * takes the whole set-up down again.
 */
namespace Tarnel.Battle;

/// <summary>
/// Decides for a unit that no player steers. It picks an event of its mode whose condition holds, queues that event's
/// entries, and hands each entry's three actions to the unit's first tree, whose nodes give the commands.
/// The other files of this class hold the lottery, and the conditions and interrupts.
/// </summary>
[UpdateOrder(-10000)]
public sealed partial class AIController : Component, IUpdate
{
    private const int INFO_LIMIT = 30;
    /// <summary>
    /// The tree's parameters for Step1, Step2 and Step3, found by the distance from Step1, so their
    /// order must follow that of the enum.
    /// </summary>
    private static readonly string[] ActionParameters = ["PreActionBT", "ActionBT", "PostActionBT"];

    /// <summary>
    /// One running copy for each label, shared by the entries that use it. They belong to this
    /// controller, and Forget destroys them.
    /// </summary>
    private readonly Dictionary<ActionLabel, AIOption> _actionTemplates = [];
    private readonly List<AIModeCache> _modeCaches = [];
    private readonly Queue<object> _debugAIInfo = [];

    internal UnitController Unit = null!;
    internal CharacterUnitController? Character;
    private AIAsset? _asset;
    private BehaviourTree? _tree;
    private TreeParameter<bool>? _isPause;
    internal AIModeCache? ModeCache;
    /// <summary>
    /// Taken up by the next Update that gets as far as the modes; NONE means that nothing was asked
    /// for.
    /// </summary>
    private AIMode.Mode _queueNextMode;

    /// <summary>A pause or its end, which waits until the unit is idle.</summary>
    private (bool IsPause, Action? Callback)? _pending;

    private bool _checkWin, _hasGivenIn;

    public enum State { NONE, STANDBY, PLAY, END }

    /// <summary>Which of an entry's three actions runs.</summary>
    public enum Step { None, Step1, Step2, Step3, End }

    public AITargets Targets => field ??= new(this);
    public AIPlaces Places => field ??= new(this);
    public AIConditions Conditions => field ??= new(this);
    public AIMeans Means => field ??= new(this);

    public string Tag { get; private set; } = "";
    public bool IsReady { get; private set; }
    public State CurrentState { get; private set; }
    public Step CurrentStep { get; private set; }
    public AIMode.Mode CurrentAIMode { get; private set; }

    /// <inheritdoc cref="AIMode.LeastHp"/>
    public float LeastHp => (FindMode(Unit.LatestAIMode) ?? ModeCache)?.Mode.LeastHp ?? 0;

    /// <summary>Its unit has been worn down, and has yet to begin to show how it gives in.</summary>
    public bool IsYetToGiveIn => Unit is EnemyUnitController { HasGivenIn: true, IsBoss: true }
        && ModeCache?.Mode.Events.Any(static one => one.ForceInterrupt) == true && !IsForcingItsWay;

    /// <inheritdoc cref="AIAsset.SteadierByFall"/>
    public float SteadierByFall => _asset?.SteadierByFall ?? 0;

    /// <summary>
    /// This and CurrentData keep their last values after an entry has ended, so CurrentState must
    /// be asked whether anything still runs.
    /// </summary>
    public AIEvent? CurrentEvent => _currentEventCache?.Event;
    public AIData? CurrentData => Entry?.Data;
    public bool IsPause => _isPause is { Value: true };

    public bool MoveAssistEnabled => BattleManager.Instance is { MoveAssistEnabled: true };
    public bool AutoModeEnabled => BattleManager.Instance is { AutoModeEnabled: true };

    /// <summary>Both are for a unit that another player steers.</summary>
    public bool DisableCheckTarget { get; set; }
    public bool DisableAutoResumeForSwitch { get; set; }

    /// <summary>It has stepped out of an announced attack, and doesn't walk back in until that is over.</summary>
    public bool LeavePredictionMode { get; private set; }

    public string Summary => $"{Tag} Mode:{CurrentAIMode}\nEvent:{CurrentEvent?.Id}\nData:{CurrentData}";

    /// <param name="target">Unless it is none, it takes the place of every mode's.</param>
    public void Init(SceneObject source, UnitController unit, AIAsset? asset, AITarget target, AIRange? range,
        BattleCharacterData? record)
    {
        // Comes before the new unit is set, because it gives the old one back its automatic
        // turning and destroys the old action trees.
        Forget();
        (Unit, Character, _asset) = (unit, unit as CharacterUnitController, asset);
        Targets.Prepare(target, range);
        Record = record;
        Tag = $"[{source.Name}:{asset?.Name}]";
    }

    public void Setup()
    {
        _tree = Unit.AiCommandActions;
        _isPause = _tree?.FindParameter<bool>("IsPause");
        // Without a tree or modes IsReady stays false, and pauses, waking and updates are then
        // ignored.
        if (_tree is null || _asset is not { Modes.Count: > 0 })
        {
            AiLogger.LogError($"{Tag}[AI] failed setup {(_tree is null ? "BT" : "aiMode")}");
            return;
        }
        ReadOnlySpan<ActionLabel> always = [ActionLabel.None, ActionLabel.IdleForce, ActionLabel.WaitPrediction];
        // Makes these trees before the fight goes on. A label that is missed here or in CacheMode
        // is made at its first use.
        foreach (var label in always) CacheActionTemplate(label);
        foreach (var mode in _asset.Modes) CacheMode(mode);
        Listen<BattleDefeatAllEnemy>(OnFinish, true);
        Listen<BattleDefeatBossCheckBestTankAchievement>(Targets.OnDefeatBossCheckBestTankAchievement, Unit.IsBoss);
        // Must come before Pause below, because Request takes no pause while this is false.
        IsReady = true;
        AiLogger.Log($"{Tag}[AI] OnSetup");
        ChangeMode(AIMode.Mode.STANDBY);
        if (!_asset.AllowActiveAiOnSetup) Pause();
    }

    /// <summary>Timers of events keep their values, and one that fires once stays fired.</summary>
    public void ChangeMode(AIMode.Mode mode)
    {
        // Asking for the current mode again changes nothing: its time, the queue and the noted
        // requests go on.
        if (mode == CurrentAIMode) return;
        ModeCache = FindMode(mode);
        if (ModeCache is null)
        {
            AiLogger.LogError($"{Tag}[AI] Mode NotFound : {mode}");
            // With NONE, Update returns before it takes up a queued mode or decides, so it takes a
            // direct call of ChangeMode to get the mind going again.
            CurrentAIMode = AIMode.Mode.NONE;
            return;
        }
        Info(ModeCache.Mode);
        AiLogger.Log($"{Tag}[MODE] {CurrentAIMode} -> {mode}");
        (CurrentAIMode, ModeCache.ElapseTime, ModeCache.HasSeenNobody) = (mode, 0, false);
        ResetQueue();
        // Leaves the state at END, so the next decision is made from the new mode's events.
        // Nothing queued under the old mode is left by then.
        ForceEndState();
        Targets.FindTarget();
        RequestEvents.Clear();
    }

    public void QueueNextMode(AIMode.Mode mode) => _queueNextMode = mode;

    public void ChangeState(State state)
    {
        AiLogger.Log($"{Tag}STATE {CurrentState} => {state}");
        CurrentState = state;
    }

    public void ChangeStep(Step step)
    {
        // Setting the same step again restarts neither its time nor the time of jamming.
        if (step == CurrentStep) return;
        AiLogger.Log($"{Tag}STEP {CurrentStep} => {step}");
        (CurrentStep, ElapsedJamTime) = (step, 0);
        // None and End have no action of their own, so the automatic turning stays as the last
        // real step left it.
        if (step is Step.None or Step.End || Entry is not { } entry) return;
        Unit.DisableAutoDirection =
            IsDisableAutoDirectionActionLabel(entry.Data.LabelOf(step)) || CurrentEvent is { OffAutoDirection: true };
        entry.ElapsedTime = 0;
    }

    /// <summary>Drops the running entry.</summary>
    public void ForceEndState()
    {
        ChangeState(State.END);
        ChangeStep(Step.End);
        _tree?.Stop();
    }

    public void Pause(Action? callback = null) => Request(isPause: true, callback);
    public void Resume(Action? callback = null) => Request(isPause: false, callback);

    public void WakeUp()
    {
        // Waking doesn't wait until the unit is idle, as Resume does. A pending pause that has a
        // callback is kept, so that its caller still gets an answer.
        if (!IsReady) return;
        _isPause?.Value = false;
        // The pause of its set-up may not have had its turn yet.
        if (_pending is (true, null)) _pending = null;
    }

    public void ExecLeavePrediction() => SetLeavePrediction(true);
    public void EndLeavePrediction() => SetLeavePrediction(false);

    /// <summary>Adds to the trail of its last decisions.</summary>
    public void Info(object step)
    {
        // Keeps the last 30: the 31st pushes out the oldest.
        if (_debugAIInfo.Count == INFO_LIMIT) _debugAIInfo.Dequeue();
        _debugAIInfo.Enqueue(step);
    }

    public void DumpInfo()
    {
        DefaultLogger.Log($"{Tag}@{string.Join(',', _debugAIInfo.Select(step => (step as AIMode)?.Id ?? step))}@");
        DefaultLogger.Log($"{Tag} {CurrentState} {CurrentStep} {Unit?.UnitState}");
    }

    public void Update()
    {
        if (!IsReady || AIManager.Instance is not { } manager || BattleClocks.Root.Paused) return;
        // Stands before every later return, so hits are noted even while a pause is pending.
        WatchForHits();
        CheckGivenIn();
        // Halts the tree's nodes for a whole side, while the decisions below still go on.
        _tree!.IsPaused = Unit.IsEnemy ? manager.IsPauseEnemy : manager.IsPauseCharacter;
        if (_pending is var (isPause, callback))
        {
            // Until the unit is idle the request stays pending, and nothing is decided.
            if (!Unit.IsIdle) return;
            (_pending, _isPause!.Value) = (null, isPause);
            // The request has been cleared by now, so the callback may ask for a new pause or its
            // end.
            callback?.Invoke();
            return;
        }
        if (Unit.IsDead)
        {
            ResetQueue();
            return;
        }
        if (LeavePredictionMode && Character?.IsTargetAttackAnimeContinuous() is null) EndLeavePrediction();
        if (CurrentAIMode == AIMode.Mode.NONE) return;
        if (_queueNextMode != AIMode.Mode.NONE) ChangeMode(_queueNextMode);
        _queueNextMode = AIMode.Mode.NONE;
        if (ModeCache is null) return;
        Targets.CheckTarget();
        // Without a target only STANDBY may go on. The frame that falls back to it decides nothing
        // more.
        if (CurrentAIMode != AIMode.Mode.STANDBY && Unit.TargetController is null) ChangeMode(AIMode.Mode.STANDBY);
        else Decide(ModeCache);
    }

    protected override void OnDisable()
    {
        if (!IsReady) return;
        ResetQueue();
        ForceEndState();
    }

    protected override void OnDestroy() => Forget();

    private static void Listen<T>(Action<T> listener, bool listens)
    {
        // Removing first keeps a listener from being added twice when Setup runs again.
        EventDispatcher.I.RemoveEventListener(listener);
        if (listens) EventDispatcher.I.AddEventListener(listener);
    }

    private void Decide(AIModeCache mode)
    {
        // Comes before the choice below, so what a hard interrupt that breaks off has queued can
        // start in this same frame. After a soft one the running entry ends first.
        CheckInterrupt();
        // Once, at the victory, what was queued for the fight is dropped. Events that wait for the
        // win can be chosen from the next frame on.
        if (!_checkWin && BattleManager.Instance is { IsWin: true })
        {
            _checkWin = true;
            ResetQueue();
            return;
        }
        mode.Update(BattleClocks.BattleDeltaTime);
        Entry?.ElapsedTime += BattleClocks.BattleDeltaTime;
        // Noted during the third step and kept until the next entry starts, so TARGET_IS_BEHIND_ME
        // can still see it when the next event is chosen.
        if (CurrentStep == Step.Step3 && Unit.IsTargetBehindMe()) IsTargetBehindMe = true;
        if (CurrentState == State.PLAY)
        {
            // The end of an entry takes a frame of its own. If the queue is empty, the next frame
            // picks an event and the one after it starts the entry.
            if (CurrentStep == Step.End) ChangeState(State.END);
            else CheckJamming();
        }
        else if (CurrentState == State.END)
        {
            // The first frame in END moves the interrupt on to waiting; ChoiceAI clears it once
            // the queue is empty.
            if (_interruptState == InterruptState.Interrupting) _interruptState = InterruptState.WaitInterruptEnd;
            SetInterruptCurrentActions(false);
            ChoiceAI();
        }
    }

    private void Request(bool isPause, Action? callback)
    {
        // A mirror has its mind in another player's game.
        if (!isPause && Roomnet.InRoom && Unit is { DisableParametersUpdate: true }) return;
        // A second request of the same kind leaves the first in place, along with its callback.
        // One of the other kind replaces it, and the callback that is replaced is not called.
        if (IsReady && _pending?.IsPause != isPause) _pending = (isPause, callback);
        // An action that goes on until something happens would keep the unit from ever being idle.
        if (IsReady && isPause && CurrentState == State.PLAY) ForceEndState();
    }

    /// <summary>
    /// A boss who gives in breaks off his blow, or gets up, unless that blow is the way in which he gives in.
    /// </summary>
    private void CheckGivenIn()
    {
        var hadGivenIn = _hasGivenIn;
        _hasGivenIn = Unit is EnemyUnitController { HasGivenIn: true };
        // Goes on only in the frame in which the unit gives in, so the blow is broken off once.
        if (hadGivenIn || !_hasGivenIn || IsForcingItsWay) return;
        // Entries of a forced event are kept and go on after the break. Those of other events are
        // dropped.
        if (CurrentEvent is not { ForceInterrupt: true }) ResetQueue();
        else if (Unit.IsHelpless) return;
        BreakOff();
    }

    private void SetLeavePrediction(bool isOn)
    {
        AiLogger.Log($"{Tag}[AI] {(isOn ? "Exec" : "End")}LeavePrediction");
        LeavePredictionMode = isOn;
    }

    private void OnFinish(BattleDefeatAllEnemy _)
    {
        AiLogger.Log($"{Tag}[AI] OnFinish");
        ResetQueue();
        ForceEndState();
    }

    private bool IsForcingItsWay =>
        CurrentEvent is { ForceInterrupt: true } && Unit is { UnitState: UnitState.Attack, IsForceAction: true };

    private AIModeCache? FindMode(AIMode.Mode mode)
    {
        foreach (var cache in _modeCaches)
        {
            // PLAYABLE is not found even if the asset has it, so the mind can't change to it.
            if (cache.Mode.Id == mode && mode != AIMode.Mode.PLAYABLE) return cache;
        }
        return null;
    }

    private bool IsDisableAutoDirectionActionLabel(ActionLabel label)
    {
        foreach (var option in _asset!.ActionLabelOptions)
        {
            // The first option for a label counts; a label that isn't listed leaves the turning
            // on.
            if (option.Label == label) return option.DisableAutoDirection;
        }
        return false;
    }

    private void CacheMode(AIMode mode)
    {
        _modeCaches.Add(new AIModeCache(mode));
        foreach (var data in mode.Events.SelectMany(static one => one.Data))
        {
            for (var step = Step.Step1; step < Step.End; step++) CacheActionTemplate(data.LabelOf(step));
        }
    }

    /// <summary>This AI's own running copy of a label's tree; none where the label has no tree.</summary>
    private AIOption? CacheActionTemplate(ActionLabel label)
    {
        if (_actionTemplates.TryGetValue(label, out var made)) return made;
        // The asset's own tree comes first, then the usual one for the unit's side. A label
        // without a tree is not remembered, and is looked up again each time.
        var template = _asset!.Actions.GetValueOrDefault(label) ?? (Unit.IsEnemy
            ? AIManager.Instance?.GetAIDefaultEnemyAction(label)
            : AIManager.Instance?.GetAIDefaultCharacterAction(label));
        if (template is null) return null;
        var action = new SceneObject(label.ToString(), Object);
        action.Add<BehaviourTree>(tree => tree.Source = template);
        return _actionTemplates[label] = action.Add<AIOption>();
    }

    private void SetActionTemplateObject(Step step, AIDataCache entry)
    {
        var label = entry.Data.LabelOf(step);
        // A cure that was found decides the slot: with 2, a written Skill_1 becomes Skill_2. The
        // slot is then set to 0, so a second skill in the same entry stays as written.
        if (label is >= ActionLabel.Skill_1 and <= ActionLabel.Skill_3 && NeedExecSkillSlotId != 0)
        {
            (label, NeedExecSkillSlotId) = (ActionLabel.Skill_1 + NeedExecSkillSlotId - 1, 0);
        }
        var action = CacheActionTemplate(label);
        if (action is null) DefaultLogger.LogError($"{Tag}[AI] {label} is not found; None is used instead");
        // With None in its place the step still has a tree to run, where that label has one.
        action ??= CacheActionTemplate(ActionLabel.None);
        action?.EventData = entry.Event;
        _tree!.FindParameter<SceneObject?>(ActionParameters[step - Step.Step1])?.Value = action?.Object;
    }

    /// <summary>Undoes the set-up, so that another one adds nothing twice.</summary>
    private void Forget()
    {
        // The tree is stopped before the action objects it may be running are destroyed.
        _tree?.Stop();
        foreach (var action in _actionTemplates.Values) action.Object.DestroyNow();
        _actionTemplates.Clear();
        _modeCaches.Clear();
        RequestEvents.Clear();
        ResetQueue();
        (ModeCache, _currentEventCache, Entry, _pending) = (null, null, null, null);
        (CurrentAIMode, _queueNextMode, _interruptState, _queueInterruptType) = (default, default, default, default);
        IsReady = LeavePredictionMode = InterruptCurrentActions = _requestInterruptCurrentActions = false;
        // On the first Init there is no unit yet.
        Unit?.DisableAutoDirection = false;
        if (World.IsClosing) return;
        Listen<BattleDefeatAllEnemy>(OnFinish, false);
        Listen<BattleDefeatBossCheckBestTankAchievement>(Targets.OnDefeatBossCheckBestTankAchievement, false);
    }
}
