namespace Tarnel;

public sealed class BlacksmithEquipmentModalConfig
{
    public string? SelectedEquipmentId { get; set; }
    public Action? OnUpdateEquipment { get; set; }

    /// <summary>Who wears it; empty when it is opened from the smith's list.</summary>
    public string? SelectedCharacterId { get; set; }

    /// <summary>It is told whether the opener must refresh its view.</summary>
    public Action<bool>? OnClose { get; set; }
}

public sealed class BlacksmithEquipmentRefineResultModalConfig
{
    public string? SelectedModelEquipmentId { get; set; }
    public int SuccessStatus { get; set; }
}

public sealed class BlackSmithEquipmentResetModalConfig
{
    public string? EquipmentId { get; set; }
    public Action? OnReset { get; set; }
}

public sealed class BlackSmithEquipmentResetResultModalConfig
{
    public string? EquipmentId { get; set; }
}

public sealed class EquipmentLimitExcessModalConfig
{
    public Action? TransitionBlacksmithEquipmentSellState { get; set; }
    public Action? RemoveEquipmentLimitExcessModalState { get; set; }
}

public sealed class PossessionLimitExtendModalConfig
{
    public Action? OnRemoveModal { get; set; }
    public Action? OnExpandComplete { get; set; }

    /// <summary>The kind of possession that is full.</summary>
    public RewardType RewardType { get; set; }
}
