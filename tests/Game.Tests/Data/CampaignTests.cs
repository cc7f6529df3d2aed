using Tarnel.Master;

namespace Tarnel.Tests.Data;

/// <summary>An event and a campaign in May; the event's results show from the start until the middle of June.</summary>
public sealed class CampaignTests() : DataFixture(
    """
    {
      "MasterRelease": [
        { "MasterReleaseId": 1, "ReleaseLabel": "release.default" },
        { "MasterReleaseId": 2, "ReleaseLabel": "may", "OpenAt": "2030/05/01", "CloseAt": "2030/06/01" },
        { "MasterReleaseId": 3, "ReleaseLabel": "results", "CloseAt": "2030/06/15" } ],
      "MasterEvent": [
        { "MasterEventId": 1, "MasterQuestEpisodeId": 8, "EventType": 3, "ReleaseLabel": "may",
          "ResultReleaseLabel": "results" } ],
      "MasterEventRankingScore": [
        { "MasterQuestEpisodeId": 9, "MasterQuestChapterId": 81, "PlayerDamageRatio": 1 },
        { "MasterQuestEpisodeId": 8, "MasterQuestChapterId": 81, "PlayerDamageRatio": 2500 } ],
      "MasterEquipmentCampaign": [
        { "MasterEquipmentCampaignId": 1, "ReleaseLabel": "unknown", "Ratio": 1 },
        { "MasterEquipmentCampaignId": 2, "ReleaseLabel": "may", "Ratio": 7500 } ]
    }
    """)
{
    [Theory]
    [InlineData("2030/05/15 12:00:00", true, false, 750_000)]
    [InlineData("2030/06/10 12:00:00", false, true, null)]
    [InlineData("2030/06/20 12:00:00", false, false, null)]
    public void They_follow_the_clock_without_a_new_load(string now, bool isPlayed, bool showsResults, int? cost)
    {
        var (events, campaigns) = (Loaded<EventRepository>(), Loaded<EquipmentCampaignRepository>());
        var ranking = events.GetEventByQuestEpisodeId(8)!;

        SetTime(now);

        Assert.Equal((isPlayed, showsResults), (events.HasActiveRankingEpisode(), ranking.IsResultActive));
        Assert.Equal(cost, campaigns.GetEquipmentCampaign()?.CalculateRequiredAmount(1_000_000));
        Assert.Equal([2500, 10000], new long[] { 81, 82 }.Select(ranking.GetRankingTotalPlayerTakenDamageRate));
    }

    [Theory]
    [InlineData(1500, 1000, 500)]
    [InlineData(1000, 1500, 0)]
    public void The_lines_of_a_score_add_up(int dealt, int taken, int points)
    {
        var row = new Struct.RankingScore
            { masterQuestChapterId = 82, enemyTotalDamage = dealt, characterTotalDamage = taken };
        var detail = new ModelRankingScore(row, Get<Masters>())
            .ToDetail(Loaded<EventRepository>().GetEventByQuestEpisodeId(8)!, logo: null, isSelf: true);
        Assert.Equal(points, detail.damageScore - detail.takenDamageScore);
    }
}
