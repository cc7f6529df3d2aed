namespace Tarnel.Battle;

/// <summary>
/// What each team of a co-op battle has done, as the players report it, and who of them has earned which title. It is
/// kept from the battle's preparation until the next one's. It listens by itself: each player's last combo ends with the
/// fight, and is reported when the fight may be over for the others.
/// </summary>
public sealed class BattleAchievement : IRoomCallbacks
{
    private readonly List<Score> _scores = [];
    private readonly FrameBudget _budget = new();

    public BattleAchievement() => World.Current.Only<RoomListeners>().Add(this);

    public static IReadOnlyList<Score> Scores => Own._scores;

    private static BattleAchievement Own => World.Current.Only<BattleAchievement>();

    public static void Reset() => Own._scores.Clear();

    public static void AddAchievement(int teamId, Achievement achievement, int value)
    {
        if (teamId < 1) return;
        var score = Own._scores.Find(score => score.TeamId == teamId);
        if (score is null) Own._scores.Add(score = new(teamId));
        if (!score.Values.TryGetValue(achievement, out var before)) return;
        var sum = int.CreateSaturating((long)before + value);
        DefaultLogger.LogWarning($"teamId:{teamId}:{achievement}:{before} => {sum}");
        score.Values[achievement] = sum;
    }

    void IRoomCallbacks.OnEvent(RoomEvent raised)
    {
        if (raised is { Code: (byte)RaiseEventSender.RaiseEventType.Achievement, Data: int[] and [var team, var kind, > 0 and var value] }
            && (raised.IsFromMaster || team == raised.Sender) && _budget.Take())
            AddAchievement(team, (Achievement)kind, value);
    }

    /// <summary>Teams that did equally well share it. Nobody is the best at what nobody did.</summary>
    [Spare] public static int[] GetTeamIdsAchievementOwner(Achievement achievement) =>
        [.. Scores.Where(score => IsOwner(score, achievement)).Select(score => score.TeamId)];

    /// <summary>Also for a team that never reported anything: it took no damage.</summary>
    public static MasterMultiAchievement[] GetMasterMultiAchievements(long masterQuestEpisodeId, int teamId)
    {
        var score = Own._scores.Find(score => score.TeamId == teamId) ?? new(teamId);
        return [.. BattleMaster.Instance.MasterMultiAchievementContainer.DataList.Where(row =>
            row.MasterQuestEpisodeId == masterQuestEpisodeId && IsOwner(score, row.Achievement))];
    }

    public static long[] GetMasterMultiAchievementIds(long masterQuestEpisodeId, int teamId) =>
        [.. GetMasterMultiAchievements(masterQuestEpisodeId, teamId).Select(row => row.MasterMultiAchievementId)];

    /// <summary>The most weighty of a team's titles, the weightiest last.</summary>
    public static MasterMultiAchievement[] GetAchievements(long masterQuestEpisodeId, int teamId, int maxCount) =>
        [.. GetMasterMultiAchievements(masterQuestEpisodeId, teamId).OrderBy(row => row.Priority).TakeLast(maxCount)];

    public static void Log() => DefaultLogger.LogWarning("achievement log:" + string.Concat(Scores.SelectMany(score =>
        score.Values.Select(value => $"teamId:{score.TeamId}:{value.Key}:{value.Value},"))));

    private static bool IsOwner(Score score, Achievement achievement)
    {
        var own = score.Values.GetValueOrDefault(achievement);
        return achievement == Achievement.NoDamage
            ? own == 0
            : own > 0 && own == Scores.Max(other => other.Values[achievement]);
    }

    public sealed class Score(int teamId)
    {
        public int TeamId => teamId;

        /// <summary>In the order of the kinds.</summary>
        public OrderedDictionary<Achievement, int> Values { get; } = new(
            Enum.GetValues<Achievement>().Where(kind => kind != Achievement.None)
                .Select(kind => KeyValuePair.Create(kind, 0)));
    }
}
