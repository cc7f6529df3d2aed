namespace Tarnel.Battle;

// The course of a stage, and what happens on its field.

/// <summary>Published, and awaited, before the stage's title: what enters the stage does it now.</summary>
public sealed class StageStartEvent;

public sealed class BattleStageStartEvent
{
    public int FirstStageIndex, StageIndex;

    /// <summary>False the first time in a quest.</summary>
    public bool QuestStarted;
}

public sealed class BattleTimerEvent { public int TimeSecond; }
public sealed class BattleDefeatAllEnemy;
public sealed class BattleDeferredAppearEvent;

/// <summary>The fight is won and the exits are open.</summary>
public sealed class BattleGoToNextStageEvent { public StageClearCollisionGimmick? PriorityClearGimmick; }

public sealed class BattleStageFinishEvent
{
    public bool IsWin;

    /// <summary>From 1; without one the stages follow in their order.</summary>
    public int NextStageNumber;

    public int NextSpawnPointNumber;
}

public sealed class BattleDebugRetryEvent;
public sealed class BattleMasterClientHeartbeatLost;
public sealed class BattleItemDropEvent { public int TotalDropCount; }
public sealed class BattleGimmickDestroyEvent { public string GimmickId = ""; }
public sealed class BattleMoveRollingGimmickEvent { public string RollingGimmickId = "", ToRollingGimmickId = ""; }
public sealed class BattleStrikeRollingGimmickEvent { public string RollingGimmickId = "", StrikeObstacleId = ""; }

public sealed class BattleRollingGimmickEvent
{
    public string RollingGimmickId = "";
    public ObstacleStatus State;
    public int RollingState;
}

public sealed class BattleSwitchEvent { public long SwitchId; public ObstacleStatus State; }
public sealed class BattleTreasureChestEvent { public long TresureChestId; public bool IsTrap; }
