using Tarnel.Battle;

namespace Tarnel;

/// <summary>Starts a quest from any screen of the village, as its sortie would.</summary>
public sealed class QuickBattle(UserInfo userInfo, QuestDomainService quests, UserStatusRepository status, UIFade fade)
{
    /// <summary>Ends when the village is being left.</summary>
    public async Task StartAsync(long chapterId)
    {
        var (quest, village) = (userInfo.currentQuestInfo, World.Current.Scenes.All<OutGameState>().Single());
        await quests.SetupQuestInfo(chapterId);
        await quest.LoadQuestEnemiesAsync();
        userInfo.currentPartyInfo.selectedIndex = status.GetUserStatus().userStatus.partyId;
        await quests.RequestQuestStartAsync(chapterId, quest.GetQuestAllEnemies(), null, null, isRetry: false);
        await fade.CoverAsync(village.Object.Lifetime);
        village.GoToBattle();
    }
}
