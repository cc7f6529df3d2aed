using System.Numerics;

namespace Tarnel.Battle;

// From the verdict to the end of the stage. Its waits stand still with the battle, so nothing ends under a menu.
public sealed partial class BattleManager
{
    public const float MasterClientHeartbeatLostInterval = 2;

    private const float BreathSeconds = 0.5f, AppealSeconds = 2, VictorsGap = 1.1f,
        VictorsLeap = 4;

    private CancellationTokenSource? _finish;
    private bool _areExitsOpen;
    private double _lastHeartbeatReachedTime;

    /// <summary>The longest wait for a boss's death to be played.</summary>
    [Field] public float BattleEndWaitTime { get; set; } = 6;

    /// <summary>Only its whole seconds count.</summary>
    [Field] public float BattleFailWaitTime { get; set; } = 2;

    public bool IsBattleFinished { get; private set => CutinManager.DisableCutinManager = field = value; }

    /// <summary>The verdict was a win, and holds.</summary>
    public bool IsWon { get; private set; }

    /// <summary>The exit that a party goes to by itself.</summary>
    public StageClearCollisionGimmick? PriorityClearGimmick { get; private set; }

    public bool IsWaitTutorialMessage { get; set; }
    public bool IsMasterClientHeartbeatLost { get; private set; }

    /// <summary>Whether an enemy's death is still being played.</summary>
    public bool HasDefeatingEnemy => Enemies.Exists(static enemy =>
        enemy is { IsActive: true, CurrentHp: < 1, StageEnemyData: { IsAppeared: true, IsDefeated: false } });

    public void FinishBattle(bool isWin)
    {
        CancelFinish();
        (IsBattleFinished, IsWon) = (true, isWin);
        _finish = CancellationTokenSource.CreateLinkedTokenSource(Object.Lifetime);
        FinishBattle(isWin, _finish.Token).Forget("The end of the battle");
    }

    /// <summary>After a continue, or when more enemies come to a stage that was won.</summary>
    public void ContinueBattle()
    {
        CancelFinish();
        (IsBattleFinished, IsWon, _areExitsOpen) = (false, false, false);
        GiveControlBack();
        foreach (var ai in CompanionAis()) ai.ForceEndState();
        ShowRevived();
    }

    public void ShowRevived()
    {
        Raise(new BattleChangePartyInfo());
        ResetFollowTargetCam();
    }

    public void DeactivateClearGimmicks()
    {
        (PriorityClearGimmick, _areExitsOpen) = (null, false);
        foreach (var exit in World.Scenes.All<StageClearCollisionGimmick>().ToArray())
        {
            BattleLogger.Log($"出口コライダー無効化: {exit}");
            exit.DeactivateGimmick();
        }
    }

    public void ResetMasterClientHeartbeatReachedTime() =>
        (_lastHeartbeatReachedTime, IsMasterClientHeartbeatLost) = (World.RealClock.Time, false);

    public void UpdateMasterClientHeartbeatReachedTime()
    {
        if (!Roomnet.InRoom) return;
        if (Roomnet.IsMasterClient) ResetMasterClientHeartbeatReachedTime();
        var silence = World.RealClock.Time - _lastHeartbeatReachedTime;
        if (IsMasterClientHeartbeatLost || silence <= MasterClientHeartbeatLostInterval) return;
        IsMasterClientHeartbeatLost = true;
        Raise(new BattleMasterClientHeartbeatLost());
    }

    private async Task FinishBattle(bool isWin, CancellationToken token)
    {
        NormalMode();
        if (IsSkipWinAction || !isWin)
        {
            if (!IsSkipWinAction) await WaitSeconds(MathF.Floor(BattleFailWaitTime), token);
            OnStageEnd(isWin);
            return;
        }
        if (Enemies.Exists(enemy => enemy.StageEnemyData.IsAppeared)) await CelebrateAsync(token);
        GiveControlBack();
        if (!IsLastWave) await Wait.Until(() => !HasDefeatingEnemy && !IsWaitTutorialMessage, token);
        OpenExits();
    }

    private async Task CelebrateAsync(CancellationToken token)
    {
        Raise(new BattleDefeatAllEnemy());
        await (IsBossStage ? WaitForBossAsync(token) : WaitSeconds(BreathSeconds, token));
        BattleMessageEvent.Tell("BattleMassage.BeatEnemy");
        if (!IsLastWave) return;
        BattleLogger.Log("アピール実行");
        foreach (var (member, shift) in LineUp(Party.Select(team => team.ActiveMember).Where(member => !member.IsDead)))
        {
            member.AICtrl?.ForceEndState();
            member.Ctrl!.AddStateCommand(
                new StateCommand(UnitState.Appeal, vectorValue: shift) { IsForceChange = true });
        }
        await WaitSeconds(AppealSeconds, token);
    }

    /// <summary>
    /// How each victor comes to stand in a row with the player, so that nobody is before another. In a room each stays
    /// where all have him.
    /// </summary>
    private IEnumerable<(BattleCharacterData Member, Vector3 Shift)> LineUp(IEnumerable<BattleCharacterData> victors)
    {
        var (middle, left, right) = (CurrentPlayer!.Position, 0, 0);
        foreach (var member in victors.OrderBy(member => Vector3.Distance(member.Ctrl!.Position, middle)))
        {
            var from = member.Ctrl!.Position;
            var number = member == CurrentPlayerData ? 0 : from.X > middle.X ? ++right : --left;
            var place = middle + Vector3.UnitX * (number * VictorsGap);
            var shift = StageManager.Instance!.GetNearestPosition(place) - from;
            yield return (member, Roomnet.InRoom || shift.Length() > VictorsLeap ? default : shift);
        }
    }

    private Task WaitForBossAsync(CancellationToken token)
    {
        var latest = BattleClocks.Root.Time + BattleEndWaitTime;
        return Wait.Until(
            () => BattleClocks.Root.Time >= latest
                || !Enemies.Exists(static enemy => enemy is { Data.Boss: true, IsActive: true, CurrentHp: < 1 }),
            token);
    }

    /// <summary>Stages share their scenes, so an exit that only leads "on" leads nowhere on the last one.</summary>
    private void OpenExits()
    {
        var exits = World.Scenes.All<StageClearCollisionGimmick>()
            .Where(exit => exit.Object.IsActive && (!IsLastWave || exit.NextStageNumber > 0))
            .OrderByDescending(exit => exit.IsAutoTarget).ToArray();
        foreach (var exit in exits)
        {
            BattleLogger.Log($"出口コライダー出現: {exit}");
            exit.SetActiveGimmick();
        }
        _areExitsOpen = true;
        var chosen = exits.FirstOrDefault();
        if (chosen is null) OnStageEnd(isWin: true);
        else if (exits.Length == 1 || chosen.IsAutoTarget) PriorityClearGimmick = chosen;
        Raise(new BattleGoToNextStageEvent { PriorityClearGimmick = chosen });
    }

    /// <summary>The verdict stands, whatever has happened since.</summary>
    private void OnStageEnd(bool isWin)
    {
        _areExitsOpen = false;
        Raise(new BattleStageFinishEvent { IsWin = isWin });
    }

    private void CancelFinish()
    {
        _finish?.Cancel();
        _finish?.Dispose();
        _finish = null;
    }

    private static Task WaitSeconds(float seconds, CancellationToken token) =>
        Wait.Seconds(seconds, token, BattleClocks.Root);
}
