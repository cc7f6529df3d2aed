namespace Tarnel.Battle;

/// <summary>
/// Runs the battle of one stage, and knows its party and enemies, which the holders own. Each topic that can stand
/// alone has a class of its own in this folder: those with a state are members here, the others extend this class.
/// </summary>
[UpdateOrder(-10000)]
public sealed partial class BattleManager : StaticBehaviour<BattleManager>, IUpdate, IAfterAnimation, ITimeControl
{
    public enum State { NONE, INIT, QUEST_START, WAVE_START, WAVE_END, QUEST_END, END }

    /// <summary>Whether blows have been struck, or the party only walks the field.</summary>
    public enum BattleState { Normal, Battle }

    private readonly BattleTimerEvent _battleTimerEvent = new();
    private BattleState _currentBattleState;
    private bool _isStopped;

    /// <summary>Seconds since the timer was last told; null while it doesn't run.</summary>
    private float? _sinceTimerEvent;

    /// <summary>Whether a single battle pauses when the window loses the focus.</summary>
    public static bool IsAutoPauseEnabled
    {
        get => World.Current.Only<Switches>().IsAutoPauseEnabled;
        set => World.Current.Only<Switches>().IsAutoPauseEnabled = value;
    }

    [Field] public BattleSettings BattleSettings { get; set; } = new();

    public State CurrentState { get; private set; }
    public bool IsReady { get; private set; }
    public bool InQuest => CurrentState is State.QUEST_START or State.WAVE_START or State.WAVE_END;
    public bool IsWaveEnd => CurrentState == State.WAVE_END;
    [Spare] public bool IsEnd => CurrentState > State.QUEST_END;
    public bool IsBattleMode => _currentBattleState == BattleState.Battle;
    public bool Paused { get; set; } = true;

    /// <summary>Seconds of battle, over all stages of the quest so far.</summary>
    public float ElapsedTime { get; set; }

    public BattleCombo Combo => field ??= new(this);
    public ElementAttack ElementAttack { get; } = new();
    public RankingTotals Ranking { get; } = new();
    public MasterHeartbeat Heartbeat => field ??= new(World);
    public List<BattleItemSlotData> Items { get; } = [];
    public BattleResultData BattleResultData { get; set; } = new();
    public int RecommendCombatPower { get; set; }
    public bool IsLastWave { get; set; }
    public bool IsExplorationQuest { get; set; }
    public bool DisablePauseMenuOpen { get; set; }
    public bool IsUpdateCrisisAlert { get; set; }

    /// <summary>A trial has no time and no end.</summary>
    public bool IsLotteryTrialBattle { get; set; }

    /// <summary>The sandbox says here whom no blow takes below 1 HP.</summary>
    public Func<UnitController, bool>? IsUndead { get; set; }

    public bool IsTutorialBattle { get; set; }
    public bool IsTutorialTimeControl { get; set; }

    /// <summary>Both sides stand still while something is explained, and so does the time that decides the rank.</summary>
    public bool IsHeldByLesson { get; set; }

    /// <summary>A lesson waits to be read. A menu that closes or a cut-in that ends meanwhile lets nothing go on.</summary>
    public bool IsStoppedByLesson
    {
        get;
        set
        {
            field = value;
            TimeControl(_isStopped);
        }
    }

    /// <summary>The window is minimised. Trials and the opening's first fights stand then without a menu.</summary>
    public bool IsUnseen
    {
        get;
        set
        {
            field = value;
            TimeControl(_isStopped);
        }
    }

    public bool IsTutorialNoDamage { get; set; }

    private CrisisAlert CrisisAlert => field ??= new(this);

    public void Initialize()
    {
        MoveAssistEnabled = true;
        AutoModeEnabled = false;
        Paused = false;
        foreach (var team in Party) team.Reset();
        ResetFollowTargetCam();
        ChangeState(State.INIT);
    }

    public void ChangeState(State next)
    {
        BattleLogger.LogFormat("[BattleManager] {0} -> {1}", CurrentState, next);
        CurrentState = next;
        switch (next)
        {
            case State.INIT:
                (ElapsedTime, IsReady) = (0, true);
                NormalMode();
                SetPlayerControllable(false);
                break;
            case State.QUEST_START:
                SetPlayerControllable(true);
                RaiseTimerEvent();
                break;
            case State.QUEST_END:
                SetPlayerControllable(false);
                Combo.EndCombo(isLocal: true);
                PlayerHolder.In(World)?.Finish();
                _sinceTimerEvent = null;
                break;
        }
    }

    public void BattleMode() => _currentBattleState = BattleState.Battle;
    public void NormalMode() => _currentBattleState = BattleState.Normal;

    /// <summary>Stops all of the battle, or lets it go on; not while a lesson holds it, or nobody sees it.</summary>
    public void TimeControl(bool stop)
    {
        _isStopped = stop;
        if (TutorialBattleManager.Instance is not { IsTimeStop: true })
            BattleClocks.Root.Paused = stop || IsStoppedByLesson || IsUnseen;
    }

    /// <summary>Those that are held back or summoned stay paused until they appear.</summary>
    public void EnemyAiPauseAll(bool pause)
    {
        foreach (var enemy in Enemies)
        {
            if (pause) enemy.AICtrl?.Pause();
            else if (enemy.StageEnemyData.IsAppeared) enemy.AICtrl?.Resume();
        }
    }

    public void CharacterAiPauseAll(bool pause)
    {
        foreach (var ai in CompanionAis())
        {
            if (pause) ai.Pause();
            else ai.Resume();
        }
    }

    public void CharacterAiWakeUpAll()
    {
        foreach (var ai in CompanionAis()) ai.WakeUp();
    }

    public void EnemyAiWakeUpAll()
    {
        foreach (var enemy in Enemies) enemy.WakeUpAi();
    }

    /// <summary>Lets every unit on the field go on with the timeline that it was playing.</summary>
    [Spare] public void WakeUp()
    {
        var units = Party.Select(team => team.ActiveMember.Ctrl).Concat<UnitController?>(Enemies.Select(e => e.Ctrl));
        foreach (var unit in units) unit?.TimelineAnimator?.CurrentAnimation?.Player.Play();
    }

    void IUpdate.Update()
    {
        if (!IsReady) return;
        if (!Paused && BattleClocks.BattleSystem.Rate > 0) Step();
        StepTimer();
    }

    // When all units have had their turn.
    void IAfterAnimation.AfterAnimation()
    {
        if (IsReady && InQuest && !Paused && !IsLotteryTrialBattle && !DisableBattleFinish) Ending.Step();
    }

    /// <summary>
    /// The quest's clock stands once a boss or the last stage is won, so one may look about there. It goes on where
    /// that turns, as a boss heals or a trap springs.
    /// </summary>
    private bool TimeStands => this.IsWin && (this.IsBossStage || IsLastWave);

    /// <summary>The player listens to a lesson that holds the enemies: the quest's clock stands, unless he strikes.</summary>
    private bool IsListening => IsHeldByLesson && CurrentPlayer?.UnitState is not
        (UnitState.Attack or UnitState.Charge or UnitState.UseSkill or UnitState.Special or UnitState.UseMagicSpecial);

    private void Step()
    {
        if (InQuest)
        {
            var isCounted = !IsLotteryTrialBattle && !IsTutorialTimeControl && !IsListening && !TimeStands;
            if (isCounted) ElapsedTime += BattleClocks.BattleDeltaTime;
            Combo.Step();
        }
        this.CheckPlayer();
        if (IsUpdateCrisisAlert) CrisisAlert.Step();
        foreach (var team in Party) CarryWaitingMembers(team);
    }

    /// <summary>
    /// It is told with each new second, and once a second while time stands still: the room's heartbeat.
    /// </summary>
    private void StepTimer()
    {
        if (_sinceTimerEvent is null) return;
        _sinceTimerEvent += World.FrameTime;
        if (_sinceTimerEvent < 1.05f && (int)ElapsedTime == _battleTimerEvent.TimeSecond) return;
        if (!TimeStands) RaiseTimerEvent();
    }

    internal void RaiseTimerEvent()
    {
        (_sinceTimerEvent, _battleTimerEvent.TimeSecond) = (0, (int)ElapsedTime);
        Raise(_battleTimerEvent);
    }

    /// <summary>Those who wait travel unseen with the one on the field.</summary>
    private static void CarryWaitingMembers(BattleTeamData team)
    {
        if (team.InActiveMember1.IsDead || team.IsSwitching || team.ActiveMember.Ctrl is not { } active) return;
        foreach (var member in team.Members)
        {
            // One who has fallen is hidden by its own death.
            if (member.IsDead) continue;
            member.Visible(member == team.ActiveMember);
            if (member != team.ActiveMember) member.Ctrl!.SetPosition(active.Position);
        }
    }

    private IEnumerable<AIController> CompanionAis() => Party.Select(team => team.ActiveMember)
        .Where(member => member.Ctrl is { IsControlled: false }).Select(member => member.AICtrl).OfType<AIController>();

    internal static void Raise<T>(T payload) => EventDispatcher.I.RaiseEvent(payload);

    private sealed class Switches
    {
        public bool IsAutoPauseEnabled = true;
    }
}
