/*
 * Turns a slot name into a unit's own value by reflection: the label is the name of a property on
 * the unit's row. The public methods pick the tables, the fallback type and how loud a miss is,
 * then hand over to Find. Find chooses a table by the kind of unit, gets the row by the unit's id
 * and reads the property. Results, misses included, stay in the world's Known, so reflection and
 * logging run once for a table, id and label.
 */
namespace Tarnel.Battle;

/// <summary>
/// Shared timelines and templates name slots, such as "AttackLabel3"; each character, enemy or bullet fills them in its
/// own row of a label table. An empty label, or one that can't be found, gives the fallback.
/// </summary>
public static class UnitLabels
{
    private static Masters Tables => World.Current.Only<Known>().Tables;

    public static long Attack(UnitController? unit, string? label, long fallback) =>
        Find(unit, label, fallback, "アタック", isError: true,
            Tables.AttackLabelCharacter.DataList, Tables.AttackLabelEnemy.DataList, Tables.AttackLabelBullet.DataList);

    public static long Damage(UnitController? unit, string? label, long fallback) => Find(unit, label, fallback,
        "ダメージ", isError: true, Tables.DamageLabelCharacter.DataList, Tables.DamageLabelEnemy.DataList);

    public static long Bullet(UnitController? unit, string? label, long fallback) => Find(unit, label, fallback,
        "バレット", isError: false, Tables.BulletLabelCharacter.DataList, Tables.BulletLabelEnemy.DataList);

    public static long Efficacy(UnitController? unit, string? label, long fallback) => Find(unit, label, fallback,
        "エフィカシー", isError: false, Tables.EfficacyLabelCharacter.DataList, Tables.EfficacyLabelEnemy.DataList);

    /// <summary>
    /// Characters have no table here, so they get the fallback without a log line, as bullets do.
    /// </summary>
    public static long Message(UnitController? unit, string? label, long fallback) =>
        Find(unit, label, fallback, "メッセージ", isError: false, null, Tables.MessageLabelEnemy.DataList);

    public static string? Voice(UnitController? unit, string? label, string? fallback = null) => Find(unit, label,
        fallback, "ボイス", isError: false, Tables.VoiceLabelCharacter.DataList, Tables.VoiceLabelEnemy.DataList);

    private static T Find<T>(UnitController? unit, string? label, T fallback, string kind, bool isError,
        IEnumerable<object>? characters, IEnumerable<object>? enemies, IEnumerable<object>? bullets = null)
    {
        // A null unit, or one of no listed kind, falls to the default, whose table is null; the
        // check below then returns, which is why unit can be used without a test after it.
        var (table, key, owner) = unit switch
        {
            { IsCharacter: true } => (characters, "MasterCharacterId", "キャラクター"),
            { IsEnemy: true } => (enemies, "MasterEnemyId", "エネミー"),
            { IsBullet: true } => (bullets, "MasterBulletId", "バレット"),
            _ => default,
        };
        if (table is null || string.IsNullOrEmpty(label)) return fallback;
        var id = unit!.GetUnitId();
        var known = World.Current.Only<Known>().Slots;
        // What is kept is the raw value, or null for a miss, so a repeated miss still gives the
        // present caller's own fallback.
        if (known.TryGetValue((table, id, label), out var value)) return value is T found ? found : fallback;

        var row = RowOf(table, key, id);
        var column = row?.GetType().GetProperty(label);
        // Column is null both when the row is missing and when the row has no such property; the
        // message tells the two apart.
        if (column is null)
        {
            var fault = row is null ? $"{id}:{kind}ラベルに{owner}IDが登録されていません" : $"{label}:ラベルが存在しません";
            if (isError) DefaultLogger.LogError(fault);
            else DefaultLogger.LogWarning($"{unit.Object.Name} -> {fault}");
        }
        return (known[(table, id, label)] = column?.GetValue(row)) is T slot ? slot : fallback;
    }

    /// <summary>
    /// The key property must hold a long, as a boxed int would not match; among rows with the same
    /// id the first wins.
    /// </summary>
    private static object? RowOf(IEnumerable<object> table, string key, long id) =>
        table.FirstOrDefault(row => row.GetType().GetProperty(key)?.GetValue(row) is long own && own == id);

    /// <summary>Each slot is looked up, and each fault told, once.</summary>
    private sealed class Known
    {
        public Masters Tables => field ??= GameServices.Get<Masters>();
        public Dictionary<(object Table, long Id, string Label), object?> Slots { get; } = [];
    }
}
