/*
 * Answers who is in the battle and finds teams, members, enemies and obstacles by scene object,
 * slot, team id or index. Party and Enemies are read from the world's holders at each call, so
 * nothing here goes stale when a holder changes. Lookups by unit walk the teams and ask each for
 * its member; those for enemies go through an index, with -1 for none. Slot 1 is the player's, and
 * the current player is whoever is active there.
 */
using static Tarnel.Battle.BattleTeamData;

namespace Tarnel.Battle;

// Who takes part. Units ask in every frame, so these are plain loops. What finds nothing answers null, 0 or false.
public sealed partial class BattleManager
{
    /// <summary>
    /// Handed out while the world has no holder, and the same list each time. Callers must not add
    /// to it, or the entry would turn up as a party in later reads.
    /// </summary>
    private readonly List<BattleTeamData> _noTeams = [];
    private readonly List<BattleEnemyData> _noEnemies = [];

    [Field] private readonly List<UnitState> _ignoreSwitchUnitStateList = [], _ignoreChangePlayerUnitStateList = [];

    public List<BattleTeamData> Party => PlayerHolder.In(World)?.BattleTeamDataList ?? _noTeams;
    public List<BattleEnemyData> Enemies => EnemyHolder.In(World)?.BattleEnemyDatas ?? _noEnemies;

    /// <summary>In co-op play it tells the room: the team's id and who came in.</summary>
    public Action<int, ActiveType>? OnSwitchMember { get; set; }

    public Action? OnPlayerChanged { get; set; }

    /// <summary>In co-op play a player whose team has fallen gets no other.</summary>
    public bool DisableAutoTeamChange { get; set; }

    /// <summary>
    /// Nothing stores the player. ChangePlayer swaps the slot ids of two teams, and this then
    /// answers with the other team's active member.
    /// </summary>
    public BattleCharacterData? CurrentPlayerData => FindBattleTeamData(1)?.ActiveMember;
    public CharacterUnitController? CurrentPlayer => CurrentPlayerData?.Ctrl;

    /// <summary>Each adds itself.</summary>
    public List<ObstacleGimmick> Obstacles { get; } = [];

    /// <summary>All characters of the party, on the field or not.</summary>
    public IEnumerable<BattleCharacterData> Members => Party.SelectMany(team => team.ValidMembers);

    /// <summary>In co-op play only the player's own team.</summary>
    public List<BattleTeamData> MyParty => Party.Exists(static team => team.Main.MultiSetup)
        ? Party.FindAll(static team => team.IsMultiMyParty)
        : Party;

    /// <summary>
    /// Invalid never blocks a switch, even if it is listed; the check for changing the player has
    /// no such exception.
    /// </summary>
    public bool IsIgnoreSwitchUnitState(UnitState state) =>
        state != UnitState.Invalid && _ignoreSwitchUnitStateList.Contains(state);

    public bool IsIgnoreChangePlayerState(UnitState state) => _ignoreChangePlayerUnitStateList.Contains(state);

    public bool IsActiveMember(CharacterUnitController controller) =>
        FindTeam(controller)?.ActiveMember.Ctrl == controller;

    [Spare] public int GetPlayerCount() => Members.Count();
    [Spare] public int GetEnemyCount() => Enemies.Count;

    public BattleTeamData? FindBattleTeamData(int slotId) => PlayerHolder.In(World)?.FindBySlotId(slotId);
    /// <summary>
    /// A team keeps this id when ChangePlayer swaps slots, so it is the one to hold on to over
    /// time.
    /// </summary>
    public BattleTeamData? FindBattleTeamDataByTeamId(int teamId) => PlayerHolder.In(World)?.FindByTeamId(teamId);

    public BattleTeamData? FindBattleTeamDataByTeamIdFromMyParty(int teamId) =>
        FindBattleTeamDataByTeamId(teamId) is { } team && MyParty.Contains(team) ? team : null;

    /// <summary>
    /// Finds members that wait as well as the active one, by the team's own FindMember.
    /// </summary>
    public BattleTeamData? FindBattleTeamData(SceneObject? unit)
    {
        foreach (var team in Party)
        {
            if (team.FindMember(unit) is not null) return team;
        }
        return null;
    }

    public BattleTeamData? FindTeam(CharacterUnitController controller) => FindBattleTeamData(controller.Object);
    [Spare] public BattleTeamData? GetMyTeam(SceneObject? unit) => FindBattleTeamData(unit);
    /// <summary>
    /// 0 for a unit of no team, such as an enemy.
    /// </summary>
    public int GetTeamId(SceneObject? unit) => FindBattleTeamData(unit)?.TeamId ?? 0;

    /// <summary>0 for a member that waits.</summary>
    [Spare] public int GetSlotId(SceneObject? unit) =>
        FindBattleTeamData(unit) is { } team && team.ActiveMember.Ctrl?.Object == unit ? team.SlotId : 0;

    public CharacterUnitController? GetActiveMemberFromTeamId(int teamId) =>
        FindBattleTeamDataByTeamId(teamId)?.ActiveMember.Ctrl;

    public BattleCharacterData? FindBattleCharacterData(SceneObject? unit) =>
        FindBattleTeamData(unit)?.FindMember(unit);

    public BattleEnemyData? FindBattleEnemyData(SceneObject? unit) => FindEnemy(IndexOfEnemy(unit));
    /// <summary>
    /// The cast folds both bounds into one test: -1 becomes 4294967295, which is never below the
    /// count, so it answers null like an index past the end.
    /// </summary>
    public BattleEnemyData? FindEnemy(int targetId) => (uint)targetId < Enemies.Count ? Enemies[targetId] : null;

    /// <summary>Its place among the enemies; 0 also for what is none.</summary>
    public int GetEnemyId(SceneObject? unit) => Math.Max(0, IndexOfEnemy(unit));

    /// <summary>
    /// The id means a place in Enemies for an enemy, but a team id for a character. The latter
    /// gives whoever is active now, which after a switch may be another than the sender.
    /// </summary>
    public UnitController? FindSender(UnitController.UnitType unitType, int senderId) => unitType switch
    {
        UnitController.UnitType.UNIT_ENEMY => FindEnemy(senderId)?.Ctrl,
        UnitController.UnitType.UNIT_CHARACTER => GetActiveMemberFromTeamId(senderId),
        _ => null,
    };

    public ObstacleGimmick? FindObstacleGimmick(string obstacleId) =>
        Obstacles.Find(obstacle => obstacle.UniqueId == obstacleId);

    /// <summary>
    /// Null also where the id belongs to a gimmick of another type.
    /// </summary>
    public T? FindObstacleGimmickByType<T>(string obstacleId) where T : ObstacleGimmick =>
        FindObstacleGimmick(obstacleId) as T;

    public List<long> GetPartyBulletIds() =>
        [.. Members.SelectMany(member => member.Ctrl?.RegisteredBulletIds() ?? []).Distinct()];

    public List<long> GetRegisteredBulletIds()
    {
        var ids = GetPartyBulletIds().Concat(Enemies.SelectMany(enemy => enemy.Ctrl?.RegisteredBulletIds() ?? []));
        if (TutorialBattleManager.Instance is not null)
            ids = ids.Append(BulletSpawner.TutorialElementAttackBulletId);
        // Distinct runs again since enemies may share ids with the party: 7, 8 and then 8, 9 give
        // 7, 8, 9.
        return [.. ids.Distinct()];
    }

    private int IndexOfEnemy(SceneObject? unit) => EnemyHolder.In(World)?.GetEnemyIndex(unit) ?? -1;
}
