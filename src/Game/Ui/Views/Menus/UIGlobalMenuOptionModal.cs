/*
 * Shows the game's options from a record and passes each change on to the record's actions. The
 * first record sets the switches, the zoom lock and the tab, and only then are the controls
 * listened to. Later records set the toggles again here, while the switches change only through a
 * reset or by the player. Tabs and toggles are found by the number of their enumeration value, so
 * the order of the arrays and of the enumerations must agree.
 */
namespace VkoUI;

/// <summary>The options on four tabs. It keeps no setting: it shows its record and reports every change.</summary>
public sealed partial class UIGlobalMenuOptionModal : UIModalBase
{
    /// <summary>
    /// NONE is 0, so a tab's place on the bar is its value less one.
    /// </summary>
    public enum OptionTabType { NONE, GAME_SETTING, NOTIFICATION_SETTING, BATTLE_SETTING, OTHER_SETTING }
    /// <summary>
    /// The values serve as indexes into the graphic toggles: LOW is 0, the low quality toggle.
    /// </summary>
    public enum GraphicSettings { LOW, NORMAL, HIGH }

    [Part] private readonly XIUIButtonExtends closeButton;
    [Part] private readonly XIUIButtonExtends gameSettingButton, notificationSettingButton;
    [Part] private readonly XIUIButtonExtends battleSettingButton, otherSettingButton;
    [Part] private readonly XIUISlider bgmSlider, seSlider, voiceSlider, zoomSlider;
    [Part] private readonly XIUIText adTrackingNotes;
    [Part] private readonly XIUIButtonExtends adTrackingConfirmButton, resetButton;

    [Field] private readonly UITabBar _tabBar;
    [Field] private readonly CanvasGroup _gameSetting, _notificationSetting, _battleSetting, _otherSetting;
    [Field] private readonly UIControlsSwitchSelector _staminaMaxPushSwitch, _adTrackingSwitch;
    [Field] private readonly UIControlsSwitchSelector _specialAttackCutInSwitch, _elementAttackCutInSwitch;
    /// <summary>
    /// May be missing from a view, so each use of it must allow for null.
    /// </summary>
    [Field] private readonly UIControlsSwitchSelector? _attackByTapScreenSwitch;
    [Field] private readonly UIControlsLongSwitchSelector _cameraPositionSwitch;
    [Field] private readonly Toggle _speedNorMalToggle, _speedFastToggle, _speedAllDisplayToggle;
    [Field] private readonly Toggle _graphicLowQualityToggle, _graphicNormalQualityToggle, _graphicHighResolutionToggle;
    [Field] private readonly SceneObject _zoomDarken;

    // Each in the order of its enumeration.
    private CanvasGroup[] Panels => [_gameSetting, _notificationSetting, _battleSetting, _otherSetting];
    private Toggle[] SpeedToggles => [_speedNorMalToggle, _speedFastToggle, _speedAllDisplayToggle];
    private Toggle[] GraphicToggles =>
        [_graphicLowQualityToggle, _graphicNormalQualityToggle, _graphicHighResolutionToggle];

    public override void OnSet()
    {
        // Done before the bar is laid out, so that the layout meets the button in its new state.
        otherSettingButton.Object.ActiveSelf = entity.isAdTrackingTabVisible;
        _tabBar.UpdateLayout();
        SetToggles(entity);
    }

    /// <summary>Shows the values of a record; the actions stay those of its own.</summary>
    public void SetReset(Entity ent)
    {
        bgmSlider.Set(ent.bgmSlider);
        seSlider.Set(ent.seSlider);
        voiceSlider.Set(ent.voiceSlider);
        zoomSlider.Set(ent.zoomSlider);
        // The camera's switch reports this change too, and by that the zoom slider is locked or
        // opened to match. The action of the view's own record hears of it as well.
        SetSwitches(ent);
        SetToggles(ent);
    }

    public void SetAdTrackingSwitchEnable(bool enable) => _adTrackingSwitch.SetEnabled(enable);

    /// <summary>Tells nobody.</summary>
    public void SetAdTrackingValue(bool value) => _adTrackingSwitch.SetSelected(value);

    public void SelectedTab(OptionTabType tabType)
    {
        // Comes before the range check, so the reset button is updated even for NONE, where it is
        // shown.
        resetButton.Object.ActiveSelf = tabType != OptionTabType.OTHER_SETTING;
        // BATTLE_SETTING is 3 and GAME_SETTING 1, which gives 2, the third panel. NONE gives -1
        // and leaves the bar and the panels as they are.
        var shown = tabType - OptionTabType.GAME_SETTING;
        if (shown < 0 || shown >= Panels.Length) return;

        _tabBar.SetSelectedAt(shown);
        // Panels that aren't chosen stay active but are transparent and let no touch in, so they
        // can't catch what is meant for the visible one.
        foreach (var (index, panel) in Panels.Index())
            (panel.Alpha, panel.BlocksTouches) = index == shown ? (1, true) : (0, false);
    }

    protected override void OnFirstSet()
    {
        // Before anybody listens: the camera's switch also reports what code makes of it.
        SetSwitches(entity);
        // Called directly, as the camera's switch has no listener yet that could do it.
        SetSliderInteractable(entity.isCameraPosition);
        SelectedTab(entity.optionTabType);

        // The reverse of the sum in SelectedTab: index 0 is GAME_SETTING, index 2 BATTLE_SETTING.
        _tabBar.onSelected = index => SelectedTab(OptionTabType.GAME_SETTING + index);
        // The zoom slider is updated first, then the record's action is called. Adding a null
        // action leaves just the slider's method, so the slider follows the switch even when
        // nobody else listens.
        Listen(_cameraPositionSwitch, () => SetSliderInteractable + entity.onCameraPositionSwitch);
        Listen(_staminaMaxPushSwitch, () => entity.onStaminaMaxPushSwitch);
        Listen(_specialAttackCutInSwitch, () => entity.onSpecialAttackCutInSwitch);
        Listen(_elementAttackCutInSwitch, () => entity.onElementAttackCutInSwitch);
        Listen(_attackByTapScreenSwitch, () => entity.onAttackByTapScreenSwitch);
        Listen(_adTrackingSwitch, () => entity.onAdTrackingSwitch);
        Listen(_speedNorMalToggle, () => entity.onTextSpeedToggleSelect);
        Listen(_speedFastToggle, () => entity.onSpeedFastToggleSelect);
        Listen(_speedAllDisplayToggle, () => entity.onSpeedAllDisplayToggleSelect);
        Listen(_graphicLowQualityToggle, () => entity.onGraphicLowQualityToggleSelect);
        Listen(_graphicNormalQualityToggle, () => entity.onGraphicNormalQualityToggleSelect);
        Listen(_graphicHighResolutionToggle, () => entity.onGraphicHighResolutionToggleSelect);
    }

    /// <summary>
    /// The action is fetched through a function at each report, so it comes from the record of that
    /// moment rather than from the first. A missing control is passed over.
    /// </summary>
    private static void Listen(UIControlsSwitchSelector? control, Func<Action<bool>?> action) =>
        control?.onSwitch = () => action()?.Invoke(control.isOn);

    /// <summary>
    /// When the player goes from one toggle to another, only the one that turns on reports; the one
    /// that turns off stays silent.
    /// </summary>
    private static void Listen(Toggle toggle, Func<Action?> action) => toggle.Changed += isOn =>
    {
        if (isOn) action()?.Invoke();
    };

    private void SetSwitches(Entity ent)
    {
        _staminaMaxPushSwitch.SetSelected(ent.isStaminaMaxPush);
        _cameraPositionSwitch.SetSelected(ent.isCameraPosition);
        _specialAttackCutInSwitch.SetSelected(ent.isSpecialAttackCutIn);
        _elementAttackCutInSwitch.SetSelected(ent.isElementAttackCutIn);
        _attackByTapScreenSwitch?.SetSelected(ent.isAttackByTapScreen);
        _adTrackingSwitch.SetSelected(ent.isAdTrackingOn);
    }

    /// <summary>
    /// A value outside the row finds no toggle and changes nothing. Only the chosen toggle is
    /// written, never the others. NORMAL is 1 and turns on the second graphic toggle.
    /// </summary>
    private void SetToggles(Entity ent)
    {
        SpeedToggles.ElementAtOrDefault((int)ent.textSpeedType)?.IsOn = true;
        GraphicToggles.ElementAtOrDefault((int)ent.graphicSettings)?.IsOn = true;
    }

    /// <summary>Only the free camera is zoomed by the player.</summary>
    private void SetSliderInteractable(bool interactable)
    {
        zoomSlider.slider.Interactable = interactable;
        _zoomDarken.ActiveSelf = !interactable;
    }

    public partial class Entity
    {
        public Action<bool>? onStaminaMaxPushSwitch, onCameraPositionSwitch, onSpecialAttackCutInSwitch;
        public Action<bool>? onElementAttackCutInSwitch, onAttackByTapScreenSwitch, onAdTrackingSwitch;
        public Action? onGraphicLowQualityToggleSelect, onGraphicNormalQualityToggleSelect;
        public Action? onGraphicHighResolutionToggleSelect;
        /// <summary>
        /// The first of these belongs to the toggle for normal speed, not to all three.
        /// </summary>
        public Action? onTextSpeedToggleSelect, onSpeedFastToggleSelect, onSpeedAllDisplayToggleSelect;

        /// <summary>Whether the camera is free.</summary>
        public bool isCameraPosition;

        public bool isStaminaMaxPush, isSpecialAttackCutIn, isElementAttackCutIn, isAttackByTapScreen, isAdTrackingOn;
        public TextSpeedType textSpeedType;

        /// <summary>Only that of the first record counts.</summary>
        public OptionTabType optionTabType = OptionTabType.GAME_SETTING;

        public GraphicSettings graphicSettings = GraphicSettings.NORMAL;
        /// <summary>
        /// Decides whether the button of the whole fourth tab is shown, not just the tracking
        /// switch.
        /// </summary>
        public bool isAdTrackingTabVisible;
    }
}
