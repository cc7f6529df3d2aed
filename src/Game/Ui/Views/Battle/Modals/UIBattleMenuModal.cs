/*
 * Fills the pause menu from its entity and passes each change of an option on to a callback held
 * there. OnFirstSet shows the options, opens the quest page and wires the switches, while OnSet
 * works out anew what the kind of quest allows: chapter, missions, clear time, drops and the look
 * of the retry button. ShowPage swaps the two pages. SetReset can refill the options later from
 * another record without touching the rest.
 */
using static VkoUI.XIUIQuestStartButton;

namespace VkoUI;

/// <summary>The pause menu: a page about the quest, and one of options.</summary>
public sealed partial class UIBattleMenuModal : UIClassBase
{
    [Part] public readonly XIUIModalWindow modal_window;
    [Part] public readonly XIUIButtonExtends closeButton, battleInfoButton, battleSettingButton;
    [Part<UIQuestConstant.Difficulty>] private readonly XIUIFrame difficulty;
    [Part<int>] private readonly XIUIText recommendCombatPower, recommendCombatPowerReachedCount;
    [Part] private readonly XIUIQuestChapter chapter;
    [Part] private readonly XIUIText questTitle;
    [Part] private readonly XIUIBattleMenuQuestMissionList questMissionList;
    [Part] private readonly XIUIBattleMenuClearTime clearTime;
    [Part] private readonly XIUIThumbnailVirtualScrollView dropItemScrollView;
    [Part] public readonly XIUISlider slider;
    [Part] public readonly XIUIButtonExtends resetButton, retiredButton, guestListButton;
    [Part] public readonly XIUIQuestStartButton challengeAgainButton;
    [Field] private readonly UIControlsSwitchSelector _cameraPosition, _specialAttackCutIn, _elementAttackCutIn;
    [Field] private readonly UIControlsSwitchSelector _attackByTapScreen;
    [Field] private readonly SceneObject _infoPage, _settingsPage, _emptyDrops, _emptyMissions, _emptyClearTime;
    [Field] private readonly XIUIImageChanger _allMissions;
    [Field] private readonly CanvasGroup _zoom;
    [Field] private readonly Sprite? _abyssSortieIcon = null;

    public override void OnSet()
    {
        // Setting a button replaces what it calls.
        battleInfoButton.OnClick += () => ShowPage(isInfo: true);
        battleSettingButton.OnClick += () => ShowPage(isInfo: false);
        var isAbyss = entity.questContentType == UIQuestConstant.QuestContentType.ABYSS;
        // An abyss quest counts as having no missions, whatever the entity holds. A null list
        // becomes an empty one, so the length checks below need no test for null.
        var missions = isAbyss ? [] : entity.questMissionList ?? [];
        chapter.Object.ActiveSelf = !isAbyss;
        _emptyClearTime.ActiveSelf = isAbyss || entity.isLotteryTrial;
        // The clear time is the exact opposite of its empty notice, so one of the two is always
        // on.
        clearTime.Object.ActiveSelf = !_emptyClearTime.ActiveSelf;
        // A fight with borrowed people suggests no power.
        recommendCombatPower.Object.Parent!.ActiveSelf = entity.recommendCombatPower > 0;
        questMissionList.Object.ActiveSelf = _allMissions.Object.ActiveSelf = missions.Length > 0;
        _emptyMissions.ActiveSelf = missions.Length == 0;
        // All() is true for an empty list, so the length is tested first to keep the mark off when
        // there are no missions. Icons 1, 1, 1 set it; 1, 0, 1 don't.
        _allMissions.Set(missions.Length > 0 && missions.All(mission => mission.achieveIcon == 1));
        // The pattern matches only a list with at least one entry, so null and empty both bring up
        // the notice.
        _emptyDrops.ActiveSelf = entity.dropItemScrollView is not { Length: > 0 };
        challengeAgainButton.SetAmountLayoutType(
            isAbyss ? AmountLayoutType.RIGHT_AMOUNT : AmountLayoutType.BOTH_AMOUNTS);
        challengeAgainButton.SetConsumeIconForce(isAbyss ? _abyssSortieIcon : null);
    }

    /// <summary>Shows the options of the record anew, and nothing else.</summary>
    public void SetReset(Entity reset)
    {
        slider.Set(reset.slider);
        _cameraPosition.SetSelected(reset.isCameraPosition);
        _specialAttackCutIn.SetSelected(reset.isSpecialAttackCutIn);
        _elementAttackCutIn.SetSelected(reset.isElementAttackCutIn);
        _attackByTapScreen.SetSelected(reset.isAttackByTapScreen);
        // Set straight from the record, because on the first call the switch has no handler yet
        // that could bring the zoom in line with the camera option.
        SetSliderInteractable(reset.isCameraPosition);
    }

    /// <summary>
    /// Both change together: when off, the zoom stays visible at 0.35 opacity but takes no touches.
    /// </summary>
    public void SetSliderInteractable(bool isInteractable) =>
        (_zoom.Alpha, _zoom.BlocksTouches) = (isInteractable ? 1 : 0.35f, isInteractable);

    protected override void OnFirstSet()
    {
        // The options are filled here and not in OnSet, so a later set leaves alone what the
        // player has switched. It comes before the handlers are assigned, so that filling the
        // switches can't call back into the game.
        SetReset(entity);
        ShowPage(isInfo: true);
        // The zoom is adjusted before the callback runs. The callback is looked up in the entity
        // at each switch, so one that is assigned later still counts.
        _cameraPosition.onSwitch = () =>
        {
            SetSliderInteractable(_cameraPosition.isOn);
            entity.onCameraPositionSwitch?.Invoke(_cameraPosition.isOn);
        };
        _specialAttackCutIn.onSwitch = () => entity.onSpecialAttackCutInSwitch?.Invoke(_specialAttackCutIn.isOn);
        _elementAttackCutIn.onSwitch = () => entity.onElementAttackCutInSwitch?.Invoke(_elementAttackCutIn.isOn);
        _attackByTapScreen.onSwitch = () => entity.onAttackByTapScreenSwitch?.Invoke(_attackByTapScreen.isOn);
        challengeAgainButton.Object.ActiveSelf = !entity.isMulti;
        // A lottery trial can be neither retired from nor started again. Both buttons are locked,
        // not hidden.
        retiredButton.isLock = challengeAgainButton.isLock = entity.isLotteryTrial;
        guestListButton.Object.ActiveSelf = entity.isHost;
    }

    private void ShowPage(bool isInfo)
    {
        // The inner assignment hands its value on, so a page and the button that opens it can't
        // disagree.
        battleInfoButton.SetSelected(_infoPage.ActiveSelf = isInfo);
        battleSettingButton.SetSelected(_settingsPage.ActiveSelf = !isInfo);
    }

    public partial class Entity
    {
        public Action<bool>? onCameraPositionSwitch, onSpecialAttackCutInSwitch, onElementAttackCutInSwitch;
        public Action<bool>? onAttackByTapScreenSwitch;

        /// <summary>Whether the camera's zoom is the player's own.</summary>
        public bool isCameraPosition;

        public bool isSpecialAttackCutIn, isElementAttackCutIn, isAttackByTapScreen, isHost, isMulti, isLotteryTrial;
        public UIQuestConstant.QuestContentType questContentType;
    }
}

public sealed partial class XIUIBattleMenuQuestMission : XIUICustomBase
{
    [Part] private readonly XIUIImageChanger achieveIcon;
    [Part] private readonly XIUIText description;

    /// <summary>How it stands in this battle; nothing where it has been achieved before.</summary>
    [Part] private readonly XIUIText standing;
}

public sealed class XIUIBattleMenuQuestMissionList
    : XIUIDataListBase<XIUIBattleMenuQuestMission, XIUIBattleMenuQuestMission.Entity>;

public sealed partial class XIUIBattleMenuClearTime : XIUICustomBase
{
    [Part] private readonly XIUIText conditionS, conditionA, conditionB, conditionC;
}
