/*
 * Joins a campaign's row with the release that says when it runs, and works out the reduced
 * stamina cost.
 */
namespace Tarnel.Models;

/// <summary>For a time, an episode or a chapter costs less or gives more. Ratios are in ten-thousandths.</summary>
public sealed class ModelQuestCampaign(MasterQuestCampaign master, ModelRelease release)
{
    public string ReleaseLabel => release.ReleaseLabel;
    public long MasterQuestCampaignId => master.MasterQuestCampaignId;
    public long MasterQuestEpisodeId => master.MasterQuestEpisodeId;
    public long MasterQuestChapterId => master.MasterQuestChapterId;
    public int ConsumeStaminaRatio => master.ConsumeStaminaRatio;
    public int RewardCharacterExpRatio => master.RewardCharacterExpRatio;
    public int RewardGoldRatio => master.RewardGoldRatio;
    public string Message => master.Message;
    /// <summary>
    /// Read once when the model is made, unlike IsActive; QuestCampaignRepository sorts by it.
    /// </summary>
    public long OpenDateTimeSeconds { get; } = release.OpenDateTimeOffset().ToUnixTimeSeconds();
    public bool IsActive => release.IsActive();

    /// <summary>
    /// A cost of 10 at a ratio of 5000 becomes 5.
    /// </summary>
    public int CalculateConsumeStamina(int cost) => Ratios.Share(cost, ConsumeStaminaRatio);
}
