namespace Tarnel.Repositories;

public sealed class QuestCampaignRepository : LocalRepository<long, MasterQuestCampaign, ModelQuestCampaign>
{
    /// <summary>Those that run now, the one that opened last first.</summary>
    public ModelQuestCampaign[] GetQuestCampaigns() =>
        [.. GetsSync(campaign => campaign.IsActive).OrderByDescending(campaign => campaign.OpenDateTimeSeconds)];

    /// <summary>Either id will do.</summary>
    public ModelQuestCampaign? GetQuestCampaign(long episodeId, long chapterId) => Array.Find(
        GetQuestCampaigns(), some => some.MasterQuestEpisodeId == episodeId || some.MasterQuestChapterId == chapterId);

    /// <summary>What a run of the chapter costs at present.</summary>
    public int GetConsumeStamina(MasterQuestChapter chapter) =>
        GetQuestCampaign(chapter.MasterQuestEpisodeId, chapter.MasterQuestChapterId)
            ?.CalculateConsumeStamina(chapter.ConsumeStamina) ?? chapter.ConsumeStamina;

    protected override IEnumerable<MasterQuestCampaign> Rows() => Masters.QuestCampaign.DataList;
    protected override ModelQuestCampaign Build(MasterQuestCampaign row) => new(row, Releases.Of(row.ReleaseLabel));
    protected override long KeyOf(ModelQuestCampaign model) => model.MasterQuestCampaignId;
}
