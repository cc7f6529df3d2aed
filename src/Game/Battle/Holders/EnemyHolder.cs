namespace Tarnel.Battle;

/// <summary>The enemies of one stage. Their placements belong to the quest, which remembers who was defeated.</summary>
public sealed class EnemyHolder : StaticBehaviour<EnemyHolder>
{
    private StageEnemies[] _allStages = [];
    private StageEnemies? _stageEnemies, _nextStageEnemies;

    /// <summary>Also those that come later.</summary>
    public List<BattleEnemyData> BattleEnemyDatas { get; } = [];

    /// <summary>No two units of a run get the same.</summary>
    public static int NextInstanceId() => ++World.Current.Only<Counter>().Last;

    public async Task LoadAsync(QuestInfo questInfo)
    {
        if (questInfo.CurrentStageEnemies is null) await questInfo.LoadQuestEnemiesAsync();
        _allStages = questInfo.QuestEnemies ?? [];
        (_stageEnemies, _nextStageEnemies) = (questInfo.CurrentStageEnemies, questInfo.NextStageEnemies);
    }

    public void Initialize()
    {
        foreach (var place in _stageEnemies?.stageEnemyDatas.Where(place => !place.IsDefeated) ?? [])
        {
            place.IsAppeared = !place.IsNotAppearAtStart();
            if (place.IsAppeared) place.AppearCount = 1;
            BattleEnemyDatas.Add(new(place, $"{BattleEnemyDatas.Count}_{place.enemyId}_{place.level}"));
        }
    }

    /// <summary>For the training ground: another enemy, where the stage's first would stand.</summary>
    public void Initialize(long masterEnemyId, int level)
    {
        var place = Placement(masterEnemyId, level, _stageEnemies?.stageEnemyDatas.FirstOrDefault() ?? new());
        BattleEnemyDatas.Add(new(place, $"0_{masterEnemyId}_{level}"));
    }

    /// <summary>For the training ground: one enemy takes the place of all.</summary>
    public async Task ReplaceEnemy(MasterEnemy masterEnemy, int level)
    {
        var first = BattleEnemyDatas.FirstOrDefault()?.Ctrl;
        var where = new StageEnemyData
        {
            spawnPosition = first?.Position ?? default, direction = first?.Direction ?? default,
        };
        var enemy = new BattleEnemyData(Placement(masterEnemy.MasterEnemyId, level, where), "");
        await enemy.LoadAsync();
        foreach (var old in BattleEnemyDatas) old.Ctrl?.Object.DestroyNow();
        BattleEnemyDatas.Clear();
        BattleEnemyDatas.Add(enemy);
        enemy.SetUp();
        BattleManager.Instance?.SetupBattleUiForEnemy(enemy.Ctrl?.Object);
    }

    /// <summary>-1 for what is no enemy of this stage.</summary>
    public int GetEnemyIndex(SceneObject? unit)
    {
        for (var i = 0; i < BattleEnemyDatas.Count; i++)
        {
            if (BattleEnemyDatas[i].Ctrl is { } ctrl && ctrl.Object == unit) return i;
        }
        return -1;
    }

    public bool IsBossContainStage() => BattleEnemyDatas.Exists(enemy => enemy.Data.Boss);

    public bool IsNextStageBoss() => HasBoss(_nextStageEnemies);

    /// <summary>Whether a boss waits beyond an exit.</summary>
    public bool IsBossBehind(StageClearCollisionGimmick exit) =>
        HasBoss(exit.NextStageNumber > 0 ? _allStages.ElementAtOrDefault(exit.NextStageNumber - 1) : _nextStageEnemies);

    private static bool HasBoss(StageEnemies? stage) => stage?.stageEnemyDatas
        .Exists(place => BattleMaster.Instance.MasterEnemyContainer.Find(place.enemyId) is { Boss: true }) ?? false;

    private static StageEnemyData Placement(long enemyId, int level, StageEnemyData like) => new()
    {
        enemyId = enemyId, level = level, IsAppeared = true, AppearCount = 1,
        spawnPosition = like.spawnPosition, direction = like.direction, bossPriority = like.bossPriority,
    };

    private sealed class Counter
    {
        public int Last;
    }
}
