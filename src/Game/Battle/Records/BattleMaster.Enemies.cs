/*
 * Builds an enemy's record for a given level. GetEnemyData finds the enemy and its identity, then
 * collects the unit, the damage rates and the timelines from the other getters. Level matters to
 * the status alone, which GetUnitEnemyStatusData works out between the rows of a status group.
 * Missing rows differ in weight: without enemy or identity the result is null, without status,
 * motion or durability an exception is thrown, and without damage rates or a timeline the enemy is
 * still built.
 */
namespace Tarnel.Battle;

public static partial class BattleMaster
{
    public static EnemyData? GetEnemyData(this MasterManager tables, long enemyId, int level)
    {
        if (tables.MasterEnemyContainer.Find(enemyId) is not { } row) return Missing(nameof(MasterEnemy), enemyId);
        if (tables.MasterEnemyIdentityContainer.Find(row.MasterEnemyIdentityId) is not { } identity)
            return Missing(nameof(MasterEnemyIdentity), row.MasterEnemyIdentityId);
        // UnitData can't be null here, as GetUnitEnemyData gives null just for an enemy id without
        // a row, and that row was found above. DamageRateData may be null, after a warning.
        var data = new EnemyData
        {
            Id = enemyId, Name = row.Name, IdentityId = row.MasterEnemyIdentityId, EnemyType = identity.EnemyType,
            RecoveryStatusType = row.RecoveryStatusType, UnitData = tables.GetUnitEnemyData(enemyId, level)!,
            UnitRadius = row.UnitRadius, AssetPath = row.AssetPath ?? "", AiAssetPath = row.AiAssetPath ?? "",
            SeCueSheet = row.SeCueSheet ?? "", VoiceCueSheet = row.VoiceCueSheet ?? "",
            Boss = row.Boss, ChangeAIBossFlag = row.ChangeAiBossFlag, WeakPointDamageId = row.WeakPointDamageId,
            IgnoreKnockbackImpact = row.IgnoreKnockbackImpact, IgnoreDownImpact = row.IgnoreDownImpact,
            DamageRateData = tables.GetEnemyDamageRateData(row.MasterEnemyDamageRateId),
            TimelineData = tables.GetEnemyTimelineData(row.MasterEnemyTimelineId),
        };
        // Comes after the initializer because it is handed the finished record. TimelineData needs
        // no null check: its getter returns an object on all of its paths.
        data.TimelineData.GetOverrideTimelinePaths(data);
        return data;

        EnemyData? Missing(string table, long id)
        {
            DefaultLogger.LogWarning($"[GetEnemyData] {enemyId}  : {table} : {id} が見つからない");
            return null;
        }
    }

    public static UnitData? GetUnitEnemyData(this MasterManager tables, long enemyId, int level) =>
        tables.MasterEnemyContainer.Find(enemyId) is not { } row
            ? Warn<UnitData>(nameof(GetUnitEnemyData), nameof(MasterEnemy), enemyId)
            : new()
            {
                Id = enemyId,
                StatusData = tables.GetUnitEnemyStatusData(row.MasterEnemyStatusGroupId, level),
                MotionData = Needed(tables.GetUnitEnemyMotionData(row.MasterEnemyMotionId)),
                DurabilityData = Needed(tables.GetUnitEnemyDurabilityData(row.MasterEnemyDurabilityId)),
            };

    /// <summary>A group has rows at some levels only; between two of them each status runs straight.</summary>
    /// <exception cref="MissingRowException">The group has no rows.</exception>
    public static UnitStatusData GetUnitEnemyStatusData(
        this MasterManager tables, long masterEnemyStatusGroupId, int level)
    {
        // The searches below rely on the group's rows coming in rising order of level.
        var rows = tables.MasterEnemyStatusContainer.MasterEnemyStatusGroupIdIndexer[masterEnemyStatusGroupId].ToList();
        if (rows.Count == 0) throw new MissingRowException(nameof(MasterEnemyStatus), masterEnemyStatusGroupId);
        // A level under the first row falls back to that row.
        var below = rows.FindLast(row => row.Level <= level) ?? rows[0];
        // Stays at below when the level has a row of its own, lies under the first row or lies
        // past the last, so statuses aren't extended beyond the table.
        var above = rows.Find(row => row.Level > below.Level && level > below.Level) ?? below;
        // How far the level lies between the two rows, from 0 up to but not including 1. With rows
        // at levels 10 and 20, level 15 gives 5 / 10 = 0.5.
        var share = above == below ? 0 : (level - below.Level) / (float)(above.Level - below.Level);
        return new()
        {
            Hp = At(row => row.Hp), Mp = At(row => row.Mp), Luck = At(row => row.Luck),
            PhyAtk = At(row => row.PhyAtk), PhyDef = At(row => row.PhyDef),
            MagAtk = At(row => row.MagAtk), MagDef = At(row => row.MagDef),
        };

        // Hp of 100 and 205 at a share of 0.5 gives 152.5, which is floored to 152. A share of 0
        // returns the table's integer itself, without float rounding. The cast comes before the
        // subtraction so that the difference can't overflow an int.
        int At(Func<MasterEnemyStatus, int> status) => share == 0
            ? status(below)
            : (int)MathF.Floor(status(below) + ((float)status(above) - status(below)) * share);
    }

    public static UnitMotionData? GetUnitEnemyMotionData(this MasterManager tables, long id) =>
        tables.MasterEnemyMotionContainer.Find(id) is { } row
            ? Motion(id, row)
            : Warn<UnitMotionData>(nameof(GetUnitEnemyMotionData), nameof(MasterEnemyMotion), id);

    public static UnitDurabilityData? GetUnitEnemyDurabilityData(this MasterManager tables, long id) =>
        tables.MasterEnemyDurabilityContainer.Find(id) is { } row
            ? Durability(id, row)
            : Warn<UnitDurabilityData>(nameof(GetUnitEnemyDurabilityData), nameof(MasterEnemyDurability), id);

    public static EnemyDamageRateData? GetEnemyDamageRateData(this MasterManager tables, long damageRateId) =>
        tables.MasterEnemyDamageRateContainer.Find(damageRateId) is { } row
            ? EnemyDamageRateData.Of(row)
            : Warn<EnemyDamageRateData>(nameof(GetEnemyDamageRateData), nameof(MasterEnemyDamageRate), damageRateId);

    /// <summary>
    /// An id of 0 or less counts as having no timeline and isn't logged. A positive id without a
    /// row is logged as an error, but gives the same kind of record, which holds just the id, so
    /// the caller can go on.
    /// </summary>
    public static EnemyTimelineData GetEnemyTimelineData(this MasterManager tables, long timelineId)
    {
        if (timelineId <= 0) return new(timelineId);
        if (tables.MasterEnemyTimelineContainer.Find(timelineId) is { } row) return new(row);
        DefaultLogger.LogError($"[GetEnemyTimelineData] MasterEnemyTimeline : {timelineId} が見つからない");
        return new(timelineId);
    }
}
