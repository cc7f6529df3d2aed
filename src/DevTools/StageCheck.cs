/*
 * Goes through the stages of each quest in order and reports what is wrong through the fail
 * callback. RunAsync loads a stage's enemies, then the field that they name, and hands both to the
 * checks. A stage that isn't shipped, or whose enemies don't load, is passed over. The obstacle
 * ids in known are shared by the stages of one quest, so their order matters.
 */
namespace Tarnel;

/// <summary>
/// Finds stages that end with their boss, and have none who stands there from the start; enemies who would leave
/// something behind that doesn't exist; chests where the quest ends with the fight, before they can be opened; exits
/// that lead past its end; obstacles that it would take for those of an earlier stage; and chests that its map doesn't
/// show.
/// </summary>
public sealed class StageCheck(Masters tables, Action<DocumentException> fail)
{
    private static readonly StageClearCondition[] BossEnds =
        [StageClearCondition.BossHpRatio, StageClearCondition.KillBossEnemy, StageClearCondition.KillAnyBossEnemy];

    public static async Task RunAsync(AssetStore assets, Func<string, bool> isShipped, Action<DocumentException> fail)
    {
        var tables = Masters.OpenedOnDemand(GameServices.Get<TableReader>());
        var check = new StageCheck(tables, fail);
        // May be null, and then the checks of the signs are left out.
        var signs = await ChestSignCheck.CreateAsync(assets, fail);
        signs?.CheckLabels();
        foreach (var quest in tables.QuestStage.DataList.GroupBy(stage => stage.MasterQuestStageGroupId))
        {
            // Sorted by id, because the position in this list serves as the stage's number and
            // tells which is last. The set of known ids starts empty for each quest, so two quests
            // may have the same obstacle.
            var (stages, known) = (quest.OrderBy(stage => stage.MasterQuestStageId).ToList(), new HashSet<string>());
            foreach (var stage in stages)
            {
                // A skipped stage stays in the list, so the positions of later ones don't shift.
                if (!isShipped(FileOf(stage))) continue;
                using var enemies = assets.Load<StageEnemies>(stage.EnemyDataPath!);
                if (await AiCheck.OrNothing(enemies) is not { } placed) continue;
                check.CheckEnemies(stage, placed);
                if (placed.field is not { } address)
                {
                    // Without a field there can be no chests, but the signs are still compared
                    // with that.
                    CheckSigns(stage, []);
                    continue;
                }
                using var field = assets.Load<Template>(address);
                if (await AiCheck.OrNothing(field) is not { } things) continue;
                CheckSigns(stage, [.. things.Root.GetBelow<TreasureChestObstacleGimmick>().Select(it => it.TreasureChestId)]);
                check.CheckExits(stage, stages, things.Root);
                check.CheckObstacles(stage, address, things.Root, known);
            }

            void CheckSigns(MasterQuestStage stage, long[] chests)
            {
                // Several chapters may share a group of stages, and each is checked. The position
                // passed on counts from zero.
                foreach (var chapter in tables.QuestChapter.DataList.Where(it => it.MasterQuestStageGroupId == quest.Key))
                    signs?.CheckStage(chapter.MasterQuestChapterId, stages.IndexOf(stage), chests);
            }
        }
    }

    private static string FileOf(MasterQuestStage stage) => stage.EnemyDataPath + ".json";

    private void CheckEnemies(MasterQuestStage stage, StageEnemies placed)
    {
        // Distinct, so that a group shared by many enemies is reported once for the stage. Ids of
        // zero or less are passed over.
        foreach (var group in placed.stageEnemyDatas.Select(enemy => enemy.questDropGroupId).Distinct())
        {
            if (group > 0 && !tables.QuestDrop.MasterQuestDropGroupIdIndexer[group].Any())
                Fail(stage, $"questDropGroupId {group} has no rows in MasterQuestDrop");
        }
        // A boss who appears later doesn't count here, nor does an enemy whose id isn't in the
        // table.
        if (BossEnds.Contains(stage.StageClearCondition) && !placed.stageEnemyDatas.Exists(enemy =>
            !enemy.IsNotAppearAtStart() && tables.Enemy.Find(enemy.enemyId) is { Boss: true }))
        {
            Fail(stage, $"stage {stage.MasterQuestStageId} ends by {stage.StageClearCondition}, and has no boss");
        }
    }

    private void CheckExits(MasterQuestStage stage, List<MasterQuestStage> stages, SceneObject field)
    {
        if (stage == stages[^1] && field.GetBelow<TreasureChestObstacleGimmick>().Any())
            Fail(stage, $"stage {stage.MasterQuestStageId} is the last, and its chest can't be opened");
        foreach (var exit in field.GetBelow<StageClearCollisionGimmick>())
        {
            // Stage numbers count from one: of three stages, an exit to 3 passes and an exit to 4
            // is reported.
            if (exit.NextStageNumber > stages.Count)
                Fail(stage, $"{exit.Object.Name} leads to stage {exit.NextStageNumber} of {stages.Count}");
        }
    }

    /// <summary>A quest remembers by its id what has become of an obstacle.</summary>
    private void CheckObstacles(MasterQuestStage stage, string address, SceneObject field, HashSet<string> known)
    {
        // A breakable obstacle is known by field and name, so it clashes when two stages use the
        // same field. Traps give an empty id and are left out. Distinct makes repeats within one
        // stage a single id.
        string[] own =
        [
            .. field.GetBelow<ObstacleGimmick>().Select(obstacle => obstacle switch
            {
                // All traps spring and are overcome alike.
                SwitchObstacleGimmick { IsTrap: true } => "",
                BreakableObstacleGimmick => $"{address}/{obstacle.Object.Name}",
                _ => obstacle.UniqueId,
            }).Where(id => id != "").Distinct(),
        ];
        // Compared before the stage's own ids are added, or each would clash with itself.
        foreach (var id in own.Where(known.Contains))
            Fail(stage, $"an earlier stage of the quest has a \"{id}\" too, and what became of it would count here");
        known.UnionWith(own);
    }

    private void Fail(MasterQuestStage stage, string what) => fail(new(FileOf(stage), 1, what));
}
