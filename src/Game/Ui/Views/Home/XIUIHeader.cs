using static VkoUI.UIDesignConstant.FontColor;

namespace VkoUI;

/// <summary>The player's rank, stamina and money. A tap on a gauge unfolds what is behind its number.</summary>
public sealed partial class XIUIHeader : XIUICustomBase
{
    private readonly DefaultGageDataComponent.Entity _staminaGaugeEnt = new(), _eventStaminaGaugeEnt = new();

    [Part] private readonly XIUIText staminaRecoveryTime, staminaFullRecoveryTime;
    [Part] private readonly XIUIText eventStaminaRecoveryTime, eventStaminaFullRecoveryTime;
    [Part<int>] private readonly XIUIText currentStamina, maxStamina, currentEventStamina, maxEventStamina;
    [Part] public readonly XIUIStepperButton staminaButton;
    [Part<int>] private readonly XIUIText rankExp, rank;
    [Part] private readonly XIUIGage rankGauge;
    [Part] public readonly XIUIStepperButton gemButton;
    [Part] public readonly XIUIButtonExtends profileButton;
    [Part] private readonly XIUIText gemAmount, lucreAmount;

    [Field(Owns = true)] private readonly XIUIGage _staminaGauge, _eventStaminaGauge;
    [Field] private readonly TextLabel _staminaCountdown, _eventStaminaCountdown;
    [Field] private readonly VkoUIButton _rankExpButton, _recoveryTimeButton;
    [Field] private readonly HeaderDetail _rankExpDetail, _recoveryTimeDetail;

    public void SetTouchEnable(bool isEnabled) => Object.GetOrAdd<CanvasGroup>().BlocksTouches = isEnabled;

    public void CloseDetail()
    {
        _rankExpDetail.Close();
        _recoveryTimeDetail.Close();
    }

    public override void OnSet()
    {
        Fill(_staminaGauge, _staminaGaugeEnt, entity.currentStamina, entity.maxStamina);
        Fill(_eventStaminaGauge, _eventStaminaGaugeEnt, entity.currentEventStamina, entity.maxEventStamina);
        _staminaCountdown.Text = Countdown(entity.staminaRecoveryTime);
        _eventStaminaCountdown.Text = Countdown(entity.eventStaminaRecoveryTime);
        currentStamina.Label?.Color =
            entity.currentStamina > entity.maxStamina ? POSITIVE_HIGH_COLOR : AP_STAMINA_VALUE_COLOR;
        currentEventStamina.Label?.Color =
            entity.currentEventStamina > entity.maxEventStamina ? POSITIVE_HIGH_COLOR : SP_STAMINA_VALUE_COLOR;
    }

    protected override void OnFirstSet()
    {
        _rankExpButton.onClick += _rankExpDetail.Toggle;
        _recoveryTimeButton.onClick += _recoveryTimeDetail.Toggle;
    }

    /// <summary>Without hours where there are none.</summary>
    private static string Countdown(string? time) => time is ['0', '0', ':', .. var minutes] ? minutes : time ?? "";

    private static void Fill(XIUIGage gauge, DefaultGageDataComponent.Entity share, int value, int max)
    {
        (share.value, share.max) = (value, max);
        gauge.Set(share);
    }
}
