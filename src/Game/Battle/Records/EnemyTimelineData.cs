namespace Tarnel.Battle;

/// <summary>The timelines that an enemy plays in place of those that its model brings.</summary>
public sealed class EnemyTimelineData(long timelineId)
{
    public const string Default = "default";
    private const int FolderDepth = 4;

    private readonly OrderedDictionary<string, string> _names = [];
    private readonly OrderedDictionary<string, string> _timelinePaths = [];

    public EnemyTimelineData(MasterEnemyTimeline row) : this(row.MasterEnemyTimelineId)
    {
        (string Id, string? Name)[] motions =
        [
            ("Appear", row.BattleAppear), ("Idle", row.BattleIdle), ("Walk", row.BattleWalk), ("Run", row.BattleRun),
            ("StepForward", row.BattleStepForward), ("BackForward", row.BattleStepBackward),
            ("Damage", row.BattleDamage), ("Die", row.BattleDie), ("Wakeup", row.BattleWakeUp),
            ("Jump", row.BattleJump), ("Stun", row.BattleStun), ("Guard", row.BattleGuard), ("Turn", row.BattleTurn),
        ];
        string?[] attacks =
        [
            row.BattleAttack1, row.BattleAttack2, row.BattleAttack3, row.BattleAttack4, row.BattleAttack5,
            row.BattleAttack6, row.BattleAttack7, row.BattleAttack8, row.BattleAttack9, row.BattleAttack10,
            row.BattleAttack11, row.BattleAttack12, row.BattleAttack13, row.BattleAttack14, row.BattleAttack15,
            row.BattleAttack16, row.BattleAttack17, row.BattleAttack18, row.BattleAttack19, row.BattleAttack20,
        ];
        foreach (var (id, name) in motions.Concat(attacks.Select((name, i) => ($"Attack{i + 1}", name))))
        {
            if (name is not (null or "" or Default)) _names[$"Battle_{id}"] = name;
        }
    }

    public bool IsValid => timelineId > 0;

    /// <summary>The name that stands in for an animation, such as "Battle_Attack1".</summary>
    [Spare] public string NameOf(string animationId) => _names.GetValueOrDefault(animationId, Default);

    /// <summary>The overrides of the model "a/b/c/d/e" lie in "a/b/c/d/Timeline/Battle/".</summary>
    public List<string> GetOverrideTimelinePaths(EnemyData enemyData)
    {
        if (_names.Count == 0) return [];
        var folders = enemyData.AssetPath.Split('/');
        if (folders.Length < FolderDepth)
        {
            DefaultLogger.LogError($"Enemy {enemyData.Id} has no folder for its timelines: {enemyData.AssetPath}");
            return [];
        }
        var folder = string.Join('/', folders[..FolderDepth]);
        foreach (var (id, name) in _names) _timelinePaths[id] = $"{folder}/Timeline/Battle/{name}";
        return [.. _timelinePaths.Values];
    }

    /// <summary>Null where the model's own stays, also where the other has not been loaded.</summary>
    public Timeline? OverrideTimeline(string animationId) =>
        _timelinePaths.TryGetValue(animationId, out var path) ? BattleCache.Instance.Find<Timeline>(path) : null;

    public EnemyTimelineData Clone()
    {
        var copy = new EnemyTimelineData(timelineId);
        foreach (var (id, name) in _names) copy._names[id] = name;
        return copy;
    }
}
