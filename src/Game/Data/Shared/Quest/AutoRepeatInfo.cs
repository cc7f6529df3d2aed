namespace Tarnel.Models;

/// <summary>How one quest is to be played again and again, and how far the series is.</summary>
public sealed class AutoRepeatInfo
{
    public bool IsOn { get; set; }

    /// <summary>Whether the series ends after <see cref="RepeatNum"/> runs.</summary>
    public bool RepeatCountEnable { get; set; }

    public int RepeatNum { get; set; }

    /// <summary>The runs that are finished.</summary>
    public int RepeatCount { get; set; }

    public Dictionary<StaminaType, RecoverItemInfo> RecoverItemInfos { get; set; } = new()
    {
        [StaminaType.Normal] = new(StaminaType.Normal),
        [StaminaType.Event] = new(StaminaType.Event),
    };

    public bool ContinueQuestFailed { get; set; }
    public bool ContinueLevelMax { get; set; }

    /// <summary>The price of the first run: none takes more, as the player isn't there to be asked.</summary>
    public int MostStamina { get; set; } = int.MaxValue;

    /// <summary>The series has ended with the run that was just finished.</summary>
    public bool IsLast { get; set; }

    /// <summary>The label of what has ended the series before its time. Empty where nothing needs to be said.</summary>
    public string? EndedBy { get; set; }

    /// <summary>The switch on the sortie view.</summary>
    public bool IsAutoButtonStatus { get; set; }

    /// <summary>What restores one kind of stamina between the runs.</summary>
    public sealed class RecoverItemInfo
    {
        public const long DefApRecoveryItemId = 1061001;
        public const long DefSpRecoveryItemId = 1062001;

        public RecoverItemInfo(StaminaType staminaType) =>
            RecoveryItemId = DefRecoveryItemId =
                staminaType == StaminaType.Event ? DefSpRecoveryItemId : DefApRecoveryItemId;

        public long DefRecoveryItemId { get; set; }
        public bool UseRecoveryItemEnable { get; set; }
        public long RecoveryItemId { get; set; }

        /// <summary>How many were used so far.</summary>
        public int RecoveryItemCount { get; set; }
    }
}

/// <summary>What one run of a series has brought.</summary>
public sealed record AutoRepeatRun(bool IsCleared, int ClearTime)
{
    public List<RewardInfo> ClearRewards { get; init; } = [];

    /// <summary>All else: what has dropped, lay in chests, and was paid for goals and for a first clear.</summary>
    public List<RewardInfo> Drops { get; init; } = [];
    public int Gold { get; init; }
    public int BonusNormalEventPoint { get; init; }
    public int BonusHardEventPoint { get; init; }
}

public sealed class AutoRepeatSettingsModalConfig
{
    [Spare] public Action? OnRemoveAutoRepeatSettings;

    /// <summary>What the player has of the episode's kind of stamina.</summary>
    [Spare] public Func<int>? GetStamina;

    /// <summary>Gets the master id of the chosen item.</summary>
    [Spare] public Action<long>? OnCloseAutoRepeatChooseItem;
}

public sealed class AutoRepeatResultModalConfig
{
    public Action? OnRemoveQuestResultAutoRepeat;
}
