/*
 * Builds campaign models from the master table and finds the running one among them.
 */
namespace Tarnel.Repositories;

public sealed class EquipmentCampaignRepository : LocalRepository<long, MasterEquipmentCampaign, ModelEquipmentCampaign>
{
    /// <summary>The first that is running now.</summary>
    public ModelEquipmentCampaign? GetEquipmentCampaign() => GetSync(campaign => campaign.IsActive);

    protected override IEnumerable<MasterEquipmentCampaign> Rows() => Masters.EquipmentCampaign.DataList;
    protected override long KeyOf(ModelEquipmentCampaign model) => model.MasterQuestCampaignId;

    /// <summary>
    /// The release may be null; the model then answers false to IsActive, so GetEquipmentCampaign
    /// passes it over.
    /// </summary>
    protected override ModelEquipmentCampaign Build(MasterEquipmentCampaign row) =>
        new(row, Releases.GetOrDefault(row.ReleaseLabel));
}
