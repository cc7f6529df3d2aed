namespace Tarnel.Battle;

/// <summary>
/// Builds a battle's records from the master tables. Each call gives a new record, which the caller may change; a row
/// that is missing is logged.
/// </summary>
public static partial class BattleMaster
{
    public static MasterManager Instance => World.Current.Only<Slot>().Tables;

    private static T? Warn<T>(string builder, string table, long id) where T : class
    {
        DefaultLogger.LogWarning($"[{builder}] {table} : {id} が見つからない");
        return null;
    }

    /// <summary>A unit can't fight without it. The log has said which row is missing.</summary>
    private static T Needed<T>(T? part) where T : class =>
        part ?? throw new InvalidOperationException($"A unit has no {typeof(T).Name}");

    private static T? Fail<T>(string message) where T : class
    {
        DefaultLogger.LogError(message);
        return null;
    }

    private sealed class Slot
    {
        public MasterManager Tables => field ??= GameServices.Get<MasterManager>();
    }
}
