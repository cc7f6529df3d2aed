using Tarnel.ApiSchema.Struct.Enum;
using Tarnel.Server.Players;

namespace Tarnel.Server.Rules;

/// <summary>Counts what a player does towards his missions, whichever route he does it by.</summary>
/// <remarks>
/// The subjects of a deed say what it was done with or to: a chapter, a rarity, a weapon type. The first is looked for
/// in a mission's list A, the second in B, and so on; an empty list takes any.
/// </remarks>
public sealed partial class MissionCounter(
    Player player, Masters master, ReleaseWindows releases, Rewards rewards, int today)
{
    private ILookup<MissionType, (MasterMission Row, Mission State)>? _open;

    /// <summary>What an answer says of the missions.</summary>
    public Mission[] All
    {
        get
        {
            Renew();
            CountPossessions();
            CountPoints();
            return [.. player.missions];
        }
    }

    /// <summary>For what adds up: clears, draws, talks.</summary>
    public void Count(MissionType type, long amount = 1, params ReadOnlySpan<long> subjects)
    {
        foreach (var (row, state) in Renew()[type])
        {
            if (IsAbout(row, subjects)) Advance(row, state, state.progress + amount);
        }
    }

    /// <summary>For a best mark: a level, a combo, a number of friends; a place or a time to stay within.</summary>
    public void Reach(MissionType type, long value, params ReadOnlySpan<long> subjects)
    {
        foreach (var (row, state) in Renew()[type])
        {
            if (!IsAbout(row, subjects)) continue;
            Advance(row, state, !row.IsReachedFromAbove() ? value : value <= row.ConditionValueN ? 1 : 0);
        }
    }

    /// <summary>After a mission has been received: adds those that waited for it.</summary>
    public void Unlock()
    {
        _open = null;
        Renew();
    }

    /// <summary>Adds the missions that have opened and, on a new day, begins the daily ones anew.</summary>
    private ILookup<MissionType, (MasterMission Row, Mission State)> Renew()
    {
        if (_open is not null) return _open;
        var held = player.missions.ToDictionary(mission => mission.masterMissionId);
        var isNewDay = player.missionDay != today && player.BeginDay(today);
        if (isNewDay) SendUncollected(held);
        var rest = PutOff(held, isNewDay);
        List<(MasterMission Row, Mission State)> open = [];
        foreach (var row in master.Mission.DataList)
        {
            if (!releases.IsOpen(row.ReleaseLabel) || rest.Contains(row.MasterMissionId)) continue;
            if (!held.TryGetValue(row.MasterMissionId, out var state))
            {
                if (!IsUnlocked(row, held)) continue;
                player.missions.Add(state = new() { masterMissionId = row.MasterMissionId });
            }
            if (state.status == MissionStatus.None || (isNewDay && row.MissionCategory == MissionCategory.Daily))
                (state.progress, state.status) = (0, MissionStatus.Progress);
            if (state.status == MissionStatus.Progress) open.Add((row, state));
        }
        _open = open.ToLookup(mission => mission.Row.MissionType);
        player.missionDay = today;
        if (isNewDay) Count(MissionType.LoginCount);
        Reach(MissionType.UserRank, player.status.userRank?.level ?? 0);
        return _open;
    }

    private static bool IsUnlocked(MasterMission row, Dictionary<long, Mission> held) =>
        row.MissionUnlockingType == MissionUnlockingType.None
        || held.GetValueOrDefault(row.UnlockingTriggerId)?.status == MissionStatus.Received;

    private static bool IsAbout(MasterMission row, ReadOnlySpan<long> subjects)
    {
        for (var i = 0; i < subjects.Length; i++)
        {
            var list = i switch
            {
                0 => row.ConditionValueA, 1 => row.ConditionValueB, 2 => row.ConditionValueC, _ => row.ConditionValueD,
            };
            if (!string.IsNullOrEmpty(list) && !MissionRules.Ids(list).Contains(subjects[i])) return false;
        }
        return true;
    }

    private static void Advance(MasterMission row, Mission state, long progress)
    {
        if (state.status != MissionStatus.Progress) return;
        state.progress = (int)Math.Clamp(progress, state.progress, Math.Max(state.progress, row.ProgressMax()));
        if (state.progress >= row.ProgressMax()) state.status = MissionStatus.Clear;
    }
}
