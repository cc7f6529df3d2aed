using Tarnel.Battle;

namespace Tarnel;

/// <summary>
/// Finds stages that end with their boss, and have none who stands there from the start; enemies who would leave
/// something behind that doesn't exist; and chests where the quest ends with the fight, before they can be opened.
/// </summary>
public static class StageCheck
{
    private static readonly StageClearCondition[] BossEnds =
        [StageClearCondition.BossHpRatio, StageClearCondition.KillBossEnemy, StageClearCondition.KillAnyBossEnemy];

    public static async Task RunAsync(AssetStore assets, Func<string, bool> isShipped, Action<DocumentException> fail)
    {
        var tables = Masters.OpenedOnDemand(GameServices.Get<TableReader>());
        var last = tables.QuestStage.DataList.GroupBy(stage => stage.MasterQuestStageGroupId)
            .Select(quest => quest.Max(stage => stage.MasterQuestStageId)).ToHashSet();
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
            if (last.Contains(stage.MasterQuestStageId) && placed.field is { } address)
            {
                using var field = assets.Load<Template>(address);
                if (await AiCheck.OrNothing(field) is { } things
                    && things.Root.GetBelow<TreasureChestObstacleGimmick>().Any())
                    fail(new(file, 1, $"stage {stage.MasterQuestStageId} is the last, and its chest can't be opened"));
            }
            if (BossEnds.Contains(stage.StageClearCondition) && !placed.stageEnemyDatas.Exists(enemy =>
                !enemy.IsNotAppearAtStart() && tables.Enemy.Find(enemy.enemyId) is { Boss: true }))
            {
                fail(new(file, 1, $"stage {stage.MasterQuestStageId} ends by {stage.StageClearCondition}, and has no boss"));
            }
        }
    }
}
