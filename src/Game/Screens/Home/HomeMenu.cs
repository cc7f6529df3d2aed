using static Tarnel.CharacterSelectionConfig;
using static Tarnel.MasterTutorialIds;
using static Tarnel.MemoryGemSelectionConfig;
using static VkoUI.XIUIBadge;
using static VkoUI.XIUIHomeMenuItem;
using GameMode = VkoUI.UIBattleConstant.GameMode;

namespace Tarnel;

/// <summary>
/// Where the entries of the menus lead, and what they say beside their names: that they are still locked, or that
/// something waits there.
/// </summary>
public sealed class HomeMenu : HomePart
{
    private const double SecondsBeforeUnlock = 0.5;

    [Inject] private readonly BingoMissionRepository _bingoMissionRepository = null!;
    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly UserGiftRepository _userGiftRepository = null!;
    [Inject] private readonly HomeDomainService _homeDomainService = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;
    [Inject] private readonly ReadStateService _readStateService = null!;
    [Inject] private readonly UIFade _uiFade = null!;

    public override IEnumerable<IRepository> Repositories =>
        [_bingoMissionRepository, _missionRepository, _userGiftRepository];

    public void Fill(UIHomeView.Entity entity)
    {
        UpdateFeatureLock(entity);
        UpdateBadge(entity);
        entity.quest.button.onClick = () => GoToQuests(QuestViewType.EpisodeSelect);
        entity.multiPlay.button.onClick = GoToMulti;
        entity.formation.button.onClick = () => Screen.Leave(Screen.partyFormationState, UIIndex.FormationTop);
        entity.character.button.onClick = GoToCharacters;
        entity.equipment.button.onClick = GoToBlacksmith;
        entity.memoryGem.button.onClick = GoToMemoryGems;
        entity.lottery.button.onClick = () => Screen.Leave(Screen.lotteryState, UIIndex.Lottery);
        entity.shop.button.onClick = GoToShop;
        entity.mission.button.onClick = GoToMissions;
        entity.gift.button.onClick = () => Screen.Leave(Screen.presentBoxState);
        entity.friend.button.onClick = () => Screen.Leave(Screen.friendState);
        entity.information.button.onClick = () => Screen.OpenNews(AnnouncementService.GetNoticeUrl);
        entity.niconico.button.onClick = AskToOpenVideoLink;
        entity.displayNiconicoMenu = AnnouncementService.GetNicoNicoLinkUrl.Length > 0;
    }

    public void GoToQuests(QuestViewType view) => Screen.Leave(Screen.questState, UIIndex.QuestTop, () =>
    {
        userInfo.ChangeQuestMode(GameMode.SINGLE);
        userInfo.currentQuestInfo.Show(view);
    });

    private void GoToMulti()
    {
        if (locks.IsMultiLocked())
            OpenConditionsModal(locks.EventLockQuest(), "Feature.Multi");
        else
            Screen.Leave(Screen.multiState, prepare: () => userInfo.ChangeQuestMode(GameMode.MULTI));
    }

    private void GoToCharacters() => Screen.Leave(Screen.characterState, prepare: () =>
        Screen.HandOn(new CharacterSelectionConfig { SelectionType = CharacterSelectionType.Detail }));

    private void GoToMemoryGems() => Screen.Leave(Screen.memoryGemState, prepare: () =>
        Screen.HandOn(new MemoryGemSelectionConfig { SelectionType = MemoryGemSelectionType.Refine }));

    private void GoToShop() =>
        Screen.Leave(Screen.shopState, UIIndex.ShopTop, () => Screen.HandOn(new ShopConfig()));

    private void GoToBlacksmith()
    {
        if (locks.IsEquipmentChangeLocked())
            OpenConditionsModal(locks.EquipmentLockQuest(), "Feature.Blacksmith");
        else
            Screen.Leave(Screen.blacksmithState, UIIndex.BlacksmithTop);
    }

    private void GoToMissions()
    {
        var missions = userInfo.currentMissionInfo;
        if (locks.IsMissionLocked())
            OpenConditionsModal(locks.MissionLockQuest(), "Feature.Mission");
        else
            Screen.Leave(Screen.missionState, UIIndex.Mission, () => missions.OpenAt(MissionCategory.Daily));
    }

    private void AskToOpenVideoLink() => dialogs.Open(
        texts.Confirm(), texts.GetMessage("Other.NiconicoLaunchConfirmMessage"),
        texts.Yes(), texts.No(), topLevelModal: true,
        onPositiveAfterClosed: () => Browser.OpenURL(AnnouncementService.GetNicoNicoLinkUrl));

    private void UpdateFeatureLock(UIHomeView.Entity entity)
    {
        entity.mission.tutorialState = StateOf(locks.IsMissionLocked());
        entity.equipment.tutorialState = StateOf(locks.IsBlackSmithLocked());
        entity.multiPlay.tutorialState = StateOf(locks.IsMultiLocked());

        static TutorialState StateOf(bool isLocked) => isLocked ? TutorialState.LOCK : TutorialState.COMPLETED;
    }

    /// <summary>Takes the lock off every entry whose tutorial has come far enough, one after the other.</summary>
    public async Task UpdateFeatureUnlock(CancellationToken visit)
    {
        (XIUIHomeMenuItem Entry, MasterTutorialIds Earned, MasterTutorialIds Shown)[] features =
        [
            (View.mission, DoneTutorialMissionStart, DoneTutorialMissionUnlocked),
            (View.equipment, DoneTutorialEquipmentEnd, DoneTutorialHomeBlackSmithUnlocked),
            (View.multiPlay, DoneTutorialEventEnd, DoneTutorialMultiUnlocked),
        ];
        var due = Array.FindAll(features, feature => locks.IsUnlocked(feature.Earned) && locks.IsLocked(feature.Shown));
        if (due.Length == 0) return;

        _uiFade.LockTouch(true);
        try
        {
            foreach (var (entry, _, shown) in due)
            {
                await Wait.Seconds(SecondsBeforeUnlock).During(visit);
                await entry.Unlock().During(visit);

                // It must open from now on, not only when the server has answered.
                locks.Release(shown);
                locks.ReadTutorial(shown);
            }
        }
        finally
        {
            if (_uiFade.Exists()) _uiFade.LockTouch(false);
        }
    }

    private void UpdateBadge(UIHomeView.Entity entity)
    {
        entity.quest.badge = BadgeOf(isNew: _questDomainService.IsUnConfirmQuest());
        entity.lottery.badge = BadgeOf(isNew: _readStateService.ExistsNewLottery);
        entity.shop.badge = BadgeOf(isNew: _readStateService.ExistsNewExchangeItem);
        entity.gift.badge = BadgeOf(_userGiftRepository.GetsSync().Count);
        entity.friend.badge = BadgeOf(_homeDomainService.GetReceiveFriendApplicationsCount());
        if (entity.mission.tutorialState == TutorialState.LOCK) return;
        var cleared = _missionRepository.GetClearedMission(_bingoMissionRepository.FindActive());
        entity.mission.badge = BadgeOf(cleared.Count, _readStateService.ExistsNewMission());
    }

    public void UpdateHomeGiftBadge() =>
        View.gift.badge.Set(View.entity.gift.badge = BadgeOf(_userGiftRepository.GetsSync().Count));

    private static XIUIBadge.Entity BadgeOf(int count = 0, bool isNew = false) => new()
    {
        badgeValue = count,
        badgeType = count > 0 ? BadgeType.VALUE : isNew ? BadgeType.EXCLAMATION_MARK : BadgeType.NONE,
    };
}
