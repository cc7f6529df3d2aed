namespace Tarnel.Services;

/// <summary>What hurts some enemies more than usual, by the numbers of elements and weapons, in their order.</summary>
public sealed record EnemyWeaknesses(List<int> Attributes, List<int> Weapons, bool HasMagicWeakness);

/// <summary>Tells the quest screens about enemies, once the tables are loaded. An unknown one has nothing.</summary>
public sealed class EnemyLoader(Masters masters)
{
    private const int MostInPreview = 5;
    private const double ShareOfMany = 0.4;

    [Spare] public async Task LoadMasterData() => await masters.Load();

    /// <summary>Copies of the placements, one for each stage.</summary>
    public async Task<List<StageEnemies>> LoadStageEnemies(UserQuestChapter userQuestChapter) =>
        [.. await Task.WhenAll(userQuestChapter.questStages.Select(LoadAsync))];

    public string GetName(long enemyId) => masters.Enemy.Find(enemyId)?.Name ?? "";
    public string GetAssetPath(long enemyId) => masters.Enemy.Find(enemyId)?.AssetPath ?? "";
    public bool IsBoss(long enemyId) => masters.Enemy.Find(enemyId)?.Boss ?? false;
    public long GetStatusGroupId(long enemyId) => masters.Enemy.Find(enemyId)?.MasterEnemyStatusGroupId ?? 0;

    public string GetThumbImagePath(long enemyId) =>
        masters.EnemyIdentity.Find(masters.Enemy.Find(enemyId)?.MasterEnemyIdentityId ?? 0)?.EnemyImage ?? "";

    /// <summary>What any of them is weak to.</summary>
    public EnemyWeaknesses LoadQuestEnemyAttribute(params IEnumerable<long> enemyIds)
    {
        var rates = enemyIds.Select(id => masters.Enemy.Find(id)?.MasterEnemyDamageRateId ?? 0)
            .Select(masters.EnemyDamageRate.Find).OfType<MasterEnemyDamageRate>().ToList();
        return new(Above(ByAttribute), Above(ByWeapon), rates.Exists(row => row.MagicDamageRate > Ratios.Whole));

        List<int> Above(Func<MasterEnemyDamageRate, int[]> kinds) =>
        [
            .. rates.SelectMany(row => kinds(row).Index()).Where(kind => kind.Item > Ratios.Whole)
                .Select(kind => kind.Index + 1).Distinct().Order(),
        ];
    }

    /// <summary>Of a chapter's weaknesses those by which one chooses a party: its boss has them, or many do.</summary>
    public EnemyWeaknesses GetChiefWeaknesses(List<StageEnemies> stages)
    {
        var all = stages.SelectMany(stage => stage.stageEnemyDatas)
            .Select(enemy => LoadQuestEnemyAttribute(enemy.enemyId)).ToList();
        var boss = ChiefBossOf(stages) is { } chief ? LoadQuestEnemyAttribute(chief.enemyId) : new([], [], false);
        return new(
            Chief(it => it.Attributes), Chief(it => it.Weapons), Chief(it => it.HasMagicWeakness ? [1] : []) is not []);

        List<int> Chief(Func<EnemyWeaknesses, List<int>> kinds) =>
        [
            .. all.SelectMany(kinds).CountBy(kind => kind)
                .Where(kind => kind.Value >= ShareOfMany * all.Count || kinds(boss).Contains(kind.Key))
                .Select(kind => kind.Key),
        ];
    }

    /// <summary>Who stands for a chapter: the chief boss of its last stage, or some of those that are there.</summary>
    public (string[] Paths, bool IsBoss) GetPreview(List<StageEnemies> stages)
    {
        if (ChiefBossOf(stages) is { } boss) return ([GetAssetPath(boss.enemyId)], true);
        var last = stages.LastOrDefault()?.stageEnemyDatas ?? [];
        var shown = last.Exists(enemy => enemy.preview) ? last.Where(enemy => enemy.preview) : last.Take(1);
        return ([.. shown.Take(MostInPreview).Select(enemy => GetAssetPath(enemy.enemyId))], false);
    }

    private StageEnemyData? ChiefBossOf(List<StageEnemies> stages) => stages.LastOrDefault()?.stageEnemyDatas
        .Where(enemy => IsBoss(enemy.enemyId)).MinBy(enemy => enemy.bossPriority);

    private static async Task<StageEnemies> LoadAsync(MasterQuestStage stage)
    {
        using var document = GameServices.Get<AssetStore>().Load<StageEnemies>(stage.EnemyDataPath!);
        return (await document).Copy();
    }

    private static int[] ByAttribute(MasterEnemyDamageRate row) =>
    [
        row.EarthDamageRate, row.WindDamageRate, row.WaterDamageRate, row.FireDamageRate,
        row.DarkDamageRate, row.LightDamageRate, row.MoonDamageRate, row.WoodDamageRate,
    ];

    /// <summary>The javelin, the sixth, has no rate.</summary>
    private static int[] ByWeapon(MasterEnemyDamageRate row) =>
    [
        row.AxeDamageRate, row.BoomerangDamageRate, row.BowDamageRate, row.FlailDamageRate, row.GloveDamageRate, 0,
        row.KnifeDamageRate, row.LanceDamageRate, row.StaffDamageRate, row.SwordDamageRate, row.WhipDamageRate,
    ];
}
