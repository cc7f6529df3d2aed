using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel.Battle;

/// <summary>
/// The fight. It turns the cockpit's controls into commands and the battle's events into what is shown and recorded;
/// the pause menu and the offer to continue open inside it.
/// </summary>
public sealed partial class BattleMainPlayingState : BattleFlowState
{
    internal const float FindSeconds = 2.8f;
    private const float WalkLessonSeconds = 1.5f, PatienceSeconds = 12, MessageSeconds = 1.7f, RuleSeconds = 3.5f;

    [Field] private readonly StateLink _toRetryState = null!, _toEndState = null!, _toFaildState = null!;
    [Field] private readonly StateLink _toBackLotteryTopState = null!;
    [Field] private readonly GraphTemplate _continuSubState = null!, _menuSubState = null!;

    [Inject] internal readonly UserRewardRepository UserRewards = null!;
    [Inject] internal readonly RewardLoader RewardLoader = null!;

    private float _walkedSeconds, _stoodBackSeconds;

    /// <summary>The player has left the window at a moment in which the menu can't open.</summary>
    private bool _isMenuDue;

    /// <summary>From when the controls are wired until the state is left.</summary>
    public bool IsLive { get; private set; }

    internal PlayingCockpit Display => field ??= new(this);
    internal PlayingCommands Commands => field ??= new(this);
    internal PlayingParty Party => field ??= new(this);
    internal PlayingField Field => field ??= new(this);
    internal PlayingRecords Records => field ??= new(this);

    internal BattleResultData Result => Battle.BattleResultData;
    internal BattleLessons Lessons => Main.Lessons;
    private bool IsSingle => Quest.gameMode == GameMode.SINGLE;
    internal bool IsMulti => Quest.gameMode == GameMode.MULTI;
    internal CharacterUnitController Player => Battle.CurrentPlayer!;
    internal List<BattleSpecialAttackData> ElementField => Battle.ElementAttack.SpecialAttackDatas;
    private static TutorialBattleManager? Tutorial => TutorialBattleManager.Instance;

    protected override async Task RunAsync(CancellationToken visit)
    {
        // The battle runs from this frame on: nothing that it tells may be missed.
        Records.ListenForResult();
        Records.ListenForLessons();
        Display.ListenForCockpit();
        Field.ListenToField();
        ListenForEnd();
        _timer = new(Status, Quest.selectedChapter!.TimeLimit, Battle.ElapsedTime);
        await WireControlsAsync(visit);
        IsLive = true;
        ShowCockpit();
        BeginFight();
        await Wait.NextFrame(visit);
        // A jump home in this very frame has taken the battle away.
        visit.ThrowIfCancellationRequested();
        BeginStage();
        if (Battle.FindBattleTeamData(1) is { IsTeamDead: true } fallen)
            BattleManager.Raise(new BattleTeamDead { Team = fallen });
    }

    protected override void OnStateUpdate()
    {
        base.OnStateUpdate();
        if (!IsLive) return;
        OpenDueMenu();
        HoldAttack();
        WatchWalking();
        WatchWhoStandsBack();
        WatchRing();
        WatchLocks();
        Main.MessageQueue.Update(Cockpit.messageBar);
        Commands.DropSkillOfAnother();
        Party.ApplyBufferedSwitch();
        Party.ApplyBufferedChangePlayer();
        Field.UpdateDropEffects();
        TurnGoSign();
        // Once the fight is won the battle's clock stands still, and with it the master's sign of life.
        var isRunning = Battle is { IsBattleFinished: false, IsWin: false };
        if (isRunning) Battle.Heartbeat.UpdateMasterClientHeartbeatReachedTime();
        else Battle.Heartbeat.ResetMasterClientHeartbeatReachedTime();
    }

    protected override void OnStateLateUpdate()
    {
        base.OnStateLateUpdate();
        if (IsLive) Display.RefreshWhatChanged();
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        World.App.FocusChanged -= FollowWindow;
        World.App.PauseChanged -= FollowWindow;
        if (!IsLive || World.IsClosing) return;
        IsLive = false;
        Commands.EndSelection();
        Battle.OnPlayerChanged = null;
        Battle.IsUnseen = false;
        Battle.SetPlayerControllable(false);
        BulletSpawner.Instance?.ForceFinishAll();
        // The banner of a win comes over the fighters' last pose, as near as that was seen.
        if (!Battle.IsWin) VirtualCameraManager.Instance?.ResetZoom();
        _timer.Stop();
        Field.ClearDropEffects();
        Cache.VisibleBattleUI(false);
    }

    private void ShowCockpit()
    {
        Cockpit.messageBar.waitTime = MessageSeconds;
        Display.RefreshParty();
        Display.RefreshElementField(AttributeType.None);
        Cockpit.aumraField.SetEnabledSpiritMagicButton(ElementField.Count >= PlayingCockpit.ChargesToFill);
        SetLockAction(false);
        Display.ShowAutoMode();
        PlayingCockpit.ShowDropCount(Quest.CapturedQuestDropItemCount());
        if (Battle.Ranking.IsRankingBattle) Display.ShowRankingScore();
        Cache.VisibleBattleUI(true);
    }

    private void BeginFight()
    {
        var (stage, soundId) = (Quest.currentStage!, Battle.CurrentPlayerData!.Data.SoundId);
        if (Quest.isBossStage) SoundManager.Instance.PlayFoundBossVoice(soundId);
        else if (Quest.currentStageIndex == 0) SoundManager.Instance.PlayStartStageVoice(soundId);
        Battle.IsUpdateCrisisAlert = true;
        Battle.IsExplorationQuest = Quest.selectedChapter!.ChapterType == QuestChapterType.Exploration;
        Battle.StageClearCondition = stage.StageClearCondition;
        Battle.StageClearConditionValue = stage.StageClearConditionValue;
        Result.HasStoodBack = false;
        Battle.ChangeState(BattleManager.State.QUEST_START);
        Battle.Heartbeat.ResetMasterClientHeartbeatReachedTime();
        (Battle.OnPlayerChanged = OnCheckPlayerMode)();
        World.App.FocusChanged += FollowWindow;
        World.App.PauseChanged += FollowWindow;
        // He may have left it while the stage was loading.
        FollowWindow();
        if (Quest.currentStageIndex == 0) TellRules();
        Lessons.Tell(BattleMoment.PlayBegan);
    }

    /// <summary>
    /// All members' skills are there before the stage's start is told, and are judged again on it. Those off the field
    /// aren't judged at any other time.
    /// </summary>
    private void BeginStage()
    {
        foreach (var member in Battle.Members)
        {
            member.Ctrl!.UpdatePassiveSkillsOncePerFrame();
            member.Ctrl.ClearPassiveSkillConditionParameters();
        }
        BattleManager.Raise(new BattleStageStartEvent
        {
            FirstStageIndex = Quest.firstStageIndex, StageIndex = Quest.currentStageIndex,
            QuestStarted = Quest.isFirstBattleStageStartEventExecution,
        });
        foreach (var member in Battle.Members) member.Ctrl!.UpdatePassiveSkillsOncePerFrame();
        Quest.StartFirstStage();
    }

    /// <summary>Where a place has rules, they are told again as the quest begins: not everybody reads a hint before.</summary>
    private void TellRules()
    {
        var chapter = Quest.selectedChapter!;
        var (skills, messages) = (GameServices.Get<Masters>().PassiveSkill, GameServices.Get<MessageRepository>());
        long[] ruleIds = [chapter.MasterPassiveSkillId, chapter.MasterPassiveSkillId2, chapter.MasterPassiveSkillId3];
        foreach (var rule in ruleIds.Select(skills.Find).OfType<MasterPassiveSkill>())
        {
            BattleManager.Raise(new BattleMessageEvent
            {
                Message = messages.GetMessage("Battle.Rule", rule.Name, rule.Description), Seconds = RuleSeconds,
            });
        }
    }

    private void WatchWalking()
    {
        if (!Lessons.AreRunning) return;
        if (Player.UnitState == UnitState.Step) Lessons.Tell(BattleMoment.Stepped);
        if (Player.UnitState != UnitState.Move) return;
        _walkedSeconds += World.FrameTime;
        if (_walkedSeconds > WalkLessonSeconds || Player.IsNearEnoughToStrike()) Lessons.Tell(BattleMoment.Walked);
    }

    private void WatchWhoStandsBack()
    {
        _stoodBackSeconds = Battle.IsWaitedFor ? _stoodBackSeconds + BattleClocks.Root.Delta : 0;
        if (_stoodBackSeconds < PatienceSeconds) return;
        _stoodBackSeconds = 0;
        Result.HasStoodBack = true;
        Lessons.Tell(BattleMoment.StoodBack);
    }

    /// <summary>A window can be restored without the keyboard: then nobody plays yet.</summary>
    private void FollowWindow(bool _ = false)
    {
        var (isMinimized, hasKeyboard) = (World.App.IsPaused, World.App.HasFocus);
        Battle.IsUnseen = isMinimized && !IsMulti;
        _isMenuDue = (isMinimized || !hasKeyboard) && IsSingle && BattleManager.IsAutoPauseEnabled;
        OpenDueMenu();
    }

    private void OpenDueMenu()
    {
        if (!_isMenuDue || !Status.canvasGroup.BlocksTouches) return;
        _isMenuDue = false;
        OpenMenuModal();
    }

    /// <summary>A single battle stands still while the player chooses.</summary>
    internal void PauseGameForSingle(bool paused)
    {
        if (!IsSingle) return;
        Battle.TimeControl(paused);
        foreach (var team in Cockpit.party.Teams)
        {
            if (paused) team.status.additionalEffect.Pause();
            else team.status.additionalEffect.Resume();
        }
        if (paused) UIBattleController.Instance?.PauseAdditionalEffectsAllEnemy();
        else UIBattleController.Instance?.ResumeAdditionalEffectsAllEnemy();
    }
}
