/*
 * Keeps the teams that stand on the current stage and tells which team, slot or member a unit
 * belongs to. Load must be finished before Initialize, which needs a spawn place for each team.
 * The training ground and the tutorial build their teams from character ids in InitializeWith,
 * then take the same path as a quest. The lookups read the resulting list and report a miss as
 * null, 0 or false.
 */
using MemberType = Tarnel.Battle.BattleTeamData.MemberType;

namespace Tarnel.Battle;

/// <summary>
/// The party of one stage. It works on copies, so each stage and each retry begins from the same record.
/// </summary>
public sealed class PlayerHolder : StaticBehaviour<PlayerHolder>
{
    private const long Hero = 600211101001, Heroine = 600211102001, Companion = 600210305099;

    public List<BattleTeamData> BattleTeamDataList { get; } = [];
    public StageCharacterSpawnPositions? StageCharacterSpawnPositions { get; private set; }

    public async Task Load(QuestInfo questInfo)
    {
        // Positions that are already there are kept, and the path isn't loaded again. A stage
        // without a path leaves them null.
        if (questInfo.currentStage?.CharacterPositionPath is { } path)
            StageCharacterSpawnPositions ??= await BattleCache.Instance.LoadAsync<StageCharacterSpawnPositions>(path);
    }

    /// <summary>Teams take their places in the order of their ids.</summary>
    public void Initialize(List<BattleTeamData> battleTeamDataList, int spawnPointNumber)
    {
        // Without positions there are 0 places, so even one team throws. The check comes before
        // the list is replaced, and it is needed because Zip would silently leave the surplus
        // teams without a place.
        var places = StageCharacterSpawnPositions?.For(battleTeamDataList.Count, spawnPointNumber) ?? [];
        if (places.Length < battleTeamDataList.Count)
            throw new InvalidOperationException(
                $"The stage has {places.Length} places for {battleTeamDataList.Count} teams");
        SetBattleTeamData(battleTeamDataList);
        // Teams 3 and 1 with places A and B: team 1 gets A, team 3 gets B. The list itself keeps
        // its order, and the members of a team share one place.
        foreach (var (i, (team, place)) in BattleTeamDataList.OrderBy(team => team.TeamId).Zip(places).Index())
        {
            foreach (var member in team.Members)
            {
                (member.SpawnPosition, member.SpawnDirection) = (place.spawnPosition, place.direction);
                BattleLogger.LogFormat("インデックス{0}, チームID:{1}(スロットID:{2}) {3} を {4}({5}) にスポーンさせます",
                    i, team.TeamId, team.SlotId, member.Data.Name, place.spawnPosition, place.direction);
            }
        }
    }

    /// <summary>For the training ground: each character is a team, and its own partner.</summary>
    public void Initialize(long[]? ids) => InitializeWith(ids is [_, ..] ? ids : [Hero, Companion], hasSub: true);

    public void InitializeTutorial(long[]? ids) => InitializeWith(
        ids is [_, ..] ? ids : [LuaScriptManager.Instance.IsSelectMan() ? Hero : Heroine, Companion], hasSub: false);

    public void SetBattleTeamData(List<BattleTeamData> battleTeamDataList)
    {
        // Copied into an array before the list is cleared: if the caller passes this holder's own
        // list, clearing first would leave nothing to copy.
        BattleTeamData[] copies = [.. battleTeamDataList.Select(team => new BattleTeamData(team))];
        BattleTeamDataList.Clear();
        BattleTeamDataList.AddRange(copies);
    }

    [Spare] public int MemberCount() => BattleTeamDataList.Sum(team => team.MemberCount);
    public void Finish() => BattleTeamDataList.ForEach(team => team.Finish());

    public BattleTeamData? FindBySlotId(int slotId)
    {
        foreach (var team in BattleTeamDataList)
        {
            if (team.SlotId == slotId) return team;
        }
        return null;
    }

    public BattleTeamData? FindByTeamId(int teamId)
    {
        foreach (var team in BattleTeamDataList)
        {
            if (team.TeamId == teamId) return team;
        }
        return null;
    }

    public int GetTeamId(CharacterUnitController unit) =>
        BattleTeamDataList.Find(team => team.FindMember(unit.Object) is not null)?.TeamId ?? 0;

    /// <summary>
    /// The index in Members is cast to the enum, so the order of both must agree. On a miss the
    /// index is -1 and memberType becomes 0, which means nothing unless the method returns true.
    /// </summary>
    public bool GetMemberType(CharacterUnitController unit, out MemberType memberType)
    {
        var index = Array.FindIndex(FindByTeamId(GetTeamId(unit))?.Members ?? [], member => member.Ctrl == unit);
        memberType = (MemberType)Math.Max(0, index);
        return index >= 0;
    }

    public BattleCharacterData? GetCharacterData(int teamId, MemberType memberType) =>
        FindByTeamId(teamId)?.GetByMemberType(memberType);

    /// <summary>
    /// Team ids count from 1, so the ids [Hero, Companion] become teams 1 and 2. Without a partner
    /// the second member gets the id 0.
    /// </summary>
    private void InitializeWith(long[] ids, bool hasSub) => Initialize(
        [.. ids.Select((id, i) => new BattleTeamData(i + 1, Member(id), Member(hasSub ? id : 0)))],
        spawnPointNumber: 0);

    private static BattleCharacterData Member(long id) => new(id, System.Numerics.Vector3.Zero, Direction.Right);
}
