using static VkoUI.UIGlobalMenuOptionModal;

namespace Tarnel;

/// <summary>
/// The options. All of the game shares what is changed here at once, but for the graphics, which change on the way
/// out; that is also when it is written.
/// </summary>
public sealed partial class OptionModalState : ModalState<UIGlobalMenuOptionModal>
{
    private const float SliderMax = 100;

    [Inject] private readonly GraphicSettingService _graphicSettingService = null!;
    [Inject] private readonly UserSettingsService _userSettingsService = null!;
    [Inject] private readonly PoorPerformanceGpuRepository _slowChips = null!;

    private OptionTabType _tabType = OptionTabType.GAME_SETTING;

    private UserSettings Settings => _userSettingsService.Get();

    protected override IRepository[] Needs => [_messageRepository, _slowChips];

    protected override void Show()
    {
        view.Initialize(CreateEntity());
        view.SetAdTrackingSwitchEnable(WasAskedForConsent);
    }

    protected override void OnStateEnd()
    {
        base.OnStateEnd();
        _userSettingsService.Save(Settings);
        _graphicSettingService.Save(_graphicSettingService.CurrentGraphicQuality);
        PrefsRepository.Store.Flush();
    }

    /// <summary>With the values as they are now: a view reports the choices of every record that it is given.</summary>
    private Entity CreateEntity() => new()
    {
        modal = { onClickBackground = Exit },
        closeButton = { onClick = Exit },
        resetButton = { onClick = Reset },
        gameSettingButton = { onClick = () => _tabType = OptionTabType.GAME_SETTING },
        notificationSettingButton = { onClick = () => _tabType = OptionTabType.NOTIFICATION_SETTING },
        battleSettingButton = { onClick = () => _tabType = OptionTabType.BATTLE_SETTING },
        otherSettingButton = { onClick = () => _tabType = OptionTabType.OTHER_SETTING },

        bgmSlider = Volume(MainGroup.BGM),
        seSlider = Volume(MainGroup.Jingle, MainGroup.SYSTEM_SE, MainGroup.BATTLE_SE, MainGroup.EVENT_SE),
        voiceSlider = Volume(MainGroup.Voice),
        textSpeedType = Settings.TextSpeedType,
        onTextSpeedToggleSelect = () => Settings.TextSpeedType = TextSpeedType.NORMAL,
        onSpeedFastToggleSelect = () => Settings.TextSpeedType = TextSpeedType.FAST,
        onSpeedAllDisplayToggleSelect = () => Settings.TextSpeedType = TextSpeedType.ALLDISPLAY,
        graphicSettings = (GraphicSettings)_graphicSettingService.CurrentGraphicQuality,
        onGraphicLowQualityToggleSelect = () => Choose(GraphicQuality.Low),
        onGraphicNormalQualityToggleSelect = () => Choose(GraphicQuality.Middle),
        onGraphicHighResolutionToggleSelect = () => Choose(GraphicQuality.High),

        isStaminaMaxPush = Settings.LocalNotification,
        onStaminaMaxPushSwitch = Settings.SetEnabledLocalNotification,

        isCameraPosition = Settings.IsBattleCameraPositionFree(),
        onCameraPositionSwitch = isFree =>
            Settings.BattleCameraPosition = isFree ? BattleCameraPosition.Free : BattleCameraPosition.Auto,
        zoomSlider = Slider(Settings.BattleCameraZoomValue, Settings.SetBattleCameraZoomValue),
        isSpecialAttackCutIn = Settings.BattleSpecialAttackCutIn,
        onSpecialAttackCutInSwitch = isOn => Settings.BattleSpecialAttackCutIn = isOn,
        isElementAttackCutIn = Settings.BattleElementAttackCutIn,
        onElementAttackCutInSwitch = isOn => Settings.BattleElementAttackCutIn = isOn,
        isAttackByTapScreen = Settings.AttackByTapScreen,
        onAttackByTapScreenSwitch = isOn => Settings.AttackByTapScreen = isOn,

        isAdTrackingTabVisible = WasAskedForConsent,
        isAdTrackingOn = _userStartupStatusRepository.IsAgreedGDPRAdTargeting(),
        onAdTrackingSwitch = OnAdTrackingSwitch,
        adTrackingNotes = _messageRepository.GetMessage("Other.GdprDescriptionInOption"),
        adTrackingConfirmButton = { onClick = OpenVendors },
    };

    /// <summary>It shows the volume of the first group, and sets them all.</summary>
    private static XIUISlider.Entity Volume(params MainGroup[] groups) =>
        Slider(SoundManager.Instance.GetSystemVolume(groups[0]) * SliderMax, value =>
        {
            foreach (var group in groups) SoundManager.Instance.SetSystemVolume(group, value / SliderMax);
        });

    private static XIUISlider.Entity Slider(float value, Action<float> onChanged) =>
        new() { value = value, maxValue = SliderMax, onPress = onChanged };

    private void Choose(GraphicQuality quality) => _graphicSettingService.CurrentGraphicQuality = quality;

    private void Reset()
    {
        switch (_tabType)
        {
            case OptionTabType.GAME_SETTING:
                Settings.ResetGameSettings();
                Choose(_graphicSettingService.GetDefaultGraphicQuality());
                break;
            case OptionTabType.NOTIFICATION_SETTING:
                Settings.ResetNotificationSettings();
                break;
            case OptionTabType.BATTLE_SETTING:
                Settings.ResetBattleSettings();
                break;
        }
        view.SetReset(CreateEntity());
    }
}
