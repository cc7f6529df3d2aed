/*
 * Shows the parties and the options for a battle, and passes the player's switches on to the
 * entity's callbacks. OnSet lays out the start button and hides what the entity does not offer,
 * while OnFirstSet links the controls to their callbacks. Between two Sets, single controls can be
 * changed through the setters. In and Out take the party selection along.
 */
using static VkoUI.XIUIQuestStartButton;

namespace VkoUI;

/// <summary>The last view before a battle: the parties, what is taken along, and the start button.</summary>
public sealed partial class UIQuestSortiePrepView : UIClassBase
{
    /// <summary>As the labels of the buttons beside it.</summary>
    private const float DisabledAlpha = 0.35f;

    [Part] public readonly XIUIQuestHeading heading;
    [Part] public readonly XIUIPartySelection partySelection;
    [Part] public readonly XIUIButtonExtends questDetailsButton, hintButton;
    [Part] public readonly XIUIButtonExtends autoRepeatButton, boostItemButton, supporterButton;
    [Part] public readonly XIUIQuestStartButton playButton;
    [Part] public readonly XIUIText hint;
    [Part] public readonly XIUITutorialData tutorialData;

    [Field] private readonly XIUIText _epPercentage;
    [Field] private readonly UIControlsSwitchSelector _scenarioSkipSwitch, _autoRepeatSwitch;
    [Field] private readonly CanvasGroup _scenarioSkipLabel;
    [Field] private readonly SceneObject _scenarioSkipControl, _boostEffect, _epPlayContainer;
    [Field] private readonly Sprite? _abyssSortieIcon = null;

    public bool AutoRepeatSwitchSet { set => _autoRepeatSwitch.SetSelected(value); }
    public bool SupporterButtonEnable { set => supporterButton.SetEnabled(value); }
    public bool BoostItemButtonEnable { set => boostItemButton.SetEnabled(value); }
    [Spare] public bool HintButtonEnable { set => hintButton.SetEnabled(value); }

    /// <summary>
    /// The button and the switch belong to one option, so they are enabled and disabled together.
    /// </summary>
    public bool AutoRepeatEnable
    {
        set
        {
            autoRepeatButton.SetEnabled(value);
            _autoRepeatSwitch.SetEnabled(value);
        }
    }

    public override void OnSet()
    {
        var isAbyss = entity.contentType == UIQuestConstant.QuestContentType.ABYSS;
        playButton.SetAmountLayoutType(isAbyss ? AmountLayoutType.RIGHT_AMOUNT : AmountLayoutType.BOTH_AMOUNTS);
        playButton.SetConsumeIconForce(isAbyss ? _abyssSortieIcon : null);
        _epPlayContainer.ActiveSelf = entity.isDisplayEpInfo;
        hintButton.Object.ActiveSelf = entity.displayHintButton;
        _scenarioSkipControl.ActiveSelf = entity.onSwitchScenarioSkip is not null;
        SetHint(entity.hint);
        // The focusedIndex counts from 1 here, while the method wants a place from 0: 3 becomes 2,
        // the third party. A 0 gives -1, for which ElementAtOrDefault finds nothing, and the
        // percentage shown is 0.
        UpdateTotalEpPercentage(entity.partySelection.focusedIndex - 1);
    }

    public override void In()
    {
        base.In();
        partySelection.In();
    }

    public override void Out()
    {
        base.Out();
        partySelection.Out();
    }

    /// <param name="index">The place of a party, from 0.</param>
    public void UpdateTotalEpPercentage(int index) =>
        _epPercentage.Set(entity.partySelection.partyList?.ElementAtOrDefault(index)?.partyEpTotalPercentage ?? 0);

    /// <summary>
    /// Null or empty text hides the plate around the hint. HideEmpty reads the text that was just
    /// set, so it must come second.
    /// </summary>
    public void SetHint(string? text)
    {
        hint.Set(text);
        QuestLabels.HideEmpty(hint);
    }

    public void SetSlideEnabled(bool isEnabled) => partySelection.partyList.Enabled = isEnabled;
    /// <summary>
    /// The value of the inner assignment goes on to SetSelected, so one flag drives both the effect
    /// and the button.
    /// </summary>
    public void SetBoostItem(bool isSet) => boostItemButton.SetSelected(_boostEffect.ActiveSelf = isSet);
    /// <summary>
    /// The label has a group of its own, so it is dimmed here beside the switch.
    /// </summary>
    public void SetScenarioSkip_Enabled(bool isEnabled)
    {
        _scenarioSkipSwitch.SetEnabled(isEnabled);
        _scenarioSkipLabel.Alpha = isEnabled ? 1 : DisabledAlpha;
    }

    public void SetScenarioSkipSwitch_Selected(bool isSelected) => _scenarioSkipSwitch.SetSelected(isSelected);

    protected override void OnFirstSet()
    {
        partySelection.onParentCallback = UpdateTotalEpPercentage;
        // Both lambdas read entity at the moment of the switch, so they need no new link after a
        // Set with another entity. Without a callback nothing happens.
        _autoRepeatSwitch.onSwitch = () => entity.onSwitchAutoRepeatMode?.Invoke(_autoRepeatSwitch.isOn);
        _scenarioSkipSwitch.onSwitch = () => entity.onSwitchScenarioSkip?.Invoke(_scenarioSkipSwitch.isOn);
    }

    public partial class Entity
    {
        public UIQuestConstant.QuestContentType contentType;
        public bool displayHintButton, isDisplayEpInfo;
        public Action<bool>? onSwitchAutoRepeatMode;

        /// <summary>Without it that switch is hidden.</summary>
        public Action<bool>? onSwitchScenarioSkip;
    }
}
