namespace Tarnel.Rooms;

/// <summary>
/// Who may do what in a battle. Whatever else players tell each other is passed on as it is, with its sender.
/// </summary>
internal static class RoomRules
{
    public const byte ToOthers = 0, ToMaster = 2;
    public const byte AddToCache = 1, RemoveFromCache = 2;

    private const byte StageFinish = 2;

    private const string Character = "Prefab/RemoteCharacterUnitController", Enemy = "Prefab/RemoteEnemyUnitController";

    private static readonly RoomValues Values = new();

    /// <summary>
    /// Events by code: start and finish of a battle, the three steps of its start, its time, clearing the cache, element
    /// charge, summons, magic specials and forced attacks.
    /// </summary>
    private static readonly HashSet<byte> OfMaster = [0, 1, 3, 4, 5, 12, 13, 14, 17, 19, 20];

    /// <summary>Calls that move a unit or change its mind. Whoever hits one tells of that himself.</summary>
    private static readonly HashSet<string> OfOwner =
    [
        "SetUnitState", "SetDirection", "SetEnemyTarget", "SetCharacterTarget", "SetUpdatedEfficacy",
        "SetRemovedAilmentEfficacy", "SetAIMode", "SetBreakParamChargeActionBegin", "SetBreakParamChargeActionEnd",
        "SetBreakParamDamage",
    ];

    public static bool IsForMaster(byte code, ReadOnlySpan<byte> data) =>
        OfMaster.Contains(code)
        // Every player may see a stage end; that its time is over, only the one who keeps the time.
        || (code == StageFinish && (Values.Unpack(data) is not int[] finish || finish is [_, not 0]));

    public static bool IsForOwner(string method) => OfOwner.Contains(method);

    /// <summary>
    /// A character is its player's, and the master's only when that player has gone. Enemies are always the master's.
    /// </summary>
    public static bool MayOwn(HubObject thing, int actor, bool isMaster, Func<int, bool> isPresent) =>
        thing.Team is { } team ? team == actor || (isMaster && !isPresent(team)) : thing.Template != Enemy || isMaster;

    /// <summary>The player whose character it is; null for anything else.</summary>
    /// <exception cref="FormatException">The character's data are damaged.</exception>
    public static int? TeamOf(string template, ReadOnlySpan<byte> data) =>
        template == Character && Values.Unpack(data) is object?[] and [int team, ..] ? team : null;
}
