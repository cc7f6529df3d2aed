namespace Tarnel.Master;

public static class TimeRanks
{
    /// <summary>Every limit is still within its rank.</summary>
    public static QuestTimeRank RankOf(this MasterQuestTimeRank limits, int seconds) =>
        seconds <= limits.RankSTime ? QuestTimeRank.RankS
        : seconds <= limits.RankATime ? QuestTimeRank.RankA
        : seconds <= limits.RankBTime ? QuestTimeRank.RankB
        : QuestTimeRank.RankC;

    /// <summary>What a rank adds to event points, in ten-thousandths.</summary>
    public static int BonusRateOf(this MasterQuestTimeRank limits, QuestTimeRank rank) => rank switch
    {
        QuestTimeRank.RankS => limits.RankSBonusRate,
        QuestTimeRank.RankA => limits.RankABonusRate,
        QuestTimeRank.RankB => limits.RankBBonusRate,
        _ => 0,
    };
}
