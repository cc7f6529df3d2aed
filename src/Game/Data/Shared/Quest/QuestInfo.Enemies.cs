namespace Tarnel.Models;

// The enemies of all stages, and the drops that the server has drawn for them.
public sealed partial class QuestInfo
{
    /// <summary>One for each stage.</summary>
    public StageEnemies[]? QuestEnemies { get; private set; }

    /// <summary>As the server answered the start of the quest.</summary>
    public Struct.QuestEnemy[]? questEnemies { get; private set; }

    public StageEnemies? CurrentStageEnemies => QuestEnemies?.ElementAtOrDefault(currentStageIndex);
    public StageEnemies? NextStageEnemies => QuestEnemies?.ElementAtOrDefault(nextStageIndex);

    private IEnumerable<StageEnemyData> AllEnemies => (QuestEnemies ?? []).SelectMany(stage => stage.stageEnemyDatas);

    public void Face(StageEnemies[] enemies) => QuestEnemies = enemies;

    /// <summary>When a stage fails to load, those of the quest before stay as they are.</summary>
    public async Task LoadQuestEnemiesAsync()
    {
        var loaded = new List<StageEnemies>();
        foreach (var stage in stages ?? [])
        {
            using var document = GameServices.Get<AssetStore>().Load<StageEnemies>(stage.EnemyDataPath!);
            loaded.Add((await document).Copy());
        }
        QuestEnemies = [.. loaded];
    }

    /// <summary>The server's list must be the one that was sent, in its order; with any other, nothing drops.</summary>
    public void UpdateQuestEnemies(Struct.QuestEnemy[]? questEnemies)
    {
        this.questEnemies = questEnemies;
        var (local, server) = (AllEnemies.ToArray(), questEnemies ?? []);
        var fits = local.Length == server.Length;
        if (!fits)
            Log.Warning($"ローカルの敵データとクエストの敵情報が一致しません サーバからのレスポンス = {server.Length}, ローカル = {local.Length}");
        foreach (var (place, enemy) in local.Index())
        {
            enemy.MasterQuestDropIds = fits ? server[place].masterQuestDropIds ?? [] : [];
            enemy.IsDefeated = false;
            enemy.DefeatCount = 0;
        }
    }

    /// <summary>Every enemy of every stage, numbered through, as the server is told of them.</summary>
    /// <param name="bossDamageOf">
    /// Given by a running battle: what a boss that still stands has lost. The abyss keeps that for the next try.
    /// </param>
    public Struct.QuestEnemy[] GetQuestAllEnemies(Func<StageEnemyData, int>? bossDamageOf = null) =>
    [
        .. AllEnemies.Select((enemy, serial) => new Struct.QuestEnemy
        {
            enemyId = serial,
            masterEnemyId = enemy.enemyId,
            masterQuestDropGroupId = enemy.questDropGroupId,
            isRandom = enemy.summonData.groupId > 0,
            appearCount = enemy.AppearCount,
            defeatCount = enemy.DefeatCount,
            damage = IsAbyss && enemy is { IsAppeared: true, IsDefeated: false } ? bossDamageOf?.Invoke(enemy) ?? 0 : 0,
        }),
    ];

    public void RecordEnemyDefeat(int enemyInstanceId) => CurrentStageEnemies?.DefeatEnemy(enemyInstanceId);

    /// <summary>An enemy's drops stand in it once for each of its defeats.</summary>
    public long[] CapturedQuestDropIds() =>
    [
        .. AllEnemies.SelectMany(enemy => Enumerable.Repeat(enemy.MasterQuestDropIds ?? [], enemy.DefeatCount))
            .SelectMany(drops => drops),
    ];

    public int CapturedQuestDropItemCount() =>
        AllEnemies.Sum(enemy => enemy.DefeatCount * (enemy.MasterQuestDropIds?.Length ?? 0));

    public bool IsItemDrop(int instanceId) =>
        AllEnemies.Any(enemy => enemy.InstanceId == instanceId && enemy.MasterQuestDropIds is [_, ..]);
}
