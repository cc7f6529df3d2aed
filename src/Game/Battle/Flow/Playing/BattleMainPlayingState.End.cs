namespace Tarnel.Battle;

// The ways out of the fight: the clock, an exit, a defeat, the menu.
public sealed partial class BattleMainPlayingState
{
    private const string Retire = "StateExit_Retire", Retry = "StateExit_Retry", Continue = "StateExit_Continue";
    private const float SecondsBeforeOffer = 1, MostSecondsToFall = 4, SecondsToNoticeRisen = 0.1f;

    private StageTimer _timer = null!;
    private StageClearCollisionGimmick? _wayOn;
    private SubStateModule? _menu, _continueOffer, _autoRepeatQuestion;

    /// <summary>A stage finishes once, unless the player continues.</summary>
    private bool _isFinishedStage;

    private bool IsPaying => Object.GetBelow<BattleMainContinueState>().Any(offer => offer.IsPaying);

    /// <summary>What the room has been told of the stage's end, and will tell all.</summary>
    private BattleStageFinishEvent? _toldRoom;

    /// <summary>Also for the room's word that the stage is over.</summary>
    /// <param name="exit">What the exit that was taken says of the next stage.</param>
    public void FinishStage(bool isWin, bool timeover, BattleStageFinishEvent? exit = null)
    {
        if (_isFinishedStage) return;
        _isFinishedStage = true;
        // Before anyone can be ready for the next stage, all have taken back that they were for this one.
        if (IsInRoom) RoomnetPropertiesUtils.ClearStartFlags();
        Status.HideGoSign();
        Battle.ChangeState(BattleManager.State.QUEST_END);
        foreach (var enemy in Battle.Enemies)
        {
            var isWornDown =
                isWin && enemy.Data.Boss && Battle.StageClearCondition == StageClearCondition.BossHpRatio;
            Result.IsDefeatBossWithElementAttack |= isWornDown && enemy.Ctrl is { IsStruckByElementAttack: true };
            if (enemy.StageEnemyData.IsAppeared
                && (isWornDown || enemy.Ctrl is { IsDead: true, Parameters.IsSuicide: false }))
            {
                Quest.RecordEnemyDefeat(enemy.InstanceId);
            }
        }
        Battle.AggregateBattleResultData(Quest, isWin);
        Quest.EndStage(timeover);
        if (timeover && Roomnet.IsMasterClient) RaiseEventSender.SendStageFinishEvent(win: false, timeover: true);

        if (isWin) MoveOnAsync(exit, token).Forget("The way on");
        else if (timeover || Quest.IsQuestTower || Quest.IsAbyss) Follow(_toFaildState);
        else if (!IsInRoom) OfferContinueAsync(token).Forget("The offer to continue");
        else (_isFinishedStage, _toldRoom) = (false, null);
    }

    /// <summary>The teams of the others go on under their AIs, and the player may lead one in place of a fallen own.
    /// </summary>
    public void OnRoomLost()
    {
        WithdrawOfferAsync(token).Forget("An offer that nobody needs");
        if (_toldRoom is { } finish) FinishStage(finish.IsWin, timeover: false, finish);
    }

    private void ListenForEnd()
    {
        Listeners.Add<BattleTimerEvent>(OnUpdateTimer);
        Listeners.Add<BattleGoToNextStageEvent>(open => OnGoToNextStageEvent(open.PriorityClearGimmick));
        Listeners.Add<BattleStageFinishEvent>(finish => OnFinishAsync(finish, token).Forget("The end of the stage"));
        Listeners.Add<BattleTeamDead>(fallen => OnBattleTeamDead(fallen.Team));
        Listeners.Add<BattleAutoRepeatPlayCancelEvent>(_ => AskToEndAutoRepeat());
        Listeners.Add<BattleDefeatAllEnemy>(_ =>
        {
            Main.MessageQueue.ForgetNames();
            if (IsMulti) WithdrawOfferAsync(token).Forget("An offer that nobody needs");
        });
        Listeners.Add<BattleMasterClientHeartbeatLost>(_ =>
            BattleMessageEvent.TellNews("BattleMassage.Multi.ConnectionUnstable"));
    }

    private void OnUpdateTimer(BattleTimerEvent tick)
    {
        _timer.Show(Result.ClearTime = tick.TimeSecond, isHidden: Battle.IsTutorialTimeControl);
        if (_timer.IsUp && (!Roomnet.InRoom || Roomnet.IsMasterClient)) FinishStage(isWin: false, timeover: true);
        if (Roomnet.IsMasterClient) RaiseEventSender.SendBattleTimeEvent(Battle.ElapsedTime);
    }

    private void OnGoToNextStageEvent(StageClearCollisionGimmick? exit)
    {
        if (_isFinishedStage) return;
        if (Quest.IsChapterCleared) BattleManager.Raise(new BattleStageFinishEvent { IsWin = true });
        else if (exit is not null && !Battle.IsExplorationQuest) Status.ShowGoSign(Quest.isNextBossStage);
        _wayOn = exit;
    }

    /// <summary>
    /// From the picture's edge the sign would lead him past an exit that is before him or in the picture. There the arrow
    /// over the exit is enough.
    /// </summary>
    private void TurnGoSign()
    {
        if (!_wayOn.Exists()) return;
        var exit = _wayOn.Transform.Position;
        var side = CameraHolder.Instance?.MainCamera?.Get<Camera>()?.WorldToViewport(exit).X switch
        {
            < 0 => -1,
            > 1 => 1,
            _ => 0,
        };
        Status.TurnGoSign((exit.X - Player.Position.X) * side > 1 ? side : 0);
    }

    private async Task OnFinishAsync(BattleStageFinishEvent finish, CancellationToken visit)
    {
        if (_isFinishedStage) return;
        if (IsInRoom)
        {
            if (_toldRoom is null) RaiseEventSender.SendStageFinishEvent(finish.IsWin, timeover: false);
            _toldRoom = finish;
            return;
        }
        await Lessons.InterruptAsync(BattleMoment.StageFinishing, this, visit);
        FinishStage(finish.IsWin, timeover: false, finish);
    }

    /// <summary>After the last stage the index is the number of stages.</summary>
    private async Task MoveOnAsync(BattleStageFinishEvent? exit, CancellationToken visit)
    {
        // Who has fallen by the end of a stage is so in the next, whatever his player has paid.
        await PaymentAsync(visit);
        // The first of a room to have seen the victors ends the stage for all; who is behind still sees his.
        await Wait.Until(() => !Battle.IsCelebrating, visit);
        if (exit is { NextStageNumber: > 0 }) Quest.GoToStage(exit.NextStageNumber - 1, exit.NextSpawnPointNumber);
        else Quest.GoToStage(Quest.nextStageIndex);
        Follow(_toEndState);
    }

    /// <summary>While others stand nobody has to continue, but who is paying gets up.</summary>
    private async Task WithdrawOfferAsync(CancellationToken visit)
    {
        await PaymentAsync(visit);
        if (_continueOffer is { } offer && (Battle.IsWon || !Battle.Party.TrueForAll(team => team.IsTeamDead)))
            RemoveModule(offer);
    }

    private Task PaymentAsync(CancellationToken visit) =>
        IsPaying ? Wait.Until(() => !IsPaying, visit) : Task.CompletedTask;

    private void OnBattleTeamDead(BattleTeamData team)
    {
        team.WaitContinue = IsMulti && Roomnet.HasPlayer(team.TeamId);
        if (!IsInRoom || !team.IsMultiMyParty) return;
        Battle.AggregateBattleResultData(Quest, isWin: false);
        if (!Battle.IsWin) OpenContinue();
        Battle.ResetFollowTargetCam();
    }

    /// <summary>It comes when the last to fall has fallen, and no menu or cut-in is in the way.</summary>
    private async Task OfferContinueAsync(CancellationToken visit)
    {
        await Wait.Seconds(SecondsBeforeOffer, visit);
        var latest = World.Clock.Time + MostSecondsToFall;
        await Wait.Until(() => Player is not { UnitState: UnitState.Dead, Object.IsActive: true }
            || World.Clock.Time > latest, visit);
        await Wait.Until(() => !BattleClocks.Root.Paused && _menu is null, visit);
        // An offer that was open already may have been taken meanwhile.
        if (_isFinishedStage) OpenContinue();
    }

    private void OpenContinue()
    {
        if (_continueOffer is not null) return;
        Commands.EndSelection();
        var offer = _continueOffer = Open(_continuSubState);
        offer.Ended += () => _continueOffer = null;
        offer.AddExitEntity(_toFaildState, Retire);
        offer.AddExitEntity(Continue, () =>
        {
            if (Battle.IsWon) return;
            _isFinishedStage = false;
            if (Battle.CurrentState == BattleManager.State.QUEST_END)
                Battle.ChangeState(BattleManager.State.QUEST_START);
            if (IsMulti) return;
            BeginStage();
            ForgetCallsAsync(token).Forget("What was asked of the fallen");
        });
    }

    /// <summary>What an enemy asked for before all fell only holds while he still gathers for it.</summary>
    private async Task ForgetCallsAsync(CancellationToken visit)
    {
        await Wait.Seconds(SecondsToNoticeRisen, visit, BattleClocks.Root);
        if (!Battle.Enemies.Exists(static enemy => enemy.Ctrl is { BreakParam.IsChargeAction: true }))
            Main.MessageQueue.ForgetCalls(Cockpit.messageBar);
    }

    private void OpenMenuModal()
    {
        if (Battle.DisablePauseMenuOpen || _isFinishedStage || _menu is not null || _continueOffer is not null) return;
        Commands.EndSelection();
        _tarnelInput = null;
        var menu = _menu = Open(_menuSubState);
        menu.Ended += () => _menu = null;
        menu.AddExitEntity(_toFaildState, Retire);
        menu.AddExitEntity(_toRetryState, Retry);
    }

    private void AskToEndAutoRepeat()
    {
        if (_autoRepeatQuestion is not null || Quest.AutoRepeatPlay != AutoRepeatPlayCondition.Ongoing) return;
        var question = UIGenericModal.CreateEntity(
            messages.GetMessage("Quest.AutoRepeat.CancelModalTitle"),
                messages.GetMessage("Quest.AutoRepeat.CancelModal"),
            messages.Yes(), messages.No(), Live(() =>
            {
                (Battle.IsAutoRepeatPlay, Quest.AutoRepeatPlay) = (false, AutoRepeatPlayCondition.Cancel);
                SetAutoMode(BattleAutoMode.SEMI_AUTO);
            }));
        _autoRepeatQuestion = dialogs.Open(question, owner: this);
        _autoRepeatQuestion.Ended += () => _autoRepeatQuestion = null;
    }

    private async Task LeaveTrialAsync(CancellationToken visit)
    {
        Battle.Paused = BattleClocks.Controller.Paused = BattleClocks.BattleSystem.Paused = true;
        Cockpit.SetTrialMode(false);
        await uiFade.CoverAsync(visit);
        Follow(_toBackLotteryTopState);
    }
}
