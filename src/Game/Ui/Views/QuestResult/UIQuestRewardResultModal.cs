/*
 * Lists what a first clear and the missions of a quest give, and stamps what has been achieved.
 * OnSet builds the state before the new stamps, and StampAsync then plays those in turn: the first
 * clear, the given missions, and the reward for having them all. StampAsync relies on what OnSet
 * has shown and on a filled mission list. The rows and thumbnails below do the stamping, and a row
 * keeps its state in its entity's achievement number.
 */
using static VkoUI.UISoundPlayer;

namespace VkoUI;

/// <summary>
/// What the first clear and the missions of a quest give, with a stamp on all that is had. What was had before is pale.
/// </summary>
public sealed partial class UIQuestRewardResultModal : UIModalBase
{
    [Part] public readonly XIUIText firstTimeItemAmount;
    [Part] public readonly XIUIQuestRewardResultThumbnail firstTimeReward;
    [Part] public readonly XIUIQuestRewardResultItemList missionsList;
    [Part] public readonly XIUIQuestRewardResultItem allCompleteReward;
    [Part] public readonly XIUIButtonExtends okButton;

    [Field] private readonly SceneObject _touchDisabler, _missions, _firstClear;
    [Field] private readonly float _nextItemWaitTime = 0.35f;

    /// <summary>
    /// The list pattern makes a null or empty list count as not achieved; All alone would be true
    /// for an empty one.
    /// </summary>
    private bool AreAllAchieved => entity.missionsList is [_, ..] all && all.All(mission => mission.achievement == 1);

    public override void OnSet()
    {
        _firstClear.ActiveSelf = !string.IsNullOrEmpty(entity.firstTimeItemAmount);
        foreach (var part in new[] { firstTimeReward.Object, firstTimeItemAmount.Object })
        {
            part.GetOrAdd<CanvasGroup>().Alpha =
                entity.hadFirstTimeReward ? XIUIQuestResultFirstClearReward.HadBeforeAlpha : 1;
        }
        _missions.ActiveSelf = entity.missionsList is [_, ..];
        firstTimeReward.SetAlreadyStamp(entity.firstTimeRewardAlreadyStamped);
        allCompleteReward.SetActive(!string.IsNullOrEmpty(entity.allCompleteReward.itemAmount));
        // Shows the stamp from the start if the missions were all achieved already; otherwise
        // StampAsync may add it.
        allCompleteReward.SetAchieved(AreAllAchieved);
    }

    public void SetTapDisabled(bool isDisabled) => _touchDisabler.ActiveSelf = isDisabled;

    /// <summary>Stamps what is new, and takes no taps meanwhile.</summary>
    /// <param name="indexList">The missions that this run has achieved.</param>
    public async Task StampAsync(IReadOnlyList<int> indexList)
    {
        SetTapDisabled(true);
        if (_firstClear.ActiveSelf && !entity.firstTimeRewardAlreadyStamped)
            await Pause(firstTimeReward.PlayStampAnimation);
        // The numbers are positions in the mission list, so they must be in its range.
        foreach (var index in indexList) await Pause(missionsList.list[index].AchievedMission);
        // Needs a new mission, so a set that was complete before isn't stamped again. The
        // achievements are read after the stamps above, which count here only if the rows work on
        // the same entity objects as the modal's list.
        if (indexList.Count > 0 && AreAllAchieved) await Pause(allCompleteReward.AchievedMission);
        SetTapDisabled(false);

        // Stamps at once and waits afterwards, so three stamps take about 3 × 0.35 = 1.05 s before
        // taps are taken again.
        Task Pause(Action stamp)
        {
            stamp();
            return Wait.Seconds(_nextItemWaitTime, Object.Lifetime);
        }
    }

    public partial class Entity
    {
        /// <summary>Whether its stamp is there at once: it was had before, or the result has just told it.</summary>
        public bool firstTimeRewardAlreadyStamped;

        /// <summary>Whether an earlier clear has brought it.</summary>
        public bool hadFirstTimeReward;
    }
}

public sealed class XIUIQuestRewardResultItemList
    : XIUIDataListBase<XIUIQuestRewardResultItem, XIUIQuestRewardResultItem.Entity>;

public sealed partial class XIUIQuestRewardResultItem : XIUICustomBase
{
    [Part] public readonly XIUIText description, itemAmount;
    [Part] public readonly XIUIQuestRewardResultThumbnail reward;

    [Field] private readonly XIUIImageChanger _achieveIcon;

    /// <summary>
    /// Only 1 counts as achieved, and SetAchieved writes the number back as 1 or 0, so a 2 would
    /// become 0.
    /// </summary>
    public override void OnSet() => SetAchieved(entity.achievement == 1);

    public void SetAchieved(bool isAchieved)
    {
        _achieveIcon.Set(entity.achievement = isAchieved ? 1 : 0);
        reward.SetAlreadyStamp(isAchieved);
        Get<CanvasGroup>()!.Alpha = isAchieved ? XIUIQuestResultFirstClearReward.HadBeforeAlpha : 1;
    }

    public void AchievedMission()
    {
        SetAchieved(true);
        // Undoes the paling that SetAchieved has just applied: pale stands for what was had
        // before, and this one is new.
        Get<CanvasGroup>()!.Alpha = 1;
        Play(SEList.RESULT_MISSION_COMPLETE);
        Get<ClipPlayer>()?.Play("Achieved");
        reward.PlayStampAnimation();
    }

    public partial class Entity
    {
        /// <summary>1 for one that is achieved.</summary>
        public int achievement;
    }
}

public sealed partial class XIUIQuestRewardResultThumbnail : XIUICustomBase
{
    [Part] public readonly XIUIThumbnail reward;

    [Field] private readonly ClipPlayer _stamp;

    public void SetAlreadyStamp(bool alreadyStamped) => _stamp.SetActive(alreadyStamped);

    public void PlayStampAnimation()
    {
        // The stamp may still be hidden by SetAlreadyStamp, so it is switched on before its clip
        // plays.
        SetAlreadyStamp(true);
        _stamp.Play("In");
        Play(SEList.RESULT_NEW_ITEM01);
    }
}
