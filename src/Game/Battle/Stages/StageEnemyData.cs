namespace Tarnel;

/// <summary>Where an enemy stands on a stage, and what has become of it in the running quest.</summary>
public sealed class StageEnemyData
{
    [Field] public long enemyId;
    [Field] public int level = 1;
    [Field] public long questDropGroupId;
    [Field] public Vector3 spawnPosition;
    [Field] public int bossPriority;
    [Field] public Direction direction = Direction.Left;

    /// <summary>Whether the chapter's preview shows it.</summary>
    [Field] public bool preview;

    /// <summary>Enemies with the same id above 0 share their health.</summary>
    [Field] public long enemySyncGroupId;

    /// <summary>It only comes when the stage releases its deferred enemies.</summary>
    [Field] public bool isDeferred;

    [Field] public SummonEnemyData summonData = new();

    /// <summary>Of the object that was made for it.</summary>
    public int InstanceId;

    /// <summary>What it drops each time it is defeated, as the server has drawn it.</summary>
    public long[]? MasterQuestDropIds;

    public bool IsDefeated, IsAppeared;
    public int AppearCount, DefeatCount;

    public bool IsNotAppearAtStart() => isDeferred || summonData.groupId > 0;
    public bool CanRespawn() => IsAppeared && IsDefeated && summonData.groupId > 0;

    internal StageEnemyData Copy() => (StageEnemyData)MemberwiseClone();
}

/// <summary>An enemy with a group above 0 is not there at first: it is summoned.</summary>
public sealed class SummonEnemyData
{
    [Field] public int groupId;
    [Field] public int priority;

    /// <summary>How often it may come back.</summary>
    [Field] public int repeatNum;

    [Field] public int lotteryWeight;
}
