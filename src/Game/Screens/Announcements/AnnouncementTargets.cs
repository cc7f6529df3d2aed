/*
 * Finds the lottery shop or quest an announcement leads to and takes the name and closing time
 * from there. Both public lookups go through Find, and whatever it cannot resolve ends as an empty
 * text.
 */
namespace Tarnel;

/// <summary>Pictures hold no words: an announcement takes its name and its end from what it leads to.</summary>
public sealed class AnnouncementTargets(
    Masters masters, ReleaseRepository releases, LotteryShopRepository lotteryShops, MessageRepository messages)
{
    /// <summary>Empty where it leads to nothing with a name.</summary>
    public string NameOf(ModelLoginAnnouncement announcement) => Find(announcement)?.Name ?? "";

    public string CloseAtText(ModelLoginAnnouncement announcement) => Until(Find(announcement)?.CloseAt);

    /// <summary>
    /// Null and empty both give an empty text, so no "until" appears without a date.
    /// </summary>
    public string Until(string? closeAt) =>
        string.IsNullOrEmpty(closeAt) ? "" : messages.GetMessage("LoginBonus.Notice.Until", closeAt);

    private (string? Name, string? CloseAt)? Find(ModelLoginAnnouncement announcement) =>
        announcement.TransitionType switch
        {
            HomePackTransition.Lottery when masters.LotteryShop.Find(announcement.TargetId) is { } shop =>
                (shop.Name, lotteryShops.GetSync(shop.MasterLotteryShopId)?.CloseAtText),
            HomePackTransition.Quest when EpisodeOf(announcement.TargetId) is { } episode =>
                (episode.Name, releases.GetOrDefault(episode.ReleaseLabel)?.CloseAtText()),
            _ => null,
        };

    /// <summary>
    /// Quest targets are chapter ids, yet the name and release come from the episode around the
    /// chapter. A missing chapter or episode gives null.
    /// </summary>
    private MasterQuestEpisode? EpisodeOf(long chapterId) => masters.QuestChapter.Find(chapterId) is { } chapter
        ? masters.QuestEpisode.Find(chapter.MasterQuestEpisodeId)
        : null;
}
