namespace VkoUI;

/// <summary>The two kinds of stamina without the rest of the header.</summary>
public sealed partial class XIUIHeaderStamina : XIUICustomBase
{
    [Part] private readonly XIUIGage staminaGauge, eventStaminaGauge;
    [Part<int>] private readonly XIUIText currentStamina, maxStamina, currentEventStamina, maxEventStamina;
    [Part] private readonly XIUIText staminaRecoveryTime, staminaFullRecoveryTime;
    [Part] private readonly XIUIText eventStaminaRecoveryTime, eventStaminaFullRecoveryTime;
}
