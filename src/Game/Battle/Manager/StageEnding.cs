namespace Tarnel.Battle;

/// <summary>
/// From the blow that decides a stage to its end: the verdict, the victors' pose, and the exits. Its waits stand still
/// with the battle, so nothing ends under a menu.
/// </summary>
internal sealed class StageEnding(BattleManager battle)
{
    private const float BreathSeconds = 0.5f, LastBlowSeconds = 0.9f, AppealSeconds = 2, VictorsGap = 1.1f;

    /// <summary>Who is farther from his place among the victors is outside of the picture, and leaps from there.</summary>
    private const float LongestLeap = 8;

    /// <summary>The longest that a decided battle waits for its characters to come to rest.</summary>
    private const float MostSecondsToRest = 8;

    private CancellationTokenSource? _finish;
    private Task? _celebration;

    /// <summary>Seconds since the battle was decided; null while it isn't.</summary>
    private float? _sinceDecided;

    public bool IsRunning => _finish is not null;

    /// <summary>From the verdict of a win until the victors have been seen.</summary>
    public bool IsCelebrating => _celebration is { IsCompleted: false };

    public bool AreExitsOpen { get; private set; }

    /// <summary>The exit that a party goes to by itself.</summary>
    public StageClearCollisionGimmick? PriorityExit { get; private set; }

    private IEnumerable<BattleCharacterData> Victors => battle.Party.OrderBy(team => team.TeamId)
        .Select(team => team.ActiveMember).Where(member => !member.IsDead);

    /// <summary>The boss has given in, and lives.</summary>
    private bool IsWornDown => battle is { IsWin: true, StageClearCondition: StageClearCondition.BossHpRatio };

    /// <summary>Whether a boss has yet to give in: else he would do so among the victors, or never.</summary>
    private bool IsSomebodyYetToGiveIn =>
        battle.Enemies.Exists(static enemy => enemy.AICtrl is { IsYetToGiveIn: true });

    /// <summary>Looks whether the stage is decided.</summary>
    public void Step()
    {
        if (battle.IsBattleFinished)
        {
            // What comes of that is decided on the next stage.
            if (AreExitsOpen && !battle.Party.Exists(WalksToExit)) OnStageEnd(isWin: true);
            return;
        }
        if (!battle.IsWin && !battle.IsLose)
        {
            if (_sinceDecided is not null) battle.GiveControlBack();
            _sinceDecided = null;
            return;
        }
        HoldParty();
        if (_sinceDecided is null && IsWornDown) battle.SendFollowersAway();
        _sinceDecided = (_sinceDecided ?? 0) + BattleClocks.Root.Delta;
        if ((battle.CanFinish && !IsSomebodyYetToGiveIn) || _sinceDecided > MostSecondsToRest) Decide(battle.IsWin);
    }

    public void Begin(bool isWin)
    {
        Cancel();
        _finish = CancellationTokenSource.CreateLinkedTokenSource(battle.Object.Lifetime);
        RunAsync(isWin, _finish.Token).Forget("The end of the battle");
    }

    public void CloseExits() => (PriorityExit, AreExitsOpen) = (null, false);

    /// <summary>The verdict stands, whatever has happened since.</summary>
    public void OnStageEnd(bool isWin)
    {
        AreExitsOpen = false;
        BattleManager.Raise(new BattleStageFinishEvent { IsWin = isWin });
    }

    public void Cancel()
    {
        _finish?.Cancel();
        _finish?.Dispose();
        _finish = null;
        AreExitsOpen = false;
    }

    /// <summary>In a room, a team whose player has left only follows the others.</summary>
    private static bool WalksToExit(BattleTeamData team) =>
        !team.IsTeamDead && (!Roomnet.InRoom || Roomnet.HasPlayer(team.TeamId));

    private void HoldParty()
    {
        battle.SetPlayerControllable(false);
        battle.CharacterAiPauseAll(true);
        if (!battle.Ranking.IsRankingBattle || !battle.IsLastWave || battle.BattleResultData.ClearTimeForRanking > 0)
            return;
        battle.BattleResultData.ClearTimeForRanking = battle.ElapsedTime;
        battle.RaiseTimerEvent();
    }

    private void Decide(bool isWin)
    {
        (battle.IsBattleFinished, _sinceDecided) = (true, null);
        foreach (var member in battle.Members)
        {
            if (isWin) member.Ctrl?.AilmentEfficacyController.RemoveEfficacyByType(EfficacyAilmentType.Poison);
        }
        (battle.OnFinishBattle ?? battle.FinishBattle)(isWin);
    }

    private async Task RunAsync(bool isWin, CancellationToken token)
    {
        battle.NormalMode();
        if (battle.IsSkipWinAction || !isWin)
        {
            if (!battle.IsSkipWinAction) await WaitSeconds(MathF.Floor(battle.BattleFailWaitTime), token);
            else if (isWin && battle.StageClearCondition == StageClearCondition.BossHpRatio)
                await (_celebration = ShowWornDownAsync(token));
            OnStageEnd(isWin);
            return;
        }
        if (battle.Enemies.Exists(enemy => enemy.StageEnemyData.IsAppeared))
            await (_celebration = CelebrateAsync(token));
        battle.GiveControlBack();
        if (!battle.IsLastWave)
            await Wait.Until(() => !battle.HasDefeatingEnemy && !battle.IsWaitTutorialMessage, token);
        OpenExits();
    }

    private async Task ShowWornDownAsync(CancellationToken token)
    {
        // In a room, this game may have heard nothing but the verdict.
        battle.SendFollowersAway();
        await ShowLastBlowAsync(token);
        if (battle.IsLastWave && !battle.IsLeftToStory) await CheerAsync(token);
    }

    /// <summary>
    /// A boss who lives on has no fall to be seen, so everybody stands still with the blow that was enough. Who leaves
    /// by the menu meanwhile pauses the same clock for good: this lets go only of what it holds itself.
    /// </summary>
    private static async Task ShowLastBlowAsync(CancellationToken token)
    {
        try
        {
            BattleClocks.Controller.Scale = 0;
            await WaitSeconds(LastBlowSeconds, token);
        }
        finally
        {
            BattleClocks.Controller.Scale = 1;
        }
    }

    private async Task CelebrateAsync(CancellationToken token)
    {
        BattleManager.Raise(new BattleDefeatAllEnemy());
        await (battle.IsBossStage ? WaitForBossAsync(token) : WaitSeconds(BreathSeconds, token));
        // A boss's fall says enough.
        if (!battle.IsBossStage) BattleMessageEvent.Tell("BattleMassage.BeatEnemy");
        if (battle.IsLastWave) await CheerAsync(token);
    }

    private async Task CheerAsync(CancellationToken token)
    {
        BattleLogger.Log("アピール実行");
        foreach (var enemy in battle.Enemies) enemy.Ctrl?.EndTargetEffect();
        // A room's players may be anywhere.
        var row = (Roomnet.InRoom ? LineUpRoom() : LineUp()).ToList();
        var inward = Vector3.UnitX * row.Select(one => FindFloor(one.Place).X - one.Place.X).DefaultIfEmpty().MaxBy(MathF.Abs);
        foreach (var (member, place) in row)
        {
            // Who fights for another player hears from that one's game too, which may be earlier or late.
            var unit = member.Ctrl!;
            if (unit.HasCheered) continue;
            var goal = FindFloor(place + inward);
            if (Vector3.Distance(unit.Position, goal) is > LongestLeap and var far)
                unit.SetPosition(Vector3.Lerp(goal, unit.Position, LongestLeap / far));
            member.AICtrl?.ForceEndState();
            // Nothing of the fight is left on them.
            unit.AilmentEfficacyController.Clear();
            unit.Effect?.StopAll();
            unit.AddStateCommand(
                new StateCommand(UnitState.Appeal, vectorValue: goal - unit.Position) { IsForceChange = true });
        }
        await WaitSeconds(AppealSeconds, token);
    }

    private Vector3 FindFloor(Vector3 place) => StageManager.Instance!.GetNearestPosition(BeforeBosses(place));

    /// <summary>A boss who lives on would hide whoever stands behind him.</summary>
    private Vector3 BeforeBosses(Vector3 place)
    {
        foreach (var enemy in battle.Enemies)
        {
            if (enemy is { CurrentHp: > 0, Ctrl: { HasGivenIn: true, IsBoss: true } boss })
                place.Z = MathF.Min(place.Z, boss.Position.Z - boss.UnitRadius);
        }
        return place;
    }

    /// <summary>In a row, nobody before another and the player in the middle, wherever the stage has room for that.</summary>
    private IEnumerable<(BattleCharacterData Member, Vector3 Place)> LineUp()
    {
        var (middle, left, right) = (battle.CurrentPlayer!.Position, 0, 0);
        foreach (var member in Victors.OrderBy(member => Vector3.Distance(member.Ctrl!.Position, middle)))
        {
            var number = 0;
            if (member != battle.CurrentPlayerData)
            {
                var isRight = left == right ? member.Ctrl!.Position.X > middle.X : left > right;
                number = isRight ? ++right : -(++left);
            }
            yield return (member, middle + Vector3.UnitX * (number * VictorsGap));
        }
    }

    /// <summary>All games of a room come to the same row, though in each of them everybody stands a little elsewhere.</summary>
    private IEnumerable<(BattleCharacterData Member, Vector3 Place)> LineUpRoom()
    {
        var row = Victors.ToList();
        var middle = row.Aggregate(Vector3.Zero, (sum, member) => sum + member.Ctrl!.Position) / Math.Max(row.Count, 1);
        return row.Select((member, i) => (member, middle + Vector3.UnitX * ((i - (row.Count - 1) / 2f) * VictorsGap)));
    }

    /// <summary>In a room the verdict may come before the news that he has no health left.</summary>
    private Task WaitForBossAsync(CancellationToken token)
    {
        var latest = BattleClocks.Root.Time + battle.BattleEndWaitTime;
        return Wait.Until(
            () => BattleClocks.Root.Time >= latest
                || !battle.Enemies.Exists(static enemy => enemy is { Data.Boss: true, IsActive: true }),
            token);
    }

    /// <summary>Stages share their scenes, so an exit that only leads "on" leads nowhere on the last one.</summary>
    private void OpenExits()
    {
        var exits = battle.World.Scenes.All<StageClearCollisionGimmick>()
            .Where(exit => exit.Object.IsActive && (!battle.IsLastWave || exit.NextStageNumber > 0))
            .OrderByDescending(exit => exit.IsAutoTarget).ToArray();
        foreach (var exit in exits)
        {
            BattleLogger.Log($"出口コライダー出現: {exit}");
            exit.SetActiveGimmick();
        }
        AreExitsOpen = true;
        var chosen = exits.FirstOrDefault();
        if (chosen is null) OnStageEnd(isWin: true);
        else if (exits.Length == 1 || chosen.IsAutoTarget) PriorityExit = chosen;
        BattleManager.Raise(new BattleGoToNextStageEvent { PriorityClearGimmick = chosen });
    }

    private static Task WaitSeconds(float seconds, CancellationToken token) =>
        Wait.Seconds(seconds, token, BattleClocks.Root);
}
