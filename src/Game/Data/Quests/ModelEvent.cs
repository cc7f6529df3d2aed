/*
 * Joins an event's row with its score rows and its two releases. The getters by chapter all go
 * through Score, and each has its own fallback for a chapter without a row. CompleteScore uses
 * them to finish the score of a battle.
 */
namespace Tarnel.Models;

/// <summary>An event: its episode, when it is played, and when its results show.</summary>
public sealed class ModelEvent(
    MasterEvent master, MasterEventRankingScore[] scores, ModelRelease release, ModelRelease resultRelease)
{
    public long MasterEventId => master.MasterEventId;
    public long MasterQuestEpisodeId => master.MasterQuestEpisodeId;
    public QuestEventType EventType => master.EventType;
    public bool IsFullParty => master.IsFullParty;
    public bool IsActive => release.IsActive();
    /// <summary>
    /// While the event can be played its results stay hidden, even if their own release is already
    /// active.
    /// </summary>
    public bool IsResultActive => !IsActive && resultRelease.IsActive();
    public bool IsRanking => EventType == QuestEventType.Ranking;
    public bool IsRankingHalfParty => !IsFullParty;

    public int GetRankingClearBonus(long chapterId) => Score(chapterId)?.ClearBonus ?? 0;
    public int GetRankingTimeBonus(long chapterId) => Score(chapterId)?.TimeBonus ?? 0;
    public int GetRankingMaxTime(long chapterId) => Score(chapterId)?.MaxTime ?? 0;
    public bool GetRankingIsBossOnly(long chapterId) => Score(chapterId)?.IsBossOnly ?? false;

    /// <summary>
    /// Without a row the rate is the whole, not 0, which would wipe out the damage.
    /// </summary>
    public int GetRankingTotalPlayerTakenDamageRate(long chapterId) =>
        Score(chapterId)?.PlayerDamageRatio ?? Ratios.Whole;

    public int GetRankingTotalPlayerDealtDamageRate(long chapterId) =>
        Score(chapterId)?.EnemyDamageRatio ?? Ratios.Whole;

    /// <summary>
    /// Adds the bonuses for the clear and for the time left to the points that the battle has counted.
    /// </summary>
    public void CompleteScore(long chapterId, BattleResultData result)
    {
        var (score, most) = (result.RankingScoreDetail, GetRankingMaxTime(chapterId));
        // With a limit of 200, a ranking time of 50 and a bonus of 1000, 0.75 is left, which gives
        // 750 points. A chapter without a row has the limit 0, and the comparison then keeps the
        // division from being reached.
        var left = most > result.ClearTime ? 1 - result.ClearTimeForRanking / most : 0;
        score.clearBonusPoint = GetRankingClearBonus(chapterId);
        score.timeBonusPoint = (int)(left * GetRankingTimeBonus(chapterId));
        // Summed anew from scorePoint, so a second call doesn't add the bonuses twice.
        score.totalScore = score.scorePoint + score.timeBonusPoint + score.clearBonusPoint;
    }

    private MasterEventRankingScore? Score(long chapterId) =>
        Array.Find(scores, row => row.MasterQuestChapterId == chapterId);
}
