namespace Tarnel;

/// <summary>The enemies that are placed on one stage, in the order of its document.</summary>
public sealed class StageEnemies
{
    [Field] public List<StageEnemyData> stageEnemyDatas = [];

    /// <summary>Stages share their scenes; this is what stands on this one alone: chests, obstacles, ways.</summary>
    [Field] public string? field;

    /// <summary>The share of each enemy's health that companions leave to the player, whatever he does.</summary>
    [Field] public float leftToPlayer;

    /// <summary>Forgets what has happened to them in a quest.</summary>
    public void Clear()
    {
        foreach (var enemy in stageEnemyDatas)
        {
            (enemy.InstanceId, enemy.MasterQuestDropIds, enemy.IsDefeated) = (0, null, false);
            (enemy.AppearCount, enemy.DefeatCount) = (0, 0);
        }
    }

    public void DefeatEnemy(int instanceId)
    {
        foreach (var enemy in stageEnemyDatas)
        {
            if (enemy.InstanceId != instanceId || enemy.IsDefeated) continue;
            enemy.IsDefeated = true;
            enemy.DefeatCount++;
        }
    }

    /// <summary>A quest writes into its own copy: the loaded document is shared, also by stages of one quest.</summary>
    public StageEnemies Copy() => new()
    {
        stageEnemyDatas = [.. stageEnemyDatas.Select(enemy => enemy.Copy())], field = field, leftToPlayer = leftToPlayer,
    };
}
