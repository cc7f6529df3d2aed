namespace Tarnel;

/// <summary>Published to go to another screen. Whoever opens that one lets it begin.</summary>
public sealed class OutGameTransition
{
    /// <summary>Screens that need choices which only the way to them makes.</summary>
    private static readonly UIIndex[] Unprepared =
    [
        UIIndex.QuestSortiePartyBuild, UIIndex.QuestSortieEquipmentChange, UIIndex.CharacterCollection,
        UIIndex.CharacterSell, UIIndex.CharacterFavoriteCollection, UIIndex.TowerQuestSortie, UIIndex.TowerExchangeShop,
        UIIndex.AbyssQuestSortie, UIIndex.AbyssExchangeShop,
    ];

    private readonly UserInfo? _userInfo;

    public OutGameTransition(UIIndex index, UserInfo? userInfo = null)
    {
        (this.index, _userInfo) = (index, userInfo);
        if (index is UIIndex.None or > UIIndex.Mission and <= UIIndex.Init
            or >= UIIndex.MultiWaitingRoom and <= UIIndex.MultiPartyBuild
            or >= UIIndex.SupportFormationCharacterCollection and <= UIIndex.PartyBuild
            || Unprepared.Contains(index))
            DefaultLogger.LogWarning("[OutGameTransition] Not Found UIIndex Case");
    }

    public UIIndex index { get; }

    /// <summary>Puts the shared record, if it was given one, into the mode of the screen that is now opened.</summary>
    public void Begin()
    {
        switch (index)
        {
            case UIIndex.QuestEpisodeSelect or UIIndex.Tower or UIIndex.Abyss or UIIndex.QuestTop:
                _userInfo?.ChangeQuestMode(UIBattleConstant.GameMode.SINGLE);
                break;
            case UIIndex.MultiTop:
                _userInfo?.ChangeQuestMode(UIBattleConstant.GameMode.MULTI);
                break;
            case UIIndex.Profile:
                _userInfo?.profileInfo.ShowOwn();
                break;
            case UIIndex.Mission:
                _userInfo?.currentMissionInfo.OpenAt(MissionCategory.Daily);
                break;
        }
    }
}
