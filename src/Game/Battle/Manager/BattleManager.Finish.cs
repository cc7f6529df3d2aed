namespace Tarnel.Battle;

// What comes of a verdict, and whether the room's master is still there.
public sealed partial class BattleManager
{
    public const float MasterClientHeartbeatLostInterval = 2;

    private double _lastHeartbeatReachedTime;

    /// <summary>The longest wait for a boss's death to be played.</summary>
    [Field] public float BattleEndWaitTime { get; set; } = 6;

    /// <summary>Only its whole seconds count.</summary>
    [Field] public float BattleFailWaitTime { get; set; } = 2;

    public bool IsBattleFinished { get; private set => CutinManager.DisableCutinManager = field = value; }

    /// <summary>The verdict was a win, and holds.</summary>
    public bool IsWon { get; private set; }

    /// <inheritdoc cref="StageEnding.PriorityExit"/>
    public StageClearCollisionGimmick? PriorityClearGimmick => Ending.PriorityExit;

    public bool IsWaitTutorialMessage { get; set; }
    public bool IsMasterClientHeartbeatLost { get; private set; }

    private StageEnding Ending => field ??= new(this);

    /// <summary>Whether an enemy's death is still being played.</summary>
    public bool HasDefeatingEnemy => Enemies.Exists(static enemy =>
        enemy is { IsActive: true, CurrentHp: < 1, StageEnemyData: { IsAppeared: true, IsDefeated: false } });

    public void FinishBattle(bool isWin)
    {
        (IsBattleFinished, IsWon) = (true, isWin);
        Ending.Begin(isWin);
    }

    /// <summary>After a continue, or when more enemies come to a stage that was won.</summary>
    public void ContinueBattle()
    {
        Ending.Cancel();
        (IsBattleFinished, IsWon) = (false, false);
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
        Ending.CloseExits();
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
}
