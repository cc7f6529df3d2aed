/*
 * Wires the buttons of home's menu to their destinations. SetCallback assigns the handlers; most
 * end in Leave, which covers the screen, records the hero's place, prepares shared state and then
 * follows the link. Entries that can be locked check this first and open a notice instead, leaving
 * home as it is. The doors of the square and the offers use Leave as well, so one departure blocks
 * the others, whichever way it was started.
 */
using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MemoryGemSelectionConfig;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

// Where the entries of the menus lead.
public sealed partial class HomeState
{
    [Field] private readonly StateLink? questState = null, multiState = null, partyFormationState = null;
    [Field] private readonly StateLink? characterState = null, equipmentRefineState = null, memoryGemState = null;
    [Field] private readonly StateLink? lotteryState = null, shopState = null, missionState = null;
    [Field] private readonly StateLink? presentBoxState = null, friendState = null;

    [Inject] private readonly QuestChapterRepository _questRepository = null!;

    /// <summary>
    /// Set by the first Leave; ShowNoticesAsync also reads it, to hold back notices once the player
    /// is on his way.
    /// </summary>
    private bool _isLeaving;

    private void SetCallback(UIHomeView.Entity entity)
    {
        // The button opens the episode selection, whereas the quest door in the square opens the
        // chapter selection.
        entity.quest.button.onClick = () => GoToQuests(QuestViewType.EpisodeSelect);
        entity.multiPlay.button.onClick = GoToMulti;
        entity.formation.button.onClick = () => Leave(partyFormationState, UIIndex.FormationTop);
        entity.character.button.onClick = GoToCharacters;
        entity.equipment.button.onClick = GoToBlacksmith;
        entity.memoryGem.button.onClick = GoToMemoryGems;
        entity.lottery.button.onClick = () => Leave(lotteryState, UIIndex.Lottery);
        entity.shop.button.onClick = GoToShop;
        entity.mission.button.onClick = GoToMissions;
        entity.gift.button.onClick = () => Leave(presentBoxState);
        entity.friend.button.onClick = () => Leave(friendState);
        entity.information.button.onClick = () => OpenNews(AnnouncementService.GetNoticeUrl);
        entity.niconico.button.onClick = AskToOpenVideoLink;
        // Without a link address the entry isn't displayed.
        entity.displayNiconicoMenu = AnnouncementService.GetNicoNicoLinkUrl.Length > 0;
    }

    /// <summary>Covers the screen and follows the link. Only the first of a visit counts.</summary>
    /// <param name="place">What the hero stands before when the player comes back.</param>
    /// <param name="prepare">Tells the next screen what to show.</param>
    private void Leave(StateLink? link, UIIndex place = UIIndex.None, Action? prepare = null)
    {
        // A second tap during the fade is dropped, along with its place and its preparation.
        if (_isLeaving) return;
        _isLeaving = true;
        Guard(async visit =>
        {
            // The order matters: nothing changes until the screen is covered, and place and
            // preparation are written before the link is followed, so that the next screen finds
            // them. The default place, None, also overwrites an older one.
            await uiFade.FadeOutAsync(visit);
            _userInfo.currentUIInfo.HomeCharacterPositionIndex = place;
            prepare?.Invoke();
            Follow(link);
        });
    }

    /// <summary>
    /// The quest mode is shared with multiplayer, which sets it to MULTI, so it is put back to
    /// SINGLE here.
    /// </summary>
    private void GoToQuests(QuestViewType view) => Leave(questState, UIIndex.QuestTop, () =>
    {
        _userInfo.ChangeQuestMode(GameMode.SINGLE);
        _userInfo.currentQuestInfo.CurrentQuestViewType = view;
    });

    private void GoToMulti()
    {
        if (_featureLockService.IsMultiLocked())
            OpenConditionsModal(_featureLockService.EventLockQuest(), "Feature.Multi");
        else
            Leave(multiState, prepare: () => _userInfo.ChangeQuestMode(GameMode.MULTI));
    }

    /// <summary>
    /// The configuration is bound only after the fade, just before the character screen is entered,
    /// so a dropped tap binds nothing.
    /// </summary>
    private void GoToCharacters() => Leave(characterState, prepare: () =>
        GameServices.Rebind(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Detail }));

    private void GoToMemoryGems() => Leave(memoryGemState, prepare: () =>
        GameServices.Rebind(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.Refine }));

    private void GoToShop() => Leave(shopState, UIIndex.ShopTop, () => container.RebindInstance(new ShopConfig()));

    /// <summary>The equipment tutorial leads through here, so the entry opens before it loses its lock.</summary>
    private void GoToBlacksmith()
    {
        // The lock drawn on the entry comes from IsBlackSmithLocked, a separate check; replacing
        // this one with it would shut the way the tutorial needs.
        if (_featureLockService.IsEquipmentChangeLocked())
            OpenConditionsModal(_featureLockService.EquipmentLockQuest(), "Feature.Blacksmith");
        else
            Leave(equipmentRefineState, UIIndex.RefineTop);
    }

    private void GoToMissions()
    {
        var missions = _userInfo.currentMissionInfo;
        if (_featureLockService.IsMissionLocked())
            OpenConditionsModal(_featureLockService.MissionLockQuest(), "Feature.Mission");
        else
            Leave(missionState, UIIndex.Mission, () => missions.MissionCategory = MissionCategory.Daily);
    }

    /// <summary>
    /// Returns the modal so that EnterAsync can wait for it to close; the menu handlers don't wait.
    /// </summary>
    private SubStateModule OpenConditionsModal(long lockQuest, string feature) => _dialogs.Tell(
        this, "General.Notice", _featureLockService.ConditionMessage(lockQuest, feature), "General.Close");

    /// <summary>
    /// The browser opens only after a yes, once the dialog has closed.
    /// </summary>
    private void AskToOpenVideoLink() => _dialogs.Open(
        _messageRepository.Confirm(), _messageRepository.GetMessage("Other.NiconicoLaunchConfirmMessage"),
        _messageRepository.Yes(), _messageRepository.No(), topLevelModal: true,
        onPositiveAfterClosed: () => Browser.OpenURL(AnnouncementService.GetNicoNicoLinkUrl));
}
