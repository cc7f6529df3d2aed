namespace Tarnel;

/// <summary>What the views of rankings are told about a score.</summary>
public static class RankingRecords
{
    public static XIUIRankingPartyCell.Entity ToCell(
        this ModelRankingScore score, bool isHalfParty, bool isSelf) => new()
    {
        ranking = score.Rank,
        playerRank = score.PlayerLevel,
        playerName = score.PlayerName,
        score = score.TotalScore,
        isSelf = isSelf,
        teams = isHalfParty
            ? [TeamOf(score.ModelRankingScorePartySlots.Select(slot => slot.Main))]
            : [.. score.ModelRankingScorePartySlots.Select(slot => TeamOf([slot.Main, slot.Sub]))],
    };

    public static UIRankingScoreResultView.Entity ToDetail(
        this ModelRankingScore score, ModelEvent contest, string? logo, bool isSelf)
    {
        var dealtRate = contest.GetRankingTotalPlayerDealtDamageRate(score.MasterQuestChapterId);
        var takenRate = contest.GetRankingTotalPlayerTakenDamageRate(score.MasterQuestChapterId);
        var dealt = Ratios.Share(score.TotalPlayerDealtDamage, dealtRate);
        return new()
        {
            eventLogo = logo,
            party = score.ToCell(contest.IsRankingHalfParty, isSelf),
            totalScore = score.TotalScore,
            damage = score.TotalPlayerDealtDamage,
            damageRate = RateText(dealtRate),
            damageScore = dealt,
            takenDamage = score.TotalPlayerTakenDamage,
            takenDamageRate = RateText(takenRate),
            // It takes away no more than there is, and the lines add up to the total.
            takenDamageScore = Math.Min(dealt, Ratios.Share(score.TotalPlayerTakenDamage, takenRate)),
            clearBonus = score.ClearBonusPoint,
            clearMinutes = score.ClearTime / 60,
            clearSeconds = score.ClearTime % 60,
            timeBonusScore = score.TimeBonusPoint,
        };
    }

    private static string RateText(int rate) =>
        ((float)rate / Ratios.Whole).ToString("0.00", Wording.Culture);

    private static XIUIRankingTeam.Entity TeamOf(IEnumerable<RankingMember> members) => new()
    {
        members =
        [
            .. members.Select(member => new XIUIRankingTeamMember.Entity
            {
                character =
                {
                    thumb = member.Thumbnail, rarity = member.Rarity, parameterValue = member.Level,
                    attributeIcon = member.Attribute,
                },
                memoryGem =
                    { thumb = member.GemThumbnail, rarity = member.GemRarity, parameterValue = member.GemLevel },
            }),
        ],
    };
}
