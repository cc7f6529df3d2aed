/*
 * Marks home's menu entries as locked or open, counts what waits behind them, and plays the
 * unlocking of features just earned. UpdateFeatureLock has to run before UpdateBadge on the same
 * entity, because the mission badge depends on the lock state written there. UpdateFeatureUnlock
 * works later on the live view, and UpdateHomeGiftBadge refreshes a single badge without
 * rebuilding the rest.
 */
using static Tarnel.MasterTutorialIds;
using static VkoUI.XIUIBadge;
using static VkoUI.XIUIHomeMenuItem;

namespace Tarnel;

// What the entries say beside their names: that they are still locked, or that something waits there.
public sealed partial class HomeState
{
    private const double SecondsBeforeUnlock = 0.5;

    [Inject] private readonly MissionRepository _missionRepository = null!;
    [Inject] private readonly UserGiftRepository _userGiftRepository = null!;
    [Inject] private readonly QuestDomainService _questDomainService = null!;

    private void UpdateFeatureLock(UIHomeView.Entity entity)
    {
        entity.mission.tutorialState = StateOf(_featureLockService.IsMissionLocked());
        entity.equipment.tutorialState = StateOf(_featureLockService.IsBlackSmithLocked());
        entity.multiPlay.tutorialState = StateOf(_featureLockService.IsMultiLocked());

        static TutorialState StateOf(bool isLocked) => isLocked ? TutorialState.LOCK : TutorialState.COMPLETED;
    }

    /// <summary>Takes the lock off every entry whose tutorial has come far enough, one after the other.</summary>
    private async Task UpdateFeatureUnlock(CancellationToken visit)
    {
        (XIUIHomeMenuItem Entry, MasterTutorialIds Earned, MasterTutorialIds Shown)[] features =
        [
            (View.mission, DoneTutorialMissionStart, DoneTutorialMissionUnlocked),
            (View.equipment, DoneTutorialEquipmentEnd, DoneTutorialHomeBlackSmithUnlocked),
            (View.multiPlay, DoneTutorialEventEnd, DoneTutorialMultiUnlocked),
        ];
        var locks = _featureLockService;
        // An entry is due when its tutorial step is reached but its unlocking hasn't been shown,
        // as with DoneTutorialMissionStart unlocked and DoneTutorialMissionUnlocked still locked.
        // Releasing the second step in the loop keeps the entry from being due again.
        var due = Array.FindAll(features, feature => locks.IsUnlocked(feature.Earned) && locks.IsLocked(feature.Shown));
        if (due.Length == 0) return;

        // Touches stay locked through the whole series, and the finally block frees them even if a
        // wait throws.
        uiFade.LockTouch(true);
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
            if (uiFade.Exists()) uiFade.LockTouch(false);
        }
    }

    private void UpdateBadge(UIHomeView.Entity entity)
    {
        entity.quest.badge = BadgeOf(isNew: _questDomainService.IsUnConfirmQuest());
        entity.lottery.badge = BadgeOf(isNew: _readStateService.ExistsNewLottery);
        entity.shop.badge = BadgeOf(isNew: _readStateService.ExistsNewExchangeItem);
        entity.gift.badge = BadgeOf(_userGiftRepository.GetsSync().Count);
        entity.friend.badge = BadgeOf(_homeDomainService.GetReceiveFriendApplicationsCount());
        // A locked mission entry keeps the badge it has, and its missions aren't counted.
        if (entity.mission.tutorialState == TutorialState.LOCK) return;
        var cleared = _missionRepository.GetClearedMission(_bingoMissionRepository.FindActive());
        entity.mission.badge = BadgeOf(cleared.Count, _readStateService.ExistsNewMission());
    }

    /// <summary>
    /// The new badge goes into the entity as well as the view, so the two stay in step.
    /// </summary>
    private void UpdateHomeGiftBadge() =>
        View.gift.badge.Set(View.entity.gift.badge = BadgeOf(_userGiftRepository.GetsSync().Count));

    /// <summary>
    /// A count wins over the mark for news: 3 with isNew shows the number 3, 0 with isNew shows the
    /// exclamation mark, and 0 alone shows nothing.
    /// </summary>
    private static XIUIBadge.Entity BadgeOf(int count = 0, bool isNew = false) => new()
    {
        badgeValue = count,
        badgeType = count > 0 ? BadgeType.VALUE : isNew ? BadgeType.EXCLAMATION_MARK : BadgeType.NONE,
    };
}
