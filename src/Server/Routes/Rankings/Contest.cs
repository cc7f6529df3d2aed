/*
 * Scores a player's won runs in a ranking event, finds his place among the other entries and pays
 * for it once a round has closed. The entries live in the player's rankingEntries; boards come
 * from call.Rankings, which takes in the caller's present entry at each request. Enter therefore
 * changes the list first and then asks for the board again. Rounds are told apart by the second at
 * which they began, and PayIfClosed marks an entry so that it pays once.
 */
namespace Tarnel.Server.Routes;

/// <summary>
/// One ranking event as it stands for the calling player. An event that resets every day or week is held in rounds;
/// each round closes like an event of its own, and the next begins with the rivals alone.
/// </summary>
sealed partial class Contest(Call call, MasterEvent row)
{
    private const long RewardReason = 22;

    /// <summary>In ten-thousandths of their HP: a last blow counts whole, also where less would have done.</summary>
    private const int WithLastBlows = 12500;

    public RankingBoard Board => BoardOf(Round);

    public EventReport Report =>
        call.Player.eventReports.Find(report => report.masterEventId == row.MasterEventId)
        ?? new() { masterEventId = row.MasterEventId, reportUserIds = [] };

    /// <summary>How the last round ended that the player took part in; null before there is one.</summary>
    public RankingResult? LastResult => call.Player.rankingEntries
        .Where(entry => entry.masterEventId == row.MasterEventId && IsClosed(entry)).MaxBy(entry => entry.round)
        is { } last && BoardOf(last.round) is var board && board.PlaceOf(call.Player.userId) is var place
        ? new()
        {
            round = last.round,
            rankingScore = last.score with { rank = place },
            aroundRankingScores = board.Around(place),
        }
        : null;

    private bool IsOpen => call.Releases.IsOpen(row.ReleaseLabel);

    /// <summary>
    /// Without a reset the round stays 0, so no entry is ever older than it and only the closing of
    /// the event ends it.
    /// </summary>
    private long Round => row.PlayCountResetType switch
    {
        QuestEpisodePlayCountResetType.Daily => GameDay.Start(LocalNow).ToUnixTimeSeconds(),
        QuestEpisodePlayCountResetType.Weekly => GameDay.StartOfWeek(LocalNow, DayOfWeek.Monday).ToUnixTimeSeconds(),
        _ => 0,
    };

    private DateTimeOffset LocalNow => GameDay.In(call.Now, call.Player.region);

    /// <exception cref="Refused">There is no such ranking, or neither it nor its result is shown.</exception>
    public static Contest Shown(Call call, long eventId)
    {
        if (call.Master.Event.Find(eventId) is not { EventType: QuestEventType.Ranking } found)
            throw new Refused(ErrorCode.InvalidInputData, "There is no such ranking");
        return call.Releases.IsOpen(found.ReleaseLabel) || call.Releases.IsOpen(found.ResultReleaseLabel)
            ? new(call, found)
            : throw new Refused(ErrorCode.ExpiredEventStart, "This ranking isn't shown any more");
    }

    /// <summary>Null for a chapter of any other quest.</summary>
    public static Contest? Of(Call call, Quest quest) => call.Master.Event.DataList.FirstOrDefault(some =>
        some.MasterQuestEpisodeId == quest.Chapter.MasterQuestEpisodeId && some.EventType == QuestEventType.Ranking)
        is { } found ? new(call, found) : null;

    /// <summary>Sends the rewards for the places that the player held when rounds closed, each once.</summary>
    public static void PayClosedRounds(Call call)
    {
        foreach (var entry in call.Player.rankingEntries.Where(entry => !entry.isPaid))
        {
            if (call.Master.Event.Find(entry.masterEventId) is { } found) new Contest(call, found).PayIfClosed(entry);
        }
    }

    /// <summary>Scores a run that was won. Null where the event has closed meanwhile.</summary>
    public QuestFinishRanking? Enter(Quest quest, Request.Quest.Finish report, Character?[] members)
    {
        // A chapter without scoring rules also gives null. HpOfEnemies below relies on those
        // rules, so this check comes first.
        if (!IsOpen || RulesOf(quest.Id) is not { } rules) return null;
        var (player, told) = (call.Player, report.rankingScoreDetail ?? new());
        // Enemies with 80000 HP in all allow at most 100000 damage; a negative number counts as 0.
        var dealt = Math.Clamp(told.enemyTotalDamage, 0, Ratios.Share(HpOfEnemies(quest), WithLastBlows));
        // In a full party the members must come in pairs of main and sub, with null for an empty
        // place, since team[1] is read.
        var run = Score(rules, dealt, Math.Max(0, told.characterTotalDamage), report.clearTime) with
        {
            party = new()
                { slots = [.. members.Chunk(2).Select(team => SlotOf(team[0], row.IsFullParty ? team[1] : null))] },
            userProfile = ProfileOf(player.userId, player.status.name, player.status.userRank!.level),
        };
        // Must be read before the entry changes. A player without one counts as just behind the
        // last: with 60 others, 61.
        var before = Board.PlaceOf(player.userId) is > 0 and var held ? held : Board.Count + 1;
        var best =
            player.rankingEntries.Find(entry => entry.masterEventId == row.MasterEventId && entry.round == Round);
        // An equal score keeps the older entry, whose earlier madeAt puts it ahead among equals.
        var isBetter = best is null || run.totalScore > best.score.totalScore;
        if (isBetter)
        {
            // A new object has to take the old one's place: RankingBoard.Put skips an entry that
            // it already holds by reference, so a score changed in place would leave the board out
            // of order. On a first run best is null, and Remove finds nothing.
            player.rankingEntries.Remove(best!);
            player.rankingEntries.Add(new()
            {
                masterEventId = row.MasterEventId, round = Round, madeAt = call.Now, score = run,
                // A clock that ran ahead has closed this round before.
                isPaid = best?.isPaid == true,
            });
        }
        var place = Board.PlaceOf(player.userId);
        call.Missions.Reach(MissionType.RankingHighScore, run.totalScore, row.MasterQuestEpisodeId);
        call.Missions.Reach(MissionType.RankingRank, place, row.MasterQuestEpisodeId);
        // The rank is that of the player's best entry, also where this run fell short of it.
        return new()
        {
            isHighScoreUpdated = isBetter,
            rank = place,
            beforeRank = before,
            rankingScore = run with { rank = place },
            bestRankingScore = isBetter ? null : best!.score with { rank = place },
            aroundRankingScores = Board.Around(place),
        };
    }

    private RankingBoard BoardOf(long round) => call.Rankings.Of(row.MasterEventId, round, call, () => Rivals(round));

    private bool IsClosed(RankingEntry entry) => !IsOpen || entry.round < Round;

    private void PayIfClosed(RankingEntry entry)
    {
        if (!IsClosed(entry)) return;
        // Set ahead of the payment, and kept also where no band covers the place, so the entry
        // isn't looked at again.
        entry.isPaid = true;
        var place = BoardOf(entry.round).PlaceOf(call.Player.userId);
        // MaxRank is the better and so the smaller number: a band with MaxRank 4 and MinRank 10
        // pays places 4 to 10, both included. Each band that covers the place pays.
        var rewards = call.Master.EventRankingReward.MasterEventIdIndexer[row.MasterEventId]
            .Where(band => band.MaxRank <= place && place <= band.MinRank)
            .SelectMany(band => call.Master.Reward.MasterRewardGroupIdIndexer[band.MasterRewardGroupId]);
        foreach (var reward in rewards)
            call.Rewards.Present(reward, RewardReason, (row.MasterQuestEpisodeId, place));
    }

    private MasterEventRankingScore? RulesOf(long chapterId) =>
        call.Master.EventRankingScore.DataList.FirstOrDefault(rules => rules.MasterQuestChapterId == chapterId);

    /// <summary>
    /// Needs a chapter that has rules. An enemy of 1000 HP with 3 lives counts 3000; Sum throws if
    /// the total passes the range of int.
    /// </summary>
    private int HpOfEnemies(Quest quest) => quest.Placements
        .Where(enemy => !RulesOf(quest.Id)!.IsBossOnly || call.Master.Enemy.Require(enemy.enemyId).Boss)
        .Sum(enemy => enemy.Hp(call.Master) * enemy.Lives);

    private static RankingScore Score(MasterEventRankingScore rules, int dealt, int taken, int seconds)
    {
        // Damage taken can use up the points for damage dealt, but it never eats into the bonuses.
        var points =
            Math.Max(0, Ratios.Share(dealt, rules.EnemyDamageRatio) - Ratios.Share(taken, rules.PlayerDamageRatio));
        // Falls evenly to 0 at MaxTime: with a TimeBonus of 30000 and a MaxTime of 300, 100
        // seconds give 30000 * 200 / 300 = 20000. The product is a long because it may exceed an
        // int.
        var forTime = seconds < rules.MaxTime ? (int)((long)rules.TimeBonus * (rules.MaxTime - seconds) / rules.MaxTime)
            : 0;
        return new()
        {
            masterQuestEpisodeId = rules.MasterQuestEpisodeId,
            masterQuestChapterId = rules.MasterQuestChapterId,
            enemyTotalDamage = dealt,
            characterTotalDamage = taken,
            clearTime = seconds,
            scorePoint = points,
            clearBonusPoint = rules.ClearBonus,
            timeBonusPoint = forTime,
            totalScore = points + rules.ClearBonus + forTime,
        };
    }

    private static UserProfile ProfileOf(long userId, string? name, int level) =>
        new() { userId = userId, name = name, rank = new() { level = level } };

    private RankingScorePartySlot SlotOf(Character? main, Character? sub) => new()
    {
        mainCharacter = Describe(main), mainMemoryGem = GemOf(main), subCharacter = Describe(sub),
        subMemoryGem = GemOf(sub),
    };

    private static RankingScorePartySlotCharacter Describe(Character? member) => member is null
        ? new()
        : new() { masterCharacterId = member.masterCharacterId, level = member.level, rarity = member.rarity };

    /// <summary>
    /// For an empty place the id sought is null, which fits no gem, so the slot's gem stays blank.
    /// </summary>
    private RankingScorePartySlotMemoryGem GemOf(Character? member) =>
        call.Player.memoryGems.Find(gem => gem.memoryGemId == member?.memoryGemId) is { } worn
            ? new()
            {
                masterMemoryGemId = worn.masterMemoryGemId,
                level = worn.level,
                rarity = (int)call.Master.MemoryGem.Require(worn.masterMemoryGemId).Rarity,
            }
            : new();
}
