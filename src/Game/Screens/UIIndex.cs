namespace Tarnel.Models;

/// <summary>
/// Every screen outside of battles, by the number that the game keeps for it. A new one comes last, and has the name of
/// its node in the screens' graph.
/// </summary>
public enum UIIndex
{
    None, Title, Home,
    QuestEpisodeSelect, QuestChapterSelect, QuestSortie, QuestSortiePartyBuild, QuestSortieEquipmentChange,
    MultiTop, MultiSortie, MultiWaitingRoom, MultiPartyFormation, MultiQuestEpisodeSelect, MultiQuestChapterSelect,
    MultiTower, MultiPartyBuild,
    PartyFormation, EquipmentChangeCharacterCollection, SupportFormation, SupportFormationCharacterCollection,
    SupportFormationMemoryGemCollection, SupportFormationEquipmentChange, PartyBuild,
    CharacterDetail, CharacterCollection, CharacterRefine, CharacterRefineCollection, CharacterEvolve,
    CharacterLimitBreak, CharacterAwake, CharacterSell, CharacterFavoriteCollection, AumraBoardRefine,
    AumraBoardRefineCollection,
    Tower, TowerQuestSortie, TowerExchangeShop, Abyss, AbyssQuestSortie, AbyssExchangeShop,
    Lottery, PresentBox, ItemCollection, Friend, FriendInvitationTop, Profile, Expedition,
    QuestTop, FormationTop, RefineTop, BlacksmithTop, ShopTop, ExchangeShop, Mission, ChatSetting,
    MemoryGemDetail, MemoryGemCollection, MemoryGemRefineCollection, MemoryGemRefine, MemoryGemLimitBreak,
    MemoryGemSell,
    IdentityList, IdentityDetailList, EquipmentRefine, EquipmentSell,
    Login, SkipLoginBonusHome, SkipFormationTopParty, SkipRefineTopCharacterCollection,

    /// <summary>Starts over from the title, with nothing kept of the run.</summary>
    Init,
}
