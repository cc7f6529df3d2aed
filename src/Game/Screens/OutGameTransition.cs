namespace Tarnel;

/// <summary>Published to go to another screen. Making it puts the shared record into the mode of that screen.</summary>
public sealed class OutGameTransition
{
    /// <summary>Screens that need choices which only the way to them makes.</summary>
    private static readonly UIIndex[] Unprepared =
    [
        UIIndex.QuestSortiePartyBuild, UIIndex.QuestSortieEquipmentChange, UIIndex.CharacterCollection,
        UIIndex.CharacterSell, UIIndex.CharacterFavoriteCollection, UIIndex.TowerQuestSortie, UIIndex.TowerExchangeShop,
        UIIndex.AbyssQuestSortie, UIIndex.AbyssExchangeShop,
    ];

    public OutGameTransition(UIIndex index, UserInfo? userInfo = null)
    {
        this.index = index;
        switch (index)
        {
            case UIIndex.QuestEpisodeSelect or UIIndex.Tower or UIIndex.Abyss or UIIndex.QuestTop:
                userInfo?.ChangeQuestMode(UIBattleConstant.GameMode.SINGLE);
                break;
            case UIIndex.MultiTop:
                userInfo?.ChangeQuestMode(UIBattleConstant.GameMode.MULTI);
                break;
            case UIIndex.Profile:
                userInfo?.profileInfo.isSelf = true;
                break;
            case UIIndex.Mission:
                userInfo?.currentMissionInfo.MissionCategory = MissionCategory.Daily;
                break;
            case < UIIndex.Title or > UIIndex.Mission:
            case >= UIIndex.MultiWaitingRoom and <= UIIndex.MultiPartyBuild:
            case >= UIIndex.SupportFormationCharacterCollection and <= UIIndex.PartyBuild:
            case var _ when Unprepared.Contains(index):
                DefaultLogger.LogWarning("[OutGameTransition] Not Found UIIndex Case");
                break;
        }
    }

    public UIIndex index { get; }
}
