using Tarnel.Battle;

namespace Tarnel;

/// <summary>
/// Finds stages that end with their boss, and have none who stands there from the start; and enemies who would leave
/// something behind that doesn't exist.
/// </summary>
public static class StageCheck
{
    private static readonly StageClearCondition[] BossEnds =
        [StageClearCondition.BossHpRatio, StageClearCondition.KillBossEnemy, StageClearCondition.KillAnyBossEnemy];

    public static async Task RunAsync(AssetStore assets, Func<string, bool> isShipped, Action<DocumentException> fail)
    {
        var tables = Masters.OpenedOnDemand(GameServices.Get<TableReader>());
        foreach (var stage in tables.QuestStage.DataList)
        {
            var file = stage.EnemyDataPath + ".json";
            if (!isShipped(file)) continue;
            using var enemies = assets.Load<StageEnemies>(stage.EnemyDataPath!);
            if (await AiCheck.OrNothing(enemies) is not { } placed) continue;
            foreach (var group in placed.stageEnemyDatas.Select(enemy => enemy.questDropGroupId).Distinct())
            {
                if (group > 0 && !tables.QuestDrop.MasterQuestDropGroupIdIndexer[group].Any())
                    fail(new(file, 1, $"questDropGroupId {group} has no rows in MasterQuestDrop"));
            }
            if (BossEnds.Contains(stage.StageClearCondition) && !placed.stageEnemyDatas.Exists(enemy =>
                !enemy.IsNotAppearAtStart() && tables.Enemy.Find(enemy.enemyId) is { Boss: true }))
            {
                fail(new(file, 1, $"stage {stage.MasterQuestStageId} ends by {stage.StageClearCondition}, and has no boss"));
            }
        }
    }
}
