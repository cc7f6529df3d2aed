/*
 * Joins a campaign's master row with the release that says when it runs.
 */
namespace Tarnel.Models;

/// <summary>A time in which the blacksmith charges less.</summary>
public sealed class ModelEquipmentCampaign(MasterEquipmentCampaign master, ModelRelease? release)
{
    public long MasterQuestCampaignId => master.MasterEquipmentCampaignId;
    public string? ReleaseLabel => master.ReleaseLabel;
    public int Ratio => master.Ratio;
    public string Message => master.Message;
    /// <summary>
    /// Without a release it never runs.
    /// </summary>
    public bool IsActive => release?.IsActive() ?? false;

    /// <summary>
    /// The share is itself the new amount; it isn't subtracted from the old one.
    /// </summary>
    public int CalculateRequiredAmount(int requiredAmount) => Ratios.Share(requiredAmount, Ratio);
}
